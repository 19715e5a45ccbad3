#include "standin/game/game_clock.h"

#include <algorithm>

#include "core/seconds.h"

namespace brimhold::standin {
namespace {

// Long enough for all that a player comes back for: full AP, explorers, a boss that has rested.
constexpr ServerSeconds kNight = 6 * kHour;
constexpr ServerSeconds kLongestAbsence = 30 * kDay;

}  // namespace

void GameClock::follow(ServerSeconds newDate) {
    const ServerSeconds passed = std::max<ServerSeconds>(0, newDate - date);
    if (date == 0) {
        now = newDate;
    } else if (now > date) {
        // The date was set back, and catches up while the player is away.
        now = std::max(newDate, now + std::min(passed, kNight));
    } else if (passed > kLongestAbsence) {
        // It has been set, or else the player finds everything as it was. By leaving out whole
        // days, midnight stays where it is.
        now += kNight + (passed - kNight) % kDay;
    } else {
        now += passed;
    }
    date = newDate;
}

}  // namespace brimhold::standin
