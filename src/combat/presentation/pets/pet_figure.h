// A pet's poses: a whelp that breathes on its shadow, or a great dragon that sways in the air.
#pragma once

#include <vector>

#include "combat/presentation/pet_animation.h"
#include "combat/presentation/pets/dragon_breath.h"
#include "data/specs/actions.h"

namespace brimhold {
struct PetSpec;
}

namespace brimhold::combat {

class PetFigure : public PetAnimation {
public:
    PetFigure(CombatEngine& engine, const PetSpec& pet, const ActionGroup& motions, float scale);

    PetType type() const override { return type_; }
    void idle() override;
    void attack(PetAttack attack) override;
    void update(double speed, double breathing) override;
    void setApposite() override;

private:
    bool isDragon() const { return type_ == PetType::Dragon; }
    void addPoses(CombatEngine& engine, const PetSpec& pet, float scale);
    Image* pose(int frame) const;
    void show(int frame);
    void sway();
    void stepAttack();
    void leaveFrame();
    void strike();

    PetType type_;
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
