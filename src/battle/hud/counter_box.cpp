/*
 * Draws a box with a fixed label and a figure, whose digits sit in a group of their own so that
 * they can be replaced without touching the rest. stamp() brings a figure in with an effect each
 * time it is called, while show() swaps it plainly and only when it differs from the last one
 * shown.
 */
#include "battle/hud/counter_box.h"

#include <utility>

#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::battle {
namespace {

constexpr Point kMargin{8, 10};
// From the middle of the box.
constexpr Point kLabel{-88, 0};
constexpr float kLabelWidth = 76;
constexpr Point kFirstDigit{-28, 0};
constexpr Point kPuff{70, 0};  // From the first digit.
constexpr float kDigitScale = 0.8F;
constexpr float kStampScale = 1.5F;
constexpr Millis kStampTime = 400;
constexpr Millis kPuffTime = 100;

}  // namespace

// The widget's position is the middle of the box, hence half its size: without an inset it lies
// 153 right of the corner and 32 below it.
CounterBox::CounterBox(Game& game, TextId label, Point inset, std::string nodeName)
    : Widget(game, Point{game.screen.sx + kSize.width / 2, game.screen.sy + kSize.height / 2} +
                       kMargin + inset) {
    name = std::move(nodeName);
    touchable = false;
    canvas().image("images/icon/box_damage.png");
    canvas().text(
        label, kLabel,
        {.size = 20, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kLabelWidth});
    digits_ = canvas().group(kFirstDigit, "figure");
}

void CounterBox::stamp(double figure) {
    digits_->removeChildren();
    // The puff is added before the digits, so it lies behind them.
    const auto puff = digits_.image("images/effect/puff_white.png", kPuff);
    puff->blend = Blend::Add;
    Timeline(scope())
        .tween(puff, {.scale = 5, .time = kPuffTime})
        .tween(puff, {.scale = 10, .alpha = 0.1F, .time = kPuffTime})
        .play();

    // The figure goes in negated, as it does in show(), so that both draw in the same style: 120
    // is passed as -120.
    const Canvas digits = num(digits_, -figure);
    digits->setScale(kStampScale);
    scope().tween(digits, {.scale = kDigitScale, .time = kStampTime, .ease = Ease::OutBounce});
}

void CounterBox::show(int figure) {
    // Stores the new figure and compares the old one in one step. As shown_ starts at 0, a first
    // call with 0 leaves the empty box alone.
    if (std::exchange(shown_, figure) == figure) {
        return;
    }
    digits_->removeChildren();
    if (figure != 0) {
        num(digits_, -figure)->setScale(kDigitScale);
    }
}

}  // namespace brimhold::battle
