/*
 * Sends the game through its loading page and checks where it comes out. Lobby targets must arrive
 * with the parameters they were given, and a refused battle start must show the server's message
 * and lead back to the page that belongs to its mode.
 */
#include "shell/routes/lobbies.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using Move = route::MovepageScene;
using PlainMove = route::MovepageScene2;

class LoadingTest : public BattleTest {
protected:
    void SetUp() override { login(); }

    // The route on which the loading page moves on.
    Route routeBeyond(const Route& loading) {
        Navigation& navigation = game().navigation;
        navigation.movePage(loading, fade(200));
        // The loading page leaves by itself, so a different page on top is the sign that it has
        // finished.
        driver().waitUntil("the next page", [&] { return navigation.topPage() != loading.page(); });
        return navigation.current_scene().back();
    }
};

TEST_F(LoadingTest, LobbiesAreOpenedWithWhatWasPassed) {
    EXPECT_EQ(routeBeyond(Move{Move::ArenaLobby{}}).page(), "arena");
    EXPECT_EQ(routeBeyond(Move{Move::WorldBossLobby{2}}).as<route::WorldBoss>().w_idx, 2);
    EXPECT_EQ(routeBeyond(PlainMove{PlainMove::Target::HeroTower}).page(), "heroTower");
    EXPECT_EQ(routeBeyond(PlainMove{PlainMove::Target::Ruins}).page(), "singleRaid");

    const Route chapter = routeBeyond(PlainMove{.matInfo = {.chapter = 5}});
    EXPECT_EQ(chapter.as<route::Dungeon>().idx, 5);
    // The chapter is passed on twice, as the page's index and as news about the material.
    EXPECT_TRUE(chapter.as<route::Dungeon>().news.matInfo);
}

TEST_F(LoadingTest, ARefusalShowsItsMessageAndLeadsBack) {
    struct Case {
        Move move;
        const char* path;
        const char* page;
    };
    for (const Case& c :
         std::vector<Case>{{{Move::Tower{38, 60, 6}}, "/game/dungeon/topBattle_new", "heroTower"},
                           {{Move::Ruins{}}, "/game/nineDungeon/nineMonsterRaid", "singleRaid"},
                           {{Move::Duel{}}, "/game/arena/battle_new", "arena"},
                           {{Move::ConquestMap{}}, "/game/conquer", "base"}}) {
        // Set before the move, because the loading page sends its request on its own.
        server().spoil(c.path, standin::Spoil::Refuse);
        game().navigation.movePage(c.move, fade(200));
        play("wait text \"That cannot be done\"\ntap button_ok");
        driver().waitPage(c.page);
        // A refused start must leave no record behind that a battle page could open.
        EXPECT_FALSE(data().battle.startRecord()) << c.path;
    }
}

}  // namespace
}  // namespace brimhold::battle
