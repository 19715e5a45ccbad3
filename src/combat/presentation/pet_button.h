// The button by which the player casts the pet's skill, with the pet's gauges on it.
#pragma once

#include <functional>
#include <string>

#include "engine/display/group.h"

namespace brimhold::combat {

struct PetButtonOptions {
    std::string button;          // The bare name of the skill's icon.
    std::function<bool()> func;  // Runs at a push. True makes the button inactive.
    std::string frame;           // The path of the pulsing frame; empty for none.
    float size = 50;             // Of the cooldown cover.
    float maskscale = 0.9F;
    int pet_lv = 1;
};

class PetButton : public Group {
public:
    // Whether a tap pushes and the frame pulses. It starts inactive.
    virtual void setActive(bool active) = 0;
    // What a tap does: while active, the flash, the sound and the action.
    virtual void push() = 0;
    // How much of the icon the cooldown covers, 0 to 100.
    virtual void update(double percent) = 0;
    // 0 to 1.
    virtual void setAttackGaugeRate(double rate) = 0;
    virtual void setPetLv(int level) = 0;
};

}  // namespace brimhold::combat
