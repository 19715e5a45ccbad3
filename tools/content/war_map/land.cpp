// The land between the castles.
#include <array>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

#include "tools/content/war_map/painters.h"
#include "tools/content/war_map/plot.h"

namespace brimhold::content::war_map {
namespace {

using figures::ovalPath;

const Colour kLeaf = "#4f9e3f";
const Colour kNeedles = "#2f7d4c";
const Colour kRock = "#a7a3a8";
const Colour kTimber = "#7a4d2b";
const Colour kShadow = "#16301e";

void addBlossoms(Plot& plot, Spot middle, double reach, int count, const Colour& colour) {
    for (int blossom = 0; blossom < count; ++blossom) {
        const Spot offset = plot.anywhere(reach);
        const Spot spot = middle.moved(offset.u, offset.v);
        plot.fill(ovalPath(spot.x(), spot.y() + 0.8, 1.5, 1), kShadow, 0.25);
        plot.fill(ovalPath(spot.x(), spot.y(), 1.4, 1.1), colour);
    }
}

void addBoulder(Plot& plot, Spot foot, double scale) {
    // The function holds its own copies of foot and scale, because this call's arguments end with
    // the call. The other functions given to stand copy their values too. The plot is held by
    // reference and has to outlive them.
    plot.stand(foot, [&plot, foot, scale] {
        plot.at(foot, scale, [&] {
            plot.fill(ovalPath(3, 1, 12, 4), kShadow, 0.25);
            plot.solid("M-9 0L-7-7L-1-11L6-9L10-2L7 2L-3 3Z", shaded(kRock, 0.25));
            plot.fill("M-8.5 0L-6.6-6.7L-1-10.5L5-8.8L1-5L-3 2.4Z", lit(kRock, 0.3));
        });
    });
}

void addBush(Plot& plot, Spot foot, double scale) {
    plot.stand(foot, [&plot, foot, scale] {
        plot.at(foot, scale, [&] {
            plot.fill(ovalPath(3, 1, 11, 3.5), kShadow, 0.25);
            plot.solid("M-7 1A4.5 4.5 0 0 1-6-7A5.5 5.5 0 0 1 4-8A4.8 4.8 0 0 1 7 1Q0 3-7 1Z",
                       plot.canvas.radial({{lit(kLeaf, 0.35)}, {kLeaf}, {shaded(kLeaf)}}, 0.3, 0.2),
                       shaded(kLeaf, 0.6));
        });
    });
}

void addReeds(Plot& plot, Spot foot) {
    plot.stand(foot, [&plot, foot] {
        plot.at(foot, 1, [&] {
            plot.stroke("M-2 0l-2.5-8M0 0v-11M2 0l2.5-9", "#3c6a30", 1);
            // The heads start where the stalks end: the first stalk goes from -2 by -2.5 to -4.5
            // and up to -8, where its head begins.
            plot.stroke("M-4.5-8l-.6-2M0-11v-2.4M4.5-9l.6-2", kTimber, 1.9);
        });
    });
}

// Remainders of the seed decide what grows, so a seed keeps its choice: 6 has blossoms and a bush,
// 5 just a boulder, 7 nothing and 30 all three. Blossoms are cream for multiples of 4 and yellow
// otherwise.
void paintMeadow(Plot& plot) {
    if (plot.seed() % 2 == 0) {
        addBlossoms(plot, plot.anywhere(0.55), 0.2, 6,
                    plot.seed() % 4 == 0 ? "#fff7e0" : "#ffe36b");
    }
    if (plot.seed() % 3 == 0) {
        addBush(plot, plot.anywhere(0.55), 0.8);
    }
    if (plot.seed() % 5 == 0) {
        addBoulder(plot, plot.anywhere(0.55), 0.55);
    }
}

void paintFlowers(Plot& plot) {
    for (const char* colour : {"#f6b5d8", "#fff7e0", "#c9a8f2"}) {
        const Spot bed = plot.anywhere(0.45);
        plot.stain(bed, 0.45, colour, 0.22);
        addBlossoms(plot, bed, 0.3, 18, colour);
    }
}

void paintGrove(Plot& plot) {
    const bool pine = plot.seed() % 2 == 0;
    // Mirrors the grove left to right: the taller tree stands at (0.5, -0.1) among pines and at
    // (-0.1, 0.5) otherwise, with the bush on the opposite side.
    const double side = pine ? 1 : -1;
    addTree(plot, {0.2 + 0.3 * side, 0.2 - 0.3 * side}, 36, pine ? kNeedles : kLeaf, pine);
    addTree(plot, {0.45 + 0.1 * side, 0.45 - 0.1 * side}, 26, pine ? kNeedles : "#7fb640", pine);
    addBush(plot, {-0.35 * side, 0.35 * side}, 0.8);
}

void paintBoulders(Plot& plot) {
    plot.stain({0, 0.1}, 0.5, kEarth, 0.45);
    addBoulder(plot, {-0.1, 0.1}, 1.15);
    addBoulder(plot, {0.25, 0.05}, 0.65);
    addBoulder(plot, {0.1, 0.45}, 0.45);
    addBush(plot, {-0.2, -0.3}, 0.9);
}

void paintPasture(Plot& plot) {
    for (const Spot foot : {Spot{-0.35, 0.2}, Spot{0.05, -0.25}, Spot{0.3, 0.3}, Spot{0.5, -0.1}}) {
        plot.at(foot, 1, [&] {
            plot.fill(ovalPath(1, 0.5, 6, 2), kShadow, 0.25);
            plot.stroke("M-2.5 0v-2M2.5 0v-2", kLine, 1.1);
            plot.solid(ovalPath(0, -4, 5, 3.2), "#fbf6e8", shaded(kEarth, 0.5));
            // The head is on the left for a spot with v above 0 and on the right otherwise, so the
            // first and third animals look left.
            plot.fill(ovalPath(foot.v > 0 ? -5 : 5, -3.6, 1.9, 1.7), kLine);
        });
    }
}

void paintCrop(Plot& plot, Spot middle, double halfU, double halfV, const Colour& crop) {
    plot.solid(rectangle(middle, halfU, halfV), shaded(crop, 0.18), shaded(kMeadow, 0.3));
    // Rounded down, so a half depth of 0.28 gives 5 rows, at -0.8, -0.4, 0, 0.4 and 0.8 of it;
    // that leaves half a gap at each edge. Under 0.05 there are no rows, and the division in the
    // loop is never reached.
    const int rows = static_cast<int>(halfV / 0.05);
    for (int row = 0; row < rows; ++row) {
        const double v = halfV * ((2.0 * row + 1) / rows - 1);
        plot.stroke(
            polygon({middle.moved(0.04 - halfU, v, 0.6), middle.moved(halfU - 0.04, v, 0.6)}), crop,
            2.6);
    }
}

void paintField(Plot& plot) {
    // The two crops leave a strip of meadow between them, from v -0.02 to 0.08.
    paintCrop(plot, {-0.05, -0.32}, 0.58, 0.3, "#d9c25e");
    paintCrop(plot, {0.1, 0.36}, 0.48, 0.28, "#a9c254");
    addBush(plot, {-0.58, 0.3}, 0.8);
}

void paintFarm(Plot& plot) {
    plot.stain({-0.1, 0.2}, 0.55, kEarth, 0.7);
    paintCrop(plot, {0.3, -0.42}, 0.4, 0.26, "#d9c25e");
    addCottage(plot, {0, 0.3}, 0.55, "#c9a24f");
    addTree(plot, {-0.4, 0.5}, 24, kLeaf);
}

void paintHills(Plot& plot) {
    for (const auto& [foot, scale] : {std::pair{Spot{0.1, -0.3}, 0.85}, {Spot{0.05, 0.4}, 1.0}}) {
        plot.at(foot, scale, [&] {
            // The meadow's own colour at no opacity: the gradients fade into it, so a hill has no
            // visible lower edge, and only its ridge gets a line.
            const Colour clear = withAlpha(kMeadow, 0);
            plot.fill("M-40 4Q-16-22 0-20Q16-20 40 4Q0 16-40 4Z",
                      plot.canvas.linear({{"#b4d270"}, {"#8dba58"}, {clear}}));
            plot.fill("M0-20Q16-20 40 4Q24 10 8 10Q18-6 0-20Z",
                      plot.canvas.linear({{"#4c8748"}, {clear}}), 0.75);
            plot.stroke("M-30-6Q-13-21 0-20Q13-20 30-6", "#4a8040", 0.9, 0.7);
        });
    }
}

// Trees on a shaken grid. `pines` is their share of conifers.
void paintForest(Plot& plot, double pines, const std::vector<Colour>& leaves) {
    plot.fill(plot.blob({}, 0.86, 0), "#3f7a40", 0.55);
    // Four rows by four make 16 trees. The step is 0.4, so a shake of 0.11 breaks up the grid but
    // keeps neighbours apart.
    constexpr std::array kRows{-0.57, -0.17, 0.23, 0.63};
    std::size_t planted = 0;
    for (const double u : kRows) {
        for (const double v : kRows) {
            const Spot foot = plot.anywhere(0.11).moved(u, v);
            const bool pine = plot.random(0, 1) < pines;
            // The list is read only for a tree that is no pine, which is why "pines" passes an
            // empty one; a smaller share needs at least one colour, or the remainder would divide
            // by zero. The counter rises before its use and skips pines, so two colours alternate,
            // beginning with the second.
            const Colour leaf = pine ? kNeedles : leaves[++planted % leaves.size()];
            addTree(plot, foot, plot.random(32, 42) + (pine ? 6 : 0),
                    mix(leaf, "#1f5a40", plot.random(0, 0.25)), pine);
        }
    }
}

void paintLake(Plot& plot) {
    // Sand, bank and water are the same shape, 0, at 0.9, 0.8 and 0.775, so each leaves a rim of
    // the one below it.
    plot.fill(plot.blob({}, 0.9, 0), "#e6d6a0");
    plot.solid(plot.blob({}, 0.8, 0), "#8a7a52", "#a8955f");
    plot.fill(plot.blob({0.02, 0.02}, 0.775, 0),
              plot.canvas.radial({{"#2f7fc4"}, {"#49a3dc", 0.6}, {"#92dbe8"}}));
    plot.stroke(plot.blob({0.02, 0.02}, 0.7, 0), "#e4f7ff", 0.8, 0.5);
    for (int ripple = 0; ripple < 6; ++ripple) {
        const Spot spot = plot.anywhere(0.4);
        plot.stroke(fmt::format("M{:.1f} {:.1f}q2.5-2 5 0t5 0", spot.x() - 5, spot.y()), "#e4f7ff",
                    0.9, 0.75);
    }
    addReeds(plot, {-0.3, 0.72});
    addReeds(plot, {-0.14, 0.78});
    addBoulder(plot, {0.72, -0.4}, 0.6);
    if (plot.seed() == 1) {
        plot.at({0.15, -0.05}, 1, [&] {
            plot.solid("M-8-2H8L5 2H-5Z", kTimber);
            plot.solid("M0-3V-17Q8-9 7-4Z", "#fff7e0");
        });
    } else {
        addTree(plot, {-0.72, 0.3}, 28, kLeaf);
    }
}

// Drawn for a height of 60 and a width of 88.
void addPeak(Plot& plot, Spot foot, double scale, bool snowy) {
    plot.stand(foot, [&plot, foot, scale, snowy] {
        plot.at(foot, scale, [&] {
            const Colour skirt = mix(kRock, kMeadow, 0.75);
            const std::string outline =
                "M-44 2L-31-17L-24-21L-12-46L-6-49L0-60L11-43L17-39L27-18L34-13L44 2";
            // The extra points carry the fill below the outline, where its colour nears the
            // meadow's. The line drawn last follows the outline alone, so the foot of the peak has
            // no hard edge.
            plot.fill(outline + "L24 12L2 18L-22 12Z",
                      plot.canvas.linear({{lit(kRock, 0.4)}, {lit(kRock, 0.1), 0.65}, {skirt}}));
            plot.fill(
                "M0-60L11-43L17-39L27-18L34-13L44 2L24 12L2 18L8-2L0-16L5-30L-2-42Z",
                plot.canvas.linear(
                    {{shaded(kRock, 0.3)}, {shaded(kRock, 0.42), 0.65}, {shaded(skirt, 0.25)}}));
            plot.fill("M-12-46L-13-28L-8-18L-15 2L-16-16L-19-24ZM-31-17L-27-4L-30 6L-33-6Z",
                      shaded(kRock, 0.3), 0.55);
            plot.fill("M17-39L14-24L21-10L19 4L26-8L20-24Z", kRock, 0.45);
            if (snowy) {
                // The snow is two pieces that share the ridge below the tip, white on the lit side
                // and bluish on the dark one.
                plot.fill("M-17-36L-12-46L-6-49L0-60L-2-42L3-33L-4-36L-8-30L-11-38Z", "#ffffff");
                plot.fill("M0-60L11-43L17-39L20-33L13-35L10-29L7-36L3-33L-2-42Z", "#c4cdec");
            }
            // Dividing by the scale keeps the line one pixel wide at each size: for 0.75 the width
            // is about 1.33, which the scale brings back to 1.
            plot.stroke(outline, kLine, 1 / scale, 0.9);
        });
    });
}

void paintMountain(Plot& plot) {
    // Seed 2 mirrors the range, seed 3 makes it low and without snow, and seed 1 puts snow on the
    // second peak too. That peak stands at (0.38, -0.34) for side 1 and at (-0.34, 0.38) for side
    // -1.
    const double side = plot.seed() == 2 ? -1 : 1;
    const bool high = plot.seed() != 3;
    plot.stain({}, 1, "#6f8460", 0.7);
    addPeak(plot, {-0.12, -0.12}, high ? 1.15 : 0.9, high);
    addPeak(plot, {0.02 + 0.36 * side, 0.02 - 0.36 * side}, 0.75, plot.seed() == 1);
    addPeak(plot, {0.2 - 0.26 * side, 0.2 + 0.26 * side}, high ? 0.6 : 0.7, false);
    addBoulder(plot, {0.62, 0.55}, 0.7);
    addTree(plot, {0.5 + 0.25 * side, 0.5 - 0.25 * side}, 24, kNeedles, true);
    addTree(plot, {-0.68 * side, 0.68 * side}, 22, kNeedles, true);
}

void paintSwamp(Plot& plot) {
    plot.fill(plot.blob({}, 0.9, 0), "#566b3c", 0.9);
    int shape = 0;
    for (const auto& [middle, radius] :
         {std::pair{Spot{0.25, 0.25}, 0.42}, {Spot{-0.4, 0.2}, 0.28}, {Spot{0.1, -0.45}, 0.3}}) {
        // The ground has shape 0, and counting up from there gives the pools 1, 2 and 3, so that
        // no two outlines use the same one.
        plot.solid(plot.blob(middle, radius, ++shape),
                   plot.canvas.radial({{"#27493f"}, {"#4f8066"}}), "#3b4a2c");
        addBlossoms(plot, middle, radius / 2, 4, "#9fcf62");
        addReeds(plot, middle.moved(radius, 0));
        addReeds(plot, middle.moved(-radius / 2, radius));
    }
    for (const auto& [foot, scale] :
         {std::pair{Spot{-0.3, -0.25}, 1.15}, {Spot{0.6, -0.3}, 0.75}}) {
        plot.stand(foot, [&plot, foot = foot, scale = scale] {
            plot.at(foot, scale, [&] {
                plot.solid(
                    "M-6 1Q-1-6-3-18L-13-27L-17-36L-10-29L-1-24L0-36L-3-45L3-37L3-26L11-32L15-40"
                    "L13-29L3-18Q2-6 7 1Z",
                    "#6b5a4c");
                plot.stroke("M-12-27v8M10-29v10M-9-25v5", "#a9bd7a", 1.2, 0.8);
            });
        });
    }
}

void paintStumps(Plot& plot) {
    plot.fill(plot.blob({}, 0.74, 0), kEarth, 0.85);
    plot.stain({0.1, 0}, 0.5, shaded(kEarth, 0.2), 0.6);
    for (const Spot foot : {Spot{-0.4, 0.1}, Spot{0, -0.4}, Spot{0.1, 0.4}, Spot{0.45, -0.05}}) {
        plot.at(foot, 1, [&] {
            plot.solid("M-6 1L-4-6H4L6 1Q0 4-6 1Z", kTimber);
            // The cut face spans -4 to 4 at height 6, which is exactly the top edge of the trunk.
            plot.solid(ovalPath(0, -6, 4, 2), "#e9cf98");
        });
    }
}

void paintHenge(Plot& plot) {
    constexpr int kStones = 7;
    plot.fill(plot.blob({}, 0.7, 0), kEarth, 0.75);
    for (int stone = 0; stone < kStones; ++stone) {
        // Even steps round a circle of radius 0.48, about 51 degrees apart for seven stones.
        const double angle = 2 * std::numbers::pi * stone / kStones;
        const Block block{{0.48 * std::cos(angle), 0.48 * std::sin(angle)},
                          0.06,
                          0.04,
                          plot.random(9, 17),
                          kRock};
        plot.stand(block.foot, [&plot, block] { drawBlock(plot, block); });
    }
}

// Steps cut into a mountain, with a crane and the blocks that it has lifted.
void paintQuarry(Plot& plot) {
    const Colour stone = "#d6d0c8";
    plot.fill(plot.blob({0.08, 0.08}, 0.82, 0), kEarth);
    addPeak(plot, {-0.3, -0.3}, 0.92, false);
    addPeak(plot, {0.15, -0.55}, 0.62, false);
    addTree(plot, {-0.68, 0.55}, 32, kNeedles, true);
    // The first three are the steps and touch: the tallest ends at u 0.05 and at v 0.25, where the
    // second and the third begin. The other three lie apart from them.
    for (const Block& block :
         {Block{{-0.2, -0.05}, 0.25, 0.3, 24, stone}, Block{{0.17, -0.1}, 0.12, 0.25, 14, stone},
          Block{{-0.15, 0.37}, 0.2, 0.12, 11, stone}, Block{{0.3, 0.6}, 0.09, 0.09, 9, stone},
          Block{{0.55, 0.58}, 0.09, 0.09, 9, stone}, Block{{0.42, 0.75}, 0.07, 0.06, 6, stone}}) {
        plot.stand(block.foot, [&plot, block] { drawBlock(plot, block); });
    }
    const Spot crane{0.72, -0.2};
    plot.stand(crane, [&plot, crane, stone] {
        plot.at(crane, 1, [&] {
            const std::string beams = "M0 0V-46M8-40L-30-50M0-26L-17-46M-7 3L0-12L8 1";
            plot.stroke("M-28-49V-28", kLine, 0.9);
            // The same beams are drawn twice: the wide dark stroke shows 0.7 pixels on either side
            // of the timber.
            plot.stroke(beams, kLine, 3.6);
            plot.stroke(beams, lit(kTimber, 0.2), 2.2);
        });
        // Placed in the units of the plot, not in the crane's pixels. Equal and opposite steps in
        // u and v go straight left, to hang the block under the rope; its top, 18 + 8 = 26, is
        // just below the rope's end at 28.
        drawBlock(plot, {crane.moved(-0.295, 0.295, 18), 0.07, 0.07, 8, stone});
    });
}

void paintLand(Canvas& canvas, const Look& look) {
    // Built once, at the first call. The lambdas capture nothing, which is what lets them stand as
    // plain function pointers beside the named functions.
    static const std::map<std::string, void (*)(Plot&)> lands{
        {"meadow", paintMeadow},
        {"flowers", paintFlowers},
        {"grove", paintGrove},
        {"boulders", paintBoulders},
        {"pasture", paintPasture},
        {"field", paintField},
        {"farm", paintFarm},
        {"hills", paintHills},
        {"oaks",
         [](Plot& plot) {
             paintForest(plot, 0, {kLeaf, "#6cae40"});
         }},
        {"pines", [](Plot& plot) { paintForest(plot, 1, {}); }},
        {"woods",
         [](Plot& plot) {
             paintForest(plot, 0.5, {kLeaf, "#7fb640"});
         }},
        {"autumn",
         [](Plot& plot) {
             paintForest(plot, 0.3, {kLeaf, "#e0a238", "#8fb640"});
         }},
        {"lake", paintLake},
        {"mountain", paintMountain},
        {"swamp", paintSwamp},
        {"stumps", paintStumps},
        {"henge", paintHenge},
        {"quarry", paintQuarry}};
    const auto land = lands.find(look.options.text("land"));
    // An unknown name fails here, before anything is drawn.
    if (land == lands.end()) {
        throw std::runtime_error("there is no land " + look.options.text("land"));
    }
    Plot::draw(canvas, look, land->second);
}

}  // namespace

void addLandPainter(Studio& studio) {
    studio.addPainter("warLand", paintLand);
}

}  // namespace brimhold::content::war_map
