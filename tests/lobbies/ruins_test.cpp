#include "standin/game/ruins.h"

#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

using RuinsTest = LobbyTest;

TEST_F(RuinsTest, AnEntryIsAskedForBeforeTheAp) {
    changeAccount([](standin::Context& c) {
        c.account.ap.points = 0;
        c.state<standin::RuinsEntries>().left = 0;
    });
    play("open singleRaid\ntap enter_1\nwait text \"no entries left\"\ntap button_ok");
    changePlayer([](Personal& p) { p.golem_count = 1; });
    driver().tap("enter_2");
    declineShop("enough AP");
    EXPECT_EQ(driver().page(), "singleRaid");
}

}  // namespace
}  // namespace brimhold::lobbies
