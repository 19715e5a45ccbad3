/*
 * Paints one cell of the map as SVG, with the origin in the middle of the cell. Plot::draw() lays
 * the grass, calls the painter it was given, and last runs the drawings that stand() has put off,
 * from back to front. What is filled or stroked directly therefore lies under all that stands.
 * random() takes its numbers from the seed and a running count, so the order of calls is part of
 * the picture.
 */
#include "tools/content/war_map/plot.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace brimhold::content::war_map {
namespace {

// The picture of a cell is this wide, and ends this far below the cell's middle.
constexpr double kCellWidth = 192;
// The lowest corner, u = v = 1, lies 47.5 pixels below the middle, or 48.2 with the overlap, so
// the ground just reaches the lower edge.
constexpr double kFoot = 48;
// Neighbours overlap a little, so that no seam shows.
constexpr double kOverlap = 1.015;
constexpr int kBlobPoints = 48;

void addPoint(std::string& path, Spot spot) {
    path += fmt::format("{}{:.1f} {:.1f}", path.empty() ? 'M' : 'L', spot.x(), spot.y());
}

}  // namespace

std::string polygon(std::initializer_list<Spot> corners) {
    std::string path;
    for (const Spot corner : corners) {
        addPoint(path, corner);
    }
    return path + "Z";
}

// The corners go round in order: back, right, front, left. They keep the height of the middle,
// which lets drawBlock() use this for a roof.
std::string rectangle(Spot middle, double halfU, double halfV) {
    return polygon({middle.moved(-halfU, -halfV), middle.moved(halfU, -halfV),
                    middle.moved(halfU, halfV), middle.moved(-halfU, halfV)});
}

void Plot::draw(Canvas& canvas, const Look& look, const std::function<void(Plot&)>& paint) {
    // A width of 384 gives scale 2, which puts the middle of the cell 96 pixels above the lower
    // edge of the picture.
    const double scale = look.size.w / kCellWidth;
    const std::string attributes = fmt::format(
        R"svg(transform="translate({} {})scale({})" stroke-linejoin="round" stroke-linecap="round")svg",
        look.size.w / 2, look.size.h - kFoot * scale, scale);
    canvas.group(attributes, [&] {
        Plot plot(canvas, static_cast<int>(look.options.number("seed", 1)));
        plot.paintGrass();
        paint(plot);
        // Depth grows towards the viewer, so ascending order draws the back first, and equal
        // depths keep the order of their stand() calls. A drawing must not call stand() itself, as
        // that would grow the list while it is walked.
        std::ranges::stable_sort(plot.standing_, {}, &Standing::depth);
        for (const Standing& standing : plot.standing_) {
            standing.draw();
        }
    });
}

// Uses up 60 random numbers: 4 for each of 7 patches and 2 for each of 16 tufts. One more or less
// would shift all that the painter gets from random() afterwards.
void Plot::paintGrass() {
    fill(rectangle({}, kOverlap, kOverlap), kMeadow);
    for (int patch = 0; patch < 7; ++patch) {
        const double radius = random(0.35, 0.75);
        const bool sunny = (patch + seed_) % 2 == 0;
        stain(anywhere(1.05 - radius), radius, sunny ? "#b4cf68" : "#4c8748", random(0.3, 0.55));
    }
    // The edges only hint at the grid.
    stroke(polygon({{-0.98, 0.98}, {-0.98, -0.98}, {0.98, -0.98}, {-0.98, -0.98}}), "#d9eda0", 1,
           0.2);
    // Going back over the front corner makes the closing line retrace an edge instead of cutting
    // across the cell.
    stroke(polygon({{-0.97, 0.97}, {0.97, 0.97}, {0.97, -0.97}, {0.97, 0.97}}), "#2f5e34", 1, 0.16);
    for (int tuft = 0; tuft < 16; ++tuft) {
        const Spot foot = anywhere(0.85);
        stroke(fmt::format("M{:.1f} {:.1f}l-1.8-3m3.3 3v-4.2m1.5 4.2l1.8-3", foot.x(), foot.y()),
               tuft % 3 == 0 ? "#c3dd82" : "#4a8040", 0.9, 0.7);
    }
}

void Plot::fill(std::string_view path, std::string_view paint, double opacity) {
    canvas.add(R"(<path d="{}" fill="{}" opacity="{:.2f}"/>)", path, paint, opacity);
}

