// The particles that fly when a skill takes effect.
#pragma once

namespace brimhold::combat {

class Actor;
class SkillStage;
class ParticleGroup;

// Most images have no burst.
void playBurst(SkillStage& stage, int image, Actor& unit, ParticleGroup& into);

}  // namespace brimhold::combat
