// How skills look and sound. The engine decides what a skill does; its looks decide when it lands,
// and call back at those moments. A callback that never comes hangs the battle.
//
// All that they start belongs to the stage's scope(), so that it ends with the battle.
#pragma once

#include <functional>
#include <vector>

#include "combat/presentation/look_stage.h"
#include "combat/rules/codes.h"

namespace brimhold::combat {

// What the looks depend on. A pet's skill has its image number in both places.
struct SkillLook {
    int s_skill = 0;
    int s_skill_img = 0;
    Category category{};
};

// The way of one cast from its caster to all its targets: arrows, meteors, dashes and storms.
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

void playTravel(SkillStage& stage, Travel travel);
void playImpact(SkillStage& stage, Impact impact);
// The particles that fly around `unit` when a skill of that image takes effect. Most have none.
void playBurst(SkillStage& stage, int image, Actor& unit, ParticleGroup& into);
void playSkillSound(SkillStage& stage, int s_skill);

// What impacts show takes long to decode, so a battle has that done before it begins.
std::vector<SheetRef> impactSheets(CombatArt& art);

// The shows on which the course of a battle depends. Tests of the rules bring barer ones.
struct Presentation {
    void (*skillDirection)(SkillStage& stage, Travel travel) = playTravel;
    void (*skill)(SkillStage& stage, Impact impact) = playImpact;
};

}  // namespace brimhold::combat
