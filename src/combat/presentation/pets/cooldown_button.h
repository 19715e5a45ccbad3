// The pet's button: its skill's icon under a cooldown cover, with the attack bar on top.
#pragma once

#include <functional>
#include <string>

#include "combat/presentation/circular_gauge.h"
#include "engine/time/scope.h"

namespace brimhold {
class Text;
}

namespace brimhold::combat {

class CombatEngine;

struct CooldownButtonOptions {
    std::string button;          // The bare name of the skill's icon.
    std::function<bool()> func;  // Runs at a push. False when the push is refused.
    std::string frame;           // The path of the pulsing frame; empty for none.
    float size = 50;             // Of the cooldown cover.
    float maskscale = 0.9F;
    int pet_lv = 1;
};

class CooldownButton : public Group {
public:
    CooldownButton(CombatEngine& engine, CooldownButtonOptions options);

    // Whether a tap pushes and the frame pulses. It starts inactive.
    void setActive(bool active) { active_ = active; }
    // What a tap does: while active, the action, and the flash and the sound of what came of it.
    void push();
    // How much of the icon the cooldown covers, 0 to 100.
    void update(double percent) { cover_->setPercentage(percent); }
    // 0 to 1.
    void setAttackGaugeRate(double rate);
    void setPetLv(int level);

private:
    void addIcon(const std::string& iconName);
    void addAttackBar();
    void addFrame(const std::string& path);
    void pushani();

    CombatEngine& engine_;
    Scope scope_;
    std::function<bool()> func_;
    Handle<CircularGauge> cover_;
    Handle<Image> barFill_;
    Handle<Text> level_;
    bool active_ = false;
};

}  // namespace brimhold::combat
