/*
 * Checks how a pet's attack and its skill's values follow from level and enhancement, on fixed
 * specs.
 */
#include "data/stats/pet_stats.h"

#include <gtest/gtest.h>

namespace brimhold {
namespace {

const std::vector<PetEnhanceEffectSpec> kEffects{{7, 1, PetBonus::FixedDamage, 15},
                                                 {7, 2, PetBonus::FixedDamage, 40},
                                                 {7, 2, PetBonus::Duration, 30},
                                                 {8, 2, PetBonus::Delay, -60}};
const PetSkillSpec kSkill{.skill_index = 7, .fixed_dmg = -120, .con = 90, .delay = 600};

TEST(PetStats, AttackGrowsWithLevelAndEnhancement) {
    const PetSpec kind{.att = 100, .att_lv_per = 0.05, .att_up_per = 0.1};
    // Level 1 is the base: 100 * (1 + 9 * 0.05) = 145, and two enhancements multiply that by 1.2.
    EXPECT_EQ(dmgfcn(kind, 10, 0), 145);
    EXPECT_EQ(dmgfcn(kind, 10, 2), 174);
}

TEST(PetStats, OnlyTheBonusesOfTheVerySkillAndLevelCount) {
    const PetSkillSpec enhanced = enhancedPetSkill(kSkill, 2, kEffects);
    // The level 2 row of skill 7 applies, -120 + 40 = -80, while the 15 of level 1 stays out.
    EXPECT_EQ(enhanced.fixed_dmg, -80);
    EXPECT_EQ(enhanced.con, 120);
    EXPECT_EQ(enhanced.delay, 600);
}

}  // namespace
}  // namespace brimhold
