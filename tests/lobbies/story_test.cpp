/*
 * Plays through the story pages: the chapter page, the map with its regions, and the raid boss
 * that may appear after a win. Most tests first write the client's list of open chapters, then
 * enter a page with the news of a battle and follow where the player is led. What was already
 * shown is remembered through the isopen flag and the page's news, so many tests come back to a
 * page to see that nothing repeats.
 */
#include <gmock/gmock.h>

#include "core/storage/signed_files.h"
#include "data/specs/story_rules.h"
#include "engine/engine.h"
#include "lobbies/raid/boss_popup.h"
#include "shell/chat/chat.h"
#include "shell/env.h"
#include "shell/routes/battle.h"
#include "shell/routes/lobbies.h"
#include "standin/game/battles/raid_bosses.h"
#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

class StoryTest : public LobbyTest {
protected:
    Progress& progress() { return game().data.progress; }

    // The list takes the way of a real reply: an account is turned into JSON by the server's own
    // function and then parsed. A justOpened of 0 marks no chapter, as chapters begin at 1.
    void openChapters(int count, int justOpened = 0) {
        // The parentheses matter: they make count entries of zero, where braces would make a
        // single entry holding count.
        const standin::Account account{.stagesCleared = std::vector<int>(count)};
        progress().setOpenChapters(
            fromJson<std::vector<OpenChapter>>(standin::openChapters(account, justOpened)));
    }
};

TEST_F(StoryTest, AClearedChapterLeadsOverTheMapToTheBuildingThatItOpens) {
    openChapters(6, 6);
    goTo(route::Dungeon{.idx = 5, .news = {.win = true, .raidBoss = RaidBoss{}, .img = "M_Orc_1"}});
    play("tap chapter_clear/confirm\nwait page map");
    EXPECT_FALSE(driver().showsNode("chapter_7"));
    play("wait node chapter_opened\ntap button_ok\nwait page base");
    // Showing the building has cleared the flag, so it will not be announced a second time.
    EXPECT_FALSE(progress().openChapters().back().isopen);
}

TEST_F(StoryTest, TheBackKeySkipsNoNewBuilding) {
    openChapters(6, 6);
    game().navigation.movePage(route::Map{}, fade(100));
    play("wait page map\nback\nwait node chapter_opened\nback\nwait page base");
    driver().waitNode("unlock_show");

    // The first round used up the flag, so it is set again.
    openChapters(6, 6);
    game().navigation.movePage(route::Map{}, fade(200));
    // 50 ms into a fade of 200 ms the map is still coming in. Back must then leave without marking
    // the building as shown.
    driver().wait(50);
    game().engine.input.back();
    driver().waitPage("base");
    EXPECT_TRUE(progress().openChapters().back().isopen) << "it has not been shown yet";
}

TEST_F(StoryTest, AnOpeningThatThePlayerWalksAwayFromIsNotShownAgain) {
    openChapters(14, 14);
    driver().open("map_desert");
    // Leaving at once counts as having seen the opening. Four seconds after the return nothing is
    // announced, and chapter 14 can be tapped.
    play("tap to_region_1\nwait page map\ntap to_region_2\nwait page map_desert\nwait 4000");
    EXPECT_FALSE(driver().showsNode("chapter_opened"));
    EXPECT_TRUE(driver().canTap("chapter_14"));
}

TEST_F(StoryTest, TheEndOfTheLastChapterIsShownOnceAndLeadsNowhere) {
    openChapters(23);
    goTo(route::Dungeon{.idx = 23, .news = {.win = true, .img = "M_Orc_1"}});
    EXPECT_TRUE(driver().showsNode("box_message_end"));
    // From chapter 23 the right arrow goes round to chapter 1, where the clear message must not
    // follow.
    play("tap chapter_clear/confirm\ntap arrow_right\nwait 1200");
    EXPECT_TRUE(driver().textOf("title").starts_with("1. "));
    EXPECT_FALSE(driver().showsNode("chapter_clear"));
}

TEST_F(StoryTest, EveryChapterHasAnAirOfItsOwn) {
    openChapters(kLastChapter);
    for (int chapter = 1; chapter <= kLastChapter; ++chapter) {
        goTo(route::Dungeon{.idx = chapter});
        driver().wait(500);
        EXPECT_THAT(driver().textOf("title"), testing::StartsWith(fmt::format("{}. ", chapter)));
    }
}

