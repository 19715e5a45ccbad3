/*
 * Owns the units and pets of a battle, and changes its speed and locks on request.
 */
#include "legacy/battle/turns/unit_engine.h"

#include "legacy/battle/turns/pet.h"
#include "legacy/battle/turns/unit.h"

namespace brimhold::legacy::battle {
namespace {

constexpr std::array<double, 3> kSpeedOfMode{1, 1.6, 20};

}  // namespace

UnitEngine::UnitEngine(const Canvas& parent, BattleScene& scene, const Edition& edition)
    : Field(parent, kSpeedOfMode.front()), scene_(scene), edition_(edition) {}

// Defined here because deleting the units and pets needs their complete types, which the header
// only declares.
UnitEngine::~UnitEngine() = default;

Unit& UnitEngine::set(UnitData data, Side side, int num) {
    // Each unit has its own allocation, so references stay valid when the vector grows.
    return *units_.emplace_back(std::make_unique<Unit>(*this, std::move(data), side, num));
}

PetCombatant& UnitEngine::petSet(PetData data) {
    return *pets_.emplace_back(std::make_unique<PetCombatant>(*this, std::move(data)));
}

void UnitEngine::skip(int mode) {
    if (mode >= 0 && mode < std::ssize(kSpeedOfMode)) {
        speed_ = kSpeedOfMode[mode];
    }
}

void UnitEngine::releaseAfter(Lock lock, Millis time) {
    scope().after(time, [this, lock] { release(lock); });
}

}  // namespace brimhold::legacy::battle
