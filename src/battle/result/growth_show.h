// The experience and the new levels that rise above the winners.
#pragma once

#include "battle/rules/start_record.h"
#include "common/flows/battle_gains.h"
#include "engine/time/task.h"

namespace brimhold::combat {
class CombatEngine;
}

namespace brimhold::battle {

// Above every living hero, and above the pet if `gains` names it.
void showExperience(combat::CombatEngine& engine, const BattleGains& gains,
                    const Earning& experience, Millis heroRiseTime = 1000);

// Compares with the levels that they fought at. False when nobody has risen.
bool showLevelUps(combat::CombatEngine& engine, const BattleGains& gains);

// The halves of these two, for a show that spaces them differently.
void showHeroExperience(combat::CombatEngine& engine, const Earning& experience, Millis riseTime,
                        float scale = 1);
void showPetExperience(combat::CombatEngine& engine, const BattleGains& gains,
                       const Earning& experience);
bool showHeroLevelUps(combat::CombatEngine& engine, const BattleGains& gains, float scale = 1);
bool showPetLevelUp(combat::CombatEngine& engine, const BattleGains& gains);

}  // namespace brimhold::battle
