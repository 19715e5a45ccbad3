/*
 * Tells the phase of the season from the server's clock, one step at a time.
 */
#include "formation/rules/arena_rules.h"

#include <utility>

namespace brimhold::formation {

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
    // exchange() lets the end be told only once after setTimes(); later steps answer Waiting or
    // NextSeason.
    if (!std::exchange(isOver_, true)) {
        return sawCountdown_ ? News::JustEnded : News::WasOver;
    }
    return now >= reset_ ? News::NextSeason : News::Waiting;
}

}  // namespace brimhold::formation
