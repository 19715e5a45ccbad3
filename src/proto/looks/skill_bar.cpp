/*
 * Draws one hero's box at the foot of the screen, with a portrait and a button for each skill
 * switch. The switches hold the state: a touch on an icon is passed to them as a tap, and update
 * reads them back to set the covers and frames. Nothing changes on screen at the tap itself, only
 * at the next update.
 */
#include "proto/looks/skill_bar.h"

#include <fmt/core.h>

#include <cmath>

#include "combat/combat_art.h"
#include "common/heroes/hero_tile.h"
#include "common/widgets/press.h"
#include "core/storage/files.h"
#include "engine/screen.h"
#include "shell/toolkit/resources.h"

namespace brimhold::proto {
namespace {

// Slots count from 1, so four boxes lie evenly about the centre: slot 2 is half a box to its left
// and slot 3 half a box to its right.
constexpr float kMiddleSlot = 2.5F;
constexpr float kPortraitSide = 0.8F;   // Of the box's height.
constexpr float kPortraitInset = 0.6F;  // Of its own side.

constexpr float kIconScale = 0.9F;
constexpr float kCoverScale = 0.7F;
// In widths of an icon.
constexpr Point kFirstButton{-0.05, -0.03};
constexpr float kButtonPitch = 1.05F;

constexpr double kPulseMiddle = 0.7;
constexpr double kPulseDepth = 0.3;
constexpr double kPulseRate = 0.005;  // Radians in a millisecond.

}  // namespace

// The hero must have a skillbar, as its value is taken without a test.
SkillBar::SkillBar(Game& game, Fighter& hero, std::string_view s_img, int slot)
    : Widget(game), switches_(hero.skillbar.value()) {
    name = fmt::format("skill_bar_{}", slot);
    const Size box = canvas().image("images/layer/box_hero_skill.png")->size();
    setPosition(
        {game.screen.scx + box.width * (slot - kMiddleSlot), game.screen.sh - box.height / 2});
    addHeroPortrait(s_img, box);
    for (int each = 1; each <= std::ssize(switches_.switches); ++each) {
        addButton(hero.getSkillIcon(each), each);
    }
}

// A server may spell the portrait's name with either case, which matters to this file system.
void SkillBar::addHeroPortrait(std::string_view s_img, Size box) {
    const float side = kPortraitSide * box.height;
    // In a box 100 high the portrait is 80 wide and its centre lies 48 from the left edge, which
    // leaves a gap of 8.
    const Point at{kPortraitInset * side - box.width / 2, 0};
    const ImageOptions options{.size = Size{side, side}, .name = "portrait"};
    const std::string lowerCase = fmt::format("s_{}.png", s_img);
    if (files::exists(game_.resources.serverPictureFile(lowerCase))) {
        canvas().serverImage(lowerCase, at, options);
    } else {
        addPortrait(canvas(), s_img, at, options);
    }
}

// A slot without a skill gets the blank picture but still passes on its taps.
void SkillBar::addButton(std::optional<int> skill, int slot) {
    const Canvas button = canvas().group();
    const ImageOptions look{.scale = kIconScale, .name = fmt::format("skill_{}", slot)};
    const auto icon = skill ? button.serverImage(combat::skillIconName(*skill), {}, look)
                            : button.image("images/icon/bg_skill_worldboss.png", {}, look);
    const float iconwidth = icon->bounds().width();
    // Measured in the icon's width: slot 1 lies at -0.05, slot 2 at 1.0 and slot 3 at 2.05, which
    // leaves a twentieth between icons.
    button->setPosition((kFirstButton + Point{kButtonPitch * (slot - 1), 0}) * iconwidth);
    // Not the whole button: its frames reach over the neighbour.
    onRelease(*icon, [this, slot] { switches_.tap(slot); });

    const auto cover = button.image("images/icon/box_black.png", {},
                                    {.scale = kCoverScale, .anchor = anchor::kBottom});
    // With its anchor at the bottom, the cover shrinks downwards. Half its full height centres it
    // on the icon, so this must be worked out before update changes the vertical scale.
    cover->y = cover->bounds().height() / 2;
    buttons_.push_back(
        {.cover = cover,
         .orange = button.image("images/icon/frame_orange_skill.png", {}, {.scale = kIconScale}),
         .yellow = button.image("images/icon/frame_yellow_skill.png", {}, {.scale = kIconScale})});
}

void SkillBar::update(Millis ms) {
    clock_ += ms;
    // Swings between 0.4 and 1 about every 1.26 seconds. One clock serves the whole bar, so its
    // frames pulse together.
    const auto pulse =
        static_cast<float>(kPulseMiddle + kPulseDepth * std::sin(clock_ * kPulseRate));
    for (std::size_t i = 0; i < buttons_.size(); ++i) {
        // Buttons and switches are paired by index, so the list of switches must keep the length
        // and order it had at construction.
        const SkillSwitch& state = switches_.switches[i];
        const Button& button = buttons_[i];
        button.cover->visible = state.cover > 0;
        // A cover of 0.5 gives a vertical scale of 0.35, half the full height.
        button.cover->yScale = kCoverScale * static_cast<float>(state.cover);
        button.orange->visible = state.showsOrangeFrame();
        button.yellow->visible = state.showsYellowFrame();
        button.orange->alpha = pulse;
        button.yellow->alpha = pulse;
    }
}

}  // namespace brimhold::proto
