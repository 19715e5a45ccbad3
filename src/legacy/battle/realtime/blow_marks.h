// How a blow of the real-time prototype shows and sounds.
#pragma once

#include "legacy/battle/rules/blows.h"

namespace brimhold::legacy::battle {

class RealTimeEngine;
class RealTimeUnit;

void showBlow(RealTimeEngine& engine, const RealTimeUnit& target, const RealTimeUnit& attacker,
              BlowKind kind, const Outcome& outcome);

}  // namespace brimhold::legacy::battle
