// A veteran who has joined the war, and ways to reach the menus of the castles around them.
#pragma once

#include <gmock/gmock.h>

#include "standin/area.h"
#include "standin/game/war/war.h"
#include "tests/support/game_test.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {

class CastleTest : public GameTest {
protected:
    using Spot = standin::Spot;
    using ServerCastle = standin::Castle;

    static constexpr Spot kHome{16, 490};
    static constexpr Spot kOutpost{18, 490};  // Nobody's, until a test takes it.

    static std::string path(std::string_view endpoint) {
        return fmt::format("/game/conquer/{}", endpoint);
    }
    static std::string nodeOf(Spot spot) { return fmt::format("castle_{}_{}", spot.x, spot.y); }
    static int indexOf(Spot spot) { return (spot.y - 1) * 984 + spot.x; }

    // `prepare` changes the account after the main castle has been founded.
    void enterWar(const std::function<void(standin::Context&)>& prepare = {}) {
        server().withAccount([&](standin::Context& c) {
            foundMainCastle(c);
            if (prepare) {
                prepare(c);
            }
        });
        login();
        driver().open("ctfBattle");
    }
    static ServerCastle& take(standin::Context& c, Spot spot) {
        ServerCastle& castle = changeCastle(c, indexOf(spot));
        castle.user_index = c.account.p_idx;
        return castle;
    }

    void tap(std::string_view node) {
        driver().tap(node);
        driver().settle();
    }
    // Also waits for the map and the side menu to come to rest.
    void tapCastle(Spot spot) {
        tap(nodeOf(spot));
        driver().wait(400);
    }

    ServerCastle onServer(Spot spot) {
        ServerCastle castle;
        server().withAccount([&](standin::Context& c) { castle = findCastle(c, indexOf(spot)); });
        return castle;
    }
    int requests(std::string_view endpoint) { return server().requestCount(path(endpoint)); }
    void refuse(std::string_view endpoint) {
        server().spoil(path(endpoint), standin::Spoil::Refuse);
    }
    bool showsRefusal() { return driver().showsText("That cannot be done just now."); }
    bool showsNode(std::string_view node) { return driver().showsNode(node); }
    std::string textOf(std::string_view node) { return driver().textOf(node); }
};

}  // namespace brimhold::conquest
