/*
 * Builds parties by lot for the long battles and the benchmarks. For each place in the plan a
 * fighter is drawn from the game data, given skills, and turned into a golem or a world boss where
 * the plan asks for one. The fighters then join the battle, a pet may follow, and the units are
 * sorted once all have been added. All draws come from the one generator that the caller passes
 * in, so the same plan and the same state of that generator give the same party.
 */
#include "tests/combat/random_parties.h"

#include <cmath>

#include "data/specs/specs.h"

namespace brimhold::combat {
namespace {

// Starts from one real skill and then takes its number, image and codes from other rows, so that
// parts meet which do not belong together.
SkillSpec mixedSkill(const std::vector<SkillSpec>& skills, Random& random) {
    SkillSpec skill = random.pick(skills);
    skill.s_skill = random.pick(skills).s_skill;
    skill.s_skill_img = random.pick(skills).s_skill_img;
    skill.s_stat_idx = random.pick(skills).s_stat_idx;
    // Cuts a longer list to one or two codes, or fills a shorter one up with a drawn code.
    skill.s_stat_idx.resize(random.between(1, 2), random.between(1, 25));
    // Reaches below 0 and above 100 on purpose, past what a percentage should be.
    skill.s_stat_per = random.between(-150, 150);
    skill.s_cate2 = random.between(1, 5);
    skill.s_first_unit = random.between(0, 16);
    skill.s_targetnum = random.between(0, 9);
    skill.s_num = random.between(0, 3);
    // The first factor is 0 or 1, so about half of the skills get 0 and the others 1 to 600.
    skill.s_con = random.between(0, 1) * random.between(1, 600);
    skill.s_delay = random.between(0, 3) * 200;
    return skill;
}

void pushChances(CombatStats& stats, Random& random) {
    // Each of the four has one chance in five of being replaced by a whole number from 0 to 100,
    // both ends included.
    for (double* percent : {&stats.s_counter, &stats.r_acp, &stats.s_faint, &stats.hp_suction}) {
        *percent = random.chance(0.2) ? random.between(0, 100) : *percent;
    }
    stats.s_dodge = random.between(0, 3) * 300;
    // A maximum of 0 is among the draws, which gives a fighter without any mana.
    stats.s_mp.maximum = random.between(0, 4) * 50;
    stats.s_att_type = random.between(0, 7);
    // One fighter in ten moves by the motion table of some other kind, so the frames may not suit
    // its picture.
    stats.action_grp = random.chance(0.1) ? random.between(0, 7) : stats.action_grp;
}

CombatStats randomFighter(const PartyPlan& plan, const Specs& specs, Random& random) {
    const UnitSpec& kind = random.pick(specs.specUnitInfo());
    const double attack = random.between(150, 400);
    // Rounded up so that the HP stay whole for a fractional toughness.
    const double hp = std::ceil(random.between(800, 2500) * plan.toughness);
    // Braced values are worked out from top to bottom, so the draws happen in the order of the
    // fields. One more draw here changes all that follow, and with them the battle that belongs to
    // a seed.
    CombatStats stats{.u_lev = random.between(1, 60),
                      .s_sex = kind.s_sex,
                      .s_job = kind.s_job,
                      .s_img = kind.s_img,
                      .s_image_num = kind.s_image_num,
                      .action_grp = kind.action_grp,
                      .s_att_type = kind.s_att_type,
                      .s_att_min = attack * 0.8,
                      .s_att_max = attack,
                      .s_def = random.real(0, 300),
                      .s_hp = {hp, hp},
                      .s_mp = {100, 100},
                      .s_acp = {0, random.real(60, 140)},
                      .s_cri = random.real(0, 1000),
                      .s_fatal = random.real(200, 1000),
                      .s_dodge = random.real(0, 200),
                      .s_hit = random.real(0, 100),
                      .s_counter = random.real(0, 15),
                      .r_acp = random.real(0, 5),
                      .s_faint = random.real(0, 5),
                      .hp_suction = random.between(0, 1) * 10.0,
                      .dis_dmg = random.real(0, 1),
                      .t_hp = random.between(0, 1) * 20.0,
                      .t_mp = random.between(0, 1) * 5.0};
    // The count is drawn once, at the start of the loop. The same special may be drawn twice.
    for (int i = random.between(0, 2); i > 0; --i) {
        stats.special.push_back(random.pick(specs.getItemSpecial()).special_index);
    }
    // Each slot gets a BattleSkill of its own, so fighters who draw the same skill share no
    // object.
    for (int i = 0; i < 2; ++i) {
        const std::vector<SkillSpec>& skills = specs.specSkillInfo();
        stats.skillU.push_back(std::make_shared<BattleSkill>(plan.wild ? mixedSkill(skills, random)
                                                                       : random.pick(skills)));
    }
    // A hero's third slot is usually empty.
    stats.skillU.push_back(nullptr);
    // Comes after the ordinary draws because it writes over some of them.
    if (plan.wild) {
        pushChances(stats, random);
    }
    return stats;
}

// The golem gets one of its great skills, with the effect that the scene keeps for it.
void makeGolem(CombatStats& stats, TestBattle& battle, const Specs& specs, Random& random) {
    // The skill in the first slot and the effect kept by the battle must carry the same number.
    // The slot has to exist already, so this runs after randomFighter.
    const int number = random.between(skill_number::kMudWave, skill_number::kMagneticBlast);
    stats.skillU.front() = getSkillSpec(specs, {number, 1});
    battle.golemSkill = newGolemSkill(battle.engine, *battle.engine.layers().top, number);
    battle.golemSkill->setfloorgroup(*battle.engine.layers().characterBackGroup);
}

// Changes only the looks, the sex and the motions; the strength stays as drawn.
void makeWorldBoss(CombatStats& stats) {
    stats.s_img = "Wb_1";
    stats.s_sex = Sex::None;
    stats.s_image_num = 48;
    stats.action_grp = 2;
}

}  // namespace

void addRandomParty(TestBattle& battle, Side side, const PartyPlan& plan, const Specs& specs,
                    Random& random) {
    for (int i = 0; i < plan.size; ++i) {
        CombatStats stats = randomFighter(plan, specs, random);
        // The battle keeps a single golem effect, so only the first fighter becomes a golem. A
        // Dragon party consists of world bosses throughout.
        if (plan.statType == StatType::Boss && i == 0) {
            makeGolem(stats, battle, specs, random);
        } else if (plan.statType == StatType::Dragon) {
            makeWorldBoss(stats);
        }
        // The stats are moved away and must not be read after this call.
        battle.add(side, {.data = std::move(stats),
                          .statType = plan.statType,
                          .scale = plan.scale,
                          .isAuto = plan.isAuto,
                          .drop_gold = side == Side::Enemy ? random.real(0, 300) : 0});
    }
    if (plan.hasPet) {
        battle.addPet(side, random.pick(specs.getPetInfo()),
                      {.pet_lv = random.between(1, 30), .upgrade = random.between(0, 5)},
                      plan.isAuto);
    }
    battle.engine.unitSort();
}

}  // namespace brimhold::combat
