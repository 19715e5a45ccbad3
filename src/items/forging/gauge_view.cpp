/*
 * Draws an upright bar and moves it to a new value. The whole picture of the bar is there from the
 * start, under a black cover. riseTo() shrinks that cover and lifts the marker by the same share,
 * so that the bar seems to fill from its foot. The glow is added before the cover, which therefore
 * hides its unfilled part too.
 */
#include "items/forging/gauge_view.h"

#include "common/items/class_colors.h"
#include "core/numbers.h"

namespace brimhold::items {
namespace {

constexpr Size kBar{32, 220};
constexpr Point kBoard{26, -18};
constexpr Point kTitle{kBoard.x, -168};
constexpr float kTitleWidth = 116;
constexpr float kBoundY = 132;
constexpr Size kBoundBox{64, 24};
constexpr float kMarkerX = 30;
constexpr Point kValue{30, 0};
constexpr Size kValueTag{50, 28};
constexpr Millis kRiseTime = 600;

}  // namespace

GaugeView::GaugeView(Game& game, Point at, const Words& title, ValueRange range, Fill valueFill)
    : Widget(game, at) {
    name = "gauge";
    const Canvas view = canvas();
    view.image("images/layer/forging_gauge_board.png", kBoard);
    view.text(title, kTitle,
              {.size = 23, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kTitleWidth});
    view.image("images/icon/frame_guage.png");
    view.image("images/icon/guage.png", {}, {.size = kBar});
    glow_ = view.image("images/icon/guage.png", {}, {.size = kBar, .alpha = 0});
    glow_->blend = Blend::Add;
    cover_ = view.rect({0, -kBar.height / 2}, kBar, kBlack);
    // Held at its top edge, so that scaling it down bares the foot of the bar first.
    cover_->anchorY = 0;
    addBound(range.upper, -kBoundY);
    addBound(range.lower, kBoundY);

    marker_ = view.group({kMarkerX, kBar.height / 2});
    marker_.image("images/icon/guage_mark.png");
    marker_.rect(kValue, kValueTag, groundFor(valueFill),
                 {.cornerRadius = 6, .strokeWidth = 1, .stroke = palette::kEdge});
    const TextOptions style{
        .size = 23, .bold = true, .fill = valueFill, .maxWidth = kValueTag.width - 6};
    value_ = marker_.text("0%", kValue, style);
    value_->name = "value";
    valueGlow_ = marker_.text("", kValue, style);
    valueGlow_->blend = Blend::Add;
}

void GaugeView::addBound(int bound, float y) {
    canvas().rect({0, y}, kBoundBox, palette::kPanel, {.cornerRadius = 8});
    canvas().text(bound, {0, y},
                  {.size = 18, .fill = palette::kCream, .maxWidth = kBoundBox.width});
}

void GaugeView::riseTo(const QualityGauge& gauge) {
    // A roll outside its range has a ratio below 0 or above 1. Unclamped, it would flip the cover
    // or carry the marker off the bar.
    const auto filled = static_cast<float>(std::clamp(gauge.ratio(), 0.0, 1.0));
    const std::string value = std::to_string(floorToInt(gauge.current()));
    value_->setText(value);
    valueGlow_->setText(value);
    scope().tween(cover_, {.yScale = 1 - filled, .time = kRiseTime, .ease = Ease::OutCubic});
    // At a quarter full, the cover ends at -110 + 220 * 0.75 = 55 and the marker stands at 220 *
    // (0.5 - 0.25) = 55. The same time and ease keep them level on the way.
    scope().tween(marker_,
                  {.y = kBar.height * (0.5F - filled), .time = kRiseTime, .ease = Ease::OutCubic});
    for (const Handle<Node>& glow : {Handle<Node>(glow_), Handle<Node>(valueGlow_)}) {
        glow->alpha = 1;
        scope().tween(glow, {.alpha = 0, .time = kRiseTime});
    }
}

}  // namespace brimhold::items
