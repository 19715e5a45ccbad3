// The pet's button: its skill's icon under a cooldown cover, with the attack bar on top.
#pragma once

#include "combat/presentation/circular_gauge.h"
#include "combat/presentation/pet_button.h"
#include "engine/time/scope.h"

namespace brimhold {
class Text;
}

namespace brimhold::combat {

class CombatEngine;

class CooldownButton : public PetButton {
public:
    CooldownButton(CombatEngine& engine, PetButtonOptions options);

    void setActive(bool active) override { active_ = active; }
    void push() override;
    void update(double percent) override { cover_->setPercentage(percent); }
    void setAttackGaugeRate(double rate) override;
    void setPetLv(int level) override;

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
