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
    const ServerSeconds leap = newDate - std::max(now, date);
    if (date == 0) {
        now = newDate;
    } else if (leap > kLongestAbsence) {
        // The date has been set, or else the player finds everything as it was. By leaving out
        // whole days, midnight stays where it is.
        now += kNight + (leap - kNight) % kDay;
    } else {
        // After the date was set back, it catches up while the player is away.
        now += std::max(leap, std::min(passed, kNight));
    }
    date = newDate;
}

void GameClock::runOn(ServerSeconds newDate) {
    now += std::max<ServerSeconds>(0, newDate - date);
    date = newDate;
}

}  // namespace brimhold::standin
