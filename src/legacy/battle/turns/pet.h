// The player's pet. Nobody strikes it; whenever its gauge is full it casts its one skill on a whole
// side, past defence, dodge and critical hits.
#pragma once

#include "legacy/battle/turns/unit_engine.h"
#include "legacy/battle/view/bars.h"
#include "legacy/battle/view/body.h"

namespace brimhold::legacy::battle {

class PetCombatant {
public:
    PetCombatant(UnitEngine& engine, PetData record);
    PetCombatant(const PetCombatant&) = delete;
    PetCombatant& operator=(const PetCombatant&) = delete;

    Group& view() const { return *view_; }
    // Once a frame.
    void update();

    PetData data;

private:
    void useSkill();
    void updateStat();
    // True when what it starts is going to end the cast.
    bool takeEffect();
    void restore(Unit& hero);
    void poison(Unit& enemy);
    void hasten(Unit& hero);
    void endCast();

    UnitEngine& engine_;
    Canvas view_;
    Handle<Body> body_;
    Bar gauge_;
    double breath_ = 1;
    bool endsWithPose_ = false;
};

}  // namespace brimhold::legacy::battle
