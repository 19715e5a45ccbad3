// The core of every party editor: the heroes on the left, the slots on which they are placed, the
// pet and the formation. It works on a draft, and its page decides where that is kept.
//
//     editor_ = window->add<PartyEditor>(game_, draft, EditorOptions{
//         .pet = fourSlotPetOptions(), .onChange = [this](const Draft& draft) { store(draft); }});
//     editor_->open();  // in enter()
#pragma once

#include <functional>

#include "formation/editor/hero_marks.h"
#include "formation/pets/pet_slot.h"
#include "formation/rules/party_rules.h"

namespace brimhold::formation {

class FormationPicker;
class HeroRoster;
class SlotBoard;

// What an editor shows of it. Only a party of four has the bonus.
enum class Evolution { Hidden, OnHeroes, WithBonus };

struct EditorOptions {
    Evolution evolution = Evolution::WithBonus;
    // Any tab, and the choice of a formation, put the selected hero down again.
    bool dropsSelection = false;
    HeroMarks marks;
    PetSlotOptions pet;
    // Runs after every change, before anything is drawn from it.
    std::function<void(const Draft&)> onChange;
};

// Where the pet of a party of four stands, and what its box says.
PetSlotOptions fourSlotPetOptions();

class PartyEditor : public Widget {
public:
    // The draft has four slots or nine. Nine have no formation.
    PartyEditor(Game& game, Draft draft, EditorOptions options);

    // Plays the entrance, after which the heroes show and all takes touches.
    void open();
    // Draws the heroes and the pet afresh from the player's data.
    void redraw();

    const Draft& draft() const { return draft_; }
    // Goes on with another draft of as many slots. onChange does not run for it.
    void setDraft(Draft draft);

private:
    bool hasFourSlots() const { return draft_.heroes.size() == kPartySize; }
    void addBoard();
    void addRoster();

    void select(Id unit_idx);
    void cancelSelection();
    void place(int slot);
    void tabChanged();
    void formationChosen(int number);
    void heroesChanged();
    void report() const;

    void showHeroes();
    void showPickerHint(bool show);

    Draft draft_;
    EditorOptions options_;
    Id selected_ = 0;
    Handle<SlotBoard> board_;
    Handle<HeroRoster> roster_;
    Handle<PetSlot> petSlot_;
    Handle<FormationPicker> picker_;
    Canvas underlay_;
    Canvas evolutionBox_;
};

}  // namespace brimhold::formation
