#include <fmt/core.h>

#include "conquest/map/view/land.h"
#include "core/seconds.h"
#include "data/player/guild_record.h"
#include "data/player_data.h"
#include "data/store/local_store.h"
#include "engine/engine.h"
#include "shell/lifecycle/reminders.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/conquest.h"
#include "shell/routes/home.h"
#include "shell/tutorial/tutorial.h"
#include "standin/area.h"
#include "standin/game/war/war.h"
#include "tests/support/game_test.h"
#include "texts/ctf_battle.h"

namespace brimhold::conquest {
namespace {

namespace words = text::ctf_battle;
using standin::Spoil;

constexpr auto kEntryPath = "/game/conquer";
constexpr auto kSectorPath = "/game/conquer/getSellData";
constexpr auto kStonePath = "/game/conquer/get_stone";
constexpr auto kRestartPath = "/game/conquer/restart";

// Where the stand-in puts a first castle. Its neighbours are those of ConquerNeighbour.tsv.
constexpr Cell kHome = cellOf({16, 490});

class WarMapTest : public GameTest {
protected:
    void SetUp() override {
        start({.editSettings = [](Settings& settings) { settings.show_war = true; }});
        login();
        driver().open("ctfBattle");
    }

    // The edit has to be in place before the page opens, because the map takes its entry from the
    // server while opening.
    void reopenWith(std::function<void(Json&)> edit) {
        server().rewrite(kEntryPath, std::move(edit));
        driver().open("ctfBattle");
    }

    // Looked up at each call, since tests leave and reopen the page in between. A node of another
    // type makes the cast throw std::bad_cast.
    Land& land() { return dynamic_cast<Land&>(*driver().find("land")); }
    Point placeOf(Cell cell) { return land().camera().placeOf(cell); }
    Highlight highlightOf(Cell cell) { return land().viewableOf(cell)->highlight(); }
    bool marks(Cell cell, std::string_view marker) {
        return static_cast<bool>(land().viewableOf(cell)->find(marker));
    }

    // One touch, with a single move.
    void flick(Point from, Point by) {
        // Move and release share one point, so the land sees a single step of exactly this length.
        // The limits on drags and taps that are tested below depend on that.
        engine().input.touchDown(from);
        engine().input.touchMove(from + by);
        engine().input.touchUp(from + by);
        driver().settle();
        driver().wait(400);
    }

