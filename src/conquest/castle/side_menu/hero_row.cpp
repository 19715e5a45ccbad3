/*
 * Lays buttons side by side on a strip and moves it by drag or wheel. A touch is sorted into a
 * press, a drag or a tap, and the owner hears of presses and taps through onPress and onTap.
 * Buttons that the filter hides stay in buttons_, so buttonOf finds them all the same.
 */
#include "conquest/castle/side_menu/hero_row.h"

#include <fmt/core.h>

#include <cmath>

#include "engine/input/touch.h"

namespace brimhold::conquest {
namespace {

constexpr Size kWindow{368, 112};
// The strip starts at -147.2, which leaves 19.2 of play before kFirstAtMost.
constexpr Point kStart{-2.3 * HeroButton::kSize, -8};
constexpr float kPitch = 69;
constexpr float kDragLimit = 15;
constexpr float kWheelStep = 12;
// The first button never stands right of the one, and the last always right of the other.
constexpr float kFirstAtMost = -128;
constexpr float kLastBeyond = 141;

}  // namespace

HeroRow::HeroRow(Game& game, Point at, const std::vector<Defender>& defenders,
                 const std::string& stem)
    : Container(at, kWindow) {
    name = stem + "_row";
    const Canvas canvas(game, *this);
    canvas.area({}, kWindow);
    strip_ = canvas.group();
    for (const Defender& defender : defenders) {
        const std::string buttonName = fmt::format("{}_{}", stem, buttons_.size() + 1);
        buttons_.push_back(strip_->add<HeroButton>(game, Point{}, buttonName));
        buttons_.back()->setData(defender);
    }
    align(ListFilter::All);
    onTouch([this](const Touch& touch) {
        touched(touch);
        return true;
    });
}

HeroButton* HeroRow::buttonOf(Id id) const {
    const auto found = std::ranges::find(buttons_, id, &HeroButton::id);
    return found == buttons_.end() ? nullptr : found->get();
}

void HeroRow::align(ListFilter filter) {
    strip_->setPosition(kStart);
    shownCount_ = 0;
    for (const Handle<HeroButton>& button : buttons_) {
        button->visible = filter == ListFilter::All || !button->isDeployed();
        if (button->visible) {
            // Only shown buttons are counted, so hidden ones leave no gap: the third one shown
            // stands at 138.
            button->x = kPitch * shownCount_++;
        }
    }
}

bool HeroRow::turnWheel(float notches) {
    // A step that would leave the row's end is not made, so they are small.
    for (float way = std::abs(notches) * kPitch; way > 0; way -= kWheelStep) {
        // One notch is worth 69 and takes six steps of 12, so the row moves 72 if none is refused.
        shift(std::copysign(kWheelStep, -notches));
    }
    return true;
}

void HeroRow::touched(const Touch& touch) {
    if (touch.began()) {
        lastX_ = touch.position.x;
        dragged_ = false;
        // Without the focus, the rest of the touch is ignored below, so a press that onPress
        // answers with true neither drags nor taps.
        if (!onPress || buttonAt(touch.position) == nullptr || !onPress()) {
            touch.takeFocus(*this);
        }
    } else if (!touch.focusedOn(*this)) {
        return;
    } else if (touch.moved()) {
        // Once past the limit it stays a drag, even if the finger comes back to where it began.
        dragged_ = dragged_ || std::abs(touch.travel().x) > kDragLimit;
        shift(touch.position.x - lastX_);
        lastX_ = touch.position.x;
    } else if (HeroButton* button = buttonAt(touch.position);
               button != nullptr && touch.ended() && !dragged_) {
        onTap(*button);
    }
}

void HeroRow::shift(float by) {
    const float first = strip_->x + by;
    const float last = first + kPitch * (shownCount_ - 1);
    // A step too far is dropped whole, not shortened. From the start, six buttons have their last
    // at 197.8 and can move left; with four it stands at 59.8, so that row never moves.
    if (first <= kFirstAtMost && last > kLastBeyond) {
        strip_->x = first;
    }
}

HeroButton* HeroRow::buttonAt(Point position) const {
    const auto found = std::ranges::find_if(buttons_, [position](const auto& button) {
        // A hidden button keeps its old place, where a shown one may now stand, so it must not be
        // hit.
        return button->visible && button->contentBounds().contains(position);
    });
    return found == buttons_.end() ? nullptr : found->get();
}

}  // namespace brimhold::conquest
