/*
 * Draws a ratio as the width of a picture that is anchored on its left, so a bar shrinks towards
 * its left end. The plate puts three such bars and the level on a frame.
 */
#include "legacy/battle/view/bars.h"

namespace brimhold::legacy::battle {
namespace {

constexpr float kFullWidth = 68;
constexpr float kNewGaugeWidth = 0.01F;

constexpr Point kPlate{-40, -100};
constexpr Point kHp{30, 12};
constexpr Point kMp{30, 18};
constexpr Point kGauge{30, 25};
constexpr Point kLevel{15, 23};
constexpr float kLevelSize = 12;

struct BarRow {
    std::string_view picture;
    // Share of the full width that is drawn for a ratio of 0 or less.
    double emptyRatio;
};

// In the order of Bar::Kind.
constexpr BarRow kBars[] = {{"images/icon/barhp.png", 0.001},
                            {"images/icon/barmp.png", 0.0001},
                            {"images/icon/baracp.png", 0.01}};

const BarRow& rowOf(Bar::Kind kind) {
    // The enum value is the index, so a new kind needs its row at the same place.
    return kBars[static_cast<std::size_t>(kind)];
}

// The grooves of the frame are drawn for bars that count from its top left corner.
Canvas addFrame(const Canvas& unit, const Body& body) {
    const Canvas layer = unit.group(kPlate + body.barFitting(), "plate");
    layer.image("images/icon/bar_frame.png", {}, {.anchor = anchor::kTopLeft});
    return layer;
}

}  // namespace

Bar::Bar(const Canvas& parent, Kind kind, Point at)
    : kind_(kind), image_(parent.image(rowOf(kind).picture, at, {.anchor = anchor::kBottomLeft})) {
    image_->setWidth(kind == Kind::Gauge ? kNewGaugeWidth : kFullWidth);
}

void Bar::show(double ratio) {
    // Half is 34 wide. An empty gauge is 0.68 wide, 0.01 of 68, and a ratio of 1.2 gives 81.6.
    image_->setWidth(kFullWidth * static_cast<float>(ratio > 0 ? ratio : rowOf(kind_).emptyRatio));
}

// `layer` has to stay the first member, since the bars are built into it, and over the frame that
// addFrame() has already drawn.
Plate::Plate(const Canvas& unit, const Body& body, int level)
    : layer(addFrame(unit, body)),
      hp(layer, Bar::Kind::Hp, kHp),
      mp(layer, Bar::Kind::Mp, kMp),
      gauge(layer, Bar::Kind::Gauge, kGauge) {
    layer.text(std::to_string(level), kLevel, {.size = kLevelSize, .bold = true})->anchorY = 1;
}

}  // namespace brimhold::legacy::battle
