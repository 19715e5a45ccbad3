// An attack on the world boss: paying for it, and adding its damage to the day's race.
#include "standin/area.h"
#include "standin/game/battles/spoils.h"
#include "standin/game/battles/world_boss.h"

namespace brimhold::standin {
namespace {

constexpr Goods kAttackPrice{RewardType::Bp, 1};
// What every attack earns, whatever its damage.
constexpr int kAttackGold = 5000;
constexpr int kAttackHonor = 30;

struct BossAttack {
    static constexpr const char* kName = "bossAttack";

    ServerSeconds raceOpenedAt = 0;  // names the race; 0 when no attack is under way

    BRIMHOLD_FIELDS(raceOpenedAt)
};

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
    c.state<BossAttack>().raceOpenedAt = race.opensAt;
    const Json boss = monsterRecord(c, worldBossKind(c.tables), {.level = kWorldBossLevel});
    return fightReply(c, boss, kNinePartySize)
        .merge(Json::object(
            {{"open", true},
             {"totalDmg", race.damage},
             {"reward", Json::object({{"gold", kAttackGold}, {"f_point", kAttackHonor}})}}));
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
    race.damage += c.form.within("score", 0, std::numeric_limits<int>::max());
    race.readyAt = c.now + kWorldBossRestSeconds;
    grant(c, {RewardType::Gold, kAttackGold});
    grant(c, {RewardType::Honor, kAttackHonor});
    count(c, Deed::WorldBossFought);
    return Json::object({{"open", true}, {"personal", personal(c)}});
}

}  // namespace

void addWorldBossBattleArea(Areas& areas) {
    areas.on("/game/raid/worldBossRaid_new", startAttack);
    areas.on("/game/raid/worldBossEnd", endAttack);
}

}  // namespace brimhold::standin
