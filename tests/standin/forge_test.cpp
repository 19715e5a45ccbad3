/*
 * Tests the forge and the draws over HTTP, on accounts prepared directly on the server. The first
 * test lays known items into the bag, sends requests that must be refused and compares items and
 * gold with a copy taken before. The second draws once from each listed offer and compares what
 * the purse lost with the list.
 */
#include "standin/area.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

constexpr int kSword = 2;
constexpr int kRubyStar = 316;

TEST_F(Veteran, TheForgeRefusesWhatBreaksItsRulesAndKeepsNothing) {
    int plain = 0;
    int perfect = 0;
    int low = 0;
    int high = 0;
    server.withAccount([&](Context& c) {
        std::erase_if(c.account.items, [](const OwnedItem& item) { return item.isLoose(); });
        plain = giveItem(c, rollItem(c, kSword, 2)).idx;
        perfect = giveItem(c, {.id = kSword, .upgrade = 15}).idx;
        low = giveItem(c, {.id = kRubyStar, .item_num = 3}).idx;
        high = giveItem(c, {.id = kRubyStar + 1, .item_num = 9}).idx;
        // With 13 places dismantling is refused; the last step widens the bag to 100 before it
        // expects one to succeed.
        c.account.p_inventory = 13;
    });
    // Doubled braces print as single ones: merge(5, 7, 3) gives j_target=5&j_resource={"7":3}.
    const auto merge = [](int target, int stack, int pieces) {
        return fmt::format(R"(j_target={}&j_resource={{"{}":{}}})", target, stack, pieces);
    };
    const std::pair<std::string, std::string> requests[] = {
        {"upgradeItem_new", fmt::format("idx={}&e_idx=1", plain)},
        {"upgradeItem_new", fmt::format("idx={}&e_idx=0", perfect)},
        {"upgradeItem_new", fmt::format("idx={}&e_idx=0", low)},
        {"itemDismantle_new", fmt::format("idx={}", plain)},
        {"jewelEnhance_new", merge(low, low, 3)},
        {"jewelEnhance_new", merge(low, high, 3)},
        {"jewelEnhance_new", merge(high, high, 2)},
        {"gachaShop_ch", "idx=99"},
        {"gachaShop_ch_ten", "idx=1"},
    };
    const Account before = account();
    for (const auto& [path, form] : requests) {
        EXPECT_TRUE(refused(post("/game/item/" + path, form))) << path << '?' << form;
    }
    EXPECT_EQ(account().items, before.items);
    EXPECT_EQ(account().gold, before.gold);

    // What can be sold can be dismantled.
    server.withAccount([](Context& c) { c.account.p_inventory = 100; });
    const int worn = before.items.front().idx;
    EXPECT_FALSE(refused(post("/game/item/itemDismantle_new", fmt::format("idx={}", worn))));
}

TEST_F(Veteran, EachDrawCostsWhatTheListSays) {
    client.nation = "cnt";  // Sales are held in this language only.
    const Json list = post("/game/item/getGachaShopList");
    ASSERT_FALSE(list["gachashop_list"].empty());
    for (const Json& offer : list["gachashop_list"].items()) {
        const Account before = account();
        post("/game/item/gachaShop_ch", "idx=" + offer["g_idx"].asText());
        const bool onSale = offer["sale_end"].asInt64() > server.time();
        // Adding both losses spares the test from knowing the currency: 500 gold and no rubies
        // give 500. A refused draw loses nothing and so fails against any price above 0.
        EXPECT_EQ(before.gold - account().gold + before.ruby - account().ruby,
                  offer[onSale ? "sale" : "price"].asInt());
    }
}

}  // namespace
}  // namespace brimhold::standin
