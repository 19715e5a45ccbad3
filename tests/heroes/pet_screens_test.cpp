/*
 * Plays the dragon nest, enhancement, fusion, compendium and summoning screens from the taps to
 * the stored data. A fixture puts chosen pets on the account before login; refused or rewritten
 * replies then bring about the outcomes that a test needs. Several tests edit only the client's
 * data or only the server's account, to see which side decides and how the screen copes when the
 * two differ. Most successful paths close with a restart that must find the same possessions.
 */
#include "common/flows/war_map.h"
#include "engine/engine.h"
#include "heroes/pet/rules.h"
#include "shell/chat/chat.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/home.h"
#include "shell/top_bar/top_bar.h"
#include "standin/game/war/war.h"
#include "tests/heroes/hall_test.h"

namespace brimhold::heroes {
namespace {

using standin::Context;
using standin::OwnedPet;
using testing::HasSubstr;

// Kinds of one, four and six stars.
constexpr int kEmber = 1;
constexpr int kDusk = 11;
constexpr int kSolaris = 47;

// A pet at the top level and the top upgrade, as fusion demands of both partners.
OwnedPet grown(int up_index, int kind) {
    return {
        .up_index = up_index, .pet_index = kind, .pet_lv = kTopPetLevel, .upgrade = kTopPetUpgrade};
}

// Numbers run from 1, so the node pet_3 belongs to the pet with up_index 3.
std::vector<OwnedPet> litter(int size) {
    std::vector<OwnedPet> pets;
    for (int up_index = 1; up_index <= size; ++up_index) {
        pets.push_back({.up_index = up_index, .pet_index = kEmber});
    }
    return pets;
}

// Opens overlays above petPosition with a nest of 16 slots, which is why the counters in these
// tests read "/16" until the nest grows.
class PetScreens : public HallTest {
protected:
    void visitWith(const std::string& overlay, const std::vector<OwnedPet>& pets,
                   const Edit& edit = {}) {
        visit("petPosition", overlay, [&](Context& c) {
            c.account.pets = pets;
            c.account.nest_slot = 16;
            // Runs last, so a test can override the pets and the slots set above.
            if (edit) {
                edit(c);
            }
        });
    }

