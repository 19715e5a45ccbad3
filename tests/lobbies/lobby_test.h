// What the tests of the lobbies share: a veteran who is logged in, and short ways to change them.
#pragma once

#include "data/player_data.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "standin/area.h"
#include "tests/support/game_test.h"

namespace brimhold::lobbies {

class LobbyTest : public GameTest {
protected:
    void SetUp() override { login(); }

    void changePlayer(const std::function<void(Personal&)>& change) {
        game().data.player.personalSet(change);
    }

    // Changes the account on the server, and lets the client learn of it.
    void changeAccount(const std::function<void(standin::Context&)>& change) {
        server().withAccount(change);
        driver().restartClient();
        login();
    }

    void goTo(const Route& page) {
        game().navigation.movePage(page, fade(100));
        driver().waitPage(page.page());
        driver().wait(100);
    }

    // Answers the question whether to go to the shop with Cancel.
    void declineShop(std::string_view lack) {
        driver().wait(300);
        EXPECT_TRUE(driver().showsText(lack)) << lack;
        driver().tap("button_cancel");
        driver().wait(300);
    }
};

}  // namespace brimhold::lobbies
