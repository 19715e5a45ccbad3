/*
 * Draws the popup that sets the present exploration level beside the next one, and a separate
 * banner that rises and removes itself. `openLevelUp` builds both columns with the same helper, so
 * the figures of the two levels line up row by row. The yields come from `addYields`, which other
 * pages can call with their own position, spacing and ink. The popup neither charges the price nor
 * raises the level: it only runs the action it was given.
 */
#include "social/exploration/popups/level_up.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "shell/sound/sound.h"
#include "social/exploration/popups/frame.h"
#include "texts/inquiry.h"

namespace brimhold::social {
namespace {

namespace words = text::inquiry;

// From the middle of the popup.
constexpr Point kLevelBox{0, -34};
constexpr float kColumnX = 110;
constexpr float kLevelY = -112;
// Added to the column's own x: the right column's icons stand at x 110 - 52 = 58, and its three
// rows at y -68, -32 and 4.
constexpr Point kYieldsFromColumn{-52, -68};
constexpr float kYieldPitch = 36;
constexpr float kChanceY = 44;
constexpr float kPriceY = 106;
constexpr float kAmountBesideIcon = 26;

void addAmount(const Canvas& parent, std::string_view icon, std::int64_t amount, Point at,
               Color ink) {
    parent.image(icon, at);
    parent.text(numberFormat(amount), at + Point{kAmountBesideIcon, 0},
                {.size = 22, .bold = true, .align = Align::Left, .fill = ink, .outline = 1.5F});
}

void addLevelColumn(const Canvas& window, const ExplorationLevel& level, float x, Color ink) {
    window.text(fmt::format("LV.{}", level.i_lv), {x, kLevelY},
                {.size = 28, .bold = true, .fill = ink});
    addYields(window, level, Point{x, 0} + kYieldsFromColumn, kYieldPitch, ink);
}

}  // namespace

Handle<Modal> openLevelUp(Game& game, const ExplorationLevel& now, const ExplorationLevel& next,
                          Action onConfirm) {
    const auto popup =
        openExplorationPopup(game, "level_up_popup", "images/menu/explore_levup.png", true);
    const Canvas window = popup->window();
    window.image("images/layer/box_explore_level_up.png", kLevelBox);
    addLevelColumn(window, now, -kColumnX, palette::kCream);
    addLevelColumn(window, next, kColumnX, palette::kYellow);
    window.text(words::kBetterFinds, {kColumnX, kChanceY},
                {.size = 17, .fill = palette::kYellow, .maxWidth = 190});

    const Canvas price = window.group({0, kPriceY});
    // The price of going up is kept with the level the player has now, so it is read from `now`,
    // not `next`.
    addAmount(price, "images/icon/icon_gold.png", now.i_upgrade, {}, palette::kGold);
    // The amount's width depends on its digits, so the group can be centred only once it is drawn.
    // If its bounds run from -20 to 80, their centre is 30 and the group moves 30 to the left.
    price->x -= price->localBounds().center().x;

    window.labelledButton({.text = words::kLevelUp}, {-kPopupButtonX, kPopupButtonY},
                          std::move(onConfirm), {.name = "confirm"});
    window.labelledButton({.face = "button_127x43_orange", .text = words::kCancel},
                          {kPopupButtonX, kPopupButtonY}, popup->closer(),
                          {.sound = Click::Out, .name = "cancel"});
    return popup;
}

void playLevelUp(const Canvas& parent, Scope& scope, Point at, float scale, float rise,
                 Millis time) {
    parent.game().sound.ePlay("Hero_Levelup");
    const auto banner = parent.image("images/icon/battle_i_level_up.png", at, {.scale = scale});
    scope.tween(banner,
                {.y = at.y - rise, .time = time, .ease = Ease::OutElastic, .removeAtEnd = true});
}

void addYields(const Canvas& parent, const ExplorationLevel& level, Point at, float pitch,
               Color ink) {
    addAmount(parent, "images/icon/box_gold.png", level.i_gold, at, ink);
    addAmount(parent, "images/icon/box_ap_ea.png", level.i_ap, at + Point{0, pitch}, ink);
    addAmount(parent, "images/icon/box_bp_ea.png", level.i_bp, at + Point{0, 2 * pitch}, ink);
}

}  // namespace brimhold::social
