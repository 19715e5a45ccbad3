// The fights of the Guardian Ruins: entering, winning and losing.
#include "standin/area.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/battles/spoils.h"

namespace brimhold::standin {
namespace {

// Runs a ruin's fight as two requests joined by the saved `RuinsRun`. `enterRuin` uses up an
// entry, charges the AP and notes the ruin, and `winRuin` pays only if the request names that same
// ruin. `loseRuin` just clears the note, so the entry and the AP stay spent. The sparring fight
// leaves the note at 0, so a win reported for it is refused.
constexpr int kPrizesInRuin = 3;
constexpr double kGolemShare = 2;

// The sparring golem of the prototype battle, which no lobby lists.
constexpr int kSparringRuin = 6;
constexpr int kSparringAp = 2;
constexpr int kSparringLevel = 60;
constexpr std::string_view kSparringGolem = "M_T_2";

// The ruin that is being fought in; 0 when none is.
struct RuinsRun {
    static constexpr const char* kName = "ruinsRun";

    int idx = 0;

    BRIMHOLD_FIELDS(idx)
};

// The lookup is dereferenced untested, so a ruin listed in `NineInfo` also needs a `NineBoss` row.
const Row& golemOf(const Context& c, int ruin) {
    return *c.tables["NineBoss"].find({{"boss_index", ruin}});
}

// It takes none of the day's entries, and its end is never reported.
Json startSparring(Context& c) {
    petOf(c);
    pay(c, {RewardType::Ap, kSparringAp});
    // Drops a ruin left unfinished, which can't be won after a sparring fight has begun.
    c.state<RuinsRun>() = {};
    Json golem =
        monsterRecord(c, monsterNamed(c.tables, kSparringGolem), {.level = kSparringLevel});
    return fightReply(c, golem.set("num", 1), kNinePartySize);
}

Json enterRuin(Context& c) {
    const int ruin = c.form.integer("idx");
    if (ruin == kSparringRuin) {
        return startSparring(c);
    }
    if (!c.tables["NineInfo"].has(ruin)) {
        c.refuse("notOpen");
    }
    // The test sees the count before the decrement: with 1 left the fight begins and leaves 0,
    // while 0 is refused.
    if (c.state<RuinsEntries>().left-- < 1) {
        c.refuse("bosses.noEntries");
    }
    petOf(c);
    pay(c, {RewardType::Ap, c.tables["NineInfo"].at(ruin).integer("use_ap")});
    c.state<RuinsRun>().idx = ruin;
    const Row& golem = golemOf(c, ruin);
    const Json record =
        monsterRecord(c, monsterNamed(c.tables, golem.text("img")), {.level = golem.integer("lv")});
    return fightReply(c, record, kNinePartySize);
}

// The prize's number ends each column name, so prize 2 comes from `reward_type2`,
// `reward_min_cnt2`, `reward_max_cnt2` and `reward_drop_item2`.
Goods rollPrize(Context& c, const Row& ruin, int number) {
    const auto column = [&](std::string_view name) {
        return ruin.integer(fmt::format("reward_{}{}", name, number));
    };
    return {static_cast<RewardType>(column("type")),
            c.random.between(column("min_cnt"), column("max_cnt")), column("drop_item")};
}

void givePrize(Context& c, const Goods& prize) {
    if (prize.type != RewardType::Item) {
        grant(c, prize);
        return;
    }
    OwnedItem pieces = rollItem(c, prize.itemId);
    // One rolled piece stands for the whole stack, whose size is the prize's amount.
    pieces.item_num = prize.amount;
    giveLoot(c, std::move(pieces));
}

Json winRuin(Context& c) {
    // Cleared before the checks, so that a repeated report finds 0 and pays nothing.
    const int ruin = std::exchange(c.state<RuinsRun>().idx, 0);
    // The test for 0 stops a request that names ruin 0 from matching the idle state.
    if (ruin == 0 || ruin != c.form.integer("idx")) {
        c.refuse("refused");
    }
    count(c, Deed::RuinsWon);

    Spoils spoils = basicSpoils(c, golemOf(c, ruin).integer("lv"), kGolemShare);
    Json prizes = Json::list();
    for (int number = 1; number <= kPrizesInRuin; ++number) {
        const Goods prize = rollPrize(c, c.tables["NineInfo"].at(ruin), number);
        if (prize.type == RewardType::Gold) {
            // It takes the place of the usual gold, and a buff raises it in the same measure.
            spoils.gold2 = prize.amount * spoils.gold2 / spoils.gold1;
            // Must follow the line above, which divides by the old value: with gold1 100, gold2
            // 150 and a prize of 400, gold2 becomes 400 * 150 / 100 = 600.
            spoils.gold1 = prize.amount;
            continue;
        }
        givePrize(c, prize);
        prizes.push(Json::object(
            {{"type", codeOf(prize.type)}, {"count", prize.amount}, {"idx", prize.itemId}}));
    }
    Json reply = grantSpoils(c, spoils, kNinePartySize).merge(spoilFigures(spoils));
    return reply.set("reward", prizes).set("personal", personal(c));
}

Json loseRuin(Context& c) {
    // The number isn't compared with the run, which ends whichever ruin is named.
    c.form.integer("idx");
    c.state<RuinsRun>() = {};
    return Json::object();
}

}  // namespace

void addRuinsBattleArea(Areas& areas) {
    areas.on("/game/nineDungeon/nineMonsterRaid", enterRuin);
    areas.on("/game/nineDungeon/nineMonsterReward", winRuin);
    areas.on("/game/nineDungeon/nineMonster_fail", loseRuin);
}

}  // namespace brimhold::standin
