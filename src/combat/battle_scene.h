// What the combat engine asks of the scene that owns the battlefield. See docs/combat.md.
#pragma once

#include <optional>

#include "combat/rules/codes.h"

namespace brimhold {
struct SkillSpec;
}

namespace brimhold::combat {

class GolemSkill;
class Unit;

// A side may cast only while its delay gauge is full, which spaces its skills.
struct SideDelay {
    double current = 0;
    double maximum = 0;

    bool ready() const { return current >= maximum; }
    double ratio() const { return maximum > 0 ? current / maximum : 1; }
};

// Who has asked for a skill.
enum class SkillOwner { Hero = 1, Enemy = 2, Pet = 3, EnemyPet = 4 };

struct Shake {
    Side t = Side::Player;  // The side of the unit that was struck.
    double s = 0;           // The strength; skills ask for 3 to 8, blows for up to about 100.
};

class BattleScene {
public:
    virtual ~BattleScene() = default;

    // The scene fills both gauges every frame. A cast empties that of its side.
    virtual SideDelay getDelay(Side side) const = 0;
    virtual void set_delay(Side side) = 0;

    // A skill was queued: show its description, s_content.
    virtual void skillWaitView(const SkillSpec& skill, SkillOwner kind) = 0;
    // A cast begins: show its name, s_name.
    virtual void skillInfo(const SkillSpec& skill) = 0;
    // Redraw that unit's skill panel, if it has one. Comes every frame, for the dead too.
    virtual void skillBar(Unit& unit) = 0;
    virtual void shake(Shake shake) = 0;

    // Comes at each death, but never in the hero tower.
    virtual void dropItem(Unit& unit) = 0;
    // Comes at each death unless the engine stands still. When a side has nobody left, the scene
    // sets the engine's phase to Decided.
    virtual void checkBattle() = 0;

    // The HP that the enemies have lost so far. Comes after each shown change of an enemy.
    virtual void getDmg(double /*totalDmg*/) {}
    // The large effect of the golem's skills, in the battle that has one.
    virtual GolemSkill* getGolemSkill() { return nullptr; }

    // True while the scene plays the heroes' skills itself, which rules out combo strikes.
    bool isAuto = false;
    // In battles with sudden death: every full step of a living unit adds the battle speed.
    std::optional<double> suddendeath_stack;
};

}  // namespace brimhold::combat
