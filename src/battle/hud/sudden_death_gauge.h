// Sudden death: cuts the fighters' defence and healing phase by phase, and shows how far it is.
#pragma once

#include "battle/rules/sudden_death.h"
#include "shell/toolkit/widget.h"

namespace brimhold::combat {
class CombatEngine;
}

namespace brimhold::battle {

class SuddenDeathGauge : public Widget {
public:
    // Starts sudden death in that battle by the stored table. Empty when the table is of no use.
    static Handle<SuddenDeathGauge> start(const Canvas& hud, combat::CombatEngine& engine);

    SuddenDeathGauge(Game& game, combat::CombatEngine& engine, const SuddenDeathRules& rules);

private:
    // What a phase takes away: an icon, dim until then, and a percentage.
    struct Cut {
        Handle<Image> icon;
        Handle<Image> plate;
        Handle<Text> label;

        void show(double percent) const;
    };

    void step();
    Cut addCut(std::string_view icon, float y, std::string name);
    void showTime(double fraction);
    void showPopup();
    void fireBreath(const SuddenDeathPhases::Phase& phase);
    void releaseEmber(float side);

    combat::CombatEngine& engine_;
    SuddenDeathPhases phases_;
    std::string msg_;
    Handle<Image> fill_;
    float fullWidth_ = 0;
    Cut defence_;
    Cut heal_;
    Canvas explanation_;
    Canvas sparks_;
};

}  // namespace brimhold::battle
