#include <gmock/gmock.h>

#include "conquest/map/war_map_page.h"
#include "conquest/reports/history_rules.h"
#include "conquest/reports/season_rewards.h"
#include "conquest/reports/territory_picture.h"
#include "core/seconds.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "engine/render/picture_file.h"
#include "shell/env.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/conquest.h"
#include "standin/game/war/history.h"
#include "standin/game/war/war.h"
#include "tests/support/game_test.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;
using standin::Context;
using standin::WarEvent;
using testing::StartsWith;

constexpr const char* kRank = "/game/conquer/rank";
constexpr const char* kTerritories = "/game/conquer/getTop10GuildPostion";
constexpr const char* kHistory = "/game/conquer/history";

class WarReport : public GameTest {
protected:
    void SetUp() override {
        login();
        server().withAccount(standin::foundMainCastle);
    }

    // Waits for the page and then for it to settle, so a test can read nodes and request counts
    // straight after the call.
    void open(const Route& route) {
        game().navigation.openOverlay(route, slideUp(150));
        driver().waitPage(route.page());
        driver().settle();
    }

    // Lays these fields over the next reply.
    void answer(const char* path, std::string_view fields) {
        // The fields are parsed here and not when the reply comes, so a typing error in a test's
        // JSON fails at its source. Merging keeps the reply's other fields as the server made
        // them.
        server().rewrite(
            path, [fields = Json::parse(fields).value()](Json& reply) { reply.merge(fields); });
    }
};

// Both windows have nothing to show without their first reply, so confirming the refusal must lead
// back to the base page.
TEST_F(WarReport, AWindowWhoseFirstRequestIsRefusedDoesNotStayOpenEmpty) {
    for (const auto& [path, route] : std::vector<std::pair<const char*, Route>>{
             {kRank, route::GuildRanking{}}, {kHistory, route::GuildWarInfo{}}}) {
        server().spoil(path, standin::Spoil::Refuse);
        game().navigation.openOverlay(route, slideUp(150));
        play("tap button_ok\nwait page base");
    }
}

TEST_F(WarReport, ACastleThatHasFallenIsToldInTheChat) {
    server().withAccount([](Context& c) {
        // The player gets a second castle to lose, the one whose index is two above the home
        // castle's. Three days later, after a new login, the chat tells that it was taken.
        const int neighbour = standin::ownCastles(c).front()->ucc_idx + 2;
        standin::handOver(standin::changeCastle(c, neighbour), c.account.p_idx);
    });
    server().advanceTime(3 * kDay);
    play("restart\nlogin\ntap icon_chat\nwait text \"has taken your castle!\"");
}

using SeasonRanking = WarReport;

TEST_F(SeasonRanking, ShowsBothListsAndStandingsWhateverTheServerLeavesOut) {
    // The reply mixes numbers as text, missing fields, and false in place of a name or a count.
    // The guild's index is also beyond 32 bits.
    answer(kRank, R"({"my_rank": {"rank": "7", "castle_cnt": 2, "c_point": 40},
        "guild_rank": {"rank": 0, "castle_cnt": 0, "c_point": 0},
        "top_rank": [{"user_name": "Ann", "castle_cnt": 9, "c_point": "900"},
                     {"castle_cnt": 1}, {"castle_cnt": 1},
                     {"user_name": false, "castle_cnt": false, "c_point": 5}],
        "g_top_rank": [{"ucg_idx": 5000000000, "guild_name": "Owls", "castle_cnt": 3, "c_point": 8}]})");
    open(route::GuildRanking{.remainTime = kDay + 5});
    EXPECT_TRUE(driver().showsNode("cell_1/arena_i_text_1st"));
    EXPECT_EQ(driver().textOf("cell_1"), "Ann 9 900");
    // The false name becomes -- and the false count 0, while the place comes from the position in
    // the list. The first three places need no such number: the first shows a picture instead.
    EXPECT_EQ(driver().textOf("cell_4"), "4 -- 0 5");
    EXPECT_EQ(driver().textOf("own_standing"), "My Standing Ranking 7 Castles 2 Points 40");
    // A rank of 0 means no standing, so dashes replace all three values, even though the counts
    // are present as zeros.
    EXPECT_EQ(driver().textOf("guild_standing"), "Guild Ranking - Castles - Points -");

    driver().tap("tab_guilds");
    EXPECT_EQ(driver().textOf("list"), "Owls 3 8");
    EXPECT_EQ(driver().textOf("season_left"), "1d  0 : 0");
    // The time left starts at one day and 5 seconds. Six seconds later it is 23 hours, 59 minutes
    // and 59 seconds, so the text has to change from days to hours and minutes.
    driver().wait(6000);
    EXPECT_EQ(driver().textOf("season_left"), "23 : 59");
    EXPECT_FALSE(driver().showsNode("icon_force_map"));
    play("tap rewards\nwait node players/text_1st\nback\nwait no node season_rewards");
    play("back\nwait page base");
    // Changing tabs and opening the rewards work from the first reply and ask for nothing more.
    EXPECT_EQ(server().requestCount(kRank), 1);
}

