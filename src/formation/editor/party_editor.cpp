/*
 * Holds the draft of a party and keeps the slot board, the hero list, the pet and the formation
 * picker in step with it. Choosing a hero in the list opens targets over the slots, and a tap on
 * one of them places the hero. The children only call back: the draft is changed here, reported
 * through onChange, and then whatever shows the change is drawn. The constructor fills the list
 * but not the board, whose heroes wait for open(). With nine slots there is neither a picker nor
 * an underlay, so shared code must check before it uses them.
 */
#include "formation/editor/party_editor.h"

#include <fmt/format.h>

#include "data/player_data.h"
#include "data/stats/lineups.h"
#include "formation/editor/formation_picker.h"
#include "formation/editor/four_slot_board.h"
#include "formation/editor/hero_roster.h"
#include "formation/editor/nine_slot_board.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle_position.h"
#include "texts/hero_evolution.h"

namespace brimhold::formation {
namespace {

constexpr Point kGround{575, 345};
constexpr Point kPet{730, 566};
constexpr Point kEvolutionBox{722, 122};

// From the middle of the evolution box.
constexpr Point kBonusTitle{0, -33};
constexpr float kBonusPitch = 21;
constexpr float kBonusWidth = 150;

// What the party gains from the evolution steps of its members. Empty when that is nothing.
Canvas addEvolutionBox(const Canvas& parent, std::span<const Id> party) {
    namespace words = text::hero_evolution;
    const Game& game = parent.game();
    const EvolvePositionSpec* bonus =
        game.data.specs.getEvolvePosition(evolutionSteps(game.data.heroes, party));
    if (bonus == nullptr) {
        return {};
    }

    const Canvas box = parent.group(kEvolutionBox, "evolution_bonus");
    box.image("images/icon/box_evolve_position.png");
    box.text(words::kPartyBonus, kBonusTitle,
             {.size = 19, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kBonusWidth});
    const std::pair<TextId, double> lines[] = {{words::kAttackPower, bonus->e_att},
                                               {words::kDefensePower, bonus->e_def},
                                               {words::kHp, bonus->e_hp}};
    Point at = kBonusTitle;
    for (const auto& [label, percent] : lines) {
        // Moves down before writing, so under the title at -33 the lines lie at -12, 9 and 30.
        at.y += kBonusPitch;
        box.text(fmt::format("{} {}%", game.texts(label), numberText(percent)), at,
                 {.size = 18, .fill = palette::kSky, .maxWidth = kBonusWidth});
    }
    return box;
}

}  // namespace

PetSlotOptions fourSlotPetOptions() {
    namespace words = text::battle_position;
    return {.at = kPet,
            .captions = {words::kPetCaption1, words::kPetCaption2},
            .locked = words::kPetsLocked,
            .offerSummon = words::kOfferSummon};
}

PartyEditor::PartyEditor(Game& game, Draft draft, EditorOptions options)
    : Widget(game), draft_(std::move(draft)), options_(std::move(options)) {
    addBoard();
    addRoster();
    petSlot_ = add<PetSlot>(game_, options_.pet, [this](Id up_index) {
        // Neither the board nor the list shows the pet, so nothing of them is redrawn.
        draft_.pet = up_index;
        report();
    });
    petSlot_->show(draft_.pet);
    if (hasFourSlots()) {
        picker_ = add<FormationPicker>(game_, draft_.formation,
                                       [this](int number) { formationChosen(number); });
    }
}

void PartyEditor::addBoard() {
    if (hasFourSlots()) {
        // Lies below the board, so it gets the taps that miss the targets, and these put the
        // chosen hero down.
        canvas().imageButton("images/layer/bg_battle_arrange.png", kGround,
                             [this] { cancelSelection(); },
                             {.sound = Click::Silent, .bounce = false, .name = "ground"});
        // Made before the board, so that the evolution box stays behind the figures however often
        // it is rebuilt.
        underlay_ = canvas().group();
        board_ = add<FourSlotBoard>(game_, options_.marks.onSlot);
    } else {
        board_ = add<NineSlotBoard>(game_);
    }
    board_->onPlace = [this](int slot) { place(slot); };
    board_->onRemove = [this](int slot) {
        // An id of 0 marks an empty slot.
        draft_.heroes[slot] = 0;
        heroesChanged();
    };
}

void PartyEditor::addRoster() {
    roster_ = add<HeroRoster>(
        game_, RosterOptions{.showsEvolution = options_.evolution != Evolution::Hidden,
                             .marks = options_.marks,
                             .onSelect = [this](Id unit_idx) { select(unit_idx); },
                             .onTab = [this] { tabChanged(); },
                             .onTouch = [this] { showPickerHint(false); }});
    roster_->show(draft_.heroes);
}

void PartyEditor::open() {
    showPickerHint(true);
    // The blocker holds off touches while the bases move. The board of nine has no entrance and
    // calls back at once, so there the blocker is gone again before this returns.
    board_->arrive([this, blocker = canvas().dim(0)]() mutable {
        blocker.remove();
        showHeroes();
    });
}

void PartyEditor::redraw() {
    // Targets left open would cover the fresh figures, and a tap there would place instead of
    // remove.
    cancelSelection();
    showHeroes();
    roster_->show(draft_.heroes);
    // Nine slots take long to fill, so their list stays where the player has scrolled it.
    if (hasFourSlots()) {
        roster_->scrollToTop();
    }
    petSlot_->show(draft_.pet);
}

void PartyEditor::setDraft(Draft draft) {
    draft_ = std::move(draft);
    if (picker_) {
        picker_->show(draft_.formation);
    }
    redraw();
}

void PartyEditor::select(Id unit_idx) {
    selected_ = unit_idx;
    board_->openTargets(draft_, unit_idx);
    game_.tutorial.goNext("Join_Hero");
}

void PartyEditor::cancelSelection() {
    selected_ = 0;
    board_->closeTargets();
    roster_->clearSelection();
    showPickerHint(true);
}

void PartyEditor::place(int slot) {
    game_.tutorial.goNext("Set_Hero");
    // Must come before heroesChanged(), whose redraw sets selected_ back to 0.
    placeHero(draft_.heroes, selected_, slot);
    heroesChanged();
}

void PartyEditor::tabChanged() {
    roster_->show(draft_.heroes);
    roster_->scrollToTop();
    // On the board of four the targets count as having blinked after 500 ms. A tab tapped sooner
    // leaves them open, so the hero can still be placed.
    if (options_.dropsSelection || board_->targetsHaveBlinked()) {
        cancelSelection();
    }
    showPickerHint(true);
}

void PartyEditor::formationChosen(int number) {
    draft_.formation = number;
    report();
    if (options_.dropsSelection) {
        redraw();
    } else {
        // A formation changes only the buffs, so the board alone is drawn and any open targets
        // stay.
        board_->show(draft_);
    }
}

void PartyEditor::heroesChanged() {
    report();
    redraw();
}

void PartyEditor::report() const {
    if (options_.onChange) {
        options_.onChange(draft_);
    }
}

void PartyEditor::showHeroes() {
    board_->show(draft_);
    // Removed even if no new box follows, or the old one would stay on the screen.
    evolutionBox_.remove();
    // WithBonus needs underlay_, which only an editor of four slots makes; one of nine must be
    // given another value.
    if (options_.evolution == Evolution::WithBonus) {
        evolutionBox_ = addEvolutionBox(underlay_, draft_.heroes);
    }
}

void PartyEditor::showPickerHint(bool show) {
    if (picker_) {
        picker_->showHint(show);
    }
}

}  // namespace brimhold::formation
