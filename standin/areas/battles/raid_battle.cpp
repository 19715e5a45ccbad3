// An attempt on a raid boss: paying for it, and counting its damage.
#include "standin/area.h"
#include "standin/game/battles/raid_bosses.h"
#include "standin/game/battles/spoils.h"

namespace brimhold::standin {
namespace {

// The bounty of a boss, in the gold of stages of its level and in honor for each level.
constexpr int kBountyStages = 12;
constexpr int kBountyHonor = 4;
// The part of it that even the least helper gets.
constexpr double kLeastShare = 0.25;

// The attempt that is being fought; `idx` is 0 when none is.
struct RaidAttempt {
    static constexpr const char* kName = "raidAttempt";

    int idx = 0;
    int r_uid = 0;

    BRIMHOLD_FIELDS(idx, r_uid)
};

Json bossRecord(const Context& c, const WokenBoss& boss) {
    return monsterRecord(c, monsterNamed(c.tables, boss.s_img), {.level = boss.b_lev})
        .merge(Json::object({{"s_hp", Json::list({boss.r_hp, boss.b_hp})},
                             {"r_uid", boss.r_uid},
                             {"b_chapter", boss.b_chapter}}));
}

Json startAttempt(Context& c) {
    const WokenBoss& boss = bossAbroad(c, c.form.integer("idx"));
    const int bomb = c.form.within("bomb", 0, 1);
    petOf(c);
    pay(c, {RewardType::Bp, 1});
    if (bomb == 1) {
        pay(c, {RewardType::Gold, bombGold(boss)});
    }
    RaidAttempt& attempt = c.state<RaidAttempt>();
    attempt = {.idx = c.account.nextId(), .r_uid = boss.r_uid};
    return fightReply(c, Json::list().push(bossRecord(c, boss)))
        .merge(Json::object({{"idx", attempt.idx}, {"bomb", bomb}, {"bomb_gold", bombGold(boss)}}));
}

// The `subject_type` of a letter that shows a beaten boss.
constexpr int kBossPicture = 1;

void mailBounty(Context& c, const WokenBoss& boss) {
    const auto own = std::ranges::find(boss.member, c.account.p_idx, &Raider::p_idx);
    const double share = std::max(kLeastShare, static_cast<double>(own->dmg) / boss.b_hp);
    const int gold = kBountyStages * c.tables["MonsterLevel"].at(boss.b_lev).integer("gold");
    for (const Goods& gift :
         {Goods{RewardType::Gold, roundToInt(share * gold)},
          Goods{RewardType::Honor, roundToInt(share * kBountyHonor * boss.b_lev)}}) {
        sendMail(c, {.subject = "bosses.bounty",
                     .gift = gift,
                     .subject_type = kBossPicture,
                     .subject_img = boss.s_img + "_S.png"});
    }
}

// An attempt that began in time counts, even when the boss has fled since.
Json endAttempt(Context& c) {
    const RaidAttempt attempt = std::exchange(c.state<RaidAttempt>(), {});
    const int damage = c.form.integer("dmg");
    std::vector<WokenBoss>& bosses = c.state<WokenBosses>().bosses;
    const auto boss = std::ranges::find(bosses, attempt.r_uid, &WokenBoss::r_uid);
    if (attempt.idx != c.form.integer("idx") || boss == bosses.end()) {
        c.refuse("refused");
    }
    boss->takeAttack(c.account.p_idx, damage);
    count(c, Deed::RaidFought);
    if (boss->r_hp == 0) {
        count(c, Deed::RaidWon);
        mailBounty(c, *boss);
    }
    return Json::object({{"personal", personal(c)}});
}

}  // namespace

void addRaidBattleArea(Areas& areas) {
    areas.on("/game/raid/raidBattle_new", startAttempt);
    areas.on("/game/raid/raidEnd", endAttempt);
}

}  // namespace brimhold::standin
