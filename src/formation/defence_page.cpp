/*
 * Edits the arena's defence team and registers it with the server. addEditor() settles the
 * formation numbers and fills the draft, save() checks the draft and sends it, and showSaved()
 * plays a stamp that closes the page when it ends. The flag evolves_, set by the route's
 * constructor, decides how much the editor offers.
 */
#include "formation/defence_page.h"

#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "formation/api.h"
#include "formation/editor/party_editor.h"
#include "shell/game.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

constexpr Point kSaveButton{866, 590};
constexpr float kStampStartScale = 0.1F;
constexpr Millis kStampTime = 500;

}  // namespace

// Nothing of the draft is stored until the server has accepted it.
void DefencePage::addEditor(const Canvas& window) {
    PlayerData& data = game_.data;
    const FormationChoice choice = formationChoice(data.formations);
    Party party = data.formations.party();
    // is_arena counts from 1 like the draft, so it needs no shift. is_battle below counts from 0,
    // so a 2 goes in as 3 and the result is lowered by 1.
    party.is_arena = choice.orFirst(party.is_arena);

    EditorOptions options{.pet = fourSlotPetOptions()};
    if (evolves_) {
        party.is_battle = choice.orFirst(party.is_battle + 1) - 1;
    } else {
        // This variant also locks the pet and leaves the battle formation as it is stored.
        options.evolution = Evolution::Hidden;
        options.pet.locked = text::battle_position::kPetsNotYet;
        options.pet.summonAsPage = true;
    }
    data.formations.setParty(party);
    // The draft's heroes come from the heroes' own data, not from the party, which holds the
    // battle line-up. Without an arena pet the index of a default Pet stands in.
    const PartySlots team = defenceTeam(data.heroes.all());
    const Draft draft{.heroes = {team.begin(), team.end()},
                      .pet = data.pets.arenaPet().value_or(Pet{}).up_index,
                      .formation = party.is_arena};
    editor_ = window->add<PartyEditor>(game_, draft, std::move(options));

    const Canvas button = window.group(kSaveButton);
    button.image("images/button/bg_button.png");
    button.image("images/button/button_arena_arrange1.png");
    window.button(button, [this] { save(); }, {.name = "save"});
}

void DefencePage::save() {
    const Draft& draft = editor_->draft();
    if (!checkParty(draft.heroes)) {
        return;
    }
    // While the pet slot is closed the request carries no pet at all, whatever index the draft
    // holds.
    const DefenceTeam team{
        .heroes = draft.slots<PartySlots>(),
        .pet = isPetSlotOpen(game_.data) ? std::optional(draft.pet) : std::nullopt,
        .formation = draft.formation};
    api::entryUnit(game_, scope(), team, [this] { showSaved(); });
}

void DefencePage::showSaved() {
    canvas().dim(0);  // Keeps every touch away.
    const auto stamp = canvas().image("images/icon/text_arrange_ok.png", game_.screen.center(),
                                      {.scale = kStampStartScale});
    // The page closes from the end of this animation: the stamp grows from a tenth to full size in
    // 500 ms, and then close() runs.
    scope().tween(stamp, {.scale = 1,
                          .time = kStampTime,
                          .ease = Ease::OutElastic,
                          .onComplete = [this] { close(); },
                          .removeAtEnd = true});
}

// Checks and starts with the stored battle party. The draft in the editor plays no part, saved or
// not.
void DefencePage::startWithKeptParty(int chapter, int stage) {
    if (checkParty(game_.data.formations.party().heroes)) {
        startBattle(game_, scope(), KeptPartyStart{.chapter = chapter, .stage = stage});
    }
}

}  // namespace brimhold::formation