void Plot::stroke(std::string_view path, const Colour& colour, double width, double opacity) {
    canvas.add(R"(<path d="{}" fill="none" stroke="{}" stroke-width="{}" opacity="{:.2f}"/>)", path,
               colour, width, opacity);
}

void Plot::solid(std::string_view path, std::string_view paint, const Colour& line) {
    canvas.add(R"(<path d="{}" fill="{}" stroke="{}" stroke-width="0.8"/>)", path, paint, line);
}

void Plot::stain(Spot middle, double radius, const Colour& colour, double opacity) {
    // A circle of radius r on the ground spans r times the square root of 2 in u - v, which is
    // 67.2 r pixels to each side and half that up and down. Radius 0.5 gives 33.6 and 16.8.
    const double width = radius * Spot{1, -1}.x() / std::numbers::sqrt2;
    fill(figures::ovalPath(middle.x(), middle.y(), width, width / 2),
         canvas.radial({{colour}, {withAlpha(colour, 0.7), 0.5}, {withAlpha(colour, 0)}}), opacity);
}

std::string Plot::blob(Spot middle, double radius, int shape) const {
    std::string path;
    for (int point = 0; point < kBlobPoints; ++point) {
        const double angle = 2 * std::numbers::pi * point / kBlobPoints;
        const auto wave = [&](int lobes) {
            // Whole numbers of lobes bring the wave back to its start after a full turn, so the
            // outline closes without a step. Seed and shape are added: seed 3 with shape 2 gives
            // the same outline as seed 5 with shape 0.
            return std::sin(lobes * angle + 7 * scatter(lobes, seed_ + shape));
        };
        // The waves add up to at most 0.17, so a blob of radius 1 stays between 0.83 and 1.17.
        const double reach = radius * (1 + 0.08 * wave(3) + 0.06 * wave(4) + 0.03 * wave(7));
        addPoint(path, middle.moved(reach * std::cos(angle), reach * std::sin(angle)));
    }
    return path + "Z";
}

void Plot::stand(Spot foot, std::function<void()> draw) {
    standing_.push_back({foot.u + foot.v, std::move(draw)});
}

void Plot::at(Spot foot, double scale, const std::function<void()>& draw) {
    canvas.group(fmt::format(R"svg(transform="translate({:.1f} {:.1f})scale({:.2f})")svg", foot.x(),
                             foot.y(), scale),
                 draw);
}

void Plot::piece(Spot foot, double scale, const Look& look, Size size) {
    at(foot, scale, [&] { canvas.draw(look, {0, 0, size.w, size.h}); });
}

void addTree(Plot& plot, Spot foot, double height, const Colour& leaf, bool pine) {
    const Look tree{.style = "townTree",
                    .options = Options(fmt::format("leaf={} pine={}", leaf, pine ? 1 : 0))};
    // Foot, look and height are copied because this runs after addTree() has returned.
    plot.stand(foot, [&plot, foot, tree, height] { plot.piece(foot, 1, tree, {height, height}); });
}

void addCottage(Plot& plot, Spot foot, double scale, const Colour& roof) {
    const Look house{.style = "townHouse", .options = Options("roof=" + roof)};
    plot.stand(foot, [&plot, foot, house, scale] { plot.piece(foot, scale, house, {30, 17}); });
}

// Draws at once, so a block that must hide things or be hidden belongs inside a stand() call. Only
// the two sides that face the viewer are drawn, the right one darker as it is turned from the
// light.
void drawBlock(Plot& plot, const Block& block) {
    const Spot left = block.foot.moved(-block.halfU, block.halfV);
    const Spot front = block.foot.moved(block.halfU, block.halfV);
    const Spot right = block.foot.moved(block.halfU, -block.halfV);
    const auto side = [&](Spot from, Spot to, const Colour& colour) {
        plot.solid(
            polygon({from, to, to.moved(0, 0, block.height), from.moved(0, 0, block.height)}),
            plot.canvas.linear({{colour}, {shaded(colour, 0.14)}}));
    };
    side(left, front, block.colour);
    side(front, right, shaded(block.colour, 0.32));
    plot.solid(rectangle(block.foot.moved(0, 0, block.height), block.halfU, block.halfV),
               lit(block.colour, 0.45));
}

}  // namespace brimhold::content::war_map
