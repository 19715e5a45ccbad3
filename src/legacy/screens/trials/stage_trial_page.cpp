/*
 * Shows a loading backdrop for a second, then sends the stored party for the chapter and stage in
 * params_ and moves to the battle from the reply's handler. Without a party it shows a notice and
 * sends nothing.
 */
#include "legacy/screens/trials/stage_trial_page.h"

#include "data/player_data.h"
#include "legacy/screens/api.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/battle.h"
#include "texts/world_boss_position.h"

namespace brimhold::legacy {
namespace {

constexpr Millis kWait = 1000;
constexpr Millis kBattleFade = 200;

}  // namespace

void StageTrialPage::create() {
    background_ = canvas().serverBackground("bg_loading.jpg");
    scope().after(kWait, [this] { start(); });
}

void StageTrialPage::start() {
    const PartySlots party = game_.data.formations.party().heroes;
    // Compared with a default PartySlots, so a single filled slot is enough to go on.
    if (party == PartySlots{}) {
        game_.popups.notice(text::world_boss_position::kEmptyParty);
        return;
    }
    api::dungeonSet(game_, scope(), params_.chapter, params_.stage, party, [this] {
        game_.navigation.movePage(
            route::NormalBattle{.chapter = params_.chapter, .stage = params_.stage},
            fade(kBattleFade));
    });
}

}  // namespace brimhold::legacy