TEST_F(SeasonRanking, TheTwoRewardColumnsWordTheirPlacesDifferently) {
    // Each band holds its column, its first place and its last place. Column 1 writes a range even
    // for a single place, and a last place of 0 there means everyone else. Column 2 writes a
    // single number when the last place is 0 or equal to the first.
    const std::vector<std::pair<ConquerRewardSpec, std::string>> bands{{{1, 5, 0}, "All others"},
                                                                       {{1, 5, 5}, "5~5"},
                                                                       {{2, 5, 0}, "5"},
                                                                       {{2, 5, 5}, "5"},
                                                                       {{2, 5, 9}, "5~9"}};
    for (const auto& [band, places] : bands) {
        EXPECT_EQ(rewardPlaces(game().texts, band), places);
    }
}

class TerritoryMapTest : public WarReport {
protected:
    // On that day of the server's, by the button that the ranking hides.
    void openMap(const std::string& date) {
        // The day comes from the ranking's reply, so it has to be set before the ranking opens.
        // The button is then made visible by hand, as the ranking keeps it hidden.
        server().rewrite(kRank, [date](Json& reply) { reply.set("CURRENT_DATE", date); });
        open(route::GuildRanking{});
        engine().stage.find("icon_force_map")->visible = true;
        driver().tap("icon_force_map");
        driver().wait(1000);
    }

    // Two windows are open, the map above the ranking, so two steps back are needed. The wait
    // between them keeps the second from being spent on the map.
    void closeMap() { play("back\nwait no node territory_map\nback\nwait page base"); }
    files::Path fileOf(const std::string& date) { return territoryFile(game(), date).value(); }
    Point mapPlace() { return driver().find("world")->position(); }
};

TEST_F(TerritoryMapTest, ItIsFetchedAndDrawnOnceADayAndABadDayKeepsTheLastOne) {
    // The first guild's index is unknown and one of its castles lies far off the map; the second
    // castle sits on the very edge; the third guild has none.
    answer(kTerritories, R"({"ALL": [{"ucg_idx": 77777, "xy": [[5, "6"], [9999, 3]]},
                                     {"ucg_idx": 1, "xy": [[984, 984]]}, {"ucg_idx": 2, "xy": []}]})");
    openMap("monday");
    const auto colourAt = [this](const std::string& date, int x, int y) {
        // Packs the first two colour channels into one number: 0xff and 0xcc give 0xffcc. A
        // picture that cannot be read gives -1, which no colour can equal.
        const Pixels picture = readPicture(fileOf(date));
        return picture.empty() ? -1 : picture.at(x, y)[0] << 8 | picture.at(x, y)[1];
    };
    EXPECT_EQ(colourAt("monday", 5, 6), 0xffcc);
    // Coordinate 984 is drawn at pixel 983, while (5, 6) keeps its place and leaves its neighbour
    // (6, 6) in another colour.
    EXPECT_EQ(colourAt("monday", 983, 983), 0xff7e);
    EXPECT_EQ(colourAt("monday", 6, 6), 0x0078);
    EXPECT_EQ(driver().textOf("legend_1/name"), "--");
    EXPECT_NE(driver().textOf("legend_2/name"), "--");
    EXPECT_EQ(driver().textOf("legend_4/name"), "--");
    closeMap();

    // With the picture gone but the day unchanged, the map is drawn again from the kept list,
    // without a second request.
    files::remove(fileOf("monday"));
    openMap("monday");
    EXPECT_EQ(server().requestCount(kTerritories), 1);
    EXPECT_EQ(colourAt("monday", 5, 6), 0xffcc);
    closeMap();

    // The pair [8] lacks a coordinate, which makes the whole reply unusable. The previous list is
    // drawn under the new day and its version moves on to tuesday, while monday's file is removed.
    answer(kTerritories, R"({"ALL": [{"ucg_idx": 1, "xy": [[7, 7], [8]]}]})");
    openMap("tuesday");
    EXPECT_FALSE(files::exists(fileOf("monday")));
    EXPECT_EQ(colourAt("tuesday", 5, 6), 0xffcc);
    EXPECT_EQ(data().conquest.battleMap().value().version, "tuesday");

    const files::Path first = fileOf("tuesday");
    // The path depends on the selected server as well as on the day, so two servers do not share a
    // picture.
    data().selectServer(2);
    EXPECT_NE(fileOf("tuesday"), first);
}

