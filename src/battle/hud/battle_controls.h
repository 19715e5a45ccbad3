// The auto and x10 buttons at the left edge. Both choices carry over to later battles.
#pragma once

#include <functional>

#include "shell/toolkit/widget.h"

namespace brimhold::combat {
class CombatEngine;
}

namespace brimhold::battle {

class BattleControls : public Widget {
public:
    BattleControls(Game& game, combat::CombatEngine& engine, float lift,
                   std::function<void(bool on)> onAuto);

    // Puts the remembered choices into effect.
    void applyChoices();

private:
    struct Switch {
        Handle<Node> on;
        Handle<Node> off;

        void show(bool isOn) const;
    };

    Switch addSwitch(std::string_view onImage, std::string_view offImage, float y,
                     const std::string& label, const Action& toggle);
    void setAuto(bool on);
    void setTenfold(bool on);
    void toggleAuto();
    void toggleTenfold();
    void showSpeedHint();

    combat::CombatEngine& engine_;
    std::function<void(bool)> onAuto_;
    Switch auto_;
    Switch tenfold_;
    Task speedLock_;  // The speed cannot be changed back for a while.
    Canvas hint_;
};

}  // namespace brimhold::battle
