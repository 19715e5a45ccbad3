/*
 * Wakes raid bosses after stage battles, keeps the tally of damage to them and turns them into
 * replies. They live in the WokenBosses state, where maybeWakeRaidBoss clears out the expired and
 * may add one, and bossAbroad finds one by its r_uid. Damage goes through takeAttack, which
 * changes the boss's HP and its raiders together. Helpers need no timer: letHelpersFight works out
 * from the clock how many attacks are due and makes them on the spot.
 */
#include "standin/game/battles/raid_bosses.h"

#include "core/seconds.h"
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr double kWakeChance = 0.12;
// A beginner is left in peace.
constexpr int kFirstHauntedChapter = 2;
constexpr ServerSeconds kRaidSeconds = 2 * 3600;
constexpr int kBombGoldPerLevel = 150;
constexpr ServerSeconds kPauseOfHelpers = 8 * kMinute;
// The last quarter of the boss is left to the player.
constexpr int kQuarters = 4;

std::string nameOfPlayer(const Context& c, int p_idx) {
    return p_idx < kFirstComputerPlayer ? c.account.p_username
                                        : computerPlayer(c, p_idx).p_username;
}

}  // namespace

// The hit is cut to the HP left, so r_hp stays at 0 or above. A hit of 0 still raises `num`, which
// letHelpersFight counts. The sort comes last because it moves the raiders, after which `raider`
// may point at another one.
void WokenBoss::takeAttack(int p_idx, int damage) {
    auto raider = std::ranges::find(member, p_idx, &Raider::p_idx);
    if (raider == member.end()) {
        raider = member.insert(raider, {.p_idx = p_idx});
    }
    const int dealt = std::clamp(damage, 0, r_hp);
    r_hp -= dealt;
    raider->dmg += dealt;
    ++raider->num;
    std::ranges::stable_sort(member, std::greater{}, &Raider::dmg);
}

WokenBoss raidBossOf(Context& c, int chapter) {
    // The last match wins, so the rows must rise by chapter: with bosses for chapters 1 and 5,
    // chapter 4 gets the first. At least one row must match, or back() has nothing to give.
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
            .r_finish_time = c.now + kRaidSeconds,
            .finder = c.account.p_idx};
}

Json maybeWakeRaidBoss(Context& c, int chapter) {
    std::vector<WokenBoss>& bosses = c.state<WokenBosses>().bosses;
    // This goes by time alone. A beaten boss stays listed until its time is up, but no longer
    // counts as abroad below.
    std::erase_if(bosses, [&](const WokenBoss& boss) { return boss.r_finish_time <= c.now; });
    const bool oneIsAbroad = std::ranges::any_of(bosses, [&](const WokenBoss& boss) {
        return boss.finder == c.account.p_idx && boss.isAbroad(c.now);
    });
    if (chapter < kFirstHauntedChapter || oneIsAbroad || !c.random.chance(kWakeChance)) {
        return {};
    }
    return wire(c, bosses.emplace_back(raidBossOf(c, chapter)));
}

// The reference points into the state's vector, so it must not be kept while bosses are added or
// erased.
WokenBoss& bossAbroad(Context& c, int r_uid) {
    std::vector<WokenBoss>& bosses = c.state<WokenBosses>().bosses;
    const auto boss = std::ranges::find(bosses, r_uid, &WokenBoss::r_uid);
    if (boss == bosses.end() || !boss->isAbroad(c.now)) {
        c.refuse("lobbies.bossGone");
    }
    return *boss;
}

void letHelpersFight(Context& c, WokenBoss& boss) {
    if (boss.finder != c.account.p_idx) {
        return;
    }
    int attacks = 0;
    for (const Raider& raider : boss.member) {
        attacks += raider.p_idx == c.account.p_idx ? 0 : raider.num;
    }
    // They are the ones who answer the call in the chat.
    const auto promises =
        c.tables["ChatLine"].where([](const Row& line) { return line.text("occasion") == "raid"; });
    // The time of waking is not stored, so it is derived with the same kRaidSeconds that
    // raidBossOf added.
    const ServerSeconds wokenAt = boss.r_finish_time - kRaidSeconds;
    // After 25 minutes 1500 / 480 makes 3 attacks due; if 1 was made, 2 follow now.
    for (; attacks < (c.now - wokenAt) / kPauseOfHelpers; ++attacks) {
        const int speaker = promises[attacks % promises.size()]->integer("speaker");
        const int damage = c.random.between(boss.b_hp / 25, boss.b_hp / 12);
        // Of 1000 HP with 300 left, 50 are open. From 250 down the helpers deal 0, but the attack
        // counts and is not made up later.
        const int open = std::max(0, boss.r_hp - boss.b_hp / kQuarters);
        boss.takeAttack(kFirstComputerPlayer + speaker - 1, std::min(damage, open));
    }
}

int bombGold(const WokenBoss& boss) {
    return kBombGoldPerLevel * boss.b_lev;
}

Json wire(const Context& c, const WokenBoss& boss) {
    const Json record = monsterRecord(c, monsterNamed(c.tables, boss.s_img), {.level = boss.b_lev});
    Json members = Json::list();
    for (const Raider& raider : boss.member) {
        members.push(toJson(raider).set("username", nameOfPlayer(c, raider.p_idx)));
    }
    return toJson(boss).merge(Json::object({{"p_username", nameOfPlayer(c, boss.finder)},
                                            {"member", members},
                                            {"b_bossname", record["s_name"]},
                                            {"b_fatal", record["s_fatal"]},
                                            {"bombatk", bombGold(boss)}}));
}

}  // namespace brimhold::standin
