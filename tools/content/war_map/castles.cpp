// A castle grows with its wall: from a watchtower among huts, over a palisade and walls of stone,
// to a white citadel with golden roofs.
#include <array>

#include "tools/content/war_map/painters.h"
#include "tools/content/war_map/plot.h"

namespace brimhold::content::war_map {
namespace {

const Colour kStakes = "#a9763f";
const Colour kWindow = "#ffd978";

enum class Wall { None, Palisade, Stone };

// Heights are in pixels, other lengths in the units of a spot.
struct Design {
    Colour stone;
    Colour roof;
    Wall wall = Wall::Stone;
    double reach = 0;  // From the middle to each wall.
    double wallHeight = 0;
    double towerHeight = 0;  // At the corners; 0 for none.
    double towerRoof = 0;    // 0 for battlements.
    double keepHalf = 0;
    double keepHeight = 0;
    double keepRoof = 0;  // 0 for battlements round a spire.
    // Read only when keepRoof is 0.
    double spireHeight = 0;
};

// The position in the array is the castle's "wall" option, 0 to 5, so the order matters. Static
// storage lets addCastlePainter hold a reference to a design while it draws.
const std::array<Design, 6>& designs() {
    static const std::array<Design, 6> all{{
        {"#c9bca4", "#d4ab52", Wall::None, 0.5, 0, 0, 0, 0.15, 25, 17},
        {"#c9bca4", "#96603a", Wall::Palisade, 0.52, 11, 0, 0, 0.17, 26, 17},
        {"#c4bdb4", "#c8653c", Wall::Stone, 0.52, 10, 0, 0, 0.2, 30, 19},
        {"#b9b8c2", "#5a6f96", Wall::Stone, 0.52, 13, 21, 0, 0.22, 35, 21},
        {"#ddd3c2", "#8a55c8", Wall::Stone, 0.53, 16, 25, 17, 0.24, 33, 0, 16},
        {"#f6f3f0", "#f0b83c", Wall::Stone, 0.54, 19, 30, 20, 0.26, 39, 0, 21},
    }};
    return all;
}

// Rows of masonry on the two sides of a block that show.
void drawCourses(Plot& plot, const Block& block) {
    constexpr double kCourse = 4.5;
    // The nearest corner, where the two visible sides meet. The loop puts lines at multiples of
    // 4.5 that stay more than 1 below the top: a wall of height 13 gets them at 4.5 and 9, one of
    // height 10 only at 4.5.
    const Spot front = block.foot.moved(block.halfU, block.halfV);
    for (int row = 1; row * kCourse < block.height - 1; ++row) {
        const Spot corner = front.moved(0, 0, row * kCourse);
        // Going through the corner twice takes the line back along the side it came from, so it
        // never cuts across the block.
        plot.stroke(polygon({corner.moved(-2 * block.halfU, 0), corner,
                             corner.moved(0, -2 * block.halfV), corner}),
                    kLine, 0.5, 0.2);
    }
}

// Merlons from one spot to another.
void drawBattlements(Plot& plot, Spot from, Spot to, int count, const Colour& stone) {
    for (int merlon = 0; merlon < count; ++merlon) {
        // Both ends get a merlon, so the count must be at least 2; 8 merlons stand a seventh of
        // the way apart.
        const double along = merlon / (count - 1.0);
        drawBlock(plot, {from.moved((to.u - from.u) * along, (to.v - from.v) * along), 0.032, 0.032,
                         3.2, stone});
    }
}

// A round-headed opening in a side that faces left (`slope` 0.5) or right (-0.5).
void drawArch(Plot& plot, Spot foot, double slope, Size size, const Colour& colour) {
    const double half = size.w / 2;
    // Goes up the left side, over in one curve, down the right side and back along the sloping
    // sill, whose middle is the foot. For a door of 6 by 9.5 the sides rise 6.5, and control
    // points 4.2 above them lift the curve by about 3.15. The height must exceed half the width,
    // or the sides would run downwards.
    plot.solid(
        fmt::format("M{0:.1f} {1:.1f}v{2:.1f}c0 {3:.1f} {4:.1f} {5:.1f} {4:.1f} {6:.1f}v{7:.1f}Z",
                    foot.x() - half, foot.y() - half * slope, half - size.h, -1.4 * half, size.w,
                    size.w * slope - 1.4 * half, size.w * slope, size.h - half),
        colour);
}

void drawRoof(Plot& plot, Spot middle, double half, double height, const Colour& colour) {
    const Spot tip = middle.moved(0, 0, height);
    const Spot front = middle.moved(half, half);
    plot.solid(polygon({middle.moved(-half, half), front, tip}),
               plot.canvas.linear({{lit(colour, 0.4)}, {colour}}));
    plot.solid(polygon({front, middle.moved(half, -half), tip}), shaded(colour, 0.32));
    for (const double up : {0.25, 0.5}) {
        // The pyramid narrows in step with its height, so the line a quarter of the way up has
        // three quarters of the base's reach.
        const double reach = half * (1 - up);
        const Spot corner = middle.moved(reach, reach, height * up);
        plot.stroke(
            polygon({corner.moved(-2 * reach, 0), corner, corner.moved(0, -2 * reach), corner}),
            kLine, 0.5, 0.3);
    }
}

void drawTower(Plot& plot, const Design& design, Spot foot, Size size, double roof) {
    // The town's towers are larger, and their lines would be too heavy here.
    constexpr double kScale = 0.7;
    // Dividing by the scale cancels it: a tower of 15 by 21 is asked for as about 21.4 by 30. The
    // roof is treated alike, so callers give sizes as they should appear.
    const Look tower{.style = "townTower",
                     .options = Options(fmt::format("cone={} roof={} wall={}", roof / kScale,
                                                    design.roof, design.stone))};
    plot.piece(foot, kScale, tower, {size.w / kScale, size.h / kScale});
}

void drawKeep(Plot& plot, const Design& design) {
    const double half = design.keepHalf;
    const Block keep{{-0.06, -0.06}, half, half, design.keepHeight, design.stone};
    drawBlock(plot, keep);
    drawCourses(plot, keep);
    for (const double along : {-0.45 * half, 0.45 * half}) {
        const double sill = design.keepHeight - 12;
        drawArch(plot, keep.foot.moved(along, half, sill), 0.5, {3.4, 6.5}, kWindow);
        drawArch(plot, keep.foot.moved(half, along, sill), -0.5, {3.4, 6.5}, kWindow);
    }
    drawArch(plot, keep.foot.moved(0, half), 0.5, {6, 9.5}, shaded(kStakes));

    const Spot top = keep.foot.moved(0, 0, design.keepHeight);
    if (design.keepRoof > 0) {
        drawRoof(plot, top, half + 0.04, design.keepRoof, design.roof);
        return;
    }
    const double rim = half - 0.02;
    // The back rows come first, then the spire, then the front rows, so that the spire covers the
    // merlons behind it and those in front cover its foot.
    drawBattlements(plot, top.moved(-rim, -rim), top.moved(rim, -rim), 4, design.stone);
    drawBattlements(plot, top.moved(-rim, -rim), top.moved(-rim, rim), 4, design.stone);
    drawTower(plot, design, top, {20, design.spireHeight}, 21);
    drawBattlements(plot, top.moved(rim, -rim), top.moved(rim, rim), 4, design.stone);
    drawBattlements(plot, top.moved(-rim, rim), top.moved(rim, rim), 4, design.stone);
}

// Both ends lie on one axis, `from` further back.
void drawPalisade(Plot& plot, Spot from, Spot to, double height) {
    constexpr int kStakeCount = 13;
    // A fence along u faces left and keeps the lighter wood; one along v is darker. The exact
    // comparison works because both ends carry the same v unchanged.
    const Colour wood = from.v == to.v ? kStakes : shaded(kStakes, 0.25);
    for (int stake = 0; stake < kStakeCount; ++stake) {
        const double along = stake / (kStakeCount - 1.0);
        const Spot foot = from.moved((to.u - from.u) * along, (to.v - from.v) * along);
        // Each stake is 4.2 wide and loses up to 2 pixels of its height at random, while the tip
        // adds 3. With a height of 11 it ends 12 to 14 above the ground.
        plot.solid(fmt::format("M{:.1f} {:.1f}v{:.1f}l2.1-3l2.1 3V{:.1f}Z", foot.x() - 2.1,
                               foot.y(), plot.random(0, 2) - height, foot.y()),
                   lit(wood, plot.random(0, 0.25)));
    }
}

void drawWall(Plot& plot, const Design& design, Spot from, Spot to) {
    constexpr double kHalfThickness = 0.05;
    if (design.wall == Wall::Palisade) {
        drawPalisade(plot, from, to, design.wallHeight);
    } else if (design.wall == Wall::Stone) {
        // On the axis where the ends agree the difference is 0 and only the half thickness
        // remains; on the other, a wall from -0.52 to 0.52 gets a half length of 0.57. The first
        // end has to be the one further back, or the difference would be negative.
        const Block wall{{(from.u + to.u) / 2, (from.v + to.v) / 2},
                         (to.u - from.u) / 2 + kHalfThickness,
                         (to.v - from.v) / 2 + kHalfThickness,
                         design.wallHeight,
                         design.stone};
        drawBlock(plot, wall);
        drawCourses(plot, wall);
        // A merlon reaches 0.032 from its spot, so a shift of 0.018 puts its face flush with the
        // wall's, at 0.05.
        drawBattlements(plot, from.moved(0.018, 0.018, wall.height),
                        to.moved(0.018, 0.018, wall.height), 8, design.stone);
    }
}

// A tower takes precedence over a plain block, and without towers only a stone wall gets a corner
// at all. The share lowers a tower and its roof but not a plain block.
void drawCorner(Plot& plot, const Design& design, Spot corner, double share = 1) {
    if (design.towerHeight > 0) {
        drawTower(plot, design, corner, {15, design.towerHeight * share}, design.towerRoof * share);
    } else if (design.wall == Wall::Stone) {
        drawBlock(plot, {corner, 0.08, 0.08, design.wallHeight + 6, design.stone});
    }
}

// In the wall that faces left.
void drawGate(Plot& plot, const Design& design) {
    const bool wooden = design.wall == Wall::Palisade;
    // Sits astride the wall, which is drawn before it, and rises 5 above it, so the arch can be as
    // high as the wall.
    const Block house{
        {0, design.reach}, 0.15, 0.08, design.wallHeight + 5, wooden ? kStakes : design.stone};
    drawBlock(plot, house);
    drawArch(plot, house.foot.moved(0, house.halfV), 0.5, {8, design.wallHeight}, "#4a3024");
    drawRoof(plot, house.foot.moved(0, 0, house.height), 0.14, 8, design.roof);
}

void paintYard(Plot& plot, const Design& design) {
    const double reach = design.reach;
    plot.fill(rectangle({0, 0.72}, 0.1, 0.26), kEarth);
    if (design.wall == Wall::None) {
        plot.fill(plot.blob({}, 0.66, 0), kEarth);
    } else {
        // Laid down before the earth, so that only the part shifted past the yard's edge shows as
        // shadow.
        plot.fill(rectangle({0.14, -0.06}, reach + 0.12, reach + 0.1), "#16301e", 0.25);
        plot.fill(rectangle({}, reach + 0.1, reach + 0.1), kEarth);
    }
    plot.stain({0.2, -0.15}, 0.42, "#3a2f3e", 0.4);
}

void drawCastle(Plot& plot, const Design& design) {
    const double reach = design.reach;
    const Spot back{-reach, -reach};
    const Spot left{-reach, reach};
    const Spot right{reach, -reach};
    const Spot front{reach, reach};
    const Look house{.style = "townHouse", .options = Options("roof=" + design.roof)};

    // Later pieces cover earlier ones, so the castle is drawn from back to front: far walls, keep,
    // houses, side corners, near walls, gate, front corner.
    drawCorner(plot, design, back);
    drawWall(plot, design, back, right);
    drawWall(plot, design, back, left);
    drawKeep(plot, design);
    if (design.keepRoof > 0) {
        plot.piece({-0.2, 0.4}, 0.42, house, {26, 17});
        plot.piece({0.38, -0.1}, 0.46, house, {30, 17});
    }
    drawCorner(plot, design, left);
    drawCorner(plot, design, right);
    // The side towers are drawn already, so the near walls start 0.13 further on and do not paint
    // over them.
    const double clear = design.towerHeight > 0 ? 0.13 : 0;
    drawWall(plot, design, right.moved(0, clear), front);
    drawWall(plot, design, left.moved(clear, 0), front);
    if (design.wall != Wall::None) {
        drawGate(plot, design);
    }
    // Lower, so that the keep shows behind it.
    drawCorner(plot, design, front, 0.85);
}

}  // namespace

void addCastlePainter(Studio& studio) {
    studio.addPainter("warCastleCell", [](Canvas& canvas, const Look& look) {
        // Without the option this is the first design; an index past the last makes at throw.
        const Design& design =
            designs().at(static_cast<std::size_t>(look.options.number("wall", 0)));
        Plot::draw(canvas, look, [&design](Plot& plot) {
            paintYard(plot, design);
            drawCastle(plot, design);
        });
    });
}

}  // namespace brimhold::content::war_map
