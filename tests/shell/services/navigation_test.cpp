/*
 * Drives page moves and the back key through a logged-in client with mostly blank pages, and
 * checks what a player would notice: the page in front, the stack, the touch blocker, the top bar
 * and the music. Moves go through game().navigation or the fixture's visit(), which also waits for
 * the transition, so tests about timing call the navigation directly and count milliseconds
 * themselves. Two ways of pressing back are used: driver().back() where consecutive presses must
 * count, and engine().input.back() where the pause between presses is itself under test. Actions
 * leave words that noted() returns and clears, so the order of checks matters.
 */
#include "shell/net/loading_overlay.h"
#include "shell/popups/modal.h"
#include "shell/routes/battle.h"
#include "shell/routes/conquest.h"
#include "shell/routes/formation.h"
#include "shell/routes/guild.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/login.h"
#include "shell/routes/shop.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

using NavigationTest = ShellTest;

// The overlay slides for 300 ms. At 250 ms touches are still held off, and at 320 ms they are let
// through, which leaves the release a margin of 20 ms.
TEST_F(NavigationTest, AMoveHoldsOffTouchesForItsTime) {
    game().navigation.openOverlay(route::Market{}, slideUp(300));
    driver().wait(250);
    EXPECT_TRUE(game().navigation.blocked());
    driver().wait(70);
    EXPECT_FALSE(game().navigation.blocked());
}

// The second move starts at once and lasts 100 ms, so at 150 ms it is over while the 500 ms of the
// first are not. A blocker left by the first move would still be on the screen here.
TEST_F(NavigationTest, AMoveDuringAnotherLeavesNoBlocker) {
    game().navigation.movePage(route::Dungeon{}, fade(500));
    game().navigation.movePage(route::ForgeSetting{}, fade(100));
    driver().wait(150);
    EXPECT_FALSE(driver().showsNode("blocker"));
}

// The fixture does not register this page, so the move has to be refused before anything is pushed
// on the stack or shown.
TEST_F(NavigationTest, AnUnknownPageIsLoggedAndChangesNothing) {
    game().navigation.movePage(route::GuildJoin{}, fade(100));
    driver().wait(100);
    EXPECT_EQ(driver().page(), "base");
    EXPECT_THAT(stack(), ElementsAre("base"));
    EXPECT_THAT(driver().loggedErrors(), testing::Contains(testing::HasSubstr("guildJoin")));
}

// Two overlays are opened in a row, yet one hideOver leaves just the base page on the stack.
TEST_F(NavigationTest, HideOverPopsOneOverlayUnlessToldToKeepTheStack) {
    visit("market");
    visit("inventory2");
    game().navigation.hideOver(50);
    EXPECT_THAT(stack(), ElementsAre("base"));
    // A hide of 50 ms would be long over at 450 ms. Touches are still blocked because short times
    // are raised to 500.
    driver().wait(450);
    EXPECT_TRUE(game().navigation.blocked()) << "a short time counts as 500";

    visit("market");
    // With KeepStack::Yes the overlay leaves the screen but keeps its entry, so the stack and the
    // visible page differ on purpose.
    game().navigation.hideOver(300, KeepStack::Yes);
    EXPECT_THAT(stack(), ElementsAre("base", "market"));
    EXPECT_EQ(driver().page(), "base");
}

// The second page shows up between 230 and 270 ms, well after the 150 ms of the first fade, so the
// steps do not overlap. Neither page is entered on the stack.
TEST_F(NavigationTest, ArrMpOpensPagesInTurnUntilAMoveInterrupts) {
    const std::vector<Move> moves = {{route::ForgeSetting{}, fade(150)},
                                     {route::ItemCreate{}, slideUp(150), true}};
    game().navigation.arrMp(moves);
    driver().wait(230);
    EXPECT_EQ(driver().page(), "forgeSetting");
    driver().wait(40);
    EXPECT_EQ(driver().page(), "itemCreate");
    EXPECT_THAT(stack(), ElementsAre("base"));

    game().navigation.arrMp(moves);
    // This move comes while the sequence is still under way. The wait of 500 ms outlasts the
    // remaining steps, so a step that was not cancelled would have replaced the arena by then.
    visit("arena");
    driver().wait(500);
    EXPECT_EQ(driver().page(), "arena");
}

