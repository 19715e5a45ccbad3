/*
 * Plays the flash of a weapon, the dust of a dash, and marks that drift away as they fade. The
 * constructors build the pictures unseen. Starting a piece only sets a countdown; its update then
 * moves that on and derives size, frame, place and opacity from what is left. A piece at rest
 * therefore shows nothing until the first update after its start, and starting it again restarts
 * the countdown on the same pictures.
 */
#include "proto/looks/battle_effects.h"

#include <fmt/core.h>
#include <cmath>

namespace brimhold::proto {
namespace {

using combat::kCommonEffectSheet;
using combat::Scale;

// Sizes are multiples of the picture's own.
struct SlashLook {
    std::string_view picture;
    bool isFrame = false;  // Of the common sheet.
    Scale first;
    Scale last;
    float x = -60;
    float rotation = 0;
};

constexpr std::string_view kLine = "images/effect/effect_line.png";

SlashLook slashLook(AttackType type) {
    switch (type) {
        case AttackType::Slash:
            return {.picture = "images/effect/slash.png", .first = 1.7, .last = 1.8};
        case AttackType::Spell:
            return {.picture = "blue_03", .isFrame = true, .first = 1.05, .last = 1};
        case AttackType::Thrust:
            return {.picture = kLine, .first = 2.25, .last = 1.5, .x = -120, .rotation = 90};
        case AttackType::Blunt:
            return {.picture = "circle_05", .isFrame = true, .first{1.5, 2.5}, .last{2.25, 5}};
        case AttackType::Gun:
            return {.picture = "images/effect/gun.png", .first = 5, .last = 4};
        default:
            return {.picture = kLine, .first = 2.25, .last = 1.5};
    }
}

constexpr float kDustScale = 1.5F;
constexpr Millis kDustTime = 300;
// The dust goes on to its next frame when no more than this is left.
constexpr Millis kDustChanges[] = {240, 130, 50};

constexpr float kShoutSize = 20;
constexpr Fill kShoutFill{Color{1, 1, 0}, Color{0.94, 0.6, 0}, Direction::Up};

}  // namespace

WeaponSlash::WeaponSlash(Workshop& workshop, Group& parent, AttackType type) {
    const SlashLook slash = slashLook(type);
    const combat::Look look{
        .at = {slash.x, 0}, .rotation = slash.rotation, .alpha = 0, .blend = Blend::Add};
    image_ = slash.isFrame ? workshop.art.frame(parent, kCommonEffectSheet, slash.picture, look)
                           : workshop.art.image(parent, slash.picture, look);
    const Size own = image_->naturalSize();
    first_ = {own.width * slash.first.x, own.height * slash.first.y};
    last_ = {own.width * slash.last.x, own.height * slash.last.y};
}

// The share left falls from 1 to 0 and serves as both opacity and the weight of the first size, so
// a slash that starts at 1.7 times its own size nears 1.8 as it vanishes. During the start delay
// the share is 0 and the picture stays unseen.
void WeaponSlash::update(Millis ms) {
    const float left = fade_.step(ms);
    image_->alpha = left;
    image_->setSize(
        {std::lerp(last_.width, first_.width, left), std::lerp(last_.height, first_.height, left)});
}

SplintDust::SplintDust(Workshop& workshop, Group& parent)
    : sheet_(workshop.art.sheet(kCommonEffectSheet)),
      image_(workshop.art.frame(parent, kCommonEffectSheet, "smoke_01", {.scale = kDustScale})) {
    image_->visible = false;
}

void SplintDust::play(Point at) {
    image_->setPosition(at);
    left_ = kDustTime;
}

void SplintDust::update(Millis ms) {
    // Decided before the time is taken off, so the step that uses up the countdown still shows
    // dust and the next one hides it.
    image_->visible = left_ > 0;
    if (left_ <= 0) {
        return;
    }
    left_ -= ms;
    // Counts the thresholds already reached: 284 ms left passes none and gives smoke_01, 130
    // passes two and gives smoke_03, and 50 or less gives smoke_04.
    const auto passed = std::ranges::count_if(kDustChanges, [&](Millis at) { return left_ <= at; });
    image_->setFrame(sheet_, sheet_->getFrameIndex(fmt::format("smoke_{:02}", passed + 1)));
}

void DriftingMark::show(Millis time, Point drift) {
    fade_.play(time);
    drift_ = drift;
    setPosition({});
}

// The group moves from the origin towards the whole drift as the share left falls: with a quarter
// left it has gone three quarters of the way.
void DriftingMark::update(Millis ms) {
    if (fade_.isOver()) {
        return;
    }
    const float left = fade_.step(ms);
    setPosition(drift_ * (1 - left));
    // The share is that from before the step, so it is still above 0 on the last one. Without this
    // test the mark would stay faintly visible, since later updates return early.
    alpha = fade_.isOver() ? 0 : left;
}

SpeechBalloon::SpeechBalloon(Game& game) : text_(addShout({game, *this}, "", kShoutFill)) {
    name = "shout";
}

// The text is replaced before the fade restarts, and one balloon serves each shout in turn.
void SpeechBalloon::show(Millis time, Point drift, std::string text) {
    text_->setText(std::move(text));
    DriftingMark::show(time, drift);
}

Handle<DriftingMark> addMissMark(const Canvas& parent) {
    const auto mark = parent->add<DriftingMark>();
    mark->name = "miss";
    parent.on(mark).image("images/icon/text_miss.png");
    return mark;
}

Handle<Text> addShout(const Canvas& parent, const Words& words, Fill fill) {
    parent.image("images/icon/text_skill_bg.png");
    return parent.text(words, {}, {.size = kShoutSize, .bold = true, .fill = fill});
}

}  // namespace brimhold::proto
