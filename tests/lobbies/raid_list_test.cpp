/*
 * Runs the raid list page against a list reply that each test writes itself. The fixture builds
 * raids as JSON, puts them into the server's reply and opens the page as an overlay; scripts then
 * tap and wait on what appears. The reply must be replaced before the page opens. Finish times
 * count from the server's clock, so a raid given a few seconds runs out while the script waits.
 */
#include "shell/routes/lobbies.h"
#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

constexpr auto kList = "/game/raid/raidList";

class RaidListTest : public LobbyTest {
protected:
    // Each raid is named after its level.
    Json raid(int level, int secondsLeft) {
        // The level doubles as r_uid, so two raids in one list need different levels.
        return Json::object({{"r_uid", level},
                             {"s_img", "R_Ogre"},
                             {"b_bossname", fmt::format("Ogre {}", level)},
                             {"p_username", "Somebody"},
                             {"b_lev", level},
                             {"b_hp", 100},
                             {"r_hp", 50},
                             {"b_chapter", 1},
                             {"bombatk", 500},
                             {"r_finish_time", server().time() + secondsLeft}});
    }

    void openWith(const Json& raids, const route::RaidList& entry = {}) {
        // The callback holds its own copy, because callers pass temporary lists and the reply is
        // built later.
        server().rewrite(kList, [raids](Json& reply) { reply.set("list", raids); });
        game().navigation.openOverlay(entry, slideUp(150));
        driver().waitPage("raidList");
        driver().settle();
    }
};

TEST_F(RaidListTest, ABossThatFleesLeavesTheRestInTheChosenOrder) {
    openWith(Json::list({raid(10, 900), raid(20, 8), raid(30, 900)}));
    play("tap order\ntap order_4\nwait no text \"Ogre 20\"");
    const std::string shown = driver().tree();
    // The server sent 10 before 30, so 30 can only stand first if the chosen order outlives the
    // removal of 20.
    EXPECT_LT(shown.find("Ogre 30"), shown.find("Ogre 10"));
}

TEST_F(RaidListTest, ThePopupOfABossThatFleesCloses) {
    openWith(Json::list({raid(10, 6)}));
    play("tap attack\nwait node boss_popup\nwait text \"has escaped\"");
    EXPECT_FALSE(driver().showsNode("boss_popup"));
    play("tap button_ok\nwait text \"No raid boss\"");
}

TEST_F(RaidListTest, ABombNeedsBpAndThenItsGold) {
    changeAccount([](standin::Context& c) {
        // One gold short of the raid's bombatk of 500. BP is short as well, which shows that BP is
        // asked for first; the 61 second wait then passes nextAt.
        c.account.gold = 499;
        c.account.bp.points = 0;
        c.account.bp.nextAt = c.now + 60;
    });
    openWith(Json::list({raid(10, 9000)}));
    play("tap attack\ntap bomb_attack");
    declineShop("enough BP");
    play("wait 61000\ntap attack\ntap bomb_attack");
    declineShop("enough gold");
    changePlayer([](Personal& p) { p.p_gold = 500; });
    play("tap attack\ntap bomb_attack\nwait page battlePositionCommon");
}

TEST_F(RaidListTest, TheResultOfABattleReopensItsBoss) {
    const Json raids = Json::list({raid(10, 900)});
    openWith(raids, {.news = route::RaidResult{.r_uid = 10, .s_img = "R_Ogre"}});
    driver().waitNode("normal_attack");
    // Raid 11 is not in the list: without a defeat nothing opens, but a defeated one still gets
    // its popup, with HP 0.
    openWith(raids, {.news = route::RaidResult{.r_uid = 11, .s_img = "R_Ogre"}});
    EXPECT_FALSE(driver().showsNode("boss_popup"));
    openWith(raids, {.news = route::RaidResult{.defeated = true, .r_uid = 11, .s_img = "R_Ogre"}});
    EXPECT_EQ(driver().textOf("boss_popup/hp"), "HP 0");
}

TEST_F(RaidListTest, ARefusedListCanBeClosed) {
    server().spoil(kList, standin::Spoil::Refuse);
    play("open raidList\ntap button_ok\ntap button_close\nwait page base");
}

}  // namespace
}  // namespace brimhold::lobbies
