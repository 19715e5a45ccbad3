#include "core/storage/files.h"
#include "data/player_data.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/conquest.h"
#include "tests/conquest/castle/castle_test.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;
using standin::Context;
using standin::Spot;
using testing::StartsWith;

// These castles belong to the prepared world, and the tests rely on their state: this one has a
// wall of level 2 and can be attacked.
constexpr Spot kWeakRival{17, 488};
constexpr Spot kInTruce{15, 488};
constexpr Spot kRivalsMain{15, 492};
// The map itself already knows that this wall cannot be attacked, so a tap on it while aiming
// sends no request.
constexpr Spot kHighestWall{19, 490};

class CastlePopupTest : public CastleTest {
protected:
    // Goes through the home castle, so an attack begun this way would set out from there. It
    // leaves the map in aiming mode, which lasts until stop_attack is tapped.
    void aimAt(Spot target) {
        tapCastle(kHome);
        tap("castle_popup/attack");
        tapCastle(target);
    }
};

TEST_F(CastlePopupTest, UpgradesArePaidForAndRunOnTheClock) {
    enterWar([](Context& c) {
        // Just enough for both upgrades: 5000 + 2500 gold, and 40 stones for the wall.
        c.account.gold = 7'500;
        warOf(c).stones = 40;
    });
    tapCastle(kHome);
    tap("wall");
    EXPECT_EQ(textOf("cost"), "Cost: 5000 gold and 40 stones");
    tap("castle_question/ok");
    tap("castle_popup/quarry");
    EXPECT_EQ(textOf("cost"), "Cost: 2500 gold");
    tap("castle_question/ok");
    // Lets one frame run before the counters are read.
    driver().step();
    EXPECT_EQ(player().p_gold, 0);
    EXPECT_EQ(textOf("s_cnt"), "0");
    // A second may have passed between the order and the reading.
    EXPECT_THAT(textOf("quarry/countdown"), testing::AnyOf("02:00", "01:59"));
    // While the wall is being built a tap on it must neither ask nor complain.
    tap("wall");
    EXPECT_FALSE(showsNode("castle_question") || game().popups.isOpen());

    // The wall is finished by now and raises the points to 30. The quarry needs 120 seconds, so
    // about 45 are left, and the next 60 take it past its end.
    play("suspend 75\nwait 100");
    EXPECT_EQ(textOf("wall/level"), "lv. 1");
    EXPECT_EQ(textOf("c_point"), "30");
    EXPECT_TRUE(showsNode("wall/icon_build"));
    EXPECT_THAT(textOf("quarry/countdown"), StartsWith("00:4"));
    play("suspend 60\nwait 100");
    EXPECT_EQ(textOf("quarry/level"), "lv. 2");
    EXPECT_FALSE(showsNode("quarry/countdown"));
}

TEST_F(CastlePopupTest, AnUpgradeThatTheServerEndsFirstCountsOnce) {
    enterWar([](Context& c) { take(c, kHome).wall.readyAt = c.now + 300; });
    // The client has already been told of 300 seconds, while on the server the wall is ready at
    // once. The tap fetches the finished wall, and when the client's own time runs out during the
    // suspension, the level must not rise to 2.
    server().withAccount([](Context& c) { take(c, kHome).wall.readyAt = c.now; });
    tapCastle(kHome);
    play("suspend 400\nwait 100");
    EXPECT_EQ(textOf("wall/level"), "lv. 1");
}

TEST_F(CastlePopupTest, WhatThePlayerCannotPayIsNotAskedFor) {
    enterWar([](Context& c) {
        c.account.gold = 10'000;
        // One stone short, with more than the 5000 gold a wall costs, so the stones alone stand in
        // the way.
        warOf(c).stones = 39;
        take(c, kHome).quarry.level = 3;
    });
    tapCastle(kHome);
    tap("wall");
    EXPECT_TRUE(shows(words::kTooFewStones));
    driver().back();

    tap("castle_popup/quarry");
    EXPECT_TRUE(shows(words::kGoToShop));
    driver().back();

    // The monsters cost exactly what the player has.
    play("tap garrison\ntap buy\ntap button_ok\nwait page market\nback\nwait page ctfBattle");
    // The client turns all three down by itself, so the server must not have heard of any.
    EXPECT_EQ(requests("wall_upgrade") + requests("quarry_upgrade") + requests("monster_deploy"),
              0);
    driver().back();
    EXPECT_FALSE(showsNode("garrison_popup"));
    EXPECT_TRUE(showsNode("wall"));
}

