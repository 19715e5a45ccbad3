/*
 * Supplies the shared frame of the four-slot editors and leaves the editor itself to the subclass.
 * create() cleans the stored parties before it calls addEditor(), enter() opens the editor that
 * addEditor() has put in editor_, and close() picks the way out by the flag given to the
 * constructor.
 */
#include "formation/four_slot_page.h"

#include "common/heroes/hero_rules.h"
#include "data/player_data.h"
#include "formation/editor/party_editor.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/popups/popups.h"
#include "shell/routes/lobbies.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

constexpr Point kBackground{480, 345};
constexpr Point kChartButton{166, 598};
constexpr Millis kLeaveTime = 150;

}  // namespace

void FourSlotPage::create() {
    // Must come before addEditor(), so that an editor filled from the stored parties does not
    // start with heroes the player no longer has.
    dropLostHeroes(game_.data);
    refreshBattleFlags(game_.data);
    const Canvas window = addWindow({.help = HelpTopic::FormationUpgrade,
                                     .onClose = [this] { close(); },
                                     .dim = 0.5F,
                                     .frame = ""});
    window.image("images/layer/bg.png", kBackground, {.swallow = true});
    addEditor(window);
    window.imageButton("images/icon/button_chart.png", kChartButton,
                       [this] { helpInfofcn(game_, HelpTopic::HeroJobs); });
}

void FourSlotPage::enter() {
    editor_->open();
    game_.tutorial.check(TutorialArea::Formation);
}

bool FourSlotPage::checkParty(std::span<const Id> party) {
    // Gaps are allowed: one hero in any slot is enough to pass.
    if (isEmpty(party)) {
        game_.popups.notice(text::battle_position::kEmptyParty);
        return false;
    }
    return true;
}

void FourSlotPage::close() {
    if (returnsToRaidList_) {
        game_.navigation.openOverlay(route::RaidList{}, slideUp(kLeaveTime));
    } else {
        game_.navigation.hideOver();
    }
}

}  // namespace brimhold::formation
