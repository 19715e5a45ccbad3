/*
 * Wakes a raid boss now and then and turns it into a reply. maybeWakeRaidBoss tends the saved
 * list, raidBossOf builds a new entry from the tables, and wire adds what can be looked up again
 * from s_img and b_lev, so those extra fields are not saved.
 */
#include "standin/game/raid_bosses.h"

#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr double kWakeChance = 0.12;
// A beginner is left in peace.
constexpr int kFirstHauntedChapter = 2;
constexpr ServerSeconds kRaidSeconds = 2 * 3600;
constexpr int kBombGoldPerLevel = 150;

}  // namespace

// Of the raid rows up to this chapter the last in table order is taken, so at least one must
// match. Each call uses up an id.
WokenBoss raidBossOf(Context& c, int chapter) {
    const auto kinds = c.tables["Monster"].where([chapter](const Row& row) {
        return row.text("role") == "raid" && row.integer("chapter") <= chapter;
    });
    const int level = c.tables["DungeonSet"].at(chapter).integer("last_level");
    const Json record = monsterRecord(c, *kinds.back(), {.level = level});
    const int hp = record["s_hp"][1].asInt();
    return {.r_uid = c.account.nextId(),
            .s_img = record["s_img"].text(),
            .b_chapter = chapter,
            .b_lev = level,
            .b_hp = hp,
            .r_hp = hp,
            .r_finish_time = c.now + kRaidSeconds};
}

Json maybeWakeRaidBoss(Context& c, int chapter) {
    std::vector<WokenBoss>& bosses = c.state<WokenBosses>().bosses;
    // Slain bosses also stay listed until their time is up, but only one with r_hp left blocks the
    // next.
    std::erase_if(bosses, [&](const WokenBoss& boss) { return boss.r_finish_time <= c.now; });
    const bool oneIsAbroad =
        std::ranges::any_of(bosses, [](const WokenBoss& boss) { return boss.r_hp > 0; });
    if (chapter < kFirstHauntedChapter || oneIsAbroad || !c.random.chance(kWakeChance)) {
        return {};
    }
    return wire(c, bosses.emplace_back(raidBossOf(c, chapter)));
}

// At level 20, bombatk is 150 * 20 = 3000.
Json wire(const Context& c, const WokenBoss& boss) {
    const Json record = monsterRecord(c, monsterNamed(c.tables, boss.s_img), {.level = boss.b_lev});
    return toJson(boss).merge(Json::object({{"b_bossname", record["s_name"]},
                                            {"b_fatal", record["s_fatal"]},
                                            {"bombatk", kBombGoldPerLevel * boss.b_lev}}));
}

}  // namespace brimhold::standin
