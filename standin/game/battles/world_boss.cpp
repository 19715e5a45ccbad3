/*
 * Runs the daily damage race without storing anything about the rivals. Their damage is computed
 * from the clock whenever standings or a rank are asked for, while the player's own sum is kept in
 * BossRace. When the race is over, raceOverReply has settleRace turn the rank into mail before it
 * builds the answer.
 */
#include "standin/game/battles/world_boss.h"

#include <cmath>

#include "standin/area.h"

namespace brimhold::standin {
namespace {

// A computer player's damage over a whole race, in the HP of common monsters of its level.
constexpr int kLeastMonstersWorth = 25;
constexpr int kMostMonstersWorth = 60;
// The share of it that is dealt in the first minutes.
constexpr double kHeadStart = 0.3;
// The client ends the race by a clock of its own, which may be a second early.
constexpr ServerSeconds kEarlyEnd = 2;

std::vector<Racer> rivals(Context& c) {
    const BossRace& race = c.state<BossRace>();
    const ServerSeconds date = c.clock.date;
    // Without a race both times are 0; the second test then also keeps the division below from
    // dividing by 0.
    if (date < race.opensAt || race.closesAt <= race.opensAt) {
        return {};
    }
    const double elapsed = static_cast<double>(std::min(date, race.closesAt) - race.opensAt) /
                           static_cast<double>(race.closesAt - race.opensAt);
    // Seeded by the day of opening, so each rival keeps the same total throughout the race and its
    // damage just grows with time.
    Random form(dayOf(race.opensAt));
    std::vector<Racer> racers;
    for (const ComputerPlayer& player : computerPlayers(c)) {
        const double total = c.tables["MonsterLevel"].at(player.level).number("hp") *
                             form.between(kLeastMonstersWorth, kMostMonstersWorth);
        // A total of 1000 shows as 300 at the opening, 650 halfway and 1000 at the close.
        racers.push_back(
            {player.p_username, roundToInt(total * std::lerp(kHeadStart, 1.0, elapsed))});
    }
    return racers;
}

// With rows that start at ranks 1, 4 and 11, rank 7 gets the second. The rows must rise and begin
// at rank 1.
const Row& prizeOf(const Tables& tables, int rank) {
    return *tables["WorldBossPrize"]
                .where([rank](const Row& row) { return row.integer("rank_start") <= rank; })
                .back();
}

}  // namespace

const Row& worldBossKind(const Tables& tables) {
    return *tables["Monster"].findText("role", "world");
}

std::vector<Racer> raceStandings(Context& c) {
    std::vector<Racer> racers = rivals(c);
    if (const std::int64_t damage = c.state<BossRace>().damage; damage > 0) {
        // Put in front before a stable sort, the player wins a tie, which agrees with raceRank
        // counting strictly greater damage.
        racers.insert(racers.begin(), {c.account.p_username, damage});
    }
    std::ranges::stable_sort(racers, std::greater{}, &Racer::damage);
    return racers;
}

int raceRank(Context& c) {
    const std::int64_t damage = c.state<BossRace>().damage;
    const auto isAhead = [damage](const Racer& rival) { return rival.damage > damage; };
    return damage > 0 ? 1 + static_cast<int>(std::ranges::count_if(rivals(c), isAhead)) : 0;
}

void settleRace(Context& c) {
    const int rank = raceRank(c);
    BossRace& race = c.state<BossRace>();
    race.finalRank = rank;
    if (rank == 0) {
        return;
    }
    // With no damage left raceRank gives 0, so a later call returns before it mails anything. The
    // rank must be taken before this.
    race.damage = 0;
    const Row& prize = prizeOf(c.tables, rank);
    for (const Goods& gift : {Goods{RewardType::Spirit, prize.integer("reward_point")},
                              Goods{RewardType::Gold, prize.integer("reward_gold")}}) {
        sendMail(c,
                 {.subject = "lobbies.racePrize", .argument = std::to_string(rank), .gift = gift});
    }
}

Json raceOverReply(Context& c) {
    const BossRace& race = c.state<BossRace>();
    if (c.clock.date + kEarlyEnd >= race.closesAt) {
        settleRace(c);
    }
    return Json::object(
        {{"open", false}, {"prev_rank", race.finalRank}, {"mailCount", personal(c)["mailCount"]}});
}

}  // namespace brimhold::standin
