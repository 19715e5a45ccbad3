// The requests of the season's ranking, its territory map and the war history.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "conquest/reports/history_rules.h"
#include "conquest/reports/territories.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::conquest {

// All three are 0 for one who has no standing.
struct Standing {
    int rank = 0;
    int castle_cnt = 0;
    std::int64_t c_point = 0;

    BRIMHOLD_FIELDS(rank, castle_cnt, c_point)
};

// A player or a guild of a top list.
struct Leader {
    Id ucg_idx = 0;    // Only of a guild.
    std::string name;  // Empty when the server has none.
    int castle_cnt = 0;
    std::int64_t c_point = 0;

    void fields(Fields& f);
};

struct RankingReply {
    Standing my_rank;
    Standing guild_rank;
    std::vector<Leader> top_rank;  // The best first, as in the next.
    std::vector<Leader> g_top_rank;
    std::string currentDate;  // In whatever form the server likes.

    void fields(Fields& f);
};

struct HistoryReply {
    struct Holdings {
        std::optional<int> s_cnt;
        BRIMHOLD_FIELDS(s_cnt)
    };

    std::vector<HistoryEntry> list;
    int total = 0;  // On all pages, under the filter.
    Holdings conquer;

    BRIMHOLD_FIELDS(list, total, conquer)
};

namespace api {

void rank(Game& game, Scope& scope, Handler<RankingReply> handler);

// Asks the server once for each of its days, and answers from the device, at once, for the rest of
// it. `wayOn` runs when the request was refused.
void territoriesOf(Game& game, Scope& scope, const std::string& currentDate,
                   const std::function<void(const Territories&)>& then,
                   std::function<void()> wayOn);

void history(Game& game, Scope& scope, const HistoryQuery& query, Handler<HistoryReply> handler);
// The reply is the page of `query` as it stands afterwards.
void deleteHistory(Game& game, Scope& scope, const HistoryQuery& query,
                   const std::vector<Id>& uch_idx, Handler<HistoryReply> handler);

}  // namespace api
}  // namespace brimhold::conquest
