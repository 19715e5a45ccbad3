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
    now = date == 0 ? std::max(now, newDate) : now + absenceUntil(newDate);
    date = newDate;
}

ServerSeconds GameClock::absenceUntil(ServerSeconds newDate) const {
    ServerSeconds passed = std::max<ServerSeconds>(0, newDate - date);
    if (date < now && now <= newDate) {
        // The date lagged behind the game, and has caught up. It may just have been put right.
        passed = std::max(newDate - now, std::min(passed, kNight));
    }
    // After a longer time the date has been set, or else the player finds everything as it was. By
    // leaving out whole days, midnight stays where it is.
    return passed > kLongestAbsence ? kNight + (passed - kNight) % kDay : passed;
}

void GameClock::runOn(ServerSeconds newDate) {
    now += std::max<ServerSeconds>(0, newDate - date);
    date = newDate;
}

}  // namespace brimhold::standin
