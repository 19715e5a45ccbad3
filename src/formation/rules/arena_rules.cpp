#include "formation/rules/arena_rules.h"

#include <utility>

#include "core/seconds.h"

namespace brimhold::formation {

void ArenaStandings::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, rank, reward, myrank, remain_end_time, remain_reset_time)
    Own prev_myrank;
    f("prev_myrank", prev_myrank);
    lastSeasonsRank = prev_myrank.rank;
}

SeasonTimeLeft seasonTimeLeft(std::int64_t seconds) {
    return {seconds / kDay, static_cast<int>(seconds % kDay / kHour),
            static_cast<int>(seconds % kHour / kMinute)};
}

void SeasonWatch::setTimes(std::int64_t end, std::int64_t reset) {
    end_ = end;
    reset_ = reset;
    sawCountdown_ = false;
    isOver_ = false;
}

SeasonWatch::News SeasonWatch::step(std::int64_t now) {
    if (!isOver_ && now < end_) {
        sawCountdown_ = true;
        return News::Running;
    }
    if (!std::exchange(isOver_, true)) {
        return sawCountdown_ ? News::JustEnded : News::WasOver;
    }
    return now >= reset_ ? News::NextSeason : News::Waiting;
}

}  // namespace brimhold::formation
