/*
 * Draws the frame, the ground and a grid of 17 by 17 squares, which stand upright in a group that
 * is turned as a whole. The squares are made once in the terrain colour; after that mapChangefcn
 * only changes their fill. The marker is added last, so it lies over the squares.
 */
#include "conquest/map/panels/mini_map.h"

#include "engine/screen.h"

namespace brimhold::conquest {
namespace {

constexpr Point kFromCorner{20, 40};
constexpr Point kFrame{127, 142};
constexpr float kFrameScale = 1.13F;
constexpr Point kGround{127, 140};
constexpr Size kGroundSize{168, 168};
constexpr Point kViewMarker{127, 138};
constexpr Size kViewMarkerSize{85, 85};
constexpr float kTurn = 45;

// Before the turn.
constexpr float kSquareSide = 6 * 1.23F;
// A side of 7.38 in a pitch of 9.84 leaves a gap of 2.46. All 17 squares span 16 * 9.84 + 7.38 =
// 164.82, just inside the ground's 168.
constexpr float kSquarePitch = 8 * 1.23F;
// The turn carries the middle square, column 8 and row 8, from (188.56, 8.56) to about (127, 139),
// which is next to the middle of the ground.
constexpr Point kFirstSquare{100 + kSquarePitch, -80 + kSquarePitch};

constexpr Color kGroundColour = Color::bytes(79, 99, 7);
// In the order of the owner types.
constexpr std::array kOwnerColours{Color::bytes(26, 196, 232), Color::bytes(213, 15, 0),
                                   Color::bytes(107, 237, 20), Color::bytes(170, 170, 170),
                                   Color::bytes(91, 120, 0)};

// The owner types count from 1, hence the subtraction. A value of 0 or one above 5 makes at()
// throw.
constexpr Color colourOf(OwnerType owner) {
    return kOwnerColours.at(static_cast<std::size_t>(owner) - 1);
}

}  // namespace

MiniMap::MiniMap(Game& game) : Widget(game, Point{game.screen.sx, game.screen.sy} + kFromCorner) {
    name = "mini_map";
    miniMapBgDrawfcn();
    miniMapDrawfcn();
}

void MiniMap::mapChangefcn(const CellCache& cells, Cell first) {
    for (int column = 0; column < kWindowSide; ++column) {
        for (int row = 0; row < kWindowSide; ++row) {
            squares_[column][row]->fill = colourOf(cells.at(first + Cell{column, row}).owner());
        }
    }
}

void MiniMap::miniMapBgDrawfcn() {
    canvas().image("images/ctfsprite/minimap_frame.png", kFrame, {.scale = kFrameScale});
    const auto ground = canvas().rect(kGround, kGroundSize, kGroundColour);
    ground->rotation = kTurn;
    ground->swallowTouches();
}

void MiniMap::miniMapDrawfcn() {
    const Canvas turned = canvas().group({}, "squares");
    turned->rotation = kTurn;
    // Leaves the touches to the ground below, which swallows them.
    turned->touchable = false;
    for (int column = 0; column < kWindowSide; ++column) {
        for (int row = 0; row < kWindowSide; ++row) {
            squares_[column][row] =
                turned.rect(kFirstSquare + Point{column, row} * kSquarePitch,
                            {kSquareSide, kSquareSide}, colourOf(OwnerType::Terrain));
        }
    }
    canvas().rect(kViewMarker, kViewMarkerSize, kTransparent, {.strokeWidth = 2, .stroke = kWhite});
}

}  // namespace brimhold::conquest
