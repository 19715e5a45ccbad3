/*
 * Shows what one hero has brought home, with the portrait, name and level above and three amounts
 * under their icons below. openFinds() lays everything out once from the values given, and hangs
 * the caller's onClose on the popup. When the hero has gained a level, a banner plays over the
 * portrait.
 */
#include "social/exploration/popups/finds.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/widgets/reward_icon.h"
#include "core/text/text.h"
#include "shell/sound/sound.h"
#include "social/exploration/popups/frame.h"
#include "social/exploration/popups/level_up.h"

namespace brimhold::social {
namespace {

// From the middle of the popup.
constexpr Point kHeroPanel{0, -82};
constexpr Point kPortrait{-140, -82};
constexpr float kHeroTextX = -76;
constexpr Point kFindsPanel{0, 56};
constexpr float kFindPitch = 136;
constexpr float kFindIconY = 38;
constexpr float kFindAmountY = 100;

// The item's box goes in first because the icon lies on top of it; gold comes as one picture, and
// other types have no box.
void addDropIcon(const Canvas& window, const Reward& drop, Point at) {
    switch (drop.type) {
        case RewardType::Gold:
            window.image("images/icon/battle_i_box_take_gold.png", at);
            break;
        case RewardType::Item:
            window.image("images/icon/box_take_item.png", at, {.scale = 0.84F});
            addRewardIcon(window, drop, at, RewardArt::Large, 0.9F);
            break;
        default:
            addRewardIcon(window, drop, at, RewardArt::Large);
    }
}

}  // namespace

void openFinds(Game& game, const Hero& hero, const Finds& finds, bool levelledUp, Action onClose) {
    game.sound.ePlay("Popup");
    // With false here, a tap outside leaves the popup open.
    const auto popup =
        openExplorationPopup(game, "finds", "images/icon/text_popup_title_03.png", false);
    popup->onClose = std::move(onClose);
    const Canvas window = popup->window();

    window.image("images/layer/popup_explore_02.png", kHeroPanel);
    addPortrait(window, hero.s_img, kPortrait);
    window.image("images/menu/text_hero.png", {kHeroTextX, kPortrait.y - 32},
                 {.anchor = anchor::kLeft});
    window.text(
        hero.s_name, {kHeroTextX, kPortrait.y},
        {.size = 24, .bold = true, .align = Align::Left, .fill = palette::kCream, .maxWidth = 270});
    window.text(fmt::format("Lv. {}", hero.u_lev), {kHeroTextX, kPortrait.y + 30},
                {.size = 20, .align = Align::Left, .fill = palette::kGold});

    window.image("images/icon/box_explore_get.png", kFindsPanel);
    window.image("images/icon/icon_exp2.png", {-kFindPitch, kFindIconY});
    window.image("images/icon/friendship.png", {0, kFindIconY});
    addDropIcon(window, finds.drop(), {kFindPitch, kFindIconY});
    float x = -kFindPitch;
    // Runs from left to right under the icons, at x -136, 0 and 136, so the order must match
    // theirs; the last amount belongs to the drop.
    for (const std::int64_t amount : {finds.exp, finds.point, finds.num}) {
        window.text(numberFormat(amount), {x, kFindAmountY},
                    {.size = 22, .bold = true, .maxWidth = kFindPitch});
        x += kFindPitch;
    }
    window.imageButton("images/button/button_ok.png", {0, kPopupButtonY}, popup->closer());
    // Drawn last, so that the banner lies over the portrait, and run in the popup's own scope.
    if (levelledUp) {
        playLevelUp(window, popup->scope(), kPortrait + Point{0, 30}, 0.6F, 70, 1000);
    }
}

}  // namespace brimhold::social
