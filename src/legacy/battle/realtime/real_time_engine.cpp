/*
 * Creates the units of the real-time field and owns them for as long as the field exists.
 */
#include "legacy/battle/realtime/real_time_engine.h"

#include "legacy/battle/realtime/real_time_unit.h"

namespace brimhold::legacy::battle {
namespace {

constexpr double kTicksPerFrame = 2;

}  // namespace

RealTimeEngine::RealTimeEngine(const Canvas& parent, RealTimeScene& scene)
    : Field(parent, kTicksPerFrame), scene_(scene) {}

// Defined here because destroying units_ needs the complete RealTimeUnit, which the header only
// declares.
RealTimeEngine::~RealTimeEngine() = default;

RealTimeUnit& RealTimeEngine::set(UnitData data, Side side, int num, UnitType unitType) {
    return *units_.emplace_back(
        std::make_unique<RealTimeUnit>(*this, std::move(data), side, num, unitType));
}

}  // namespace brimhold::legacy::battle
