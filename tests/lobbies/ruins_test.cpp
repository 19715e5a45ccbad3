/*
 * Checks which shortage the ruins page reports first, and that a ruin with an unknown reward item
 * can still be shown and entered.
 */
#include "standin/game/battles/ruins.h"

#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

using RuinsTest = LobbyTest;

TEST_F(RuinsTest, AnEntryIsAskedForBeforeTheAp) {
    changeAccount([](standin::Context& c) {
        // Both are at zero, so the first message tells which is checked first. One golem_count
        // then clears the way to the AP question.
        c.account.ap.points = 0;
        c.state<standin::RuinsEntries>().left = 0;
    });
    play("open singleRaid\ntap enter_1\nwait text \"no entries left\"\ntap button_ok");
    changePlayer([](Personal& p) { p.golem_count = 1; });
    driver().tap("enter_2");
    declineShop("enough AP");
    EXPECT_EQ(driver().page(), "singleRaid");
}

TEST_F(RuinsTest, ARuinWithoutItsGuardianAndItsItemStillHasACard) {
    // Rows match the field names by position: ruin 77 costs 0 AP and drops 1000 to 2000 of item
    // 999999.
    game().data.specs.save(Json::object({
        {"fieldSpecNineInfo",
         R"(["nd_idx","use_ap","reward_type1","reward_drop_item1","reward_min_cnt1",
             "reward_max_cnt1"])"},
        {"dataSpecNineInfo", "[[77,0,4,999999,1000,2000]]"},
    }));
    driver().open("singleRaid");
    EXPECT_TRUE(driver().showsText("1,000 ~ 2,000"));
    EXPECT_FALSE(driver().showsNode("item_6_ruby"));
    play("tap enter_77\nwait page worldBossPosition");
}

}  // namespace
}  // namespace brimhold::lobbies
