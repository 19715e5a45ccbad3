/*
 * Builds two modal popups, one for a finished chapter and one with advice after a defeat. Each
 * opens its modal, fills the window with pictures and buttons, and returns at once; what happens
 * next is left to the closers and actions bound to the buttons. openChapterClear reports back
 * through the modal's onClose, while each tip closes the popup and then runs its own action.
 */
#include "lobbies/chapter/return_popups.h"

#include <fmt/core.h>

#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "lobbies/lobby_parts.h"
#include "shell/game.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/items.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/character_position.h"
#include "texts/dungeon.h"

namespace brimhold::lobbies {
namespace {

constexpr float kDim = 0.5F;

constexpr Point kClearTitle{0, -162};
constexpr Point kBossBase{0, 118};
constexpr float kBossScale = 1.3F;
constexpr float kBossRoom = 290;
constexpr Point kStamp{104, 34};
constexpr Point kClearMessage{0, 110};
constexpr Point kClearButton{0, 168};

constexpr float kTipPitch = 150;
constexpr float kTipsY = -4;
constexpr Point kTipsTitle{0, -124};
constexpr Point kTipsButton{0, 124};

Action hireOrExplain(Game& game) {
    // Decided when the tips are built, not when the button is pressed. With too few chapters open,
    // the button gives a notice instead of opening the hall.
    if (std::ssize(game.data.progress.openChapters()) >= kHeroHallChapter) {
        return opener(game, route::HeroHire{});
    }
    return [&game] {
        game.popups.notice(std::array{text::dungeon::kNoHiring1, text::dungeon::kNoHiring2});
    };
}

}  // namespace

void openChapterClear(Game& game, int chapter, const std::string& boss, Action onConfirm) {
    // Changes only the message picture and the button's text; what follows the confirmation is up
    // to the caller's onConfirm.
    const bool endsStory = chapter == kLastChapter;
    const auto popup = openModal(game, {.frame = "images/layer/popup_explore.png",
                                        .dim = kDim,
                                        .back = ModalOptions::Back::PassesOn,
                                        .onClose = std::move(onConfirm),
                                        .name = "chapter_clear"});
    const Canvas window = popup->window();
    // The picture needs the ending added, while getCharacterPosition takes the bare name.
    // character_y shifts the figure up or down from the common base line.
    const auto figure = window.serverImage(
        boss + ".png", kBossBase + Point{0, getCharacterPosition(boss).character_y},
        {.anchor = anchor::kBottom});
    // Shrinks tall figures to fit 290 and never enlarges beyond 1.3. A height of 400 gives 0.725,
    // while 200 would give 1.45 and is held at 1.3. The lower bound of 1 keeps a picture without
    // height from causing a division by zero.
    figure->setScale(std::min(kBossScale, kBossRoom / std::max(figure->height(), 1.0F)));
    window.image("images/menu/text_boss_clear.png", kClearTitle);
    window.image(endsStory ? "images/menu/box_message_end.png" : "images/menu/box_message.png",
                 kClearMessage);
    const auto stamp = window.image("images/menu/text_repulse.png", kStamp, {.scale = 8});
    // The stamp falls from eight times its size to its own, and the sound waits for the landing.
    popup->scope().tween(
        stamp, {.scale = 1, .time = 500, .onComplete = [&game] { game.sound.ePlay("Clear"); }});
    window.labelledButton(
        {.text = endsStory ? text::dungeon::kOk : text::dungeon::kGoOn, .size = 24}, kClearButton,
        popup->soleCloser(), {.name = "confirm"});
}

void openPowerUpTips(Game& game) {
    const auto popup = openModal(
        game, {.frame = "images/layer/popup_power_up.png", .dim = kDim, .name = "power_up_tips"});
    const Canvas window = popup->window();
    window.text(text::dungeon::kTipsTitle, kTipsTitle,
                {.size = 26, .bold = true, .fill = palette::kGoldGradient, .outline = 2});

    const std::pair<std::string_view, Action> tips[] = {
        {"up_equipment", opener(game, route::Inventory2{})},
        {"make_equipment", opener(game, route::ItemCreate{})},
        {"levelup_formation", opener(game, route::PositionUpgrade{})},
        {"levelup_skill", opener(game, route::SkillUpgrade{})},
        {"hero_hire", hireOrExplain(game)},
    };
    // Centres the row for whatever number of tips the array holds. Five tips give -150 * 4 / 2 =
    // -300, so they stand at -300, -150, 0, 150 and 300.
    Point at{-kTipPitch * (std::size(tips) - 1) / 2, kTipsY};
    for (const auto& [image, action] : tips) {
        window.image("images/button/bg_how_button.png", at);
        // The action is copied into the button, because tips is a local array that is gone when
        // the player presses. The popup closes first, so that it does not stay open over the page
        // the action leads to.
        window.imageButton(fmt::format("images/button/button_{}.png", image), at,
                           [popup, action = action] {
                               popup->close();
                               action();
                           });
        at.x += kTipPitch;
    }
    window.imageButton("images/button/button_ok.png", kTipsButton, popup->closer());
}

}  // namespace brimhold::lobbies
