/*
 * Stacks the emblem from separate pictures and keeps them moving. animate() starts two motions
 * without end: beat() sets wings and tail on each frame, and logoAni() turns the head and then
 * schedules itself again. celebrate() moves only the whole emblem and the title, so it can play
 * over both of them.
 */
#include "login/title/title_emblem.h"

#include <cmath>

namespace brimhold::login {
namespace {

// The moving parts stand at their joints, about which they turn.
constexpr Point kBackWingJoint{-22, -70};
// Anchors are fractions of the picture. The wings mirror each other: 0.95 and 0.05 across, with
// their joints at -22 and 22.
constexpr Point kBackWingAnchor{0.95, 0.94};
constexpr Point kFrontWingJoint{22, -70};
constexpr Point kFrontWingAnchor{0.05, 0.94};
constexpr Point kTailJoint{176, 14};
constexpr Point kTailAnchor{0.08, 0.12};
constexpr Point kHeadJoint{0, -66};
constexpr Point kHeadAnchor{0.5, 0.84};
constexpr Point kTalons{0, -64};
constexpr Point kTitle{0, 8};
constexpr Point kBadge{0, 76};

// A full beat lasts 2 pi times this, about 4.4 seconds; the tail takes about 5.7, so the two drift
// apart.
constexpr double kWingPace = 700;  // milliseconds for one radian of the beat
constexpr double kTailPace = 900;
constexpr float kWingSwing = 3;  // degrees
constexpr float kTailSwing = 4;

constexpr double kLeastHeadTurn = 2;
constexpr double kMostHeadTurn = 8;
constexpr Millis kShortestHeadRest = 2000;
constexpr Millis kLongestHeadRest = 5000;

constexpr float kCelebrationDrop = 60;
constexpr float kTitleHop = 10;

}  // namespace

TitleEmblem::TitleEmblem(Game& game, Point position, const std::string& suffix)
    : Widget(game, position), random_(game.random.fork()) {
    name = "emblem";
    const auto part = [this](const std::string& file, Point at, Point anchor = anchor::kCenter) {
        return canvas().image("images/layer/" + file + ".png", at, {.anchor = anchor});
    };
    // Later parts cover earlier ones: back wing and tail lie behind the panel, while front wing,
    // talons, title, head and badge lie before it.
    backWing_ = part("logo_back_wing", kBackWingJoint, kBackWingAnchor);
    tail_ = part("logo_dragon_tail", kTailJoint, kTailAnchor);
    part("logo_panel", {});
    frontWing_ = part("logo_front_wing", kFrontWingJoint, kFrontWingAnchor);
    part("logo_front_talon", kTalons);
    title_ = part("brimhold" + suffix, kTitle);
    head_ = part("logo_dragon_head", kHeadJoint, kHeadAnchor);
    part("logo_for_ruvoz" + suffix, kBadge);
}

void TitleEmblem::animate() {
    scope().eachFrame([this] { beat(); });
    logoAni();
}

void TitleEmblem::beat() {
    const Millis now = scope().clock().now();
    // Taken from the clock and not added up frame by frame, so a slow frame does not slow the
    // beat. The wings get opposite signs and so move as mirror images.
    const auto flap = static_cast<float>(std::sin(now / kWingPace)) * kWingSwing;
    backWing_->rotation = flap;
    frontWing_->rotation = -flap;
    tail_->rotation = static_cast<float>(std::sin(now / kTailPace)) * kTailSwing;
}

void TitleEmblem::logoAni() {
    // The side changes with each call, so a turn of 5 degrees to one side is followed by one to
    // the other, between 2 and 8 degrees.
    headSide_ = -headSide_;
    const auto turn = static_cast<float>(random_.real(kLeastHeadTurn, kMostHeadTurn));
    scope().tween(head_, {.rotation = headSide_ * turn, .time = 900, .ease = Ease::InOutQuad});
    // Counted from the start of the turn. Even the shortest rest, 2000 ms, outlasts the 900 ms
    // turn, so two turns never overlap.
    scope().after(random_.real(kShortestHeadRest, kLongestHeadRest), [this] { logoAni(); });
}

void TitleEmblem::celebrate() {
    // Measured from the present height, so a second call would sink the emblem by another 60.
    scope().tween(*this, {.y = y + kCelebrationDrop, .time = 5000, .ease = Ease::InOutBack});
    scope().tween(title_, {.y = kTitle.y - kTitleHop, .time = 1000, .ease = Ease::InOutBack});
    // Waits out the 1000 ms hop, in which the title rises from 8 to -2, and then brings it back.
    scope().tween(title_, {.y = kTitle.y, .time = 4000, .delay = 1000, .ease = Ease::InOutQuad});
    scope().tween(
        title_,
        {.xScale = 1.1F, .yScale = 0.8F, .time = 7000, .ease = Ease::OutElastic, .from = true});
}

}  // namespace brimhold::login