TEST_F(TerritoryMapTest, ARefusalClosesItAndADateThatIsAPathWritesNoFile) {
    // The refusal is spent on the first opening. It closes the map but leaves the ranking, so the
    // button can be tapped again and the second request succeeds.
    server().spoil(kTerritories, standin::Spoil::Refuse);
    openMap("/../../out");
    play("tap button_ok\nwait no node territory_map");
    EXPECT_FALSE(data().conquest.battleMap());

    // The folder is listed before the drawing and compared after it, because the date would
    // otherwise become part of a file name. The map still opens, only without a file.
    const auto temporary = files::list(game().folder.temporary());
    play("tap icon_force_map\nwait node drawing\nwait no node drawing");
    EXPECT_EQ(files::list(game().folder.temporary()), temporary);
    EXPECT_FALSE(territoryFile(game(), "/../../out"));
    play("tap territory_map/button_close\nwait no node territory_map");
}

TEST_F(TerritoryMapTest, ItPansAndZoomsWithinItsLimitsAndBlinksTheOwnCastles) {
    openMap("monday");
    play("drag 300 370 340 340\ntap zoom");
    EXPECT_EQ(driver().textOf("zoom"), "X 2");
    // The drag moved the map by (40, -30), and zooming multiplies this by 3, although the label
    // says X 2.
    EXPECT_EQ(mapPlace(), (Point{120, -90}));
    for (int drag = 0; drag < 4; ++drag) {
        play("drag 100 370 500 370");
    }
    // Four drags of 400 would reach 1720, but the limit is 3 * 492 - 257 = 1219. Zooming out
    // divides by 3, giving 406, which is again cut to 492 - 257 = 235; the height goes from -90
    // back to -30.
    EXPECT_EQ(mapPlace().x, 3 * 492 - 257);
    driver().tap("zoom");
    EXPECT_EQ(mapPlace(), (Point{492 - 257, -30}));

    play("tap own_toggle\nwait node own_castles\nwait no node own_castles\nwait node own_castles");
    play("tap own_toggle");
    // A single look could fall in the dark part of a blink, so 45 frames in a row are checked.
    for (int frame = 0; frame < 45; ++frame) {
        driver().step();
        ASSERT_FALSE(driver().showsNode("own_castles"));
    }
}

class WarHistoryTest : public WarReport {
protected:
    // Entries 1 to `count`, of which the last is shown first. Every other one is a lost castle.
    void openWith(int count) {
        // The entries are added before the window opens, since it asks for the first page at once.
        // The count starts at 0 and even steps are losses, so 21 entries hold 11 lost castles.
        server().withAccount([count](Context& c) {
            for (int i = 0; i < count; ++i) {
                standin::addHistory(c, i % 2 == 0 ? WarEvent::CastleLost : WarEvent::Defended,
                                    *standin::ownCastles(c).front(), 0, c.now);
            }
        });
        open(route::GuildWarInfo{});
    }

    // The form of the request that these taps send, without its envelope.
    std::string sentBy(std::string_view taps) {
        // Compares the request count before and after, because lastRequest alone would return an
        // old form when the taps send nothing. If they send several, only the last is seen.
        const int before = server().requestCount(kHistory);
        play(taps);
        driver().settle();
        const std::string form = server().lastRequest(kHistory);
        return server().requestCount(kHistory) == before ? "nothing"
                                                         : form.substr(0, form.find("&did="));
    }
};

