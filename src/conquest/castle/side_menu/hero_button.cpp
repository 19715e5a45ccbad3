/*
 * Draws a tile in layers: a fixed frame, a face that follows the defender, and the marks of its
 * state. setData and setEmpty rebuild only the face, so the marks outlast a change of defender and
 * the owner has to switch them. The arrow's pulse and the rest countdown are frame tasks that
 * share no state and are cancelled when they have nothing left to show.
 */
#include "conquest/castle/side_menu/hero_button.h"

#include <fmt/core.h>

#include <cmath>

#include "common/heroes/hero_tile.h"
#include "conquest/castle/castle_rules.h"
#include "shell/time/server_clock.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

constexpr float kSize = HeroButton::kSize;
// The pictures scale with kSize: at 64 the frame is about 68.5 wide, the portrait 57.6 and the
// glow 108.8.
constexpr Size kFrame{1.07 * kSize, 1.07 * kSize};
constexpr Size kPortrait{0.9 * kSize, 0.9 * kSize};
constexpr Size kGlow{1.7 * kSize, 1.7 * kSize};
constexpr Size kLevelBand{kSize, 0.3 * kSize};
constexpr Point kLevel{0, 22};
constexpr float kLevelBandOpacity = 0.7F;
constexpr Point kStars{-23, -23};
constexpr float kStarScale = 0.9F;
constexpr float kStarPitch = 8;
constexpr Point kUpgrade{30, -21};
constexpr Point kRest{0, -2};
constexpr Point kDeployed{0, 44};
constexpr Point kArrow{0, -28};
constexpr float kTextSize = 16;
// A full pulse takes 2π / 0.005, about 1257 milliseconds.
constexpr double kPulseSpeed = 0.005;  // Radians for each millisecond.

}  // namespace

HeroButton::HeroButton(Game& game, Point at, std::string name) : Widget(game, at) {
    this->name = std::move(name);
    canvas().image("images/castle/slot_hero.png", {}, {.size = kFrame});
    face_ = canvas().group();
    addMarks();
}

void HeroButton::addMarks() {
    const Canvas marks = canvas().group();
    // A glow reaches 54.4 from the middle, while a neighbour 69 away begins at about 34.8. If the
    // marks took touches, they would catch some that are meant for the next tile.
    marks->touchable = false;
    restBox_ = marks.group(kRest);
    restBox_.image("images/castle/box_time.png");
    rest_ = newShadowText(restBox_, "", {},
                          {.size = kTextSize,
                           .bold = true,
                           .fill = palette::kRed,
                           .maxWidth = kPortrait.width,
                           .name = "rest"});
    selected_ = marks.image("images/castle/selected.png", {}, {.size = kGlow});
    slotted_ = marks.image("images/castle/slotted.png", {}, {.size = kGlow});
    deployed_ = newShadowText(marks, text::module_ctfmenu::kDeployed, kDeployed,
                              {.size = kTextSize,
                               .bold = true,
                               .fill = palette::kGreen,
                               .maxWidth = kSize,
                               .name = "deployed"});
    arrow_ = marks.image("images/castle/arrow_down.png", kArrow);
    // A mark that is added to this group later starts hidden too.
    for (const Handle<Node>& mark : marks->children()) {
        mark->visible = false;
    }
}

void HeroButton::setData(const Defender& defender) {
    defender_ = defender;
    // The plus mark and the stars are added only for values above 0, so those of the last defender
    // have to be cleared first.
    face_->removeChildren();
    face_.serverImage(defender.portrait + ".png", {}, {.size = kPortrait});
    face_.rect(kLevel, kLevelBand, kBlack, {.alpha = kLevelBandOpacity});
    newShadowText(face_, fmt::format("lv.{}", defender.level), kLevel,
                  {.size = kTextSize, .bold = true, .maxWidth = kSize, .name = "level"});
    if (defender.upgrade > 0) {
        face_.text(fmt::format("+{}", defender.upgrade), kUpgrade,
                   {.size = kTextSize,
                    .bold = true,
                    .align = Align::Right,
                    .fill = palette::kYellow,
                    .outline = 2,
                    .name = "upgrade"});
    }
    if (defender.stars > 0) {
        const StarOptions row{.small = true, .pitch = kStarPitch, .align = Align::Left};
        addClassStars(face_, defender.stars, kStars, row)->setScale(kStarScale);
    }
}

void HeroButton::setEmpty() {
    // This sets the id to 0, which is what an empty slot gives to the line-up.
    defender_ = {};
    face_->removeChildren();
}

void HeroButton::setArrowVisible(bool on) {
    arrow_->visible = on;
    // The old pulse is cancelled in either case, so switching on twice does not leave two of them
    // running.
    pulse_.cancel();
    if (on) {
        pulse_ = scope().eachFrame([this] {
            const double wave = std::sin(scope().clock().now() * kPulseSpeed);
            // The sine runs from -1 to 1, which makes the alpha run from 0 to 1.
            arrow_->alpha = static_cast<float>(0.5 + 0.5 * wave);
        });
    }
}

void HeroButton::setRestEnd(EndTime end) {
    restEnd_ = end;
    restTicker_.cancel();
    // The ticker is stored before showRest is called, because showRest cancels it at once for a
    // rest that is already over.
    restTicker_ = scope().eachFrame([this] { showRest(); });
    showRest();
}

void HeroButton::showRest() {
    const std::int64_t left = secondsLeft(restEnd_, game_.serverClock.t());
    rest_->setText(minutesAndSeconds(left));
    restBox_->visible = left > 0;
    if (left == 0) {
        restTicker_.cancel();
    }
}

Box HeroButton::localBounds() const {
    return Box::around({}, kFrame);
}

}  // namespace brimhold::conquest
