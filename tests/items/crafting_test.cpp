/*
 * Plays crafting and the collection on the real pages, with the server standing in, and after most
 * changes compares the client's store with the account. A crafting test usually gives the account
 * a design with its exact materials, opens the page, taps through the request and the show, and
 * looks at the bag. Refused requests are mixed in to see that nothing is lost and that a second
 * try works. Two tests stand apart: one holds the origins of materials against the game data, the
 * other reads a reply in several forms.
 */
#include "common/items/material_origin.h"
#include "data/store/local_store.h"
#include "items/crafting/api.h"
#include "shell/chat/chat.h"
#include "shell/navigation/navigation.h"
#include "shell/tutorial/tutorial.h"
#include "standin/game/battles/spoils.h"
#include "tests/items/bag_test.h"
#include "texts/item_create.h"

namespace brimhold::items {
namespace {

namespace label = text::item_create;
using standin::Context;
using standin::giveItems;

// Designs and products run side by side, here 238 apart, so adding the same number to both gives
// another matching pair.
constexpr int kPlainDesign = 716;
constexpr int kPlainProduct = 478;
constexpr int kEpicDesign = 898;
constexpr int kEpicProduct = 660;
constexpr int kPieceDesign = 913;
constexpr int kPiece = 661;
constexpr auto kCraft = "/game/item/makeItem_new";
constexpr auto kStatus = "/game/item/getCollectionListUser";
constexpr auto kClaim = "/game/item/getCollectionRewardUser";

// Gives a design with just what it takes, and returns its price.
int giveRecipe(Context& c, int id) {
    giveItems(c, id, 1);
    // The row is used without a check, so the number must be that of a design in the table.
    const standin::Row& design = *c.tables["ItemDesign"].find({{"d_item_idx", id}});
    // Stops at the first empty material slot, so the slots have to be filled from 1 without gaps.
    for (int place = 1; design.integer(fmt::format("d_material{}", place)) != 0; ++place) {
        giveItems(c, design.integer(fmt::format("d_material{}", place)),
                  design.integer(fmt::format("d_material{}_num", place)));
    }
    // The gold is not handed out here. The caller gets the price and can set the account to that
    // sum, or to one less.
    return design.integer("d_gold");
}

using CraftingTest = BagTest;

TEST_F(CraftingTest, CraftsWithExactlyEnoughAndEntersTheCollection) {
    loginWithBag([](Context& c) {
        c.account.gold = giveRecipe(c, kPlainDesign + 20);
        // This second design comes without materials, so it can be chosen but not crafted.
        giveItems(c, kPlainDesign, 1);
    });
    // The craft without materials is stopped before it reaches the server, so the refusal waits
    // for design 736.
    server().spoil(kCraft, standin::Spoil::Refuse);
    play("open itemCreate\ntap design_716\ntap craft");
    answer(label::kNeedMat);
    play("tap design_736\ntap craft");
    answer("");
    // After a refusal the materials and the gold must still be there on both sides.
    expectStoreAgreesWithServer();

    // Back and taps during the show hurry it on without leaving the page. Back on the finished
    // card closes the card, and the design panel is still there with the used design gone.
    play(R"(tap craft
            wait node reveal_line
            back
            wait node verdict
            tap 480 320
            wait node verdict_ready
            tap verdict_ready
            wait node crafted_card
            back
            wait no node design_736
            wait node design_panel)");
    EXPECT_EQ(items().ofKind(kPlainProduct + 20).size(), 1);
    expectStoreAgreesWithServer();
    play("open collection\nwait text \"7 / 14\"");
}

TEST_F(CraftingTest, OpenedFromTheBagItLeadsBackThere) {
    loginWithBag([](Context& c) { giveItems(c, kPlainDesign, 1); });
    // Both ways out, the back key and the close button, must lead to the bag.
    for (const char* leave : {"back", "tap button_close"}) {
        driver().open("inventory2");
        tapItem(kPlainDesign);
        play(fmt::format("tap craft\nwait page itemCreate\n{}\nwait page inventory2", leave));
    }
}

TEST_F(CraftingTest, EveryMaterialIsFoundWhereItsCardLeads) {
    using Place = MaterialOrigin::Place;
    server().withAccount([](Context& c) {
        const auto finds = [](const standin::Spoils& spoils, int id) {
            return std::ranges::count(spoils.items, id, &standin::OwnedItem::id) > 0;
        };
        std::set<int> wonInTower;
        // What a floor gives is rolled, so the finds of 20 floors are gathered once, before any
        // material is asked about.
        for (int floor = 1; floor <= 20; ++floor) {
            for (const standin::OwnedItem& item : rollTowerSpoils(c, floor).items) {
                wonInTower.insert(item.id);
            }
        }
        const auto isThere = [&](int id) {
            const MaterialOrigin origin = materialOrigin(id);
            switch (origin.place) {
                case Place::Chapter:
                    // The chapter's last stage is rolled, and the material has to be among its
                    // spoils.
                    return finds(rollStageSpoils(c, origin.chapter, standin::kStagesPerChapter),
                                 id);
                case Place::HeroTower:
                    return wonInTower.contains(id);
                case Place::Ruins:
                    return c.tables["NineInfo"].find({{"reward_drop_item1", id}}) != nullptr;
                case Place::Shop:
                    return true;  // As for all of them, see below.
                case Place::Equipment:
                    return c.tables["Item"].at(id).integer("item_type") == 1;
                case Place::Unknown:
                    // A material without a known origin falls through to false and fails the test.
                    break;
            }
            return false;
        };
        for (const standin::Row& design : c.tables["ItemDesign"]) {
            for (int place = 1; place <= 4; ++place) {
                const int id = design.integer(fmt::format("d_material{}", place));
                if (id != 0) {
                    EXPECT_TRUE(isThere(id)) << id;
                    // Whatever its origin, a material that is not equipment must also be for sale
                    // in the shop.
                    EXPECT_TRUE(materialOrigin(id).place == Place::Equipment ||
                                c.tables["ShopProduct"].find({{"s_item_id", id}}))
                        << id;
                }
            }
        }
    });
}

TEST_F(CraftingTest, NeedsGoldAndRoom) {
    loginWithBag([](Context& c) {
        // One gold short, with a bag of two slots that the design and its materials fill. The lack
        // of gold is reported first, and the lack of room after it.
        c.account.gold = giveRecipe(c, kPlainDesign) - 1;
        c.account.p_inventory = 2;
    });
    play("open itemCreate\ntap craft");
    answer(label::kNotEnoughGoldArr[0], "button_cancel");
    // Adds the last coin on the client alone. The server does not mind, because the full bag stops
    // the craft before a request is sent.
    game().data.player.edit([](Personal& player) { ++player.p_gold; });
    driver().tap("craft");
    answer(label::kInvenFull);
    EXPECT_EQ(server().requestCount(kCraft), 0);
}

TEST_F(CraftingTest, UsesUpThePickedPieceAndLosesNothingWhenTheShowIsCutShort) {
    loginWithBag([](Context& c) {
        // Gives a second piece, worn by the last hero, beside the loose one that comes with the
        // recipe.
        standin::OwnedItem worn = standin::rollItem(c, kPiece);
        worn.unit_index = c.account.heroes.back().unit_idx;
        standin::giveItem(c, worn);
        giveRecipe(c, kPieceDesign);
    });
    play("open itemCreate\ntap craft\nwait node piece_panel");
    // Nothing has been picked yet, so there must be no button to confirm a choice.
    EXPECT_FALSE(driver().showsNode("select"));
    play("tap pieces/cell_2\ntap select");
    answer("used up");
    driver().waitNode("forging_show");
    game().navigation.goHome();
    // Twenty seconds give a show that was not ended properly time to turn up on the home page.
    play("wait page base\nwait 20000");
    EXPECT_FALSE(driver().showsNode("forging_show"));
    EXPECT_EQ(items().ofKind(kPiece).size(), 1);
    // One piece is left and the bag holds one item, the product. So the loose piece was used and
    // the worn one stayed with its hero.
    EXPECT_EQ(items().bagCount(), 1);
    expectStoreAgreesWithServer();
}

TEST_F(CraftingTest, AnEpicCraftIsAnnouncedInTheChat) {
    loginWithBag([](Context& c) { giveRecipe(c, kEpicDesign); });
    play("open itemCreate\ntap craft\nwait node verdict_ready\ntap verdict_ready");
    const auto& chat = game().chat.chatStack();
    // Searches anew at each call, since an iterator kept from before could become invalid when a
    // message is added.
    const auto notice = [&] {
        return std::ranges::find(chat, ChatType::Craft, &ChatMessage::type);
    };
    driver().waitUntil("the notice", [&] { return notice() != chat.end(); });
    EXPECT_EQ(notice()->itemName, inBag(kEpicProduct).name);
    EXPECT_EQ(notice()->itemClass, codeOf(ItemClass::Violet));
}

TEST(CraftReply, KeepsTheChatsNumberInEveryForm) {
    const Json record = Json::object({{"idx", 1}, {"id", 3}, {"item_num", 1}, {"item_id", "7"}});
    // The same record comes bare, in a list, and in an object under the key 0. All three must give
    // one item, with the text "7" read as the number 7.
    for (const Json& made : {record, Json::list({record}), Json::object({{"0", record}})}) {
        const auto reply = fromJson<CraftReply>(Json::object({{"makeItem", made}}));
        ASSERT_EQ(reply.makeItem.size(), 1U) << made;
        EXPECT_EQ(reply.makeItem[0].item_id, 7) << made;
    }
}

TEST_F(CraftingTest, LeadsBackToTheInventoryThatOpenedIt) {
    loginWithBag([](Context& c) {
        giveItems(c, kPlainDesign, 1);
        giveItems(c, kPlainDesign + 1, 1);
    });
    driver().open("inventory2");
    // Taps the second of two designs, so a page that simply showed the first one would name
    // another product.
    tapItem(kPlainDesign + 1);
    play("tap craft\nwait page itemCreate");
    EXPECT_EQ(driver().textOf("product"), "Oakheart Sword");
    play("tap button_close\nwait page inventory2");
}

TEST_F(CraftingTest, AGuidedCraftGoesFromTheButtonToTheCardToTheWayOut) {
    loginWithBag([](Context& c) { giveRecipe(c, kPlainDesign); });
    constexpr int kStep = 19;
    StoreTable& pages = game().data.store().tutorial;
    // Clears the step's own pages first, so that the three added below are the whole of it, in the
    // order in which they are added.
    pages.remove({{"t_num", kStep}});
    for (const char* target : {"button_make", "makecomplete_button", "close_button"}) {
        pages.dbinsert(toJson(TutorialPage{.t_type = TutorialPageType::ForcedTap,
                                           .t_area = codeOf(TutorialArea::Crafting),
                                           .t_img = 1,
                                           .t_img_type = 1,
                                           .t_target = target,
                                           .t_num = kStep}));
    }
    // The first craft fails, and the guide must not move on from the button until one succeeds.
    server().spoil(kCraft, standin::Spoil::Refuse);
    play("open itemCreate\nwait node tutorial_page\ntap craft");
    answer("");
    EXPECT_TRUE(driver().showsNode("tutorial_page")) << "it still points at the button";
    play("tap craft\nwait node verdict_ready\ntap verdict_ready\nwait 500");
    EXPECT_TRUE(driver().showsNode("tutorial_page"));
    play("tap crafted_card/button_ok\nwait 500");
    EXPECT_TRUE(driver().showsNode("tutorial_page"));
    play("tap button_close\nwait page base");
    // The step counts as done after the last of the three taps, the one that closes the page.
    EXPECT_TRUE(game().data.guidance.isStepDone(kStep));
}

using CollectionTest = BagTest;

TEST_F(CollectionTest, ARefusedClaimCanBeTriedAgainAndAPaidOneStaysPaid) {
    login();
    const auto rubies = personal().p_ruby;
    // Meets the first claim. The button has to remain, so that the second tap can earn the 30
    // rubies.
    server().spoil(kClaim, standin::Spoil::Refuse);
    play("open collection\ntap claim");
    answer("");
    play("tap claim\nwait text \"earned 30 rubies\"\ntap ok");
    EXPECT_THAT(server().lastRequest(kClaim), testing::StartsWith("bGroup=1&sGroup=1&price=30&"));
    EXPECT_EQ(personal().p_ruby, rubies + 30);
    // Goes to another list and back, so the cells are drawn again and the paid mark has to come
    // from the stored status.
    play("tap collection_btn3\ntap collection_btn1\nwait node cell_1/paid");
    EXPECT_FALSE(driver().showsNode("claim"));
    expectStoreAgreesWithServer();
}

TEST_F(CollectionTest, ARefusedStatusShowsAnEmptyBookAndADragOpensNothing) {
    login();
    server().spoil(kStatus, standin::Spoil::Refuse);
    driver().open("collection");
    answer("");
    EXPECT_EQ(driver().textOf("cell_1/count"), "0 / 14");
    // A drag of 20 upwards must not count as a tap on the entry under it.
    play("drag 132 340 132 320\nwait 500\ntap 480 215\nwait 300");
    EXPECT_FALSE(driver().showsNode("design_popup"));
    // The designs can still be looked up without a status. Back then closes the popup and leaves
    // the book open.
    play(
        "tap entry_2\nwait text \"Oakheart Sword\"\nwait node part_4\nback\nwait no node "
        "design_popup");
    EXPECT_EQ(driver().page(), "collection");
}

}  // namespace
}  // namespace brimhold::items
