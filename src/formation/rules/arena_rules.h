// The arena's season: who stands where in it, and how it passes into the next.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"

namespace brimhold::formation {

struct ArenaStandings {
    struct Ranked {
        Id p_user_index = 0;
        std::string p_username;
        std::int64_t p_point = 0;
        BRIMHOLD_FIELDS(p_user_index, p_username, p_point)
    };
    struct Bracket {
        int min_rank = 0;
        int max_rank = 0;  // 0 leaves the bracket open.
        std::int64_t b_point = 0;
        std::int64_t gold = 0;
        BRIMHOLD_FIELDS(min_rank, max_rank, b_point, gold)
    };
    struct Own {
        int rank = 0;
        std::int64_t score = 0;
        BRIMHOLD_FIELDS(rank, score)
    };

    std::optional<std::vector<Ranked>> rank;  // The best first.
    std::vector<Bracket> reward;
    Own myrank;
    Own prev_myrank;  // Of the last season; rank 0 when there is nothing to announce.
    // In seconds from the reply.
    std::int64_t remain_end_time = 0;
    std::int64_t remain_reset_time = 0;
    BRIMHOLD_FIELDS(rank, reward, myrank, prev_myrank, remain_end_time, remain_reset_time)
};

// Follows the season frame by frame. Once over, it stays over until the server tells new times.
class SeasonWatch {
public:
    enum class News {
        Running,
        JustEnded,  // While the player watched the countdown.
        WasOver,    // Before the countdown was drawn.
        Waiting,
        NextSeason,
    };

    // The two moments are seconds of the server's clock, as is `now`.
    void setTimes(std::int64_t end, std::int64_t reset);
    News step(std::int64_t now);

    bool isOver() const { return isOver_; }
    std::int64_t remainEndTimer() const { return end_; }

private:
    std::int64_t end_ = 0;
    std::int64_t reset_ = 0;
    bool sawCountdown_ = false;
    bool isOver_ = false;
};

}  // namespace brimhold::formation
