// Splinters and drops of blood that are thrown up from a unit and fall.
#pragma once

#include "legacy/battle/view/field.h"

namespace brimhold::legacy::battle {

enum class Boom { Ice = 1, Sparks = 2, Embers = 3, Stones = 4 };

// In what the debris of the two kinds of engine differs.
struct DebrisStyle {
    int life;           // In frames.
    double sizeBias;    // Added to every size that is drawn by lot.
    double dropScale;   // Of a drop of size 1.
    int lastDropAngle;  // Drops fly at whole radians from 4 up to this.
    Blend sparkBlend;
    bool hasStones;  // Otherwise embers fly in their place.
};

class Debris {
public:
    Debris(Field& field, Group& parent, const DebrisStyle& style);

    // Places are in the parent's coordinates.
    void boom(Boom kind, Point at);
    // Drops drift towards their side's own edge.
    void blood(combat::Side side, Point at, int multiplier = 1);
    void step() { particles_->step(); }

private:
    struct Throw {
        double speed;
        double angle;  // Radians.
        double xx;     // Sideways drift in a frame.
    };

    void emit(combat::Particle particle, const Throw& flight);

    Field& field_;
    DebrisStyle style_;
    Handle<combat::ParticleGroup> particles_;
};

}  // namespace brimhold::legacy::battle
