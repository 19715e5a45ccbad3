/*
 * Checks the shared rules that are plain functions of their input: hero numbers, star display,
 * party order, pet skill texts, item origins, sale times and the jobs a design is for. Three of
 * the tests walk a table of inputs and expected results, the others call the rule directly.
 * Nothing here starts a client or shares state, so the tests may run in any order.
 */
#include <gtest/gtest.h>

#include "common/heroes/hero_rules.h"
#include "common/heroes/hero_stats.h"
#include "common/heroes/pet_skill_text.h"
#include "common/items/item_tile.h"
#include "common/items/material_origin.h"
#include "common/widgets/countdowns.h"

namespace brimhold {
namespace {

TEST(HeroStats, TheScreensDifferOnlyWithoutAWeaponAndOnAccessoryHp) {
    const Hero hero{.s_att = 101, .s_hp = 1000};
    const EvolveStatSpec evolution{.up_s_att = 1000, .up_s_hp = 1};
    const struct {
        StatRule rule;
        bool weapon;
        const char* damage;
        // With a weapon the damage ends are 101 + 1000 + 30 + 5 = 1136 and the same sum with 9,
        // 1140. HP is 1000 + 1 + 20 = 1021, and the Detail and Foreign rules add the 300 of
        // gradeHp. Without a weapon the Foreign range lies 30 below the Detail one at both ends,
        // which is the items' att.
        double hp;
    } cases[] = {
        {StatRule::Detail, true, "1136 ~ 1140", 1321},
        {StatRule::Hall, true, "1136 ~ 1140", 1021},
        {StatRule::Foreign, true, "1136 ~ 1140", 1321},
        {StatRule::Detail, false, "1115 ~ 1136", 1321},
        {StatRule::Hall, false, "1115 ~ 1140", 1021},
        {StatRule::Foreign, false, "1085 ~ 1106", 1321},
    };
    for (const auto& [rule, weapon, damage, hp] : cases) {
        const ItemStatSums items{
            .mindmg = 5, .maxdmg = 9, .att = 30, .hp = 20, .gradeHp = 300, .weapon = weapon};
        const HeroStats stats = heroStats(hero, items, evolution, rule);
        EXPECT_EQ(damageRangeText(stats), damage);
        EXPECT_EQ(stats.hp, hp) << damage;
    }
}

TEST(HeroRules, StarsTurnGoldAtClassFive) {
    EXPECT_EQ(classStars(4), (ClassStars{4, false}));
    EXPECT_EQ(classStars(5), (ClassStars{1, true}));
    // A huge class must still give a drawable number of stars.
    EXPECT_EQ(classStars(1'000'000), (ClassStars{4, true}));
}

TEST(HeroRules, ThePartyComesFirstAndEqualHeroesKeepOneOrder) {
    // Heroes 4 and 2 tie on level and are listed with the higher index first, so a sort that
    // merely kept the input order would fail.
    std::vector<Hero> heroes{{.unit_idx = 4, .u_lev = 9},
                             {.unit_idx = 2, .u_lev = 9},
                             {.unit_idx = 3, .u_lev = 10},
                             {.unit_idx = 1, .u_lev = 1, .isbattle = true}};
    sortPartyFirst(heroes);
    std::string order;
    for (const Hero& hero : heroes) {
        order += std::to_string(hero.unit_idx);
    }
    EXPECT_EQ(order, "1324");
}

TEST(PetSkillText, FillsValuesInTheOrderOfTheirTypes) {
    // Skill 1 lists its damage before its duration, yet @@d1 is the duration: 100 / 60, with 30 /
    // 60 = 0.5 as the bonus. Of its two Duration rows the first counts, not the 99.
    const std::vector<PetEnhanceEffectSpec> effects{
        {1, 2, PetBonus::FixedDamage, 40},   {1, 2, PetBonus::Duration, 30},
        {1, 2, PetBonus::Duration, 99},      {2, 1, PetBonus::StatPercent, -5},
        {3, 1, PetBonus::DamageOverTime, 1},
    };
    const struct {
        int skill;
        const char* description;
        int upgrade;
        const char* text;
    } cases[] = {
        {1, "x @@d1 y @@d2 z", 0, "x 1.6666666666667 y 120 z"},
        {1, "x @@d1 y @@d2 z", 2, "x 1.6666666666667 (+0.5) y 120 (+40) z"},
        {1, "only @@d1", 0, "only 1.6666666666667"},
        {2, "@@d1%", 1, "20 (+5)%"},
        {2, "@@d1% at an unknown enhancement", 4, "20% at an unknown enhancement"},
        {3, "@@d1 and @@d2", 0, "7 and 0"},
        {4, "no values", 0, "no values"},
    };
    for (const auto& [skill, description, upgrade, text] : cases) {
        // The row holds the same numbers for each skill, so it is the effect types listed for a
        // skill that pick which of them are shown.
        const PetSkillSpec row{.skill_index = skill,
                               .skill_desc = description,
                               .fixed_dmg = 120,
                               .con = 100,
                               .stat_per = -20,
                               .dot = 7};
        EXPECT_EQ(string_change(row, effects, upgrade), text);
    }
}

TEST(MaterialOrigin, FollowsTheItemId) {
    using Place = MaterialOrigin::Place;
    // Ids 954 to 989 and 1419 to 1428 run in pairs, two to a chapter, the first carrying 1 and the
    // second 0: 989 is 35 past 954, so chapter 1 + 17. 953 and 1434 lie outside the known ids and
    // give an empty origin.
    const std::pair<int, MaterialOrigin> cases[] = {
        {954, {Place::Chapter, 1, 1}},
        {955, {Place::Chapter, 1, 0}},
        {989, {Place::Chapter, 18, 0}},
        {1419, {Place::Chapter, 19, 1}},
        {1421, {Place::Chapter, 20, 1}},
        {1428, {Place::Chapter, 23, 0}},
        {990, {Place::HeroTower}},
        {1430, {Place::Ruins}},
        {992, {Place::Shop}},
        {315, {Place::Shop}},
        {660, {Place::Equipment}},
        {1595, {Place::Equipment}},
        {1433, {Place::HeroTower}},
        {953, {}},
        {1434, {}},
    };
    for (const auto& [id, origin] : cases) {
        EXPECT_EQ(materialOrigin(id), origin) << id;
    }
}

TEST(SaleTimeLeft, ReadsTheSameInEveryLanguage) {
    constexpr int kHour = 3600;
    EXPECT_EQ(saleTimeLeft(59), "(0小时0分)");
    // 340 seconds are 5 minutes and 40 seconds, and the rest is dropped, not rounded. From one day
    // on, the minutes go too.
    EXPECT_EQ(saleTimeLeft(3 * kHour + 340), "(3小时5分)");
    EXPECT_EQ(saleTimeLeft(24 * kHour + 1800), "(1天0小时)");
}

TEST(DesignJobs, TheFirstKnownWordDecides) {
    EXPECT_EQ(designJobs("design_shield_01"), (std::vector{Job::Warrior, Job::Cleric}));
    EXPECT_EQ(designJobs("iron_dagger"), std::vector{Job::Thief});
    EXPECT_TRUE(designJobs("design_ring").empty());
}

}  // namespace
}  // namespace brimhold
