/*
 * Decides in each step whether a ready fighter may act, and lets time pass for the living only
 * while no action is under way. An approval sets the lock, which is not cleared here: whoever ends
 * the action has to do it, or the clock stands still.
 */
#include "proto/rules/turns.h"

#include <fmt/core.h>

#include "core/numbers.h"
#include "proto/rules/stat_step.h"

namespace brimhold::proto {
namespace {

constexpr double kGateLength = 1000;
constexpr double kFrameUnitsInSecond = 60;

bool approveFirstReady(const Fighters& living, double& gate) {
    const auto ready = std::ranges::find(living, true, &Fighter::attackready);
    if (ready == living.end()) {
        return false;
    }
    // Slot 0 passes without regard to the gate; a skill needs it open, and closes it again for its
    // own side.
    if ((*ready)->skillReady != 0) {
        if (gate > 0) {
            return false;
        }
        gate = kGateLength;
    }
    (*ready)->attackApproved = true;
    return true;
}

}  // namespace

void checkEnd(Turns& turns, const Roster& roster) {
    turns.over |= roster.getLivePlayers().empty() || roster.getLiveMonsters().empty();
}

void approveTurn(Turns& turns, const Roster& roster) {
    turns.locked = turns.locked || approveFirstReady(roster.getLivePlayers(), turns.heroGate) ||
                   approveFirstReady(roster.getLiveMonsters(), turns.enemyGate);
}

void stepTurns(Turns& turns, const Roster& roster, Step step, Random& random) {
    if (turns.over) {
        return;
    }
    // Comes before the stat step, so a fighter that gets ready below is approved in the next step
    // at the earliest.
    approveTurn(turns, roster);
    if (!turns.locked) {
        turns.clock += step.frames;
        for (const Fighters& side : {roster.getLivePlayers(), roster.getLiveMonsters()}) {
            for (Fighter* fighter : side) {
                giveStat(*fighter, step.frames, random);
            }
        }
    }
    // Gates count down during an action too, and from the step of the approval on: 1000 is at 984
    // after a step of 16 ms.
    turns.heroGate = std::max(0.0, turns.heroGate - step.ms);
    turns.enemyGate = std::max(0.0, turns.enemyGate - step.ms);
}

std::string timeLabel(double clock) {
    // A clock of 723 gives 1205 hundredths, hence 12.05.
    const int hundredths = floorToInt(clock * 100 / kFrameUnitsInSecond);
    return fmt::format("TIME : {}.{:02} sec", hundredths / 100, hundredths % 100);
}

}  // namespace brimhold::proto
