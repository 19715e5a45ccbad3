// A pet's figure in battle. Its owner places it and drives it once a frame.
#pragma once

#include "engine/display/group.h"
#include "engine/time/task.h"

namespace brimhold::combat {

enum class PetType { Normal, Dragon };

struct PetAttack {
    // Each runs exactly once, the hit first, however odd the pet's frame table is.
    Action onHit;
    Action onEnd;
    bool basic = false;  // A dragon's basic attack is twice as fast, and breathes no fire.
};

// Removing it ends all that it started, a dragon's breath too.
class PetAnimation : public Group {
public:
    virtual PetType type() const = 0;
    virtual void idle() = 0;
    // Returns to idle by itself.
    virtual void attack(PetAttack attack) = 0;
    // One frame. `breathing` is the vertical scale of a normal pet at rest.
    virtual void update(double speed, double breathing) = 0;
    // The pet now stands on the left: a dragon breathes from there. The owner mirrors the figure.
    virtual void setApposite() = 0;
};

}  // namespace brimhold::combat
