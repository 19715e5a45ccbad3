// The list of raid bosses and the lobby of the world boss.
#include "core/seconds.h"
#include "standin/area.h"
#include "standin/game/battles/raid_bosses.h"
#include "standin/game/battles/world_boss.h"

namespace brimhold::standin {
namespace {

// Others find a boss now and then, from the chapter on in which the player could wake one.
constexpr int kFirstRaidingChapter = 2;
// The most bosses found by others that new finds may bring the list to. The player's own do not
// count.
constexpr int kForeignBosses = 4;
constexpr ServerSeconds kSecondsBetweenFinds = 20 * kMinute;
// How far back a foreign boss may come from: with chapter 19 open, it is drawn from chapters 5 to
// 19.
constexpr int kChaptersBehind = 14;
constexpr int kMostRaiders = 5;

constexpr std::size_t kListedRacers = 20;
constexpr int kRestRubies = 5;

// Remembers when others last found bosses. Starting at 0, the first listing has a great many finds
// due, and only kForeignBosses limits them.
struct ForeignFinds {
    static constexpr const char* kName = "foreignFinds";

    ServerSeconds lastAt = 0;

    BRIMHOLD_FIELDS(lastAt)
};

// A computer player has found it a while ago, and a few have had a go at it.
WokenBoss foreignBoss(Context& c) {
    const int newest = c.account.openChapters();
    WokenBoss boss = raidBossOf(c, c.random.between(std::max(1, newest - kChaptersBehind), newest));
    // Moving the end forward by up to 80 minutes makes the boss look as if it had been found that
    // much earlier.
    boss.r_finish_time -= c.random.between(0, int{80 * kMinute});

    std::vector<ComputerPlayer> raiders = computerPlayers(c);
    c.random.shuffle(raiders);
    // Cuts the shuffled list to the first one to five players, so at least kMostRaiders computer
    // players have to exist.
    raiders.resize(c.random.between(1, kMostRaiders));
    // The finder is one of the raiders and so has attacked the boss as well.
    boss.finder = raiders.front().p_idx;
    for (const ComputerPlayer& raider : raiders) {
        for (int attacks = c.random.between(1, 3); attacks > 0; --attacks) {
            // Five raiders with three attacks of an eighteenth each come to 15/18 of b_hp at most,
            // so the boss is not beaten before the player sees it.
            boss.takeAttack(raider.p_idx, c.random.between(boss.b_hp / 50, boss.b_hp / 18));
        }
    }
    return boss;
}

void addForeignFinds(Context& c, std::vector<WokenBoss>& bosses) {
    ForeignFinds& finds = c.state<ForeignFinds>();
    // Whole intervals only: after 50 minutes two finds are due, and the odd 10 minutes are lost
    // when lastAt is set. If the clock was set back, nothing is due.
    const ServerSeconds due = (c.now - finds.lastAt) / kSecondsBetweenFinds;
    if (due <= 0 || c.account.openChapters() < kFirstRaidingChapter) {
        return;
    }
    finds.lastAt = c.now;
    const auto present = std::ranges::count_if(
        bosses, [&](const WokenBoss& boss) { return boss.finder != c.account.p_idx; });
    // With 3 finds due and 2 foreign bosses present, 2 are added. If there is no room left, the
    // loop does not run, but the finds that were due are spent.
    for (auto left = std::min<std::int64_t>(due, kForeignBosses - present); left > 0; --left) {
        bosses.push_back(foreignBoss(c));
    }
}

Json listRaids(Context& c) {
    std::vector<WokenBoss>& bosses = c.state<WokenBosses>().bosses;
    // Bosses that are gone leave first, so they do not take the places of new finds. The helpers
    // come last and fight the newly found ones too.
    std::erase_if(bosses, [&](const WokenBoss& boss) { return !boss.isAbroad(c.now); });
    addForeignFinds(c, bosses);
    std::ranges::for_each(bosses, [&c](WokenBoss& boss) { letHelpersFight(c, boss); });
    return Json::object({{"list", wire(c, bosses)}});
}

Json showRace(Context& c) {
    c.form.integer("w_idx");
    const BossRace& race = c.state<BossRace>();
    // A race that has run out is settled here as well, in case no new day has done so yet, and the
    // reply stays empty.
    if (c.clock.date >= race.closesAt) {
        settleRace(c);
        return Json::object();
    }
    const Json kind = worldBossKind(c.tables).record({"s_img", "s_name"}, c.language);
    std::vector<Racer> leaders = raceStandings(c);
    // Takes the smaller number, because resize would fill a shorter list up with blank racers.
    leaders.resize(std::min(leaders.size(), kListedRacers));
    Json prizes = Json::list();
    for (const Row& row : c.tables["WorldBossPrize"]) {
        prizes.push(row.record({"rank_start", "rank_end", "reward_point", "reward_gold"}));
    }
    return Json::object({
        {"boss", Json::object({{"img", kind["s_img"]},
                               {"boss_name", kind["s_name"]},
                               {"lv", kWorldBossLevel},
                               {"remain_start", race.opensAt - c.clock.date},
                               {"remain_close", race.closesAt - c.clock.date},
                               {"cool_ruby", kRestRubies}})},
        {"rank", toJson(leaders)},
        {"my_rank",
         Json::object({{"rank", raceRank(c)},
                       {"damage", race.damage},
                       {"cool_time", std::max<ServerSeconds>(0, race.readyAt - c.now)}})},
        {"reward", prizes},
    });
}

Json closeRace(Context& c) {
    c.form.integer("w_idx");
    // Only reports the end. Settling is left to showRace and beginRace.
    return raceOverReply(c);
}

Json skipRest(Context& c) {
    c.form.integer("w_idx");
    BossRace& race = c.state<BossRace>();
    if (!race.isOpen(c.clock.date)) {
        return raceOverReply(c);
    }
    // Rubies are paid only while there is rest left to skip, so asking again costs nothing.
    if (race.readyAt > c.now) {
        pay(c, {RewardType::Ruby, kRestRubies});
        race.readyAt = 0;
    }
    return Json::object({{"open", true}, {"personal", personal(c)}});
}

// A race takes the whole day. When the PC's date is set back, the last one is not over, and becomes
// the race of the new day.
void beginRace(Context& c) {
    BossRace& race = c.state<BossRace>();
    // The old race has to be settled before its times are overwritten below, since closesAt is
    // what shows that it is over.
    if (c.clock.date >= race.closesAt) {
        settleRace(c);
    }
    race.opensAt = startOfDay(c.today());
    // The end is the start of the next day, so one race closes just as the next can open.
    race.closesAt = startOfDay(c.today() + 1);
}

}  // namespace

void addRaidArea(Areas& areas) {
    areas.on("/game/raid/raidList", listRaids);
    areas.on("/game/raid/world", showRace);
    areas.on("/game/raid/setWorldBossEnd", closeRace);
    areas.on("/game/raid/setWorldCoolInit", skipRest);
    areas.onBeginner.emplace_back(beginRace);
    areas.onNewDay.emplace_back(beginRace);
    // A veteran finds a boss of the newest open chapter already on the list.
    areas.onVeteran.push_back([](Context& c) {
        c.state<WokenBosses>().bosses.push_back(raidBossOf(c, c.account.openChapters()));
    });
}

}  // namespace brimhold::standin