    // Closes the message with the back key, so a question is not confirmed by accident. The
    // selection on the screen stays as it was, and the following script builds on it.
    void expectMessage(std::string_view script, const std::string& part) {
        play(script);
        EXPECT_THAT(driver().textOf("message"), HasSubstr(part));
        driver().back();
    }
};

TEST_F(PetScreens, MarkedPetsGoOnlyWhenTheServerHasBoughtThem) {
    std::vector<OwnedPet> pets = litter(4);
    // Pet 4 belongs to the arena party and pet 2, below, to the ordinary one. Both kinds of
    // membership must protect a pet from sale.
    pets[3].is_arena = 1;
    visitWith("petInven", pets);
    Party party = data().formations.party();
    party.pet = 2;
    data().formations.setParty(party);

    expectMessage("tap select_sell_btn01\ntap sell_marked", "Mark the dragons");
    // Taps toggle the marks, and these carry over between the scripts. Here 1 and 4 are marked;
    // the next line swaps 4 for 2, and the one after swaps 2 for 3, so that 1 and 3 are finally
    // offered for sale.
    expectMessage("tap pet_1\ntap pet_4\ntap sell_marked", "out of your party");
    expectMessage("tap pet_4\ntap pet_2\ntap sell_marked", "out of your party");
    expectRefusalChangesNothing("/game/pet/sell",
                                "tap pet_2\ntap pet_3\ntap sell_marked\ntap button_ok");
    // A reply that lacks the error field must still count as a success.
    server().rewrite("/game/pet/sell", [](Json& reply) { reply.erase("error"); });
    driver().tap("sell_marked");
    agree();
    // The request names pet 3 before pet 1, although 1 was marked first.
    EXPECT_THAT(server().lastRequest("/game/pet/sell"), testing::ContainsRegex(R"("3","1")"));
    EXPECT_EQ(driver().textOf("pet_count"), "2 /16");
    expectSameAfterRestart();
}

TEST_F(PetScreens, ADragonThatGuardsACastleIsNeitherSoldNorUsedUp) {
    visitWith("petInven", {grown(1, kDusk), grown(2, kDusk + 1)}, [](Context& c) {
        standin::foundMainCastle(c);
        // Pet 1 is made the guard on the server's side before login.
        standin::ownCastles(c).front()->up_idx = 1;
    });
    // Before the war has been seen, only the server knows.
    play("tap pet_1\ntap sell\nwait text \"an enhanced dragon\"\ntap button_ok");
    driver().settle();
    // The client has let the sale through, so this refusal comes from the server, and both pets
    // must remain.
    EXPECT_THAT(driver().textOf("message"), HasSubstr("guards one of your castles"));
    agree();
    EXPECT_EQ(data().pets.count(), 2);

    Scope scope(engine().clock);
    // Fetches the war's data, from which the client learns about the guard. From now on it refuses
    // by itself, and the count of sale requests stays the same.
    requestWarEntry(game(), scope, {});
    driver().settle();
    const int sales = server().requestCount("/game/pet/sell");
    expectMessage("tap sell", "and castles");
    expectMessage("tap fuse", "and castles");
    EXPECT_EQ(server().requestCount("/game/pet/sell"), sales);

    server().withAccount([](Context& c) { standin::ownCastles(c).front()->up_idx = 0; });
    // The castle was freed on the server alone, so the client needs the war's data again before it
    // allows the sale.
    requestWarEntry(game(), scope, {});
    driver().settle();
    play("back\nopen petInven\ntap pet_1\ntap sell\ntap button_ok");
    driver().settle();
    EXPECT_EQ(data().pets.count(), 1);
}

TEST_F(PetScreens, TheBackKeyLeadsHomeAfterTheLastPetIsSoldAndTheNestClosed) {
    visitWith("petInven", litter(1));
    // Selling the last pet leaves an empty nest open. After closing it, one back key must lead
    // from petPosition to the home page and not to a screen already closed.
    play(
        "tap sell\ntap button_ok\nwait text \"Your nest is empty\"\ntap button_close\nwait page "
        "petPosition\nback\nwait 1000");
    EXPECT_EQ(driver().page(), "base");
}

TEST_F(PetScreens, AnOverfullNestShowsEveryPetAndItsExtensionNeedsMoreThanThePrice) {
    // 17 pets in 16 slots are shown in whole rows, as 20 places. The server's account holds 11
    // rubies throughout; the edits below change the client's balance only.
    visitWith("petInven", litter(17), [](Context& c) { c.account.ruby = 11; });
    EXPECT_EQ(driver().textOf("pet_count"), "17 /20");
    constexpr auto kAsk =
        "drag 670 520 670 160\nwait 1000\ntap inven_lock\nwait text \"cost 10 rubies\"\ntap "
        "button_ok";
    // Exactly the price is not enough: with 10 rubies the client refuses a cost of 10, and with 11
    // it goes ahead.
    data().player.edit([](Personal& player) { player.p_ruby = 10; });
    expectMessage(kAsk, "enough rubies");
    data().player.edit([](Personal& player) { player.p_ruby = 11; });
    play(kAsk);
    driver().settle();
    EXPECT_EQ(data().player->nest_slot, 20);
    expectSameAfterRestart();
}

TEST_F(PetScreens, AnEnhancementKeepsItsBaseUntilItReachesTheTop) {
    // The base starts two steps below the top, so the first material lifts it to +4 and the second
    // to +5.
    std::vector<OwnedPet> pets{{.up_index = 1, .pet_index = kEmber, .upgrade = 3},
                               {.up_index = 2, .pet_index = kDusk},
                               {.up_index = 3, .pet_index = kDusk},
                               {.up_index = 4, .pet_index = kDusk, .is_arena = 1}};
    visitWith("petInven", pets);
    play("tap pet_1\ntap enhance\nwait page petUpgrade");
    // The base has left the grid for its slot, so three of the four pets are counted.
    EXPECT_EQ(driver().textOf("pet_count"), "3 /16");
    expectMessage("tap pet_grid/pet_4", "out of your party");
    expectRefusalChangesNothing("/game/pet/enhance",
                                "tap pet_grid/pet_2\ntap enhance\ntap button_ok");

    // The material chosen before the refusal is still in place, so enhance can be tapped at once.
    // The back key must not bring back the top bar while the show runs.
    play("tap enhance\ntap button_ok\nwait node enhance_show\nback");
    EXPECT_FALSE(game().topBar.isShown());
    waitUntilGone("enhance_show");
    EXPECT_TRUE(game().topBar.isShown());
    EXPECT_THAT(driver().textOf("base_slot"), HasSubstr("+4"));

    play(
        "tap pet_grid/pet_3\ntap enhance\ntap button_ok\nwait node enhance_show\nwait no node "
        "enhance_show");
    // At the top upgrade the base slot empties itself. The pet returns to the grid, where choosing
    // it again is refused.
    EXPECT_TRUE(driver().showsNode("base_slot/hint"));
    expectMessage("tap pet_grid/pet_1", "fully enhanced");
    play("tap button_close\nwait page petInven");
    expectSameAfterRestart();
}

TEST_F(PetScreens, AFailedEnhancementTakesTheMaterialAndEarnsPoints) {
    visitWith("petUpgrade", litter(2), [](Context& c) { c.account.gold = 1001; });
    server().rewrite("/game/pet/enhance", [](Json& reply) {
        // The numbers arrive as strings and must still be read as numbers. An unchanged upgrade is
        // what makes this a failure.
        reply.set("pet", Json::object({{"upgrade", "0"}, {"e_point", "7"}}));
    });
    // Only the client's gold is lowered. 1000 is refused and 1001 is enough, and the chosen pair
    // survives the message, so the second attempt needs no new choice.
    data().player.edit([](Personal& player) { player.p_gold = 1000; });
    expectMessage("tap pet_1\ntap choose\ntap pet_grid/pet_2\ntap enhance\ntap button_ok",
                  "enough gold");
    data().player.edit([](Personal& player) { player.p_gold = 1001; });

    play("tap enhance\ntap button_ok\nwait node text_reinforce_fail");
    waitUntilGone("enhance_show");
    EXPECT_EQ(driver().textOf("points"), "7");
    // The material is used up and the base sits in its slot, so nothing is left to count in the
    // grid.
    EXPECT_EQ(driver().textOf("pet_count"), "0 /16");
    EXPECT_EQ(data().pets.find(1).value().upgrade, 0);
}

TEST_F(PetScreens, FusionTakesTwoFullyGrownPetsOfOneClass) {
    visitWith("petCompose", {grown(1, kDusk),
                             grown(2, kDusk + 1),
                             grown(3, kEmber),
                             grown(4, kSolaris),
                             {.up_index = 5, .pet_index = kDusk}});
    // Pet 4 already has six stars and cannot rise further; pet 5 has the right class but is not
    // grown.
    expectMessage("tap pet_4\ntap choose", "most stars");
    expectMessage("tap pet_5\ntap choose", "Only dragons of level 30");
    play("tap pet_1\ntap choose");
    // With pet 1 in the first slot, pet 2 is the one partner left: 3 and 4 are of other classes,
    // and 5 is not grown.
    EXPECT_EQ(driver().textOf("pet_count"), "1 /16");
    // Tapping the pet in the first slot takes back the second choice. Pet 2 is then in the grid
    // again, from where the next script picks it anew.
    play("tap pet_grid/pet_2\ntap first_slot/pet_1");
    EXPECT_TRUE(driver().showsNode("second_slot/hint"));
    expectRefusalChangesNothing("/game/pet/fusion", "tap pet_grid/pet_2\ntap fuse\ntap button_ok");

    play("tap fuse\ntap button_ok\nwait node fusion_show\nback\nwait node new_pet\nback");
    // Two of five pets are used up and one is born, which makes 4. It is the last in the list and
    // has one star more than its parents.
    EXPECT_EQ(driver().textOf("pet_count"), "4 /16");
    EXPECT_EQ(data().pets.all().back().pet_class, 5);
    expectSameAfterRestart();
}

TEST_F(PetScreens, FusionLeadsBackToTheNestThatOpenedIt) {
    visitWith("petInven", {grown(1, kDusk)});
    // Both ways out, the back key and the close button, must lead to the nest and not to the page
    // beneath it.
    play("tap fuse\nwait page petCompose\nback\nwait page petInven");
    play("tap fuse\nwait page petCompose\ntap button_close\nwait page petInven");
}

TEST_F(PetScreens, TheCompendiumPaysOnceAndShowsWhatReallyCame) {
    visitWith("petBook", {},
              [](Context& c) { c.account.petBook = {{.pet_index = kEmber, .max_yn = 1}}; });
    expectRefusalChangesNothing("/game/pet/book_reward", "tap kind_1/reward");
    // The rubies rise on the server without the client's knowledge. The popup shows the whole rise
    // in the balance: these 40 and the 3 of the reward make 43.
    server().withAccount([](Context& c) { c.account.ruby += 40; });
    play("tap kind_1/reward\nwait node reward_popup");
    EXPECT_THAT(driver().textOf("reward_popup"), testing::EndsWith(" 43"));
    play(
        "back\nwait node kind_1/icon_crown\ntap kind_1/portrait\nwait text \"Ember Lv. 30 "
        "(+5)\"\ntap close\nback\nwait page petPosition");
    expectSameAfterRestart();
}

TEST_F(PetScreens, TicketsAreCountedDownOnlyWhenEggsHatch) {
    visitWith("petGacha", litter(6));
    expectMessage("tap offer_2/batch/ticket\ntap button_ok", "not enough");
    // A refused draw must leave the 12 tickets of offer 1. The successful one takes ten and leaves
    // 2.
    expectRefusalChangesNothing("/game/pet/gachaTen", "tap offer_1/batch/ticket\ntap button_ok");
    EXPECT_EQ(driver().textOf("tickets_1"), "12");

    play(
        "tap offer_1/batch/ticket\nwait text \"Ticket x10\"\ntap button_ok\n"
        "wait node hatch_show\nback\nwait node new_pets\ntap close");
    EXPECT_EQ(driver().textOf("tickets_1"), "2");
    EXPECT_EQ(data().pets.count(), 16);
    // Six pets and ten hatched ones fill the 16 slots exactly, so there is no room even for a
    // single egg.
    expectMessage("tap offer_1/single/buy\ntap button_ok", "not enough room");
    expectSameAfterRestart();
}

TEST_F(PetScreens, OnlyPetsOfFiveStarsAndMoreAreAnnouncedInTheChat) {
    visitWith("petGacha", {});
    // The notices travel through the chat, so the draw has to wait until the client has entered
    // it.
    driver().waitUntil("the chat", [this] { return game().chat.entered(); });
    server().rewrite("/game/pet/gachaTen", [](Json& reply) {
        Json pets = Json::list();
        for (const int stars : {4, 5, 6}) {
            // Takes the pets at positions 4, 5 and 6 of the batch and gives them that many stars.
            // The reply then holds three pets, of which the first must stay unannounced.
            pets.push(Json(reply["reward_pet"][stars]).set("pet_class", stars));
        }
        reply.set("reward_pet", pets);
    });
    std::vector<int> announced;
    // Declared after `announced`, so it is destroyed before the vector that the handler writes to.
    Scope listening(engine().clock);
    game().chat.onMessage.connect(listening, [&](const ChatMessage& message) {
        if (message.announcesPet) {
            announced.push_back(message.pet_class);
        }
    });
    play("tap offer_1/batch/buy\ntap button_ok");
    driver().waitUntil("the notices", [&] { return announced.size() >= 2; });
    EXPECT_THAT(announced, testing::ElementsAre(5, 6));
}

TEST_F(PetScreens, LeavingWhileAnEggHatchesLosesNothing) {
    visitWith("petGacha", {}, [](Context& c) {
        // With an empty book and no pets, the new pet and the single entry checked below can come
        // only from this egg.
        c.account.petBook.clear();
        c.account.ruby = 50;
    });
    play("tap offer_2/single/buy\ntap button_ok\nwait node hatch_show");
    // Cuts the show short after the purchase. The pet and its entry in the book must be stored
    // regardless of whether the show reaches its end.
    game().navigation.movePage(route::Base{}, fade(100));
    play("wait page base\nwait 5000");
    EXPECT_TRUE(data().pets.anyNew());
    EXPECT_EQ(data().pets.book().size(), 1);
    expectSameAfterRestart();
}

TEST_F(PetScreens, AnEggWithNonsenseInItLeavesAWayOn) {
    visitWith("petGacha", {});
    // A bare number, an empty list, and a pet of an unknown kind with a negative class. Each round
    // begins with the same taps, so the screen must be usable again after each message.
    for (const Json& nonsense :
         {Json(7), Json::list(), Json::object({{"pet_index", 9999}, {"pet_class", -3}})}) {
        server().rewrite("/game/pet/gachaTen",
                         [&](Json& reply) { reply.set("reward_pet", nonsense); });
        play(
            "tap offer_1/batch/buy\ntap button_ok\nwait text \"could not be understood\"\ntap "
            "button_ok");
        // The rewrite alters the reply and not the account, so the server's nest is emptied before
        // the next round.
        server().withAccount([](Context& c) { c.account.pets.clear(); });
    }
    EXPECT_EQ(data().pets.count(), 0);
}

}  // namespace
}  // namespace brimhold::heroes
