// A pet's poses: a whelp that breathes on its shadow, or a great dragon that sways in the air.
#pragma once

#include <vector>

#include "combat/presentation/pets/dragon_breath.h"
#include "data/specs/actions.h"

namespace brimhold {
struct PetSpec;
}

namespace brimhold::combat {

enum class PetType { Normal, Dragon };

struct PetAttack {
    // Each runs exactly once, the hit first, however odd the pet's frame table is.
    Action onHit;
    Action onEnd;
    bool basic = false;  // A dragon's basic attack is twice as fast, and breathes no fire.
};

// Its owner places it and drives it once a frame. Removing it ends a dragon's breath too.
class PetFigure : public Group {
public:
    // `scale` is that of a normal pet's frames.
    PetFigure(CombatEngine& engine, const PetSpec& pet, const ActionGroup& motions, float scale);

    const PetType type;

    void idle();
    // Returns to idle by itself.
    void attack(PetAttack attack);
    // One frame. `breathing` is the vertical scale of a normal pet at rest.
    void update(double speed, double breathing);
    // The pet now stands on the left: a dragon breathes from there. The owner mirrors the figure.
    void setApposite();

private:
    bool isDragon() const { return type == PetType::Dragon; }
    void addPoses(CombatEngine& engine, const PetSpec& pet, float scale);
    Image* pose(int frame) const;
    void show(int frame);
    void sway();
    void stepAttack();
    void leaveFrame();
    void strike();

    ActionFrames attackFrames_;
    int idleFrame_;
    std::vector<Handle<Image>> poses_;
    Handle<DragonBreath> breath_;

    int frame_ = 0;
    bool attacking_ = false;
    PetAttack attack_;
    double frameClock_ = 0;
    double pace_ = 1;  // Below 1 while a dragon lingers over its breath.
    double idlePhase_ = 0;
};

}  // namespace brimhold::combat
