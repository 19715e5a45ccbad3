// The arena: seasons, ranks and battles against computer players.
#include "core/seconds.h"
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// A season is a week from Monday, UTC. In its last minutes nobody fights, and ranks are settled.
constexpr ServerSeconds kSeasonLength = 7 * kDay;
// Unix time begins on a Thursday, so the first Monday is four days in.
constexpr ServerSeconds kFirstMonday = 4 * kDay;
constexpr ServerSeconds kSettlement = 10 * 60;

// A rival of level 50 ends the season with 600 points, plus up to 40 for form.
constexpr int kPointsForEachLevel = 12;
constexpr int kPointsSpread = 40;
constexpr int kVeteranPoints = 760;  // by the end of a season
constexpr int kRivalsToChooseFrom = 6;
// The rivals wear full gear of their own level, which makes up for lower levels than the player's.
constexpr double kEvenMatch = 0.82;

// What a battle changes. Gold grows with the opponent's level.
struct Stakes {
    int points = 0;
    int honor = 0;
    int goldForEachLevel = 0;
};
constexpr Stakes kWin{.points = 25, .honor = 40, .goldForEachLevel = 60};
constexpr Stakes kLoss{.points = -8, .honor = 10, .goldForEachLevel = 15};

struct ArenaStanding {
    static constexpr const char* kName = "arena";

    int season = 0;
    int points = 0;
    bool fought = false;
    int rankToAnnounce = 0;  // Last season's, until the lobby has been told.
    int opponent = 0;        // The p_idx in the battle under way; 0 when there is none.

    BRIMHOLD_FIELDS(season, points, fought, rankToAnnounce, opponent)
};

struct Contender {
    int p_user_index = 0;
    std::string p_username;
    int p_point = 0;

    BRIMHOLD_FIELDS(p_user_index, p_username, p_point)
};

// Whole weeks since the first Monday; the division drops the rest. Day 10 is still in season 0,
// and day 11 begins season 1.
int seasonAt(ServerSeconds moment) {
    return static_cast<int>((moment - kFirstMonday) / kSeasonLength);
}

ServerSeconds startOf(int season) {
    return kFirstMonday + season * kSeasonLength;
}

// A full week at the first second of a season and 1 at its last, so it does not reach 0.
ServerSeconds secondsToNextSeason(const Context& c) {
    return startOf(seasonAt(c.now) + 1) - c.now;
}

// Of the time for fighting, from 0 to 1.
double shareGone(const Context& c, int season) {
    // The clamp gives 1 during the settlement and for a season that is over, so the final ranking
    // can still be worked out later.
    constexpr auto kFightingTime = static_cast<double>(kSeasonLength - kSettlement);
    return std::clamp(static_cast<double>(c.now - startOf(season)) / kFightingTime, 0.0, 1.0);
}

// The best first. The rivals gather their points evenly over the season. The player stands behind
// those with as many.
std::vector<Contender> ranking(const Context& c, const ArenaStanding& standing) {
    std::vector<Contender> all;
    const double share = shareGone(c, standing.season);
    // Seeded with the season, so each call draws the same form for the same rivals, as long as
    // they come in the same order. A rival of level 50 with form 20 heads for 620 points and has
    // 310 halfway through.
    Random form(standing.season);
    for (const ComputerPlayer& player : computerPlayers(c)) {
        const int points = kPointsForEachLevel * player.level + form.between(0, kPointsSpread);
        all.push_back({player.p_idx, player.p_username, roundToInt(share * points)});
    }
    all.push_back({c.account.p_idx, c.account.p_username, standing.points});
    // The sort must be stable: the player was added last, and so stays behind rivals with equal
    // points.
    std::ranges::stable_sort(all, std::greater{}, &Contender::p_point);
    return all;
}

// The index in the ranking plus 1. A `p_idx` that is not in it would get one more than the number
// of contenders.
int rankOf(const Context& c, const ArenaStanding& standing, int p_idx) {
    const std::vector<Contender> all = ranking(c, standing);
    return static_cast<int>(std::ranges::find(all, p_idx, &Contender::p_user_index) - all.begin()) +
           1;
}

void mailSeasonReward(Context& c, int rank) {
    // Takes the last bracket that starts at or above this rank: with brackets from 1, 2 and 11,
    // rank 7 gets the second. The rows must therefore stand in rising order of `min_rank`, the
    // first at 1.
    const Row& bracket =
        *c.tables["ArenaReward"]
             .where([rank](const Row& row) { return row.integer("min_rank") <= rank; })
             .back();
    for (const Goods& gift : {Goods{RewardType::Spirit, bracket.integer("b_point")},
                              Goods{RewardType::Gold, bracket.integer("gold")}}) {
        sendMail(c,
                 {.subject = "arena.seasonReward", .argument = std::to_string(rank), .gift = gift});
    }
}