TEST_F(CastlePopupTest, ARefusalIsToldAndChangesNothing) {
    enterWar();
    const auto gold = player().p_gold;
    // A refusal is used up by one request, so it is ordered anew each time. The two nodes checked
    // at the end cover both outcomes of a tap: the menu of one's own castle and the popup of
    // another's.
    const auto expectNothingButTheMessage = [this](Spot castle) {
        refuse("castle_info");
        tapCastle(castle);
        EXPECT_TRUE(showsRefusal());
        tap("button_ok");
        EXPECT_FALSE(showsNode("wall") || showsNode("castle_info"));
    };
    expectNothingButTheMessage(kWeakRival);
    expectNothingButTheMessage(kHome);
    // The same refusal while aiming. The first popup is cancelled, which keeps the aiming mode,
    // and the second tap is the one refused.
    aimAt(kWeakRival);
    tap("castle_info/cancel");
    expectNothingButTheMessage(kWeakRival);
    tap("stop_attack");

    tapCastle(kHome);
    refuse("monster_deploy");
    tap("garrison");
    tap("buy");
    EXPECT_TRUE(showsRefusal());
    play("back\ntap garrison_popup/close");
    EXPECT_FALSE(showsNode("slot_1/level"));

    refuse("wall_upgrade");
    tap("wall");
    tap("castle_question/ok");
    EXPECT_TRUE(showsRefusal());
    // The popup closes on a refused upgrade, so the castle is opened again to see that the wall
    // can still be built and that stones and gold are untouched.
    EXPECT_FALSE(showsNode("castle_popup"));
    tap("castle_message/ok");
    tapCastle(kHome);
    EXPECT_TRUE(showsNode("wall/icon_build"));
    EXPECT_EQ(textOf("s_cnt"), "100");
    EXPECT_EQ(player().p_gold, gold);
}

TEST_F(CastlePopupTest, ACastleThatHasFallenLeavesThePlayersHoldings) {
    enterWar([](Context& c) { take(c, kOutpost).unit[0] = c.account.heroes[0].unit_idx; });
    EXPECT_EQ(textOf("c_point"), "20");
    // The castle changes hands after login, so the client still counts it as the player's.
    server().withAccount([](Context& c) {
        handOver(changeCastle(c, indexOf(kOutpost)), standin::kFirstComputerPlayer);
    });
    // The reply to this tap brings the news: no menu opens and the points drop from 20 to 10. From
    // the second tap on it is shown as somebody else's castle.
    tapCastle(kOutpost);
    EXPECT_FALSE(showsNode("side_menu") || showsNode("wall"));
    EXPECT_EQ(textOf("c_point"), "10");

    tapCastle(kOutpost);
    EXPECT_EQ(textOf("castle_info/owner"), "Thornwick");
    tap("castle_info/ok");
    tapCastle(kHome);
    tap("castles");
    // The hero who stood there must be free again as well, so no deployed mark may remain.
    EXPECT_FALSE(showsNode("castle_list/cell_2") || showsNode("deployed"));
}

TEST_F(CastlePopupTest, AnotherCastleShowsWhatIsKnownOfIt) {
    enterWar();
    // A castle without a guild carries false in place of a name, which must read as a dash.
    server().rewrite(path("castle_info"),
                     [](Json& reply) { reply.edit("castle").set("ucg_name", false); });
    tapCastle(kOutpost);
    EXPECT_EQ(textOf("castle_info/place"), "(18, 490)");
    EXPECT_EQ(textOf("castle_info/name"), "Mossgate");
    EXPECT_EQ(textOf("castle_info/owner"), "-");
    EXPECT_EQ(textOf("castle_info/guild"), "-");
    EXPECT_EQ(textOf("castle_info/wall"), "0");
    tap("castle_info/ok");

    // Three ways for a reply to say that nobody owns the castle. The rewrite holds for one reply,
    // so the second tap gets the true owner and the map has to change back.
    for (const Json& nobody : {Json(), Json(false), Json("")}) {
        server().rewrite(path("castle_info"),
                         [nobody](Json& reply) { reply.edit("castle").set("user_index", nobody); });
        tapCastle(kWeakRival);
        EXPECT_TRUE(showsNode(nodeOf(kWeakRival) + "/free_castle")) << nobody;
        tap("castle_info/ok");
        tapCastle(kWeakRival);
        EXPECT_TRUE(showsNode(nodeOf(kWeakRival) + "/rival_castle"));
        tap("castle_info/ok");
    }
}

