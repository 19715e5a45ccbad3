/*
 * Drives battle screens through the test driver and checks what a player sees on them: skill
 * buttons, auto and speed controls, flying drops, the result board and the treasure pick. The page
 * tests log in first, because a stage or popup needs the account's data, and then change the fight
 * directly or call the popup's function. Waits between the checks stand for game time, so their
 * lengths belong to the expected behaviour. The skill state is computed without a running game.
 */
#include "battle/result/result_overlay.h"
#include "battle/result/treasure_pick.h"
#include "battle/rules/skill_state.h"
#include "shell/navigation/layers.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using Stage = route::MovepageScene::Stage;
using HudTest = BattleTest;

TEST(SkillStateTest, FollowsCooldownManaDelayAndGauge) {
    struct Case {
        double cooldown, mp, delay, gauge;
        bool usable, combo;
        double cover;
    };
    // The skill costs 20 MP and has a full cooldown of 100. At cooldown 25 the cover is 100 - 25 =
    // 75, one MP too few gives 99, and a delay of 239 against 240 blocks the skill but leaves the
    // cover at 0.1. Gauge 133.6 makes a combo while 133.1 and 181 do not, so the combo range is
    // bounded at both ends.
    for (const Case& c : std::vector<Case>{{100, 20, 240, 0, true, false, 0.1},
                                           {25, 20, 240, 150, false, false, 75},
                                           {100, 19, 240, 150, false, false, 99},
                                           {100, 20, 239, 150, false, false, 0.1},
                                           {100, 20, 500, 133.6, true, true, 0.1},
                                           {100, 20, 500, 133.1, true, false, 0.1},
                                           {100, 20, 500, 181, true, false, 0.1}}) {
        BattleSkill skill;
        skill.s_mp = 20;
        skill.s_copy_delay = c.cooldown;
        skill.s_copy_delay2 = 100;
        combat::Fighter hero({.s_mp = {c.mp, 50}, .s_acp = {c.gauge, 100}}, combat::Side::Player, 1,
                             combat::StatType::Ordinary);
        const SkillState state = skillState(skill, hero, {c.delay, 240});
        EXPECT_EQ(std::tuple(state.usable, state.combo, state.coverPercent),
                  std::tuple(c.usable, c.combo, c.cover))
            << "gauge " << c.gauge << ", delay " << c.delay << ", MP " << c.mp;
    }
}

TEST_F(HudTest, PanelsCloseUpAndATapCastsUnlessTheHeroIsOut) {
    login();
    drive::ensureSampleParty(game());
    Party party = data().formations.party();
    // Zero empties the second slot. The other panels keep their slot numbers, so panel_3 now
    // stands next to panel_1.
    party.heroes[1] = 0;
    data().formations.setParty(party);
    begin({Stage{19, 5}});
    EXPECT_EQ(driver().find("panel_3")->x - driver().find("panel_1")->x, 240);

    combat::Unit& fallen = *fight().living(Side::Player).back();
    // 150 lies between the combo limits. The mark has to be seen first, or its absence after the
    // fall would prove nothing.
    fallen.data.s_acp.gauge = 150;
    driver().step();
    ASSERT_TRUE(driver().showsNode("panel_4/combo"));
    fallen.data.s_hp.current = 0;
    // The HP was written directly, so the unit has to be told to work out its state again.
    fallen.updateStat();
    driver().step();
    EXPECT_FALSE(driver().canTap("panel_4/skill_1"));
    EXPECT_FALSE(driver().showsNode("panel_4/combo"));

    driver().tap("panel_3/skill_1");
    // A cast spends the delay, so the delay no longer being ready is the sign of it.
    driver().waitUntil("the cast",
                       [this] { return !battlePage()->getDelay(Side::Player).ready(); });
    fight().skillWaitReset();
    driver().tap("panel_1/skill_1");
    EXPECT_FALSE(fight().skillQueue(Side::Player));
}