// The standing in the present season. One that is over is rewarded first. A battle that outlasts it
// counts for the next.
ArenaStanding& standingNow(Context& c) {
    ArenaStanding& standing = c.state<ArenaStanding>();
    if (standing.season == seasonAt(c.now)) {
        return standing;
    }
    // Worked out before the standing is overwritten, as the ranking needs the old season and
    // points. Who has not fought gets 0, which means no mail and nothing to announce.
    const int rank = standing.fought ? rankOf(c, standing, c.account.p_idx) : 0;
    if (rank != 0) {
        mailSeasonReward(c, rank);
    }
    // Points and `fought` start afresh, while `opponent` is carried over so that `endBattle` still
    // accepts a battle begun before the change.
    standing = {.season = seasonAt(c.now), .rankToAnnounce = rank, .opponent = standing.opponent};
    return standing;
}

Json lobby(Context& c) {
    ArenaStanding& standing = standingNow(c);
    Json rewards = Json::list();
    for (const Row& bracket : c.tables["ArenaReward"]) {
        rewards.push(bracket.record({"min_rank", "max_rank", "b_point", "gold"}));
    }
    // Building the reply also changes the state: `exchange` hands out last season's rank once, and
    // the next call reports 0. `remain_end_time` runs out ten minutes before `remain_reset_time`,
    // just when `startBattle` begins to refuse.
    return Json::object({
        {"rank", toJson(ranking(c, standing))},
        {"reward", rewards},
        {"myrank", Json::object({{"rank", rankOf(c, standing, c.account.p_idx)},
                                 {"score", standing.points}})},
        {"prev_myrank", Json::object({{"rank", std::exchange(standing.rankToAnnounce, 0)}})},
        {"remain_end_time", secondsToNextSeason(c) - kSettlement},
        {"remain_reset_time", secondsToNextSeason(c)},
    });
}

// `s_num` is the hero's slot in the arena team, from 1, or 0 outside it. The heroes keep the
// account's order, not that of the slots.
std::vector<OwnedHero> defenders(const Account& account) {
    std::vector<OwnedHero> team;
    std::ranges::copy_if(account.heroes, std::back_inserter(team), &OwnedHero::s_num);
    return team;
}

// What is worn, and the jewels in sockets.
Json gearOf(const Context& c, const Account& account) {
    std::vector<OwnedItem> gear;
    std::ranges::copy_if(account.items, std::back_inserter(gear), [](const OwnedItem& item) {
        return item.unit_index != 0 || item.j_item_index != 0;
    });
    return wire(c, gear);
}

// Without an arena pet the record holds only `is_arena` 0.
Json arenaPetOf(const Context& c, const Account& account) {
    const auto pet = std::ranges::find(account.pets, 1, &OwnedPet::is_arena);
    return pet == account.pets.end() ? Json::object({{"is_arena", 0}}) : wire(c, *pet);
}

// Serves real battles and practice alike, and leaves it to the caller to note the opponent.
Json startRecord(Context& c, int p_idx) {
    const Account other = computerAccount(c, p_idx);
    const Json unit = wire(c, defenders(other));
    // Both teams go in here, for the images alone; the reply's `unit` is the opponent's team.
    Json fighters = unit;
    std::array<int, kPartySize> position{};
    for (const OwnedHero& hero : defenders(c.account)) {
        // Slot 1 goes to index 0. Empty slots stay 0.
        position.at(hero.s_num - 1) = hero.unit_idx;
        fighters.push(wire(c, hero));
    }
    return Json::object({
        {"images", poseImages(fighters)},
        {"player",
         Json::object({{"position", toJson(position)}, {"pet", arenaPetOf(c, c.account)}})},
        {"monster", Json::object({{"unit", unit},
                                  {"item", gearOf(c, other)},
                                  {"position", wire(c, other.formations.front())},
                                  {"pet", arenaPetOf(c, other)}})},
        {"other",
         Json::object({{"name", other.p_username}, {"rank", rankOf(c, standingNow(c), p_idx)}})},
        {"user_index", p_idx},
        {"personal", personal(c)},
    });
}

