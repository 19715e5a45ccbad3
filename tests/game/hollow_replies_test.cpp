// A reply that brings nothing has granted nothing, whatever was asked for. One that brings the
// least that an honest server may send has granted it all.
#include <gmock/gmock.h>

#include "battle/api.h"
#include "common/items/stack_sale.h"
#include "conquest/castle/api.h"
#include "engine/engine.h"
#include "formation/api.h"
#include "heroes/hero/api.h"
#include "heroes/pet/api.h"
#include "home/api.h"
#include "items/collection/api.h"
#include "items/crafting/api.h"
#include "items/draw/api.h"
#include "items/inventory/api.h"
#include "items/workbench/api.h"
#include "lobbies/api.h"
#include "shell/popups/popups.h"
#include "shop/api.h"
#include "social/exploration/api.h"
#include "social/friends/api.h"
#include "tests/game/holdings.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

using Send = std::function<void(Game&, Scope&, Handler<>)>;

// One request as a page would send it. The path must be the one that send() really asks for,
// because the tests use it to choose which reply to replace. With consentIsEnough, a bare
// {"error": false} already counts as a grant, so only the empty reply is hollow for that request.
struct Asked {
    std::string path;
    Send send;
    bool consentIsEnough = false;
};

// The arguments are looked up when a request is sent, not when this table is built, so the player
// must be logged in and own the heroes, items and pets that are picked. Where a path stands twice,
// the order matters, since the second test takes the last such row.
const std::vector<Asked> kRequests{
    {"/game/hero/heroEmploy",
     [](Game& game, Scope& scope, auto then) {
         heroes::api::heroEmploy(game, scope, game.data.specs.specUnitInfo().front(),
                                 heroes::HireOffer::Normal, then);
     }},
    {"/game/heroUpgrade/unitUp",
     [](Game& game, Scope& scope, auto then) { heroes::api::unitUp(game, scope, 1, then); }},
    {"/game/hero/setSkillUp",
     [](Game& game, Scope& scope, auto then) {
         // The first hero is passed with skill index 0, so the player needs at least one hero.
         heroes::api::setSkillUp(game, scope, game.data.heroes.all().front(), 0, then);
     }},
    {"/game/pet/sell",
     [](Game& game, Scope& scope, auto then) {
         // For a single pet, a bare consent must not count as a grant, so this row is tried with
         // both hollow replies.
         heroes::api::sellPets(game, scope, {game.data.pets.all().front().up_index}, then);
     }},
    {"/game/pet/sell",
     [](Game& game, Scope& scope, auto then) {
         // Two pets are sold here, and for this form a bare consent does grant the sale. The
         // player must own at least two, as both are taken by index.
         const std::vector<Pet> pets = game.data.pets.all();
         heroes::api::sellPets(game, scope, {pets[0].up_index, pets[1].up_index}, then);
     },
     true},
    {"/game/pet/extend_slot",
     [](Game& game, Scope& scope, auto then) { heroes::api::extendNest(game, scope, then); }},
    {"/game/pet/enhance",
     [](Game& game, Scope& scope, auto then) {
         // The two pets must be different ones, so the player needs at least two of them whenever
         // this is sent.
         const std::vector<Pet> pets = game.data.pets.all();
         heroes::api::enhancePet(game, scope, pets[0].up_index, pets[1].up_index, then);
     }},
    {"/game/pet/fusion",
     [](Game& game, Scope& scope, auto then) {
         const std::vector<Pet> pets = game.data.pets.all();
         heroes::api::fusePets(game, scope, pets[0].up_index, pets[1].up_index, then);
     }},
    {"/game/pet/book_reward",
     [](Game& game, Scope& scope, auto then) {
         heroes::api::claimBookReward(game, scope, 1, then);
     }},
    {"/game/pet/gacha",
     [](Game& game, Scope& scope, auto then) {
         heroes::api::summonPets(game, scope, game.data.specs.getPetGacha().front(), {}, then);
     }},
    {"/game/item/getCollectionRewardUser",
     [](Game& game, Scope& scope, auto then) {
         items::api::claimCollectionReward(
             game, scope, items::collectionGroup(items::CollectionList::Rare, 1), then);
     }},
    {"/game/item/makeItem_new",
     [](Game& game, Scope& scope, auto then) { items::api::makeItem(game, scope, 1, {}, then); }},
    {"/game/item/gachaShop_ch",
     [](Game& game, Scope& scope, auto then) { items::api::drawOne(game, scope, 1, then); }},
    {"/game/item/gachaShop_ch_ten",
     [](Game& game, Scope& scope, auto then) { items::api::drawTen(game, scope, 1, then); }},
    {"/game/main/inventoryExtend",
     [](Game& game, Scope& scope, auto then) { items::api::extendInventory(game, scope, then); }},
    {"/game/item/changeLuckback",
     [](Game& game, Scope& scope, auto then) { items::api::exchangeItem(game, scope, 1, then); }},
    {"/game/item/upgradeItem_new",
     [](Game& game, Scope& scope, auto then) {
         items::api::upgradeItem(game, scope, 1, false, then);
     }},
    {"/game/item/itemDismantle_new",
     [](Game& game, Scope& scope, auto then) {
         // Read anew at each sending, so once this item is dismantled, a later row that takes the
         // first item gets another one.
         items::api::itemDismantle(game, scope, game.data.items.all().front().idx, then);
     }},
    {"/game/item/jewelEnhance_new",
     [](Game& game, Scope& scope, auto then) {
         items::api::jewelEnhance(game, scope, 1, {}, then);
     }},
    {"/game/item/item_sell",
     [](Game& game, Scope& scope, auto then) {
         // The whole inventory is offered, so a sale wrongly taken as granted would show up in the
         // comparison of holdings.
         items::api::sellWhole(game, scope, game.data.items.all(), then);
     }},
    {"/game/item/buyItemShop_new",
     [](Game& game, Scope& scope, auto then) { shop::api::buyItemShop(game, scope, 1, 1, then); }},
    {"/game/item/gachaShop_new",
     [](Game& game, Scope& scope, auto then) {
         shop::api::gachaShop(game, scope, shop::DrawKind::Gold, shop::Draws::One, then);
     }},
    {"/game/item/gachaShopFame",
     [](Game& game, Scope& scope, auto then) { shop::api::rollFame(game, scope, then); }},
    {"/game/mail/getMail_new",
     [](Game& game, Scope& scope, auto then) { shop::api::getMail(game, scope, {}, 1, then); }},
    {"/game/main/achComplete",
     [](Game& game, Scope& scope, auto then) { shop::api::achComplete(game, scope, {}, then); }},
    {"/game/main/getDailyMissionReward",
     [](Game& game, Scope& scope, auto then) {
         shop::api::getDailyMissionReward(game, scope, 1, then);
     }},
    {"/game/item/monthBuffReward",
     [](Game& game, Scope& scope, auto then) { shop::api::monthBuffReward(game, scope, then); }},
    {"/game/inquiry/goInquiry",
     [](Game& game, Scope& scope, auto then) { social::api::goInquiry(game, scope, 1, 1, then); }},
    {"/game/inquiry/compensation_new",
     [](Game& game, Scope& scope, auto then) { social::api::compensation(game, scope, 1, then); }},
    {"/game/inquiry/levelUp",
     [](Game& game, Scope& scope, auto then) { social::api::levelUp(game, scope, then); }},
    {"/game/friend/deleteFriend",
     [](Game& game, Scope& scope, auto then) { social::api::deleteFriend(game, scope, 1, then); }},
    {"/game/arena/legend_box_new",
     [](Game& game, Scope& scope, auto then) { home::api::legendBox(game, scope, then); }},
    {"/game/dungeon/topReset",
     [](Game& game, Scope& scope, auto then) { lobbies::api::topReset(game, scope, 1, then); }},
    {"/game/battle/normalBattleSkip",
     [](Game& game, Scope& scope, auto then) {
         formation::api::sweepStage(game, scope, 1, 1, then);
     }},
    {"/game/position/upgrade",
     [](Game& game, Scope& scope, auto then) {
         formation::api::upgradeSlot(game, scope, 1, 0, then);
     }},
    {"/game/position/change",
     [](Game& game, Scope& scope, auto then) {
         formation::api::rerollFormation(game, scope, 1, {}, then);
     }},
    {"/game/position/add",
     [](Game& game, Scope& scope, auto then) {
         formation::api::addFormation(game, scope, Currency::Gold, then);
     }},
    {"/game/battle/getData_new",
     [](Game& game, Scope& scope, auto then) { battle::api::getData(game, scope, then); }},
    {"/game/dungeon/revival",
     [](Game& game, Scope& scope, auto then) { battle::api::revival(game, scope, then); }},
    {"/game/dungeon/topEnd_new",
     [](Game& game, Scope& scope, auto then) { battle::api::topEnd(game, scope, then); }},
    {"/game/nineDungeon/nineMonsterReward",
     [](Game& game, Scope& scope, auto then) {
         battle::api::nineMonsterReward(game, scope, 1, {}, then);
     }},
    {"/game/arena/battleEnd",
     [](Game& game, Scope& scope, auto then) { battle::api::battleEnd(game, scope, true, then); }},
    {"/game/item/item_sell_new",
     [](Game& game, Scope& scope, auto then) {
         // One piece of the first stack is sold. The number of item lines falls only if that stack
         // held a single piece; of a stack of three, a line with two would remain.
         sellItems(game, scope, {{game.data.items.all().front().idx, 1}}, then);
     }},
    {"/game/conquer/wall_upgrade",
     [](Game& game, Scope& scope, auto then) { conquest::api::wallUpgrade(game, scope, 1, then); }},
};

