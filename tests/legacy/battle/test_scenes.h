// The least that a scene for the legacy engines can be: two sides on a field, and the end check. No
// page of the game drives these engines.
#pragma once

#include <string>

#include "legacy/battle/realtime/real_time_unit.h"
#include "legacy/battle/turns/pet.h"
#include "legacy/battle/turns/unit.h"
#include "tests/combat/battle_client.h"
#include "tests/legacy/battle/records.h"

namespace brimhold::legacy::battle {

class TestField {
public:
    explicit TestField(Game& game);
    virtual ~TestField();

    void run(int frames);
    // The frames that it took, or -1 when the condition did not come true within `limit`.
    int runUntil(const std::function<bool()>& condition, int limit = 3600);
    // All nodes and particles on the field.
    std::size_t drawn() const;

    Canvas field;
    bool over = false;
    std::vector<double> shakes;

protected:
    virtual void updateAll() = 0;

private:
    Scope scope_;
};

class TurnScene : public TestField, public BattleScene {
public:
    static constexpr double kSideDelay = 240;

    TurnScene(Game& game, const Edition& edition);

    // On the next free spot of its side, with an empty gauge.
    Unit& add(Side side, UnitData data = plainUnit());
    PetCombatant& addPet(PetSkill skill, double p_att, double speed = 0);
    // Fills the side's gauge and taps the skill, which the unit learns for this.
    Skill& tap(Unit& caster, const Skill& skill);
    // Until an action has begun, and then until it has ended. Returns its frames, or -1.
    int runAction();

    std::vector<Unit*> getTarget(Side side) override;
    combat::SideDelay getDelay(Side side) override { return delay(side); }
    void set_delay(Side side) override { delay(side).current = 0; }
    void skillWaitView(const Skill&, Side) override { ++skillsQueued; }
    void skillInfo(const Skill& skill) override { casts.push_back(skill.s_skill); }
    void skillBar(Unit&) override {}
    void shake(combat::Shake shake) override { shakes.push_back(shake.s); }
    void unitSort() override;
    void dropItem(Unit& unit) override { drops.push_back(&unit); }
    void checkBattle() override;

    combat::SideDelay& delay(Side side) { return delays_[side == Side::Enemy]; }

    UnitEngine engine;
    std::vector<Unit*> units;
    bool fillsDelays = false;
    int skillsQueued = 0;
    std::vector<int> casts;
    std::vector<Unit*> drops;

private:
    void updateAll() override;

    PetCombatant* pet_ = nullptr;
    std::array<combat::SideDelay, 2> delays_{{{0, kSideDelay}, {0, kSideDelay}}};
};

// Ordinary heroes against giants.
class BrawlScene : public TestField, public RealTimeScene {
public:
    explicit BrawlScene(Game& game) : TestField(game), engine(field, *this) {}

    RealTimeUnit& add(Side side, Point at, UnitData data = plainUnit());

    std::vector<RealTimeUnit*> findUnit(UnitType unitType) override;
    std::vector<RealTimeUnit*> getTarget(Side side) override;
    void shake(double strength) override { shakes.push_back(strength); }
    void unitSort() override;

    RealTimeEngine engine;
    std::vector<RealTimeUnit*> units;

private:
    void updateAll() override;
};

// The player's; the enemy's are their mirror images.
Point spotOf(Side side, int place);

}  // namespace brimhold::legacy::battle