// One of those who are about as strong as the team. An empty slot counts as level 0.
int drawOpponent(Context& c, const std::vector<OwnedHero>& team) {
    double levels = 0;
    for (const OwnedHero& hero : team) {
        // A full team of level 50 looks for rivals of about level 41. With half its slots empty it
        // looks for about 20.
        levels += kEvenMatch * hero.u_lev;
    }
    std::vector<ComputerPlayer> rivals = computerPlayers(c);
    std::ranges::stable_sort(rivals, {}, [levels](const ComputerPlayer& rival) {
        return std::abs(kPartySize * rival.level - levels);
    });
    // Keeps the nearest in level. There must be at least this many rivals, since `resize` would
    // otherwise fill up with blank ones.
    rivals.resize(kRivalsToChooseFrom);
    return c.random.pick(rivals).p_idx;
}

Json startBattle(Context& c) {
    const std::vector<OwnedHero> team = defenders(c.account);
    if (team.empty()) {
        c.refuse("badParty");
    }
    // Both refusals come before the payment, so neither costs a Bp.
    if (secondsToNextSeason(c) <= kSettlement) {
        c.refuse("arena.seasonOver");
    }
    pay(c, {RewardType::Bp, 1});
    ArenaStanding& standing = standingNow(c);
    // `endBattle` takes the opponent from here, not from the request. A new start replaces a
    // battle that was not ended.
    standing.opponent = drawOpponent(c, team);
    return startRecord(c, standing.opponent);
}

// Costs nothing and sets no opponent, so it gives `endBattle` nothing to reward.
Json startPractice(Context& c) {
    return startRecord(c, c.form.integer("userindex"));
}

Json endBattle(Context& c) {
    ArenaStanding& standing = standingNow(c);
    if (standing.opponent == 0) {
        c.refuse("refused");
    }
    // Clearing the opponent lets each start be ended once; a second report finds 0 and is refused.
    const int level = computerPlayer(c, std::exchange(standing.opponent, 0)).level;
    const bool won = c.form.within("win", 0, 1) == 1;
    const Stakes& stakes = won ? kWin : kLoss;
    // A loss takes no more than the player has: with 5 points the change is -5, with 100 it is -8.
    // The total thus stays at 0 or above.
    const int change = std::max(stakes.points, -standing.points);
    const int gold = stakes.goldForEachLevel * level;

    standing.points += change;
    // Makes the player eligible for the season's reward, even after a loss.
    standing.fought = true;
    grant(c, {RewardType::Gold, gold});
    grant(c, {RewardType::Honor, stakes.honor});
    count(c, Deed::ArenaFought);
    if (won) {
        count(c, Deed::ArenaWon);
    }
    // The rank is worked out after the points have changed. Against level 40 the gold is 2400 for
    // a win and 600 for a loss.
    return Json::object({{"rank", rankOf(c, standing, c.account.p_idx)},
                         {"gold", gold},
                         {"f_point", stakes.honor},
                         {"point", change},
                         {"totalScore", standing.points},
                         {"personal", personal(c)}});
}

// Looks the player up by index if the form has one, or else by name. The account is returned by
// value, even when it is the player's own.
Account accountAskedFor(const Context& c) {
    const int p_idx = c.form.has("user_index")
                          ? c.form.integer("user_index")
                          : computerPlayerNamed(c, c.form.text("p_user_id")).p_idx;
    return p_idx == c.account.p_idx ? c.account : computerAccount(c, p_idx);
}

Json showHeroes(Context& c) {
    Account shown = accountAskedFor(c);
    for (OwnedHero& hero : shown.heroes) {
        // Marks the arena team. `shown` is a copy, so this reaches the reply but not the account.
        hero.isbattle = int{hero.s_num != 0};
    }
    return Json::object({{"unit", wire(c, shown.heroes)},
                         {"item", gearOf(c, shown)},
                         {"personal", Json::object({{"p_username", shown.p_username}})}});
}

}  // namespace

void addArenaArea(Areas& areas) {
    areas.on("/game/arena/main", lobby);
    areas.on("/game/arena/battle_new", startBattle);
    areas.on("/game/arena/simulBattle", startPractice);
    areas.on("/game/arena/battleEnd", endBattle);
    areas.on("/game/arena/getUnitInfo_new", showHeroes);
    // Settles a season that is over on the first request of a day, even if the player does not
    // open the arena.
    areas.onNewDay.emplace_back(standingNow);
    areas.onVeteran.emplace_back([](Context& c) {
        // Halfway through the fighting time the veteran has 380 points. `fought` is set so that
        // the season is rewarded without a further battle.
        const int season = seasonAt(c.now);
        c.state<ArenaStanding>() = {.season = season,
                                    .points = roundToInt(shareGone(c, season) * kVeteranPoints),
                                    .fought = true};
    });
}

}  // namespace brimhold::standin
