// What the tests of the hero and pet screens share.
#pragma once

#include <gmock/gmock.h>

#include "data/player_data.h"
#include "standin/area.h"
#include "standin/server.h"
#include "tests/support/game_test.h"

namespace brimhold::heroes {

class HallTest : public GameTest {
protected:
    using Edit = std::function<void(standin::Context&)>;

    // Logs in with the account as `edit` leaves it, and opens the overlay above its hall.
    void visit(const std::string& hall, const std::string& overlay, const Edit& edit = {}) {
        if (edit) {
            server().withAccount(edit);
        }
        login();
        driver().open(hall);
        driver().open(overlay);
    }

    // Taps OK of the standard popup, and waits for the request that it may send.
    void agree() {
        driver().tap("button_ok");
        driver().settle();
    }

    void waitUntilGone(std::string_view node) {
        driver().waitUntil("the show to end", [&] { return !driver().showsNode(node); });
    }

    // A fresh login must find what the screens have stored.
    void expectSameAfterRestart() {
        EXPECT_THAT(driver().missingContent(), testing::IsEmpty());
        const auto stored = snapshot();
        driver().restartClient();
        login();
        EXPECT_EQ(snapshot(), stored);
    }

    // The balances and the possessions, in a fixed order and without what only the device knows.
    std::vector<std::string> snapshot() {
        const Personal& player = data().player.getPersonal();
        std::vector<std::string> lines{fmt::format("gold {} rubies {} honor {} nest {}",
                                                   player.p_gold, player.p_ruby, player.p_f_point,
                                                   player.nest_slot)};
        for (Hero hero : data().heroes.all()) {
            hero.isbattle = false;
            lines.push_back(toJson(hero).dump());
        }
        for (Pet pet : data().pets.all()) {
            pet.isnew = false;
            lines.push_back(toJson(pet).dump());
        }
        for (const PetBookEntry& entry : data().pets.book()) {
            lines.push_back(toJson(entry).dump());
        }
        for (const Item& item : data().items.all()) {
            lines.push_back(fmt::format("item {}: {}", item.idx, item.item_num));
        }
        std::ranges::sort(lines);
        return lines;
    }

    // Plays the script, whose request the server refuses, and closes the message.
    void expectRefusalChangesNothing(const std::string& path, std::string_view script) {
        const auto before = snapshot();
        const int requests = server().requestCount(path);
        server().spoil(path, standin::Spoil::Refuse);
        play(script);
        driver().settle();
        EXPECT_EQ(server().requestCount(path), requests + 1);
        EXPECT_EQ(snapshot(), before);
        agree();
    }
};

}  // namespace brimhold::heroes