TEST_F(HudTest, AutoAndTenfoldSpeedCarryOverWhileTheBuffLasts) {
    login();
    begin({Stage{19, 5}});
    play("tap auto\ntap x10\ntap x10");
    // Had the second tap counted, it would have switched the speed back.
    EXPECT_EQ(fight().getSpeed(), 10) << "the second tap came too soon";

    begin({Stage{19, 5}});
    EXPECT_EQ(fight().getSpeed(), 10);
    EXPECT_TRUE(fight().living(Side::Player).front()->isAuto);

    // The buff ends on the server, and the next battle start has to bring that to the client.
    server().withAccount([](standin::Context& c) { c.account.p_skip_buff = 0; });
    begin({Stage{19, 5}});
    driver().tap("x10");
    EXPECT_TRUE(driver().showsNode("x10_hint"));
    EXPECT_EQ(fight().getSpeed(), 1.4);
}

TEST_F(HudTest, DropsAreCollectedFromEverySlot) {
    login();
    const Json item = Json::object({{"item_image", data().specs.itemInfo(2)->item_image}});
    server().rewrite("/game/battle/dungeonSet_new", [item](Json& reply) {
        Json drops = Json::list();
        drops.push(Json::object({{"item", item}}));
        // Every monster is put into round 1 with one drop, so each enemy slot is filled at once
        // and yields one child of the drops group.
        for (Json& monster : reply.edit("monster").editItems()) {
            monster.set("c_round", 1).set("drop_item", drops);
        }
    });
    begin({Stage{19, 5}});
    ASSERT_EQ(fight().living(Side::Enemy).size(), kEnemySlots.size());
    const Group& drops = dynamic_cast<const Group&>(*driver().find("drops"));
    fell(Side::Enemy);
    driver().wait(500);
    EXPECT_EQ(drops.numChildren(), kEnemySlots.size());
    driver().wait(3000);
    EXPECT_EQ(drops.numChildren(), 0U);
}

TEST_F(HudTest, TheResultBoardShowsAmountsForAllButGear) {
    login();
    // Item 2 is gear, so its amount of 34 is missing from the expected text, while 12 and 56
    // follow the damage.
    gameEnd(game().layers.rootPopupLayer,
            {.n_result = Verdict::Neutral,
             .rewards = std::vector<Reward>{{RewardType::Spirit, 12},
                                            {RewardType::Item, 34, 2},
                                            {RewardType::Item, 56, standin::kLuckyStone}},
             .dmg = "789"});
    EXPECT_EQ(driver().textOf("result"), "Damage dealt: 789 12 56");
    EXPECT_TRUE(driver().missingContent().empty());
}

TEST_F(HudTest, AnyTreasureBoxHoldsTheGrantedRewardAndThePickEndsOnce) {
    login();
    const Canvas& layer = game().layers.rootPopupLayer;
    int ends = 0;
    const auto count = [&] { ++ends; };
    const std::vector<Treasure> rewards{
        {RewardType::Ruby, 77}, {RewardType::Gold, 2}, {RewardType::Item, 3}};
    for (const char* box : {"box_1", "box_2", "box_3"}) {
        SCOPED_TRACE(box);
        ends = 0;
        // The first reward is the granted one, so whichever box is tapped must show 77 Rubies.
        treasurefcn(layer, rewards, count);
        driver().wait(3700);
        EXPECT_FALSE(driver().showsNode(box)) << "they are still being shuffled";
        driver().wait(300);
        driver().tap(box);
        // One tap settles the choice, so the boxes are closed to further taps.
        EXPECT_FALSE(driver().canTap("box_1") || driver().canTap("box_2"));
        driver().wait(2500);
        EXPECT_EQ(driver().textOf("won"), "77 Rubies");
        // The callback runs between 2500 and 3100 ms after the tap, leaving the prize in view for
        // a while.
        EXPECT_EQ(ends, 0);
        driver().wait(600);
        EXPECT_FALSE(driver().showsNode("treasure_pick"));
        EXPECT_EQ(ends, 1);
    }

    // One reward cannot fill three boxes, so the callback runs at once and raises the count of 1
    // from the last round to 2.
    treasurefcn(layer, {rewards.front()}, count);
    EXPECT_EQ(ends, 2) << "too few rewards must not hold up the result";
}

}  // namespace
}  // namespace brimhold::battle
