// The cloud that a great dragon breathes over the field.
#pragma once

#include "combat/particles.h"
#include "engine/time/scope.h"

namespace brimhold::combat {

class CombatEngine;

// It lies in the field's coordinates, not in the dragon's, and removes itself when the dragon goes.
class DragonBreath : public ParticleGroup {
public:
    DragonBreath(CombatEngine& engine, Handle<Node> dragon, int pet_index);

    // From now on it comes from the left.
    void mirror() { mirrored_ = true; }
    void start();
    // One frame of breathing, if the dragon is at it.
    void exhale(double speed);

private:
    void emitPuff(double speed);

    CombatEngine& engine_;
    Scope scope_;
    Picture picture_;
    Blend blend_;
    bool mirrored_ = false;
    double breathLeft_ = 0;  // Time units.
};

}  // namespace brimhold::combat