TEST_F(StoryTest, ClosedWaysSaySoAndAnUnlistedChapterLeavesTheMapAlive) {
    // Chapters 1 and 7 are listed without those between. Tapping 2 leads nowhere, and 1 must still
    // open afterwards.
    progress().setOpenChapters({{{.o_chapter = 1}, {.o_chapter = 7}}});
    play(R"(open map
            tap to_region_2
            wait text "Clear chapter 13"
            tap button_ok
            tap chapter_2
            wait 500
            tap chapter_1
            wait page dungeon)");
}

TEST_F(StoryTest, WithoutTheListOfChaptersTheGatesAreClosedAndNothingIsWritten) {
    // Valid JSON of the wrong kind, a string where a list belongs. The file is read back after
    // this write, so the comparison at the end shows that the client did not replace it.
    game().data.files().writeJson("varn_open_chapter", Json("damaged"));
    const auto before = game().data.files().readFile("varn_open_chapter");
    driver().open("map");
    EXPECT_FALSE(driver().showsNode("chapter_1"));
    play(R"(open dungeon
            tap raids
            tap attack
            wait text "to fight this boss")");
    EXPECT_EQ(game().data.files().readFile("varn_open_chapter"), before);
}

TEST_F(StoryTest, ADefeatBringsTheTipsOnce) {
    goTo(route::Dungeon{.idx = 15, .news = {.win = false}});
    play("wait node power_up_tips\nback\ntap arrow_right\nwait 1200");
    EXPECT_TRUE(driver().textOf("title").starts_with("16. "));
    EXPECT_FALSE(driver().showsNode("power_up_tips"));

    using Move = route::MovepageScene;
    // Leaves for another page from chapter 16. Coming back must restore 16, not the 15 that the
    // page was first opened with, nor its defeat.
    game().navigation.movePage(Move{Move::Stage{.chapter = 16}}, fade(200));
    play("back\nwait page dungeon\nwait 1200");
    EXPECT_TRUE(driver().textOf("title").starts_with("16. ")) << "as it was left";
    EXPECT_FALSE(driver().showsNode("power_up_tips"));
    play("tap button_city\nwait page base");
    // Chapter 16 lies in the desert, so the city button leaves that region for the map to open at.
    EXPECT_EQ(game().env.mapMoveFlag, MapRegion::Desert);
}

TEST_F(StoryTest, TheFilmOfTheWildsPlaysOnce) {
    progress().setMyDungeon({{{.m_dungeon = 14}}});
    game().navigation.movePage(route::Dungeon{.idx = 14}, fade(100));
    play("wait page introClip\ntap button_cancel\nwait page dungeon\nwait 2000");
    // Only the first stage of chapter 14 is open yet, so this tap must change nothing.
    play("tap stage_2\nwait 500");
    EXPECT_EQ(driver().page(), "dungeon");
    play("tap stage_1\nwait page battlePositionCommon");
}

TEST_F(StoryTest, ABossAppearsBehindACutInThatTheBackKeyCannotEnd) {
    Json boss;
    // The boss is made from the server's account and then altered as JSON, before it is parsed for
    // the route.
    server().withAccount([&](standin::Context& c) { boss = wire(c, standin::raidBossOf(c, 3)); });
    const Json finder = Json::object({{"p_idx", player().p_idx}, {"dmg", 0}});
    // A finish time of 1 is long past, so the clock must stop at 00:00 and not go below it. The
    // player is the finder, with no damage done.
    boss.set("r_finish_time", 1).set("member", Json::list({finder}));
    // The chat has to be entered before the boss appears, since the last check looks for a message
    // that names the boss.
    driver().waitUntil("the chat", [this] { return game().chat.entered(); });
    goTo(route::Dungeon{.idx = 3, .news = {.win = true, .raidBoss = fromJson<RaidBoss>(boss)}});
    play("wait node boss_cut_in\nback");
    EXPECT_TRUE(driver().showsNode("boss_cut_in"));
    driver().waitNode("boss_popup");
    EXPECT_EQ(driver().textOf("time_left"), "00:00");
    EXPECT_EQ(driver().textOf("place"), "-");
    driver().waitUntil("word of the boss in the chat", [&] {
        return std::ranges::any_of(game().chat.chatStack(), [&](const ChatMessage& message) {
            return message.bName == boss["b_bossname"].asText();
        });
    });

    // The gold for a bomb is the server's business here.
    changePlayer([](Personal& p) { p.p_gold = 0; });
    play("tap bomb_attack\nwait page battlePositionCommon");
}

TEST_F(StoryTest, ABossThatIsDefeatedOnTheChapterPageLeadsToTheGiftBox) {
    driver().open("dungeon");
    openDefeatedBossPopup(game(), "R_Ogre", BossPopupOrigin::Chapter);
    play("tap boss_popup/gift_box\nwait page giftBox");
}

}  // namespace
}  // namespace brimhold::lobbies