// What a reply leaves out has not changed, or follows from the request.
struct LeastReply {
    // A path without a row in kRequests stops the second test, since there is nothing to send.
    std::string path;  // Of one of the requests above; where it has two, of the last.
    Json reply;
    // Checked by counting, so it covers only whole items and pets that disappear, not gold or a
    // stack that merely shrinks.
    bool spends = false;  // Whether items or pets are gone by it.
    // What has come or changed, as holdingsOf() words it.
    std::string news;
};

// Differs from the 1000 that the test sets before each row, so a purse of 7 can only come from the
// reply.
const Json kGold = Json::object({{"p_gold", 7}});
const Json kItem = Json::object({{"idx", 900'001}, {"id", 1}, {"item_num", 1}});
// The item above names neither grade nor setting, so both zeros here are what the client fills in
// for fields left out. The line must match holdingsOf() to the letter.
const std::string kNewItem = "item 900001: 1 of kind 1, grade 0, set in 0";

// The rows run one after another on the same player, so what one spends is missing for the next.
// The sale gives away two pets and the enhancement after it picks two more, so the player must
// begin with at least four. A path may stand twice when either of two replies is enough alone, as
// with getData_new.
const std::vector<LeastReply> kLeastReplies{
    {"/game/item/upgradeItem_new", Json::object({{"personal", kGold}}), false, "gold 7"},
    {"/game/item/itemDismantle_new", Json::object({{"drop", Json::list()}, {"personal", kGold}}),
     true, "gold 7"},
    {"/game/item/item_sell_new", Json::object({{"personal", kGold}}), true, "gold 7"},
    {"/game/position/change", Json::object({{"is_free", false}})},
    {"/game/pet/sell", Json::object({{"error", false}}), true},
    {"/game/pet/enhance", Json::object({{"error", false}, {"personal", kGold}}), true, "gold 7"},
    {"/game/pet/book_reward", Json::object({{"personal", kGold}}), false, "gold 7"},
    {"/game/main/getDailyMissionReward", Json::object({{"personal", kGold}}), false, "gold 7"},
    {"/game/mail/getMail_new", Json::object({{"getItem", Json::list({kItem})}}), false, kNewItem},
    {"/game/dungeon/topReset", Json::object({{"use_ap", 3}})},
    {"/game/conquer/wall_upgrade", Json::object({{"upg_ct", 60}})},
    {"/game/battle/normalBattleSkip", Json::object({{"item", kItem}}), false, kNewItem},
    {"/game/battle/getData_new", Json::object({{"item", kItem}}), false, kNewItem},
    {"/game/battle/getData_new", Json::object({{"setting", Json::object({{"clear", false}})}})},
    {"/game/dungeon/topEnd_new", Json::object({{"item", kItem}}), false, kNewItem},
    {"/game/nineDungeon/nineMonsterReward", Json::object({{"item", kItem}}), false, kNewItem},
    {"/game/arena/battleEnd", Json::object({{"rank", 12}})},
};

using HollowReplies = GameTest;

// Sends each request against an empty reply and against {"error": false}. In both cases the
// handler must stay uncalled, a popup must tell the player, and the holdings must be as they were
// at login.
TEST_F(HollowReplies, GrantNothingAndSaySo) {
    login();
    Scope scope(engine().clock);
    // Taken once for the whole loop, because no hollow reply may change anything and so the same
    // lines must hold after each row.
    const std::set<std::string> before = holdingsOf(data()).lines;
    for (const auto& [path, send, consentIsEnough] : kRequests) {
        for (const Json& hollow : {Json::object(), Json::object({{"error", false}})}) {
            // Skips only the bare consent. The empty object is still tried, so such a request is
            // tested once instead of twice.
            if (consentIsEnough && !hollow.empty()) {
                continue;
            }
            SCOPED_TRACE(path + " answered by " + hollow.dump());
            // The reply is captured by value, so the rewrite does not depend on the loop's
            // variable still being there when it runs.
            server().rewrite(path, [hollow](Json& reply) { reply = hollow; });
            bool granted = false;
            send(game(), scope, [&granted] { granted = true; });
            // The reply must have been handled before the flag is read, and before the flag, which
            // the handler refers to, goes out of scope.
            driver().settle();
            EXPECT_FALSE(granted);
            // The result tells whether there was a popup to close. Closing it also keeps it from
            // being taken for the message of the next reply.
            EXPECT_TRUE(game().popups.dismiss());
            // Asserted rather than expected, since after one wrong change each later comparison
            // with the same lines would fail as well.
            ASSERT_EQ(holdingsOf(data()).lines, before);
        }
    }
}

// Counts by the beginning of the line, so purse, heroes and "wearer of" lines are left out. Three
// items and two pets give 5, although the items alone fill six lines.
int thingsIn(const Holdings& holdings) {
    return static_cast<int>(std::ranges::count_if(holdings.lines, [](const std::string& line) {
        return line.starts_with("item ") || line.starts_with("pet ");
    }));
}

using LeastReplies = GameTest;

// Answers each request with its least reply and expects the handler to be called without a popup.
// Then it checks that things have gone only where the row says so, and that the news, if there is
// any, is among the holdings.
TEST_F(LeastReplies, OfAnHonestServerAreEnough) {
    login();
    Scope scope(engine().clock);
    for (const LeastReply& least : kLeastReplies) {
        SCOPED_TRACE(least.path + " answered by " + least.reply.dump());
        // An earlier row may have left 7 gold, and then "gold 7" would be found even if this reply
        // were ignored.
        data().player.edit([](Personal& personal) { personal.p_gold = 1000; });
        // Takes away the item that an earlier row may have brought, so that finding it afterwards
        // proves this reply. It has to happen before the count below, or the removal would look
        // like something spent by the request.
        data().items.deleteItemIdx(kItem["idx"].asInt64());
        const int before = thingsIn(holdingsOf(data()));
        // Holding a reference is enough here, because the rows are constants that outlive the
        // test.
        server().rewrite(least.path, [&least](Json& reply) { reply = least.reply; });
        bool granted = false;
        // Searches from the back, so a path with two rows yields the later one. For /game/pet/sell
        // that is the sale of two pets, the form for which the bare consent in kLeastReplies is
        // enough.
        const auto request =
            std::ranges::find(kRequests.rbegin(), kRequests.rend(), least.path, &Asked::path);
        // Must stop the test, since the iterator is dereferenced next and a mistyped path would
        // leave it at the end.
        ASSERT_NE(request, kRequests.rend());
        request->send(game(), scope, [&granted] { granted = true; });
        driver().settle();
        EXPECT_TRUE(granted);
        // A popup here would mean that the client took the reply for a failure or found something
        // lacking in it.
        EXPECT_FALSE(game().popups.dismiss());
        const Holdings after = holdingsOf(data());
        // Compares two truths, not two numbers. Going from 10 things to 8 fits a row that spends,
        // while 10 to 11, when an item arrives, fits one that does not.
        EXPECT_EQ(thingsIn(after) < before, least.spends);
        // Rows without news pass here, so for them the grant, the absence of a popup and the count
        // are the whole test. Otherwise one line must match entirely, not just in part.
        EXPECT_TRUE(least.news.empty() || after.lines.contains(least.news));
    }
}

}  // namespace
}  // namespace brimhold
