// An attack on the world boss: paying for it, and adding its damage to the day's race.
#include "standin/area.h"
#include "standin/game/battles/spoils.h"
#include "standin/game/battles/world_boss.h"

namespace brimhold::standin {
namespace {

constexpr Goods kAttackPrice{RewardType::Bp, 1};
constexpr int kLevelsForEachHonor = 3;
// A bounty is the gold of so many stages as the damage would fell hosts of common monsters.
constexpr double kMonstersInHost = 16;
constexpr double kMostStages = 3;

// The attack under way. It pays as much as a stage that suits the best hero, which the client is
// told at once, and a bounty for its damage.
struct BossAttack {
    static constexpr const char* kName = "bossAttack";

    ServerSeconds raceOpenedAt = 0;  // names the race; 0 when no attack is under way
    int level = 1;                   // of the best hero

    BRIMHOLD_FIELDS(raceOpenedAt, level)
};

Goods goldOf(const Context& c, const BossAttack& attack) {
    return {RewardType::Gold, c.tables["MonsterLevel"].at(attack.level).integer("gold")};
}

Goods honorOf(const BossAttack& attack) {
    return {RewardType::Honor, 1 + attack.level / kLevelsForEachHonor};
}

// All attacks of a race share one letter, which grows until it is opened.
void mailBounty(Context& c, const BossAttack& attack, int damage) {
    constexpr std::string_view kSubject = "lobbies.bossBounty";
    const Row& level = c.tables["MonsterLevel"].at(attack.level);
    const double stages = damage / (kMonstersInHost * level.number("hp"));
    const int gold = roundToInt(std::min(kMostStages, stages) * level.number("gold"));
    const auto letter = std::ranges::find_if(c.account.mail, [&](const Letter& each) {
        return each.subject == kSubject && c.clock.dateOf(each.dt_reg) >= attack.raceOpenedAt;
    });
    if (letter != c.account.mail.end()) {
        letter->gift.amount += gold;
    } else if (gold > 0) {
        sendMail(c, {.subject = std::string(kSubject), .gift = {RewardType::Gold, gold}});
    }
}

Json startAttack(Context& c) {
    c.form.integer("idx");
    const BossRace& race = c.state<BossRace>();
    if (!race.isOpen(c.clock.date)) {
        return raceOverReply(c);
    }
    if (race.readyAt > c.now) {
        c.refuse("bosses.resting");
    }
    pay(c, kAttackPrice);
    BossAttack& attack = c.state<BossAttack>();
    attack = {.raceOpenedAt = race.opensAt,
              .level = std::ranges::max(c.account.heroes, {}, &OwnedHero::u_lev).u_lev};
    const Json boss = monsterRecord(c, worldBossKind(c.tables), {.level = kWorldBossLevel});
    return fightReply(c, boss, kNinePartySize)
        .merge(Json::object({{"open", true},
                             {"totalDmg", race.damage},
                             {"reward", Json::object({{"gold", goldOf(c, attack).amount},
                                                      {"f_point", honorOf(attack).amount}})}}));
}

Json endAttack(Context& c) {
    c.form.integer("w_idx");
    const BossAttack attack = std::exchange(c.state<BossAttack>(), {});
    if (attack.raceOpenedAt == 0) {
        c.refuse("refused");
    }
    BossRace& race = c.state<BossRace>();
    if (!race.isOpen(c.clock.date) || race.opensAt != attack.raceOpenedAt) {
        // The fight has outlasted the race, so its price comes back.
        sendMail(c, {.subject = "lobbies.lateAttack", .gift = kAttackPrice});
        return raceOverReply(c);
    }
    const int damage = c.form.within("score", 0, std::numeric_limits<int>::max());
    race.damage += damage;
    race.readyAt = c.now + kWorldBossRestSeconds;
    grant(c, goldOf(c, attack));
    grant(c, honorOf(attack));
    mailBounty(c, attack, damage);
    count(c, Deed::WorldBossFought);
    return Json::object({{"open", true}, {"personal", personal(c)}});
}

}  // namespace

void addWorldBossBattleArea(Areas& areas) {
    areas.on("/game/raid/worldBossRaid_new", startAttack);
    areas.on("/game/raid/worldBossEnd", endAttack);
}

}  // namespace brimhold::standin
