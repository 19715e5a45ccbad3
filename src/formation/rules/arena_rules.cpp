#include "formation/rules/arena_rules.h"

#include <utility>

#include "core/seconds.h"

namespace brimhold::formation {

void ArenaStandings::Ranked::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, p_user_index, p_point)
    // The server sends false for a player without a name.
    if (const Json& name = f.find("p_username"); !name.isBool()) {
        p_username = name.asText();
    }
}

void ArenaStandings::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, rank, reward, remain_end_time)
    // Without it the lobby would reload for ever.
    f.required("remain_reset_time", remain_reset_time);
    if (const Json& own = f.find("myrank"); own.has("score")) {
        myrank = {own["rank"].asInt(), own["score"].asInt64()};
    }
    lastSeasonsRank = f.find("prev_myrank")["rank"].asInt();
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