TEST_F(CastlePopupTest, OnlyAnOpenCastleIsOfferedForAttackAndTheWayOutStays) {
    enterWar();
    aimAt(kHighestWall);
    EXPECT_FALSE(showsNode("castle_info"));
    // The one request comes from opening the home castle in aimAt.
    EXPECT_EQ(requests("castle_info"), 1);
    EXPECT_TRUE(showsNode("stop_attack"));
    for (const auto& [closed, obstacle] :
         {std::pair{kInTruce, words::kHasTruce}, {kRivalsMain, words::kIsMainCastle}}) {
        tapCastle(closed);
        EXPECT_TRUE(shows(obstacle));
        EXPECT_FALSE(showsNode("castle_info/attack"));
        tap("castle_info/cancel");
    }
    // The map still shows level 2, so only the fresh reply can reveal the obstacle.
    server().withAccount([](Context& c) { changeCastle(c, indexOf(kWeakRival)).wall.level = 5; });
    tapCastle(kWeakRival);
    EXPECT_TRUE(shows(words::kHasHighestWall)) << "it was raised after the map had been drawn";
    tap("castle_info/cancel");

    tap("stop_attack");
    EXPECT_TRUE(showsNode("castle_popup/attack"));
}

TEST_F(CastlePopupTest, TheSiegeNeedsOneRestedHeroAndSetsOutFromTheChosenCastle) {
    enterWar([](Context& c) {
        take(c, kOutpost);
        for (const auto& hero : c.account.heroes) {
            warOf(c).restsUntil[hero.unit_idx] = c.now + 900;
        }
        // Any one hero will do. This one is rested after 200 seconds, the others only after 900.
        warOf(c).restsUntil.begin()->second = c.now + 200;
    });
    tapCastle(kOutpost);
    tap("castle_popup/attack");
    tapCastle(kWeakRival);
    tap("castle_info/attack");
    EXPECT_TRUE(shows(words::kEveryHeroRests));

    // The back key closes just the message, so the castle's popup is still there for the second
    // attempt, by which time one hero is ready.
    play("back\nsuspend 200\ntap castle_info/attack\nwait page guild_BattlePosition");
    const auto siege = game().navigation.current_scene().back().as<route::GuildBattlePosition>();
    EXPECT_EQ(siege.herocooldown.size(), data().heroes.all().size());
    EXPECT_EQ(siege.target.defence_castle_index, indexOf(kWeakRival));
    EXPECT_EQ(siege.target.defence_castle_wall_lv, 2);
    EXPECT_EQ(siege.target.defence_castle_name, "Elmstead");
    // The attack was started from the outpost's menu, so the siege must name the outpost and not
    // the main castle.
    EXPECT_EQ(siege.target.attack_castle_index, indexOf(kOutpost));
    EXPECT_EQ(siege.target.lastBattlePos, (std::array{kOutpost.x, kOutpost.y}));

    // Returning from the siege brings the popup back, and the next back key closes it without
    // leaving the map.
    play("back\nwait page ctfBattle\nwait node castle_info\nback");
    EXPECT_FALSE(showsNode("castle_info"));
    EXPECT_EQ(driver().page(), "ctfBattle");
}

TEST_F(CastlePopupTest, AllOfItIsThereWhenClientAndServerStartAgain) {
    const files::ScratchFolder folder;
    start({.dataDir = folder.path()});
    enterWar([](Context& c) { take(c, kOutpost); });
    tapCastle(kOutpost);
    // The buy button disappears once the purchase is through, so waiting for that keeps the script
    // from leaving too early.
    play("tap garrison\ntap next\ntap buy\nwait no node buy\nback\nback");
    tapCastle(kHome);
    // Touches each kind of stored state: wall, hero slot, formation and name. The last wait lets
    // the wall finish before the restart.
    play(R"(tap wall
            tap castle_question/ok
            tap hero_2
            tap slot_3
            tap formation
            tap deploy
            tap rename
            tap name_field
            type "Brimkeep"
            tap rename_popup/ok
            wait text "Brimkeep"
            suspend 60)");

    start({.dataDir = folder.path()});
    // Logs in directly, since enterWar would found the main castle a second time.
    login();
    driver().open("ctfBattle");
    tapCastle(kHome);
    EXPECT_EQ(textOf("castle_name"), "(16,490) Brimkeep");
    EXPECT_EQ(textOf("wall/level"), "lv. 1");
    EXPECT_EQ(textOf("slot_3/level"), "lv.70");
    EXPECT_EQ(textOf("formation/label"), "Formation I");
    driver().back();
    tapCastle(kOutpost);
    EXPECT_EQ(textOf("slot_1/level"), "lv.80");
    // The folder object ends with the test body, so the game is first started again without it.
    start();
}

}  // namespace
}  // namespace brimhold::conquest
