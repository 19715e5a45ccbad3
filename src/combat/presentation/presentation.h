// How skills, status effects and pets look and sound. The engine decides what a skill does; the
// presentation decides when it lands, and calls back at those moments. A callback that never comes
// hangs the battle.
//
// All that it starts belongs to the engine's scope(), so that it ends with the battle. Units stay
// valid, with their nodes, for as long as the engine lives.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "combat/presentation/look_stage.h"
#include "combat/presentation/pet_animation.h"
#include "combat/presentation/pet_button.h"
#include "combat/rules/codes.h"

namespace brimhold {
struct ActionGroup;
struct PetSpec;
}  // namespace brimhold

namespace brimhold::combat {

class CombatEngine;
class Unit;

// What the looks depend on. A pet's skill has its image number in both places.
struct SkillLook {
    int s_skill = 0;
    int s_skill_img = 0;
    Category category{};
};

// The way of one cast from its caster to all its targets.
struct Travel {
    SkillLook skill;
    Actor& caster;
    std::vector<Actor*> targets;  // Never empty.
    // Once for each target, in their order: k counts from 1, and only the last call has `isLast`.
    std::function<void(int k, bool isLast)> fc;
};

// The arrival of a skill at one target.
struct Impact {
    SkillLook skill;
    Point from;  // Where the caster or the pet stands.
    Actor& target;
    // Each is called exactly once, perhaps within the call; the skill's image gives their order.
    Action start = [] {};  // Apply the skill now.
    Action fc = [] {};     // The impact is over.
};

// Chooses the look of a status visual.
struct StatusLook {
    int s_skill = 0;
    int s_skill_img = 0;
    bool isStun = false;  // The effect's code list is the stun and nothing else.
};

// What lingers on a unit while an effect holds it. It owns no timer: the unit steps it once a
// frame, and removes it when the effect ends.
class StatusVisual : public Group {
public:
    virtual void stepFrame() = 0;
};

class Presentation {
public:
    virtual ~Presentation() = default;

    virtual void skillDirection(Travel travel) = 0;
    virtual void skill(Impact impact) = 0;
    // The burst of that image number around `unit`.
    virtual void particle(int image, Actor& unit, ParticleGroup& into) = 0;
    virtual void skillSound(int s_skill) = 0;

    // Adds the visual to the unit's statusVisualGroup() or backEffectGroup(). An effect without a
    // look may come back as an empty handle.
    virtual Handle<StatusVisual> statusVisual(const StatusLook& look, Unit& unit) = 0;

    // `scale` is that of a normal pet's frames.
    virtual Handle<PetAnimation> newFrameAnimation(Group& parent, const PetSpec& pet,
                                                   const ActionGroup& motions, float scale) = 0;
    virtual Handle<PetButton> newPetButton(Group& parent, PetButtonOptions options) = 0;
};

using PresentationFactory = std::function<std::unique_ptr<Presentation>(CombatEngine&)>;

// The game's own presentation. Tests of the rules bring a bare one.
std::unique_ptr<Presentation> makePresentation(CombatEngine& engine);

}  // namespace brimhold::combat
