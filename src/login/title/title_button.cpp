/*
 * Builds a plate with three stacked copies of the label: a black shadow, the gold words and a
 * white glow that starts unseen. The owner shows the button by setting `visible`. pulse() adds a
 * frame step with each call, so one call is enough for the button's life.
 */
#include "login/title/title_button.h"

#include <cmath>

namespace brimhold::login {
namespace {

constexpr float kHeight = 62;
constexpr float kLabelMargin = 30;
constexpr Point kShadowOffset{0, 2};
constexpr Fill kPlateFill{palette::kPanel.withAlpha(0.9F), palette::kInk.withAlpha(0.9F)};

constexpr float kPulsePace = 14;  // frames for one radian
constexpr float kPulseGrowth = 0.05F;
constexpr float kBrightestGlow = 0.6F;

}  // namespace

TitleButton::TitleButton(Game& game, Point position, float width, const Words& label, Action action)
    : Widget(game, position) {
    visible = false;
    canvas().rect({}, {width, kHeight}, kPlateFill,
                  {.cornerRadius = kHeight / 2, .strokeWidth = 2.5F});
    words_ = canvas().group();
    const auto copy = [&](Point at, Fill fill) {
        return words_.text(
            label, at, {.size = 30, .bold = true, .fill = fill, .maxWidth = width - kLabelMargin});
    };
    copy(kShadowOffset, kBlack);
    copy({}, palette::kGoldGradient);
    glow_ = copy({}, kWhite);
    glow_->blend = Blend::Add;
    glow_->alpha = 0;
    canvas().button(*this, [this, action = std::move(action)] {
        if (visible) {
            action();
        }
    });
}

void TitleButton::pulse() {
    scope().eachFrame([this] {
        if (visible) {
            // The swell runs from 0 to 1 and back: at frame 0 it is 0, and near frame 44, half a
            // turn, it is 1, giving scale 1.05 and glow 0.6. Frames count only while the button is
            // shown, so a hidden one resumes where it stopped.
            const float swell = (1 - std::cos(static_cast<float>(++frames_) / kPulsePace)) / 2;
            words_->setScale(1 + swell * kPulseGrowth);
            glow_->alpha = swell * kBrightestGlow;
        }
    });
}

}  // namespace brimhold::login
