// The daily race for the greatest damage to the world boss, run against the computer players.
#pragma once

#include <vector>

#include "standin/context.h"

namespace brimhold::standin {

inline constexpr int kWorldBossLevel = 70;
// How long a party rests after an attack.
inline constexpr ServerSeconds kWorldBossRestSeconds = 5 * 60;

struct BossRace {
    static constexpr const char* kName = "bossRace";

    // A race takes one day, so these two are dates of the PC.
    ServerSeconds opensAt = 0;
    ServerSeconds closesAt = 0;
    std::int64_t damage = 0;    // the sum of the player's attacks
    ServerSeconds readyAt = 0;  // when the next attack is allowed
    int finalRank = 0;          // in the last race that ended; 0 without one

    bool isOpen(ServerSeconds date) const { return opensAt <= date && date < closesAt; }

    BRIMHOLD_FIELDS(opensAt, closesAt, damage, readyAt, finalRank)
};

struct Racer {
    std::string p_username;
    std::int64_t damage = 0;

    BRIMHOLD_FIELDS(p_username, damage)
};

// The boss's row of Monster.tsv.
const Row& worldBossKind(const Tables& tables);

// Everyone who has dealt damage so far, the leader first.
std::vector<Racer> raceStandings(Context& c);
// The player's place among them, or 0.
int raceRank(Context& c);

// Mails the prize of the race, once, and notes the final rank.
void settleRace(Context& c);
// What any request of the race is answered once it is not open: `open`, `prev_rank`, `mailCount`.
Json raceOverReply(Context& c);

}  // namespace brimhold::standin
