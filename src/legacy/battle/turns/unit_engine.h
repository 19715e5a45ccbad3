// One battle of the turn-based legacy engine, in either edition. There is no turn queue: whoever
// finds its gauge full while no action plays, acts. The scene updates every unit and the pet once a
// frame. See docs/dormant.md.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "legacy/battle/rules/edition.h"
#include "legacy/battle/turns/battle_scene.h"
#include "legacy/battle/view/field.h"

namespace brimhold::legacy::battle {

class PetCombatant;

struct QueuedSkill {
    int s_skill;
    Unit* attacker;
};

enum class Lock { Attack, Skill };

class UnitEngine : public Field {
public:
    UnitEngine(const Canvas& parent, BattleScene& scene, const Edition& edition);
    ~UnitEngine() override;

    // Both stay valid for as long as the engine lives. The scene places them.
    Unit& set(UnitData data, Side side, int num);
    PetCombatant& petSet(PetData data);

    void setSpeed(double speed) { speed_ = speed; }
    // Modes 0, 1 and 2 set the speeds 1, 1.6 and 20. Any other changes nothing.
    void skip(int mode);
    // While it is stopped, all clocks stand still and deaths do not call checkBattle().
    void isstop(bool stopped) { stopped_ = stopped; }
    bool isStopped() const { return stopped_; }
    // True only while the engine runs and no action plays.
    bool checkStop() const { return !stopped_ && !holds(Lock::Attack) && !holds(Lock::Skill); }

    // Each side has one place, which a later skill takes from an earlier one.
    std::optional<QueuedSkill>& skillQueue(Side side) { return queue_[side == Side::Enemy]; }
    void skillWaitReset() { queue_ = {}; }

    // What the units work with.
    BattleScene& scene() const { return scene_; }
    const Edition& edition() const { return edition_; }

    // In an edition with one lock, both names stand for that one.
    bool holds(Lock lock) const { return locks_[slotOf(lock)]; }
    void take(Lock lock) { locks_[slotOf(lock)] = true; }
    void release(Lock lock) { locks_[slotOf(lock)] = false; }
    void releaseAfter(Lock lock, Millis time);

    // Whether a skill that lands now sounds. Each cast leaves it set for its last target.
    bool skillSounds = false;

private:
    std::size_t slotOf(Lock lock) const { return edition_.twoLocks && lock == Lock::Skill; }

    BattleScene& scene_;
    Edition edition_;
    bool stopped_ = false;
    std::array<bool, 2> locks_{};
    std::array<std::optional<QueuedSkill>, 2> queue_;
    std::vector<std::unique_ptr<Unit>> units_;
    std::vector<std::unique_ptr<PetCombatant>> pets_;
};

}  // namespace brimhold::legacy::battle