TEST_F(WarHistoryTest, PagingAndFilterSendOnlyWhatHasChangedAndARefusalKeepsThePage) {
    openWith(21);
    EXPECT_EQ(sentBy("tap page_back"), "nothing");
    server().spoil(kHistory, standin::Spoil::Refuse);
    play("tap page_next\ntap button_ok\nwait node page_1");
    // Turning the page drops the tick, so the delete that follows has nothing to send.
    EXPECT_EQ(sentBy("tap tick_1\ntap page_next\nwait node pages_3"), "page=2");
    EXPECT_EQ(sentBy("tap delete\nwait text \"Tick the entries\"\nback"), "nothing");

    // Choosing a filter goes back to page 1. The 11 losses fill two pages, so on the second
    // neither page_next nor choosing the same filter again sends anything.
    EXPECT_EQ(sentBy("tap filter\ntap entry_5"), "page=1&uch_type=4");
    EXPECT_EQ(driver().textOf("filter"), game().texts(words::kCastleLost));
    EXPECT_EQ(sentBy("tap page_next\nwait node pages_2"), "page=2&uch_type=4");
    EXPECT_EQ(sentBy("tap page_next\ntap filter\ntap entry_5"), "nothing");
    EXPECT_EQ(sentBy("tap filter\ntap entry_1"), "page=1");
    play("back\nwait page base");
}

TEST_F(WarHistoryTest, TheMapBelowHearsHowManyStonesThereAre) {
    driver().open("ctfBattle");
    answer(kHistory, R"({"conquer": {"s_cnt": 77}})");
    open(route::GuildWarInfo{});
    // The cast is to a reference, so it throws if the page under the window is not the war map.
    EXPECT_EQ(dynamic_cast<WarMapPage&>(*engine().pages.page()).war()->conquer.s_cnt, 77);
}

TEST_F(WarHistoryTest, DeletingSendsTheTickedAndStepsBackOnlyFromAnEmptiedLastPage) {
    openWith(23);
    play("tap page_next\nwait node page_2");
    // The 23 entries run from the newest down, ten to a page, so page 2 holds 13 to 4. Page 3
    // exists, so deleting them stays on page 2, which then shows 3, 2 and 1.
    EXPECT_THAT(sentBy("tap tick_all\ntap delete"), StartsWith("page=2&uch_type=0&uch_idx=[13,"));
    // Ticking all and then tapping the second takes entry 2 out again. It survives and keeps page
    // 2 alive; deleting it next empties that last page, so the request names page 1.
    EXPECT_EQ(sentBy("tap tick_all\ntap tick_2\ntap delete"), "page=2&uch_type=0&uch_idx=[3,1]");
    EXPECT_EQ(sentBy("tap tick_1\ntap delete"), "page=1&uch_type=0&uch_idx=[2]");
    EXPECT_THAT(sentBy("tap tick_all\ntap delete"), StartsWith("page=1&"));
    EXPECT_TRUE(shows(words::kNoHistory));
    // With no entries left, ticking all must not leave a tick behind.
    play("tap tick_all\nwait node pages_1");
    EXPECT_FALSE(driver().showsNode("tick_all/tick"));
}

TEST_F(WarHistoryTest, EachTypeOfEntryHasItsOwnLine) {
    const std::vector<std::pair<std::string, std::string>> entries{
        {R"({"uch_type": 1})", "Ann attacked your castle Keep[3 , 4] and was driven off."},
        {R"({"uch_type": "2"})", "Ann attacked your castle Keep[3 , 4]. Its wall fell to Lv.2."},
        {R"({"uch_type": 3})", "Ann's castle Keep[3 , 4] is yours now."},
        {R"({"uch_type": 3, "uch_username": false})", "Keep[3 , 4] had no lord and is yours now."},
        {R"({"uch_type": 4})", "Ann has taken your castle Keep[3 , 4]."},
        {R"({"uch_type": 5})", "Ann has sent you 15 stones."},
        {R"({"uch_type": 9})", ""}};
    for (const auto& [fields, line] : entries) {
        // The record has every field filled, and each case lays its own over it. Numbers may come
        // as text, a false name selects the line for a castle without a lord, and an unknown type
        // gives an empty line.
        Json record = Json::parse(R"({"uch_username": "Ann", "uch_castle": "Keep", "uch_lv": 2,
            "uch_castle_x": 3, "uch_castle_y": "4", "uch_s_cnt": 15})")
                          .value();
        record.merge(Json::parse(fields).value());
        EXPECT_EQ(historyLine(game().texts, fromJson<HistoryEntry>(record)), line);
    }
}

}  // namespace
}  // namespace brimhold::conquest