    // Half a cell's width and height is one step along x on the slanted grid. The land goes with
    // the finger, so the middle of the view moves towards lower x: three drags from cell x = 15
    // leave it at 12.
    void dragBy(int cellsAlongX) {
        for (int cell = 0; cell < cellsAlongX; ++cell) {
            driver().drag({500, 200},
                          Point{500, 200} + Point{kCellSize.width, kCellSize.height} * 0.5);
        }
    }
};

// Allows a tenth of a pixel for rounding. As a macro it reports the line of the test that failed.
#define EXPECT_AT(point, x, y) EXPECT_LT(((point)-Point{x, y}).length(), 0.1)

TEST_F(WarMapTest, ItOpensOnTheMainCastleAndTellsItsNeighboursApart) {
    EXPECT_AT(placeOf(kHome), 0, 0);
    EXPECT_TRUE(marks(kHome, "own_castle") && marks(kHome, "icon_build"));
    EXPECT_TRUE(marks(kHome + Cell{2, 0}, "free_castle"));
    EXPECT_TRUE(marks(kHome + Cell{-1, -2}, "rival_castle"));
    EXPECT_TRUE(marks(kHome + Cell{-1, -2}, "icon_dove"));
    EXPECT_FALSE(marks(kHome + Cell{3, 0}, "garrison")) << "another's monsters are a secret";

    const Group& squares = *driver().find("mini_map/squares")->asGroup();
    const auto colourAt = [&](Cell offset) {
        // The squares are stored column by column, x first, and offsets from the middle can be
        // negative. Adding the reach makes {0, 0} the central square.
        const Cell square = offset + Cell{kWindowReach, kWindowReach};
        return dynamic_cast<Rect&>(squares.child(square.x * kWindowSide + square.y)).fill.from;
    };
    EXPECT_EQ(colourAt({0, 0}), Color::bytes(26, 196, 232));
    EXPECT_EQ(colourAt({2, 0}), Color::bytes(170, 170, 170));
    EXPECT_EQ(colourAt({0, 2}), Color::bytes(213, 15, 0));

    // The map is opened with about one minute of truce left. The suspend then crosses the half
    // hour without another open, so the open map itself has to drop the dove.
    server().advanceTime(29 * kMinute);
    driver().open("ctfBattle");
    EXPECT_TRUE(marks(kHome, "icon_dove"));
    driver().suspend(kMinute);
    EXPECT_FALSE(marks(kHome, "icon_dove")) << "the founder's truce lasts half an hour";
}

TEST_F(WarMapTest, AGuildThatIsJoinedOnTheMapCountsFromThenOn) {
    constexpr Cell kAlly = kHome + Cell{-3, 0};
    play(
        "tap icon_guild\ntap search_field\ntype \"Stormwatch\"\ntap search\ntap join\n"
        "tap button_ok\nwait page guildNormal\nback\nwait page ctfBattle\nwait 300");
    EXPECT_TRUE(marks(kHome, fmt::format("guild_flag_{}", data().guild.guild_info->scgf_idx)));

    // The ally stands three cells down the x axis, so three drags bring it to the middle, where it
    // can be tapped. Its name counts from 1: cell x = 12 is castle_13.
    dragBy(3);
    play("tap castle_13_490\ntap castle_info/ok");
    EXPECT_TRUE(marks(kAlly, "guild_castle"));

    play("tap exit\nwait page base");
    EXPECT_FALSE(data().guild.fetched);
}

TEST_F(WarMapTest, TheGuideGreetsAFirstVisitor) {
    // The login has ended the guide of the war, for the sake of the scripts.
    data().guidance.restoreProgress(player());
    play("tap exit\nwait page base\ntap war\nwait page ctfBattle\nwait text \"blue border\"");
    // Two taps lead through the guide's two texts. The visit after that must start no guide at
    // all, which shows that its end was recorded.
    play("wait 1200\ntap 480 300\nwait text \"crossed swords\"\nwait 1200\ntap 480 300");
    play("tap exit\nwait page base\ntap war\nwait page ctfBattle\nwait 500");
    EXPECT_FALSE(game().tutorial.running());
}

TEST_F(WarMapTest, ItFetchesItsOwnEntryAndShowsTheCastleOfTheLastSiege) {
    // The route names a place, and it wins over the main castle, on which the map would otherwise
    // open.
    game().navigation.movePage(route::CtfBattle{.fromBattle = true, .last_x = 100, .last_y = 380},
                               fade(300));
    play("wait 400\nwait no node loading_panel");
    EXPECT_EQ(land().camera().middle(), cellOf({100, 380}));

    // A refused entry has to end in a popup that leads home, with the loading panel gone as well.
    server().spoil(kEntryPath, Spoil::Refuse);
    game().navigation.movePage(route::CtfBattle{}, fade(300));
    play("tap button_ok\nwait page base");
    EXPECT_FALSE(driver().showsNode("loading_panel"));
}

// A step of the guide may lead here, whether or not the player has joined the war.
TEST_F(WarMapTest, AGuideThatLeadsHereOffersACastleAndGoesOnWithoutOne) {
    // Puts the player outside the war and makes page 30 of the guide a dialogue on the map, then
    // goes to the base, from where the guide itself moves on to the map. The remainder of the
    // script says how the visit ends.
    const auto followGuide = [this](const std::string& then) {
        server().withAccount(standin::abandonWar);
        StoreTable& pages = data().store().tutorial;
        // The old row goes first, since this runs four times and a second page 30 must not pile up
        // beside it.
        pages.remove({{"t_num", 30}});
        pages.dbinsert(toJson(TutorialPage{.t_type = TutorialPageType::Dialogue,
                                           .t_area = codeOf(TutorialArea::ConquestMap),
                                           .t_img = 1,
                                           .t_img_type = 1,
                                           .t_text = "Behold!",
                                           .t_num = 30,
                                           .t_com = true}));
        game().navigation.movePage(route::Base{}, fade(0));
        play("wait page base\nwait page ctfBattle\n" + then);
    };
    // The base is checked again after three seconds: a guide that still insisted on the map would
    // have led back there by then.
    const std::string home =
        "wait page base\nwait 3000\nwait page base\nwait no node tutorial_page";
    followGuide("wait node found_castle\nback\n" + home);
    server().spoil(kEntryPath, Spoil::Refuse);
    followGuide("tap button_ok\n" + home);
    server().rewrite(kEntryPath, [](Json& reply) { reply.set("remain_time", 0); });
    followGuide("wait text \"This season of the war is over\"\ntap button_ok\n" + home);
    // The one visit that gets a castle is also the one in which the guide's dialogue appears. The
    // three before it end without a castle, and the guide gives way.
    followGuide("tap make_castle\nwait node own_castle\nwait text \"Behold!\"");
}

TEST_F(WarMapTest, WithoutAMainCastleItShowsTheMiddleOfTheWorld) {
    // An empty list of castles leaves no main castle to open on, so the camera falls back to the
    // point {500, 500}.
    reopenWith([](Json& reply) {
        reply.set("castle", Json::list());
        reply.set("open_beta", "1");
    });
    EXPECT_EQ(land().camera().middle(), cellOf({500, 500}));
    EXPECT_TRUE(shows(words::kOpenBeta));
    // The button still works without a castle and takes the fallback point as its goal.
    play("tap main_castle\nwait 300");
    EXPECT_AT(placeOf({500, 500}), 0, -50);
}

TEST_F(WarMapTest, TheLandFollowsTheFingerAtMostFortyPixelsAtATime) {
    // The limit holds for each axis by itself: 100 is cut to 40 while 25 passes whole. Scaling the
    // whole move down would have given 40 and 10.
    flick({480, 200}, {100, 25});
    EXPECT_AT(placeOf(kHome), 40, 25);

    // Had the land taken this touch, it would have moved by 40 on both axes.
    flick({600, 93}, {-100, 200});
    EXPECT_AT(placeOf(kHome), 40, 25) << "this touch began on a counter";
}

TEST_F(WarMapTest, ATouchThatMovesLessThanThirtyPixelsIsATap) {
    // Exactly 30 pixels is already a drag, so no castle opens and the mini map stays.
    flick(kContentCenter, {0, 30});
    EXPECT_TRUE(driver().showsNode("mini_map"));

    // The land has just moved, so the touch starts from where the castle lies now. The move is
    // about 41 pixels long, yet counts as a tap because neither axis reaches 30.
    flick(kContentCenter + placeOf(kHome), {29, -29});
    EXPECT_FALSE(driver().showsNode("mini_map") || driver().showsNode("quarry_wait"));
    EXPECT_AT(placeOf(kHome), -150, 50);
    EXPECT_EQ(highlightOf(kHome + Cell{1, -2}), Highlight::Soft);

    // With the castle's popup open the limit lies one pixel higher: 30 leaves the popup as it is,
    // and 31 closes it, which brings back the mini map and the plain cells.
    flick({100, 120}, {30, 0});
    EXPECT_FALSE(driver().showsNode("mini_map"));
    flick({100, 120}, {31, 0});
    EXPECT_TRUE(driver().showsNode("mini_map"));
    EXPECT_EQ(highlightOf(kHome + Cell{1, -2}), Highlight::Plain);
}

TEST_F(WarMapTest, AnAttackReachesThreeStepsAndMarksWhatCanBeBesieged) {
    play("tap own_castle\ntap castle_popup/attack");
    EXPECT_EQ(highlightOf(kHome), Highlight::Selected);
    // The square goes one cell beyond the reach, so that cells left dark are tested too. Steps are
    // counted along the axes: {2, 1} is three steps and bright, {2, 2} is four and not. The castle
    // itself, at 0 steps, stays out.
    for (int x = -4; x <= 4; ++x) {
        for (int y = -4; y <= 4; ++y) {
            const int steps = std::abs(x) + std::abs(y);
            EXPECT_EQ(highlightOf(kHome + Cell{x, y}) == Highlight::Bright,
                      steps > 0 && steps <= 3);
        }
    }
    EXPECT_TRUE(marks(kHome + Cell{2, 0}, "icon_attack"));
    EXPECT_TRUE(marks(kHome + Cell{2, 1}, "icon_attack"));
    EXPECT_FALSE(marks(kHome + Cell{3, 0}, "icon_attack")) << "the highest wall";
    EXPECT_FALSE(marks(kHome + Cell{-1, -2}, "icon_attack")) << "in truce";

    driver().tap("stop_attack");
    EXPECT_EQ(highlightOf(kHome + Cell{2, 0}), Highlight::Plain);
    EXPECT_FALSE(driver().canTap("restart")) << "it would lie below the castle's buttons";
    play("back\nwait 600");
    EXPECT_TRUE(driver().canTap("restart"));
    play("tap own_castle\ntap castle_popup/attack");

    // 70 pixels to the side is still inside the castle's own diamond, which reaches about 95, so
    // this tap lands on the castle that attacks.
    driver().tapAt(kContentCenter + placeOf(kHome) + Point{70, 0});
    EXPECT_EQ(highlightOf(kHome), Highlight::Selected) << "it takes no taps";
    // Castle 18 is two steps away. Closing its window returns to the choice of a target instead of
    // ending it.
    play("tap castle_18_490\nwait node castle_info/attack\nback");
    EXPECT_EQ(highlightOf(kHome), Highlight::Selected);

    // Castle 19_489 is three steps along x and one along y, four in all and so out of reach. Its
    // window offers no attack, and opening it ends the choice.
    play("tap castle_19_489\nwait node castle_info/ok");
    EXPECT_FALSE(driver().showsNode("castle_info/attack") || driver().showsNode("icon_attack"));
    EXPECT_EQ(highlightOf(kHome), Highlight::Plain);
}

TEST_F(WarMapTest, TheMainCastleIsReachedByAGlideOrAJumpAndItsButtonRests) {
    // From four cells away the camera glides back over land it already holds, so no sector is
    // asked for.
    dragBy(4);
    const int requests = server().requestCount(kSectorPath);
    play("tap main_castle\nwait 300");
    EXPECT_AT(placeOf(kHome), 0, 45.04);
    EXPECT_EQ(server().requestCount(kSectorPath), requests);

    dragBy(5);
    // The button still rests from the first tap, so this one changes nothing and the view stays
    // five cells off.
    play("tap main_castle\nwait 300");
    EXPECT_EQ(land().camera().middle().x, kHome.x - 5);
    // After the rest the same distance is covered by a jump. A jump loads the land afresh, which
    // costs the four requests counted below.
    play("wait 5000\ntap main_castle\nwait 300");
    EXPECT_AT(placeOf(kHome), 0, 0);
    EXPECT_EQ(server().requestCount(kSectorPath), requests + 4);
}

TEST_F(WarMapTest, BeyondItsEdgeTheWorldBeginsAgain) {
    // The castle's cell has x = 15, so 24 drags end at -9, beyond the edge.
    dragBy(24);
    const Cell middle = land().camera().middle();
    ASSERT_EQ(middle.x, -9);
    int castles = 0;
    for (int x = -kWindowReach; x <= kWindowReach; ++x) {
        for (int y = -kWindowReach; y <= kWindowReach; ++y) {
            const Cell cell = middle + Cell{x, y};
            const std::string& name = land().viewableOf(cell)->name;
            if (!name.empty()) {
                // Cell coordinates run on below 0 while names stay within the world of 984: cell x
                // = -9 belongs to castle 976, because -9 + 984 + 1 = 976.
                EXPECT_EQ(name, fmt::format("castle_{}_{}", cell.x + 985, cell.y + 1));
                ++castles;
            }
        }
    }
    EXPECT_GT(castles, 0);
    EXPECT_FALSE(driver().showsNode("own_castle"));
}

TEST_F(WarMapTest, ASectorThatFailsIsAskedForAgainAndOneThatComesLateDoesNoHarm) {
    // One sector gets a reply that reports an error and another is refused outright. Both must
    // stay unloaded without a popup, while the other two arrive.
    server().rewrite(kSectorPath, [](Json& reply) { reply.set("isError", true); });
    server().spoil(kSectorPath, Spoil::Refuse);
    driver().open("ctfBattle");
    const std::array corners{Cell{0, 480}, Cell{24, 480}, Cell{0, 504}, Cell{24, 504}};
    const auto isUnloaded = [this](Cell cell) {
        const Tile& tile = land().cells().at(cell);
        return !tile.castle && tile.terrain == TileType::Unloaded;
    };
    EXPECT_EQ(std::ranges::count_if(corners, isUnloaded), 2);
    EXPECT_FALSE(game().popups.isOpen());
    // A failed sector is asked for again after about three seconds, so by now all four corners
    // have land or a castle.
    driver().wait(3100);
    EXPECT_EQ(std::ranges::count_if(corners, isUnloaded), 0);

    // These steps do not wait for the replies, as the driver's do.
    server().spoil(kSectorPath, Spoil::Slow, 8);
    // Each focus asks for four sectors, which makes up the eight slow replies. The second focus
    // abandons the first four, and leaving the page abandons the rest, so the replies come to
    // sectors that nobody shows.
    land().focusTo({300, 300});
    land().focusTo(kHome);
    game().navigation.movePage(route::Base{}, fade(0));
    for (int step = 0; step < 3; ++step) {
        engine().step();
    }
    play("wait 1000\nwait page base");
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_TRUE(driver().loggedErrors().empty());
}

TEST_F(WarMapTest, SectorsThatStillFailOnceTheMapHasClosedAreGivenUpInSilence) {
    const int before = server().requestCount(kSectorPath);
    // Together these would spoil 45 replies, far more than are asked for, so the requests must
    // stop by themselves and not because one succeeds.
    server().spoil(kSectorPath, Spoil::Drop, 4);
    server().spoil(kSectorPath, Spoil::Garble);
    server().spoil(kSectorPath, Spoil::Drop, 40);
    land().focusTo(kHome);
    play("tap exit\nwait page base\nwait 30000");
    EXPECT_FALSE(game().popups.isOpen());
    // Eight requests for four sectors: the tries end soon after the map has closed, even though 30
    // seconds pass.
    EXPECT_EQ(server().requestCount(kSectorPath), before + 8);
}

TEST_F(WarMapTest, AnUpgradeThatEndsDuringASuspendRaisesTheCastleAndItsPoints) {
    reopenWith([](Json& reply) {
        // The wall needs 200 seconds and the quarry 100, so the two suspends of 101 seconds end
        // one upgrade each.
        Json castle = reply["castle"][0];
        castle.set("wall_upg_ct", 200);
        castle.set("quarry_upg_ct", 100);
        reply.set("castle", Json::list({castle}));
    });
    const std::string points = driver().textOf("c_point");
    const auto picture = [this] {
        return dynamic_cast<const Image&>(land().viewableOf(kHome)->child(0)).texture();
    };
    const auto before = picture();
    EXPECT_FALSE(marks(kHome, "icon_build"));

    // The quarry is done, so there is something to build again. It brings no points, and the wall
    // is still rising.
    driver().suspend(101);
    EXPECT_TRUE(marks(kHome, "icon_build"));
    EXPECT_EQ(driver().textOf("c_point"), points);
    // 202 seconds have passed, so the wall is done too: the castle gets another picture and the
    // points go up.
    driver().suspend(101);
    EXPECT_NE(picture(), before);
    EXPECT_GT(std::stoi(driver().textOf("c_point")), std::stoi(points));
}

TEST_F(WarMapTest, StonesAreCollectedAndTheWaitGoesByTheServersClock) {
    EXPECT_TRUE(driver().showsNode("icon_exclamation"));
    server().spoil(kStonePath, Spoil::Refuse);
    // The refusal must leave both the count and the button as they were, since the next script
    // collects again.
    play("tap quarry\ntap collect\ntap button_ok");
    EXPECT_EQ(driver().textOf("s_cnt"), "100");

    play("tap collect\nwait text \"You collected 20 stones!\"\nwait no node stone_gain");
    EXPECT_EQ(driver().textOf("s_cnt"), "120");
    EXPECT_NEAR(game().reminders.secondsUntil(Reminder::StonesReady), kHour, 3);
    EXPECT_FALSE(driver().canTap("collect") || driver().showsNode("icon_exclamation"));

    // Each is too short for the game to start afresh.
    for (int absence = 0; absence < 14; ++absence) {
        // Fourteen absences make 3500 seconds of the hour. That leaves 100, less the few seconds
        // the test itself has used, hence one minute and thirty-odd seconds.
        driver().suspend(250);
    }
    EXPECT_TRUE(driver().textOf("quarry_wait").starts_with("1m 3"))
        << driver().textOf("quarry_wait");
    driver().suspend(100);
    play("tap collect\nwait text \"140\"");
}

TEST_F(WarMapTest, ARestartWaitsForItsTimeAndForThreeCrosses) {
    // A day less 90 seconds is 23 hours, 58 minutes and a half.
    play("suspend 90\ntap restart");
    EXPECT_TRUE(driver().showsText("Time left: 23h 58m "));
    play("tap button_ok");
    EXPECT_FALSE(driver().showsNode("restart_popup"));

    // 90 seconds have passed, so the map opens about 110 seconds too early. The suspend of 120
    // then lets the day run out while it is open.
    server().advanceTime(kDay - 200);
    driver().open("ctfBattle");
    // The first cross is tapped twice. That neither counts as a second cross nor takes the first
    // away, because one tap on cross_2 completes the three later on.
    play("suspend 120\ntap restart\ntap button_ok\ntap cross_1\ntap cross_1\ntap cross_3");
    EXPECT_FALSE(driver().showsNode("restart_ok"));

    server().spoil(kRestartPath, Spoil::Refuse);
    // A refused restart keeps the popup with its crosses, so the same button can be tapped again.
    play("tap cross_2\ntap restart_ok\nwait text \"That cannot be done\"\ntap button_ok");
    EXPECT_EQ(driver().page(), "ctfBattle");
    play("tap restart_ok\nwait page base");
    EXPECT_TRUE(game().data.conquest.guards.empty());
    play("tap war\nwait node found_castle");
}

TEST_F(WarMapTest, TheEndOfTheSeasonLeadsHome) {
    constexpr std::int64_t kSeason = 14 * kDay;
    // Seasons end at multiples of 14 days on the server's clock. This stops two minutes before the
    // next one.
    server().advanceTime(kSeason - server().time() % kSeason - 120);
    driver().open("ctfBattle");
    driver().suspend(110);
    EXPECT_FALSE(shows(words::kSeasonOver));
    driver().suspend(10);
    EXPECT_TRUE(shows(words::kSeasonOver));
    // The new season begins without a castle, so the player has to found one before the map is
    // shown again.
    play("back\nwait page base\ntap war\ntap make_castle\nwait page ctfBattle");

    // A reply without time left is the other way to meet the end: the message is there after one
    // step, with no waiting.
    reopenWith([](Json& reply) { reply.set("remain_time", 0); });
    driver().step();
    EXPECT_TRUE(shows(words::kSeasonOver));
    play("tap button_ok\nwait page base");
}

}  // namespace
}  // namespace brimhold::conquest
