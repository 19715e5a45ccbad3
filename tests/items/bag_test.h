// What the tests of the inventory, crafting and the collection share.
#pragma once

#include <gmock/gmock.h>

#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "standin/area.h"
#include "tests/support/game_test.h"

namespace brimhold::items {

// Base for tests that need a logged-in player with a known bag. The account is changed on the
// server before the login, so the client starts from the same items. Afterwards a test acts
// through the driver and compares both sides.
class BagTest : public GameTest {
protected:
    // Logs in as the veteran, whose bag holds only what `fill` puts into it.
    void loginWithBag(const std::function<void(standin::Context&)>& fill) {
        server().withAccount([&](standin::Context& c) {
            // Worn and set items stay with their owners. Clearing comes before the filling, or the
            // new items would go as well.
            std::erase_if(c.account.items,
                          [](const standin::OwnedItem& item) { return item.isLoose(); });
            fill(c);
        });
        login();
    }

    Items& items() { return game().data.items; }
    const Personal& personal() { return game().data.player.getPersonal(); }

    Item inBag(int id) {
        const std::vector<Item> bag = items().loose();
        // Returns the first item of that kind. If there is none, the search ends at the bag's size
        // and at() throws instead of reading past the end.
        return bag.at(std::ranges::find(bag, id, &Item::id) - bag.begin());
    }
    // The nodes are named after the single item's idx and not after its kind, so the idx is looked
    // up first.
    void tapItem(int id) { driver().tap(fmt::format("item_{}", inBag(id).idx)); }

    // Waits for the standard popup with that text, and answers it.
    void answer(std::string_view text, std::string_view button = "button_ok") {
        driver().waitUntil(text,
                           [&] { return game().popups.isOpen() && driver().showsText(text); });
        driver().tap(button);
        driver().settle();
    }
    void answer(TextId text, std::string_view button = "button_ok") {
        answer(game().texts(text), button);
    }

    void expectStoreAgreesWithServer() {
        // Lets replies still under way arrive before the two sides are compared.
        driver().settle();
        using Summary = std::tuple<Id, int, int, Id, Id, std::vector<Id>>;
        std::vector<Summary> here;
        for (const Item& item : items().all()) {
            here.emplace_back(item.idx, item.id, item.item_num, item.unit_index, item.j_item_index,
                              item.j_list);
        }
        server().withAccount([&](standin::Context& c) {
            std::vector<Summary> there;
            for (const standin::OwnedItem& item : c.account.items) {
                there.emplace_back(item.idx, item.id, item.item_num, item.unit_index,
                                   item.j_item_index,
                                   std::vector<Id>(item.j_list.begin(), item.j_list.end()));
            }
            // The order may differ between client and server, but the number of items and their
            // summaries may not.
            EXPECT_THAT(here, testing::UnorderedElementsAreArray(there));
            EXPECT_EQ(personal().p_gold, c.account.gold);
            EXPECT_EQ(personal().p_ruby, c.account.ruby);
            EXPECT_EQ(personal().p_inventory, c.account.p_inventory);
        });
    }
};

}  // namespace brimhold::items
