// The experience and the new levels that rise above the winners.
#pragma once

#include "battle/rules/gains.h"
#include "battle/rules/start_record.h"
#include "engine/time/task.h"

namespace brimhold::combat {
class CombatEngine;
}

namespace brimhold::battle {

// Above every living hero, and above the pet if `gains` names it.
void showExperience(combat::CombatEngine& engine, const Gains& gains, const Earning& experience,
                    Millis heroRiseTime = 1000);

// Compares with the levels that they fought at. False when nobody has risen.
bool showLevelUps(combat::CombatEngine& engine, const Gains& gains);

}  // namespace brimhold::battle
