/*
 * Plays a timed show in a modal of its own: the boss drops in, the music changes, six letters land
 * one after another, and the boss rushes off sideways. One Timeline drives it, while the letters
 * run as separate tweens beside it, so its wait has to cover them. The last step closes the modal,
 * and that close is what runs onEnd.
 */
#include "lobbies/chapter/boss_cut_in.h"

#include <fmt/core.h>

#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/popups/modal.h"
#include "shell/sound/sound.h"

namespace brimhold::lobbies {
namespace {

constexpr int kLetters = 6;
constexpr float kLetterPitch = 100;
constexpr float kLettersY = 540;
constexpr float kBossY = 310;
constexpr float kUnseen = 0.01F;
constexpr Millis kLetterInterval = 350;
constexpr Millis kLetterTime = 300;

void spellOutWarning(const Handle<Modal>& show) {
    Game& game = show->canvas().game();
    for (int letter = 1; letter <= kLetters; ++letter) {
        // Centres the row: (6 + 1) / 2.0F is 3.5, so the first letter stands 250 left of the
        // middle and the sixth 250 right. An integer 2 would give 3 and push the row sideways.
        const float x = game.screen.scx + kLetterPitch * (letter - (kLetters + 1) / 2.0F);
        const auto image =
            show->canvas().image(fmt::format("images/icon/title_boss_appear_{}.png", letter),
                                 {x, kLettersY}, {.scale = 3, .alpha = kUnseen});
        const char* thud = letter == 1 ? "Boss_apperance1" : "Boss_apperance2";
        show->scope().tween(image, {.scale = 1.4F,
                                    .alpha = 1,
                                    .time = kLetterTime,
                                    .delay = kLetterInterval * (letter + 1),
                                    .onComplete = [&game, thud] { game.sound.ePlay(thud); }});
    }
}

}  // namespace

void playBossCutIn(Game& game, const std::string& cutImage, Action onEnd) {
    const auto show = openModal(game, {.dim = kUnseen,
                                       .back = ModalOptions::Back::Ignored,
                                       .onClose = std::move(onEnd),
                                       .name = "boss_cut_in"});
    const auto boss = show->canvas().serverImage(cutImage, game.screen.center(), {.scale = 2});
    // Starts half its own height above the top edge, so that the tween to kBossY brings it down
    // into view.
    boss->y = game.screen.sy - boss->bounds().height() / 2;
    Timeline(show->scope())
        .tween(boss, {.y = kBossY, .time = 500, .delay = 1100, .ease = Ease::OutElastic})
        .then([&game, show] {
            game.sound.bgmStop();
            game.sound.bgm(Bgm::Boss);
            spellOutWarning(show);
        })
        .wait(kLetterInterval * (kLetters + 1) + kLetterTime + 1000)
        .then([&game] { game.sound.ePlay("Boss_disappear"); })
        .tween(boss, {.x = game.screen.smw + 200, .time = 200})
        .then(show->closer())
        .play();
}

}  // namespace brimhold::lobbies
