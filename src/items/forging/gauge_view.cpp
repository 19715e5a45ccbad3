#include "items/forging/gauge_view.h"

#include "core/numbers.h"

namespace brimhold::items {
namespace {

constexpr Size kBar{32, 220};
constexpr Point kTitle{0, -182};
constexpr Size kTitlePlate{140, 48};
constexpr float kTitleWidth = 122;
constexpr float kBoundY = 132;
constexpr Size kBoundBox{64, 24};
constexpr float kMarkerX = 34;
constexpr Point kValue{14, 0};
constexpr float kValueWidth = 56;
constexpr Millis kRiseTime = 600;

}  // namespace

GaugeView::GaugeView(Game& game, Point at, const Words& title, ValueRange range, Fill valueFill)
    : Widget(game, at) {
    name = "gauge";
    const Canvas view = canvas();
    view.image("images/button/button_battle_result_green.png", kTitle, {.size = kTitlePlate});
    view.text(title, kTitle, {.size = 23, .bold = true, .maxWidth = kTitleWidth, .outline = 1});
    view.image("images/icon/frame_guage.png");
    view.image("images/icon/guage.png", {}, {.size = kBar});
    glow_ = view.image("images/icon/guage.png", {}, {.size = kBar, .alpha = 0});
    glow_->blend = Blend::Add;
    cover_ = view.rect({0, -kBar.height / 2}, kBar, kBlack);
    cover_->anchorY = 0;
    addBound(range.upper, -kBoundY);
    addBound(range.lower, kBoundY);

    marker_ = view.group({kMarkerX, kBar.height / 2});
    marker_.image("images/icon/guage_mark.png");
    const TextOptions style{
        .size = 17, .bold = true, .align = Align::Left, .fill = valueFill, .maxWidth = kValueWidth};
    value_ = marker_.text("0%", kValue, style);
    value_->name = "value";
    valueGlow_ = marker_.text("", kValue, style);
    valueGlow_->blend = Blend::Add;
}

void GaugeView::addBound(int bound, float y) {
    canvas().rect({0, y}, kBoundBox, palette::kPanel, {.cornerRadius = 8});
    canvas().text(bound, {0, y},
                  {.size = 15, .fill = palette::kCream, .maxWidth = kBoundBox.width});
}

void GaugeView::riseTo(const QualityGauge& gauge) {
    const auto filled = static_cast<float>(std::clamp(gauge.ratio(), 0.0, 1.0));
    const std::string value = std::to_string(floorToInt(gauge.current()));
    value_->setText(value);
    valueGlow_->setText(value);
    scope().tween(cover_, {.yScale = 1 - filled, .time = kRiseTime, .ease = Ease::OutCubic});
    scope().tween(marker_,
                  {.y = kBar.height * (0.5F - filled), .time = kRiseTime, .ease = Ease::OutCubic});
    for (const Handle<Node>& glow : {Handle<Node>(glow_), Handle<Node>(valueGlow_)}) {
        glow->alpha = 1;
        scope().tween(glow, {.alpha = 0, .time = kRiseTime});
    }
}

}  // namespace brimhold::items
