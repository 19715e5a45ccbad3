/*
 * Sets the slot's present level beside the next one, with the price, and lets the player confirm
 * or cancel. It changes nothing itself: the price and the action come from the caller, and the
 * confirm button runs that action.
 */
#include "formation/upgrade/level_up_popup.h"

#include <fmt/format.h>

#include "core/text/text.h"
#include "formation/upgrade/buff_board.h"
#include "shell/popups/modal.h"
#include "texts/position_upgrade.h"

namespace brimhold::formation {
namespace {

namespace words = text::position_upgrade;

constexpr Point kTitle{0, -132};
constexpr Point kPicture{-170, -16};
constexpr Point kName{70, -76};
constexpr Point kPresent{-20, -14};
constexpr Point kArrow{70, -14};
constexpr Point kNext{160, -14};
constexpr Point kPrice{70, 58};
constexpr Point kLevelUpButton{-80, 124};
constexpr Point kCancelButton{80, 124};

// From the middle of a column, and of the price.
constexpr Point kLevel{0, -16};
constexpr Point kValue{0, 14};
constexpr Point kAmount{12, 0};

// Used for both columns with the same offsets, so that the present and the next value stand in
// line.
void addColumn(const Canvas& window, Point at, const Words& level, const SlotBuff& buff,
               Fill fill) {
    window.image("images/icon/box_formation_level.png", at);
    window.text(level, at + kLevel, {.size = 21, .bold = true, .fill = palette::kMuted});
    window.text(buffValue(buff), at + kValue, {.size = 28, .bold = true, .fill = fill});
}

}  // namespace

void openLevelUpPopup(Game& game, int slot, const SlotBuff& buff, int gold, const Action& levelUp) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_formation_level_up.png",
                                        .closeButton = true,
                                        .dim = 0.5F,
                                        .name = "level_up_popup"});
    const Canvas window = popup->window();
    window.image("images/icon/text_formation_level_up.png", kTitle);
    window.image(slotPicture(slot), kPicture);
    window.text(buffName(game.texts, buff), kName,
                {.size = 24, .bold = true, .fill = palette::kCream});

    // The next value comes from asking buffValue() about a copy that is one level higher, so a
    // buff of level 4 is compared with the same stat and grade at level 5. There is no test for
    // the highest level here; BuffBoard opens the popup only for a slot that has a price.
    SlotBuff next = buff;
    ++next.p_level;
    addColumn(window, kPresent, fmt::format("Lv.{}", buff.p_level), buff, palette::kCream);
    window.image("images/icon/arrow_formation_level.png", kArrow);
    addColumn(window, kNext, next.p_level, next, palette::kGreenGradient);

    window.image("images/icon/box_ gold.png", kPrice);
    window.text(numberFormat(gold), kPrice + kAmount,
                {.size = 20, .bold = true, .fill = palette::kGold});

    // The popup closes first because the action may go on to offer the shop when the gold is
    // lacking. Popup and action are held as copies, since the click comes after this function has
    // returned.
    const auto confirm = [popup, levelUp] {
        popup->close();
        levelUp();
    };
    window.labelledButton({.text = words::kLevelUp}, kLevelUpButton, confirm, {.name = "confirm"});
    window.labelledButton({.face = "button_127x43_orange", .text = words::kCancel}, kCancelButton,
                          popup->closer(), {.name = "cancel"});
}

}  // namespace brimhold::formation
