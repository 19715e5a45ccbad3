// A pet in battle. It has no HP and is nobody's target; it takes its turns from the units' queue,
// for a basic hit or for its one skill.
#pragma once

#include <optional>

#include "combat/presentation/pets/cooldown_button.h"
#include "combat/presentation/pets/pet_figure.h"
#include "combat/rules/codes.h"
#include "combat/rules/pets/pet_clocks.h"
#include "combat/rules/turn_queue.h"
#include "data/player/pets.h"
#include "data/specs/unit_specs.h"

namespace brimhold::combat {

class CombatEngine;

struct PetOptions {
    PetSpec petspec;
    Pet pet;
    // The enemy's pet is mirrored, has no button and always casts by itself.
    Side side = Side::Player;
    // Its spot as the player's pet. The enemy's stands at the mirror image of it.
    Point home{};
    bool isAuto = false;
};

class PetFighter {
public:
    // Scenes make pets through CombatEngine::petSet().
    PetFighter(CombatEngine& engine, const PetOptions& options);
    PetFighter(const PetFighter&) = delete;
    PetFighter& operator=(const PetFighter&) = delete;

    const PetSpec data;
    const Pet mypetdata;
    const Side side;
    const int num;

    CombatEngine& engine() const { return engine_; }
    // The node to draw into. Its origin is the pet's spot.
    Group& view() const { return *view_; }
    CooldownButton& button() const { return *button_; }
    PetType getPetType() const { return figure_->type; }
    // Its attack power.
    double damage() const { return damage_; }

    // The frame step, which the engine calls.
    void update();

    void setAuto(bool on) { isAuto_ = on; }
    // Slides in from beyond the edge of the screen.
    void moveToStage();
    void setPetLvText(int level);
    // Leaves the field, and gives up the turn if it has it.
    void dismiss();

private:
    bool isDragon() const { return getPetType() == PetType::Dragon; }
    void addFigure();
    void addButton();
    bool onPush();
    void startTurn();
    void askForTurns();
    bool wantsToCast() const;
    void useSkill();
    void beginBasicAttack();
    void beginCast();
    void endAction();

    CombatEngine& engine_;
    // None when the game data lacks it: the pet then makes basic hits only.
    std::optional<SkillSpec> skill_;
    bool skillEnabled_;
    double damage_;
    PetClocks clocks_;
    Point home_;

    Handle<Group> view_;
    Handle<PetFigure> figure_;
    Handle<CooldownButton> button_;

    bool isAuto_;
    bool isActive_ = true;  // While the player's side has a living unit.
    double breath_ = 0;
    int myturn_;
    ActionId action_ = ActionId::None;
};

}  // namespace brimhold::combat
