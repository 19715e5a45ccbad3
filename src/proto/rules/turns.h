// Lets one fighter act at a time, and runs the battle's clock in between.
#pragma once

#include <string>

#include "proto/rules/battle_time.h"
#include "proto/rules/targets.h"

namespace brimhold::proto {

struct Turns {
    bool locked = false;  // From the approval of an action until its end.
    bool over = false;    // A side has fallen. It is never cleared.
    // Battle milliseconds until that side's next skill may be approved.
    double heroGate = 0;
    double enemyGate = 0;
    double clock = 0;  // Frame units in which nobody acted.
};

void checkEnd(Turns& turns, const Roster& roster);

// Only the first ready fighter of a side is asked, and the heroes before the monsters. So a skill
// that waits at its gate holds back the fighters behind it, but not the other side.
void approveTurn(Turns& turns, const Roster& roster);

// Approval, the stat step of all the living if nobody acts, and the countdown of the gates.
void stepTurns(Turns& turns, const Roster& roster, Step step, Random& random);

// "TIME : 12.05 sec"
std::string timeLabel(double clock);

}  // namespace brimhold::proto
