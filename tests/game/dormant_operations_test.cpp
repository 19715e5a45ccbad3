// The operations of the game that no control of this build leads to.
#include <gmock/gmock.h>

#include "data/player_data.h"
#include "engine/engine.h"
#include "formation/arena/arena_page.h"
#include "shell/build.h"
#include "shell/chat/chat.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/battle.h"
#include "shell/routes/conquest.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

class DormantOperations : public GameTest {
protected:
    // Each test here starts after a login, so the player's data is loaded before the test reads or
    // rewrites something.
    void SetUp() override { login(); }
};

TEST_F(DormantOperations, TheArenaFetchesItsRanksAnew) {
    play("open arena\nwait node rank_1");
    // The new name is put into the reply only after the first ranking is on the page, so it can
    // appear only through a second fetch.
    server().rewrite("/game/arena/main", [](Json& reply) {
        reply.edit("rank").editItems().front().set("p_username", "Newcomer");
    });
    // The cast to a reference throws if another page is open, which fails the test at once.
    dynamic_cast<formation::ArenaPage&>(*engine().pages.page()).refreshRanking();
    play("wait text \"Newcomer\"");
}

TEST_F(DormantOperations, ADevelopersBuildWinsARaidByItsTestButton) {
    // The build is reached as const, so the cast is needed to switch its flags, and this happens
    // before the raid page opens.
    auto& build = const_cast<Build&>(game().build);
    build.gameReal = false;
    build.showSkipButton = true;
    play("open battleRaid\nwait node auto\ntap \"Win\"");
    driver().settle();
    // Counted after settling, so a second request sent by the same tap would show too.
    EXPECT_EQ(server().requestCount("/game/raid/raidEnd"), 1);
}

TEST_F(DormantOperations, TheChatTellsTheDefenderOfAnArenaBattle) {
    // The notice goes to the defender alone, so the player has to be both.
    server().rewrite("/game/arena/battle_new",
                     [me = player().p_idx](Json& reply) { reply.set("user_index", me); });
    play("open arenaBattle\nwait node result");
    driver().waitUntil("the notice", [this] {
        // Either outcome counts, since only the presence of a value is checked, not whether it
        // says won or lost.
        return std::ranges::any_of(game().chat.chatStack(),
                                   [](const ChatMessage& line) { return line.win.has_value(); });
    });
}

TEST_F(DormantOperations, TheLoadingPageLeadsBackToACastleOnTheWarMap) {
    play("open ctfBattle\nwait node own_castle\ntap exit\nwait page base");
    using Move = route::MovepageScene;
    // The coordinates given here, 100 and 380, must come out again as last_x and last_y of the
    // route below.
    game().navigation.movePage(Move{Move::ConquestMap{.x = 100, .y = 380}}, fade(200));
    play("wait page ctfBattle\nwait no node loading_panel");
    const auto map = game().navigation.current_scene().back().as<route::CtfBattle>();
    EXPECT_TRUE(map.fromBattle);
    EXPECT_EQ(map.last_x, 100);
    EXPECT_EQ(map.last_y, 380);
}

}  // namespace
}  // namespace brimhold
