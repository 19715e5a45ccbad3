// The particles that fly when a skill takes effect.
#pragma once

namespace brimhold::combat {

class ParticleGroup;
class Unit;

// Most images have no burst.
void playBurst(int image, Unit& unit, ParticleGroup& into);

}  // namespace brimhold::combat
