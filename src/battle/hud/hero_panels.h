// The row along the bottom of a battle: for each hero a portrait and the skills to tap.
#pragma once

#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {
struct BattleSkill;
}

namespace brimhold::combat {
class BattleScene;
class CircularGauge;
class Unit;
}  // namespace brimhold::combat

namespace brimhold::battle {

class HeroPanels : public Widget {
public:
    HeroPanels(Game& game, const combat::BattleScene& scene, bool coverTakesTaps);

    void addPanel(combat::Unit& hero);
    void clear();
    // Does nothing for a unit without a panel.
    void refresh(const combat::Unit& unit);

private:
    struct SkillButton {
        BattleSkill* skill = nullptr;
        Handle<combat::CircularGauge> cooldown;
        Handle<Node> usableFrame;
        Handle<combat::CircularGauge> delay;
        Handle<Node> combo;
    };

    struct Panel {
        const combat::Unit* hero = nullptr;
        std::vector<SkillButton> skills;
        Handle<Node> cover;
        int pulse = 0;
    };

    // `place` counts the panel's skills, from 1.
    SkillButton addSkill(const Canvas& panel, combat::Unit& hero, BattleSkill& skill,
                         std::size_t place);
    void refreshSkill(Panel& panel, const SkillButton& button);
    void tap(combat::Unit& hero, BattleSkill& skill, Point at);

    const combat::BattleScene& scene_;
    bool coverTakesTaps_;
    std::vector<Panel> panels_;
};

}  // namespace brimhold::battle
