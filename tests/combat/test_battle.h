// The least that a battle scene can be: a field, the two delay gauges and the end check. It also
// keeps count of what the engine asks of it.
#pragma once

#include <string>

#include "combat/combat_engine.h"
#include "combat/pets/pet_fighter.h"
#include "combat/presentation/golem_skill.h"
#include "combat/units/unit.h"

namespace brimhold::combat {

class TestBattle : public BattleScene {
public:
    static constexpr double kSideDelay = 240;

    TestBattle(Game& game, BattleType type, const Presentation& presentation);
    ~TestBattle() override;

    // Puts the unit on the next free spot of its side.
    Unit& add(Side side, UnitOptions options);
    PetFighter& addPet(Side side, const PetSpec& kind, Pet pet, bool isAuto = true);

    // One frame of the whole client.
    void step();
    void run(int frames);
    // False when the condition has not come true within that many frames.
    bool runUntil(const std::function<bool()>& condition, int frames = 3600);
    // Until an action has begun, and then until it has ended.
    bool runAction();

    SideDelay getDelay(Side side) const override { return delays_[side == Side::Enemy]; }
    void set_delay(Side side) override { delays_[side == Side::Enemy].current = 0; }
    void skillWaitView(const SkillSpec& skill, SkillOwner kind) override;
    void skillInfo(const SkillSpec& skill) override { casts.push_back(skill.s_skill); }
    void skillBar(Unit&) override {}
    void shake(Shake shake) override { shakes.push_back(shake.s); }
    void dropItem(Unit& unit) override { drops.push_back(unit.num); }
    void checkBattle() override;
    void getDmg(double totalDmg) override { shownDamage = totalDmg; }
    GolemSkill* getGolemSkill() override { return golemSkill.get(); }

    Canvas field;
    CombatEngine engine;
    Handle<GolemSkill> golemSkill;

    std::vector<std::pair<std::string, SkillOwner>> descriptions;
    std::vector<int> casts;
    std::vector<double> shakes;
    std::vector<int> drops;
    int endChecks = 0;
    double shownDamage = 0;

private:
    void frameLoop();

    std::array<SideDelay, 2> delays_{{{kSideDelay, kSideDelay}, {kSideDelay, kSideDelay}}};
    Scope scope_;
};

}  // namespace brimhold::combat