// Rows give the pages visited, then the page and stack after one press. A page returned to may be
// pushed anew: from base, arena, login_cha the key leads to arena, and the stack ends as base,
// arena, arena. From base, arena, dungeon it leads to base instead. A battle stays where it is,
// though an overlay above it closes.
TEST_F(NavigationTest, TheBackKeyGoesByTheKindOfPage) {
    struct Case {
        std::vector<std::string> visits;
        std::string page;
        std::vector<std::string> stack;
        bool offersToQuit = false;
    };
    const Case cases[] = {
        {{"arena", "base"}, "base", {"base"}, true},
        {{"base", "introRegister"}, "introRegister", {"base", "introRegister"}, true},
        {{"arena", "base", "market"}, "base", {"base"}},
        {{"base", "inventory2", "market"}, "base", {"base"}},
        {{"base", "arena", "dungeon"}, "base", {"base", "base"}},
        {{"base", "arena", "friends"}, "base", {"base", "base"}},
        {{"base", "arena", "login_cha"}, "arena", {"base", "arena", "arena"}},
        {{"arena", "market", "movepageScene"}, "arena", {"arena", "arena"}},
        {{"login_cha"}, "login_cha", {"login_cha"}},
        {{"base", "normalBattle"}, "normalBattle", {"base", "normalBattle"}},
        {{"normalBattle", "market"}, "normalBattle", {"normalBattle"}},
        {{"normalBattle", "arenaInventory"}, "normalBattle", {"normalBattle"}},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(testing::PrintToString(expected.visits));
        // Restarting empties the stack, so a row such as login_cha alone starts without a base
        // page below it.
        game().navigation.restart();
        for (const std::string& page : expected.visits) {
            visit(page);
        }
        driver().back();
        EXPECT_EQ(driver().page(), expected.page);
        EXPECT_EQ(stack(), expected.stack);
        // closeExitPopup both reports whether the offer to quit was open and closes it, so it
        // cannot leak into the next row.
        EXPECT_EQ(game().popups.closeExitPopup(), expected.offersToQuit);
    }
}

// The rows form one journey: each starts where the one before ended, so their order cannot be
// changed. An overlay above the battle changes the top bar and the reach of the back key, but
// leaves the battle's music and its absence rule in force.
TEST_F(NavigationTest, WhatSurroundsAPageFollowsTheOneInFront) {
    struct Case {
        std::string way;
        std::function<void()> go;
        bool topBar;
        std::vector<Bgm> music;
        BackKeyReach backKey;
        Absence absence;
    };
    Navigation& navigation = game().navigation;
    const auto visitor = [this](const char* page) { return [this, page] { visit(page); }; };
    const Case cases[] = {
        {"to a hub",
         visitor("forgeSetting"),
         true,
         {Bgm::Main, Bgm::Forge},
         BackKeyReach::Pages,
         Absence::EndsSession},
        {"to a battle",
         visitor("normalBattle"),
         false,
         {Bgm::NormalBattle},
         BackKeyReach::Popups,
         Absence::Reminds},
        {"an overlay above it",
         visitor("market"),
         true,
         {Bgm::NormalBattle},
         BackKeyReach::Pages,
         Absence::Reminds},
        {"another in its place",
         visitor("arenaInventory"),
         false,
         {Bgm::NormalBattle},
         BackKeyReach::Pages,
         Absence::Reminds},
        {"back",
         [this] { driver().back(); },
         false,
         {Bgm::NormalBattle},
         BackKeyReach::Popups,
         Absence::Reminds},
        {"to an overlay that closes while it slides in",
         [&] {
             // The overlay is sent back after 100 of its 300 ms, so the surroundings must end as
             // those of the dungeon and not of the half-opened overlay.
             visit("dungeon");
             navigation.openOverlay(route::ArenaInventory{}, slideUp(300));
             driver().wait(100);
             driver().back();
         },
         true,
         {Bgm::Dungeon},
         BackKeyReach::Pages,
         Absence::EndsSession},
        {"to the logo",
         [&] { navigation.gotoS(route::Logo{}); },
         false,
         {Bgm::Dungeon},
         BackKeyReach::Nothing,
         Absence::Unnoticed},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.way);
        expected.go();
        EXPECT_EQ(game().topBar.isShown(), expected.topBar);
        EXPECT_EQ(game().sound.getBgmArr(), expected.music);
        EXPECT_EQ(game().backKey.reach, expected.backKey);
        EXPECT_EQ(game().lifecycle.absence, expected.absence);
    }
}

