/*
 * Checks the raid's bomb damage and the skill offers by drawing many times and collecting the
 * distinct results in sets. The offers are tested on fighters built by hand that are ready to
 * cast, so a test spoils one condition at a time and sees which skills remain.
 */
#include <gtest/gtest.h>

#include <deque>
#include <set>

#include "battle/rules/raid_rules.h"
#include "battle/rules/skill_offers.h"
#include "core/random.h"

namespace brimhold::battle {
namespace {

using combat::Fighter;

TEST(RaidRules, TheBombsTakeATwentiethToATenthOfTheBoss) {
    Random random;
    std::set<int> rolls;
    for (int i = 0; i < 500; ++i) {
        rolls.insert(rollBombDamage(4000, random));
    }
    // A roll of 10 to 20 is 1/400 to 1/200 of 4000, so twenty such rolls add up to the twentieth
    // to tenth in the test's name. 500 rolls make it practically certain that both ends turn up.
    EXPECT_EQ(*rolls.begin(), 10);
    EXPECT_EQ(*rolls.rbegin(), 20);
    // A share of 1 HP would round down to nothing, yet a bomb still takes a point.
    EXPECT_EQ(rollBombDamage(1, random), 1);
}

class SkillOffers : public testing::Test {
protected:
    // With that many skills, all ready.
    Fighter& add(Job job, int skills, combat::Side side = combat::Side::Player) {
        CombatStats stats{.s_job = job, .s_hp = {100, 100}, .s_mp = {50, 50}};
        for (int i = 0; i < skills; ++i) {
            auto& skill = stats.skillU.emplace_back(std::make_shared<BattleSkill>());
            skill->s_mp = 20;
            // Equal values make the skill ready. The cleric below gets 59 of 60 and so loses one.
            skill->s_copy_delay = skill->s_copy_delay2 = 60;
        }
        Fighter& fighter = owned_.emplace_back(stats, side, 1, combat::StatType::Ordinary);
        field_.push_back(&fighter);
        return fighter;
    }

    // A deque, because field_ and the tests keep addresses of fighters while more are added.
    std::deque<Fighter> owned_;
    combat::Fighters field_;
    Random random_;
};

TEST_F(SkillOffers, EachJobGetsUpToTwoOfTheSkillsThatCouldBeCastNow) {
    add(Job::Warrior, 3);
    add(Job::Warrior, 2);
    // From here each fighter has one hindrance: silence, 19 MP for a skill that costs 20,
    // headBing, or no job.
    add(Job::Magician, 2).now.silence = true;
    add(Job::Magician, 2).data.s_mp.current = 19;
    add(Job::Thief, 2).now.headBing = true;
    add(Job::None, 2);
    const Fighter& cleric = add(Job::Cleric, 2);
    cleric.data.skillU[0]->s_copy_delay = 59;

    std::set<const BattleSkill*> warriorSkills;
    for (int draw = 0; draw < 50; ++draw) {
        const std::vector<Offer> offers = drawOffers(field_, random_);
        // Two from the warriors' pool of five, and the one cleric skill that is ready.
        ASSERT_EQ(offers.size(), 3U);
        EXPECT_NE(offers[0].skill, offers[1].skill);
        warriorSkills.insert({offers[0].skill, offers[1].skill});
        EXPECT_EQ(offers[2].skill, cleric.data.skillU[1].get());
        // The cleric stays in column 3 although two jobs offer nothing.
        EXPECT_EQ(std::pair(offers[2].column, offers[2].slot), std::pair(3, 0));
    }
    // All five must appear over the draws, so the choice is not just the first two.
    EXPECT_EQ(warriorSkills.size(), 5U);
}

TEST_F(SkillOffers, InTheRuinsEvenAHurtGolemCallsForTheLastHeal) {
    add(Job::Warrior, 2);
    for (const auto& skill : add(Job::Cleric, 2).data.skillU) {
        // Makes both cleric skills heals, which take places 2 and 3 among the four offers.
        skill->s_cate1 = skill->s_cate2 = 1;
    }
    const std::vector<Offer> offers = drawOffers(field_, random_);
    Fighter& golem = add(Job::Warrior, 0, combat::Side::Enemy);
    const auto picks = [&](AutoPick style) {
        std::set<std::size_t> places;
        for (int i = 0; i < 50; ++i) {
            places.insert(pickOffer(offers, style, field_, random_));
        }
        return places;
    };
    // With nobody hurt, HealFirst picks from all four offers.
    EXPECT_EQ(picks(AutoPick::HealFirst).size(), 4U);
    golem.data.s_hp.current = 90;
    // At 90 of 100 HP the enemy golem is enough to fix the pick on the last heal.
    EXPECT_EQ(picks(AutoPick::HealFirst), std::set<std::size_t>{3});
    EXPECT_EQ(picks(AutoPick::AtRandom).size(), 4U);
}

}  // namespace
}  // namespace brimhold::battle