TEST_F(NavigationTest, GoingBackPassesOverBattlesAndKeepsParametersButNoNews) {
    game().navigation.movePage(route::Dungeon{.idx = 6, .news = {.win = false}}, fade(0));
    // The entry is rewritten in place. The later check for idx 7 shows that going back uses this
    // newer route and not the one first opened with 6.
    game().navigation.reopenAs(route::Dungeon{.idx = 7, .news = {.win = false}});
    for (const auto page : {"movepageScene", "normalBattle", "login_cha"}) {
        visit(page);
    }
    driver().back();
    EXPECT_EQ(driver().page(), "dungeon");
    const auto chapter = game().navigation.current_scene().back().as<route::Dungeon>();
    EXPECT_EQ(chapter.idx, 7);
    // The news was set to a lost battle in both routes, but it is emptied on the way back, while
    // idx survives.
    EXPECT_EQ(chapter.news.win, std::nullopt);
}

// The key is served from the top layer down: the top-layer reservation, the newest popup, the exit
// popup, then the panel. Each reservation is used up by its press, so the last press finds nothing
// left and offers to quit.
TEST_F(NavigationTest, EachPressServesOneLinkOfTheChain) {
    game().backKey.reserve(canvas().group(), note("panel"));
    game().popups.openExitPopup();
    game().popups.confirm(scope(), "Sure?", note("ok"), note("cancel"));
    game().backKey.reserve({.obj = canvas().group(), .func = note("top layer"), .topLayer = true});

    driver().back();
    EXPECT_THAT(noted(), ElementsAre("top layer"));
    driver().back();
    EXPECT_THAT(noted(), ElementsAre("cancel"));
    // The exit popup counts as a confirm popup too, so one remains after the question has been
    // cancelled.
    EXPECT_EQ(game().popups.confirmCount(), 1);
    driver().back();
    EXPECT_EQ(game().popups.confirmCount(), 0);
    EXPECT_THAT(noted(), IsEmpty());
    driver().back();
    EXPECT_THAT(noted(), ElementsAre("panel"));
    driver().back();
    EXPECT_TRUE(driver().showsNode("exit_popup"));
}

// The press at 450 ms is ignored and the one at about 550 ms works, so the rest ends in between.
// Ignored presses do not start a new rest, or the last press would fail as well.
TEST_F(NavigationTest, TheBackKeyRestsAfterAPressAndWhileARequestRuns) {
    engine().input.back();
    driver().wait(450);
    engine().input.back();
    EXPECT_TRUE(driver().showsNode("exit_popup"));
    driver().wait(100);

    game().loadingOverlay.show();
    engine().input.back();
    game().loadingOverlay.hide();
    EXPECT_TRUE(driver().showsNode("exit_popup"));

    engine().input.back();
    EXPECT_FALSE(driver().showsNode("exit_popup"));
}

// The first press closes the modal and the second closes the market. Neither of the two plain
// reservations may take a press, whether made before the move or during it.
TEST_F(NavigationTest, AMoveEndsReservationsButNotThatOfAModalOpenedDuringIt) {
    game().backKey.reserve(canvas().group(), note("earlier"));
    game().navigation.openOverlay(route::Market{}, slideUp(200));
    const auto modal = openModal(game(), {.onClose = note("modal")});
    game().backKey.reserve(canvas().group(), note("while moving"));
    driver().settle();

    driver().back();
    driver().back();
    EXPECT_THAT(noted(), ElementsAre("modal"));
    EXPECT_EQ(driver().page(), "base");
}

// The reservation hangs on a group of the page below, which stays alive under the overlay. It is
// passed over while the market is in front and is served again afterwards.
TEST_F(NavigationTest, APanelGetsTheKeyBackWhenTheOverlayAboveItHasGone) {
    game().backKey.reserve(engine().pages.page()->view()->addGroup(), note("panel"));
    visit("market");
    driver().back();
    EXPECT_EQ(driver().page(), "base");
    EXPECT_THAT(noted(), IsEmpty());
    driver().back();
    EXPECT_THAT(noted(), ElementsAre("panel"));
}

// The close button and the back key must lead to the same page, so both run through the same
// steps.
TEST_F(NavigationTest, AWindowThatIsAFullPageClosesToThePageItCameFrom) {
    for (const bool byKey : {false, true}) {
        SCOPED_TRACE(byKey ? "back key" : "close button");
        const auto close = [&] {
            byKey ? driver().back() : driver().tap("button_close");
            driver().settle();
        };
        visit("arena");
        game().navigation.movePage(route::GiftBox{}, fade(100));
        driver().settle();
        close();
        EXPECT_EQ(driver().page(), "arena");

        // The window that led to a loading page has left the stack.
        visit("giftBox");
        visit("movepageScene");
        driver().back();
        driver().settle();
        EXPECT_EQ(driver().page(), "arena");
    }
}

}  // namespace
}  // namespace brimhold
