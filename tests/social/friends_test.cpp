/*
 * Tests the friends pages in both editions, the plain one and the one for the messenger, from the
 * small rules up to whole visits. Rules are called directly; the rest plays scripts against the
 * test server and counts or inspects the requests that reach it. Where an outside service takes
 * part, startWithBridge() puts a LocalBridge in its place, and answerNext() sets its next answer.
 * Several tests hinge on the order of the two sides, whether the service or the server is asked
 * first.
 */
#include <gmock/gmock.h>

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/bridge/local_bridge.h"
#include "shell/popups/popups.h"
#include "social/friends/friends_page.h"
#include "social/friends/visit.h"
#include "standin/context.h"
#include "tests/support/game_test.h"

namespace brimhold::social {
namespace {

using standin::Spoil;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

constexpr auto kLoad = "/game/friend/getRequestInfo";
constexpr auto kRequest = "/game/friend/requestFriend";
constexpr auto kSearch = "/game/friend/searchFriend";
constexpr auto kInvite = "/game/friend/setRuvozInvite";
constexpr auto kLog = "/game/friend/getRuvozInvLog";

TEST(FriendRules, PagingStopsAtBothEnds) {
    // Eleven entries at ten a page make two pages. Stepping back from the first still answers
    // true; only the step beyond the last answers false, and the last page then holds the one
    // entry left over.
    Paging paging{.limit = 10, .total = 11};
    EXPECT_TRUE(paging.turn(-1));
    EXPECT_TRUE(paging.turn(1));
    EXPECT_FALSE(paging.turn(1));
    EXPECT_EQ(paging.of(std::vector<int>(11)).size(), 1U);

    Paging empty{.limit = 10};
    // With no entries there is no second page, so the page number must stay at 0.
    empty.turn(1);
    EXPECT_EQ(empty.nowPage, 0);
}

TEST(FriendRules, AFriendsPictureNeedsConsentAndARecommendationsOnlyNoRefusal) {
    struct Case {
        std::optional<int> priv_state;
        std::string asFriend;
        std::string asRecommended;
    };
    for (const auto& [priv_state, asFriend, asRecommended] :
         {Case{1, "url", "url"}, {2, "", "url"}, {std::nullopt, "", "url"}, {0, "", ""}}) {
        const GameFriend player{.p_thumb_url = "url", .priv_state = priv_state};
        EXPECT_EQ(friendPicture(player, nullptr), asFriend);
        EXPECT_EQ(recommendedPicture(player, nullptr), asRecommended);
    }
}

TEST(FriendRules, RecommenderRewardsComeInTurn) {
    EXPECT_EQ(claimableReward(4, 0), std::nullopt);
    // The arguments are the recommenders so far and the rewards already taken. Five recommenders
    // open reward 1, and once it is taken they open nothing more. Even 99 of them give just the
    // next in turn, 4 after 3, and nothing after the fourth or for a negative count.
    EXPECT_EQ(claimableReward(5, 0), 1);
    EXPECT_EQ(claimableReward(5, 1), std::nullopt);
    EXPECT_EQ(claimableReward(99, 3), 4);
    EXPECT_EQ(claimableReward(99, 4), std::nullopt);
    EXPECT_EQ(claimableReward(99, -1), std::nullopt);
}

TEST(FriendRules, AValueTakesAPlaceholderOrGoesBetweenTheTexts) {
    // The placeholder is looked for in the texts and not in the value, so a nickname containing %s
    // comes through unchanged.
    EXPECT_EQ(joinAround("Ask ", "A%s", " now?"), "Ask A%s now?");
    EXPECT_EQ(joinAround("Ask %s ", "Al", "now?"), "Ask Al now?");
}

class FriendsTest : public GameTest {
protected:
    void startWithBridge(const std::string& page, int market) {
        // The bridge and market are set while the game is being started, before login() and before
        // a page is opened. market is captured by value.
        start({.editSettings = [market](Settings& settings) {
            settings.bridge = "local";
            settings.market = market;
        }});
        login();
        driver().open(page);
    }
    // Throws std::bad_cast when the game runs on another kind of bridge, so use it after
    // startWithBridge().
    LocalBridge& bridge() { return dynamic_cast<LocalBridge&>(game().bridge); }
    std::vector<GameFriend>& friends() { return game().session.gameFriends; }
};

TEST_F(FriendsTest, AGiftEarnsPointsAndTheButtonReturnsAfterItsCooldown) {
    play("login\nopen friends_zell");
    const auto points = game().data.player->p_s_point;
    // Shortens the cooldown only in what the client is told, so the button returns within the test
    // while the server keeps its own time.
    server().rewrite("/game/friend/sendBp", [](Json& reply) { reply.set("cooltime", "5"); });
    play("tap row_1/gift\ntap button_ok\nwait no node row_1/gift");
    EXPECT_EQ(game().data.player->p_s_point, points + 10);
    EXPECT_THAT(driver().textOf("gifts_left"), HasSubstr("19"));
    driver().wait(6000);
    EXPECT_TRUE(driver().canTap("row_1/gift"));

    // The server still counts its four hours.
    play("tap row_1/gift\ntap button_ok\nwait text \"not long ago\"");
    // The server's refusal hides the button again, and the points stay at what the first gift
    // earned.
    EXPECT_FALSE(driver().showsNode("row_1/gift"));
    EXPECT_EQ(game().data.player->p_s_point, points + 10);
}

TEST_F(FriendsTest, AGiftThatIsRefusedInWordsSaysThem) {
    login();
    // Here the error field itself carries the text, unlike replies that set a flag and put the
    // words in msg.
    server().rewrite("/game/friend/sendBp", [](Json& reply) {
        reply = Json::object({{"error", "Enough for today."}});
    });
    play("open friends_zell\ntap row_1/gift\ntap button_ok\nwait text \"Enough for today.\"");
}

TEST_F(FriendsTest, SomeSearchesAndAFullListNeedNoServer) {
    play("login\nopen friends_zell\ntap tab_3\ntap search_field");
    play("type \"IronOtter\\n\"\nwait text \"friends already\"\ntap button_ok\ntap search_field");
    play("type \"a&b=c\\n\"\nwait text \"no such player\"\ntap button_ok\ntap search_field");
    play("type \"Rowan\\n\"\nwait text \"your own nickname\"\ntap button_ok");
    // A present friend and the player's own name are answered locally, so only the middle search
    // is sent. Its & and = are escaped, or they would split the form into further fields.
    EXPECT_EQ(server().requestCount(kSearch), 1);
    EXPECT_THAT(server().lastRequest(kSearch), StartsWith("search_name=a%26b%3Dc&"));

    // Fills the client's list up to the cap with blank entries. Accepting and requesting must then
    // both stop before any request goes out.
    friends().resize(kFriendCap);
    play("tap row_1/accept\nwait text \"30 friends\"\ntap button_ok");
    play("tap row_1/request\nwait text \"30 friends\"\ntap button_ok");
    EXPECT_EQ(server().requestCount(kRequest) + server().requestCount("/game/friend/acceptRequest"),
              0);
}

TEST_F(FriendsTest, OnlyARequestThatStandsIsRemembered) {
    startWithBridge("friends_zell", market::kGoogle);
    server().spoil(kRequest, Spoil::Refuse);
    // The last tap closes the popup that reports the outcome, so the same script serves the
    // refused and the successful attempt.
    const auto ask = "tap app_friends/row_1/request\ntap button_ok\nwait 300\ntap button_ok";
    play("tap tab_3\ntap tab_ruvoz_friends_02");
    play(ask);
    // Remembering a refused request would hide the button although nobody was asked.
    EXPECT_TRUE(game().session.fr_request.empty());
    play(ask);
    play("tap tab_4\ntap tab_3\ntap tab_ruvoz_friends_02\nwait 300");
    EXPECT_FALSE(driver().showsNode("app_friends/row_1/request"));
    EXPECT_TRUE(driver().canTap("app_friends/row_2/request"));
    // The third plays the game as a friend already.
    EXPECT_FALSE(driver().showsNode("app_friends/row_3"));
}

TEST_F(FriendsTest, AFriendCanBeAskedAgainWhicheverOfTheTwoEndsTheFriendship) {
    login();
    std::vector<std::string>& asked = game().session.fr_request;
    asked = {"somebody", friends().front().p_user_id};
    play("open friends_zell\nwait node row_1");
    // Opening the page drops those who are friends by now from the asked list. If the other player
    // ends the friendship later, no old entry blocks a new request. \"somebody\" is no friend yet
    // and stays.
    EXPECT_THAT(asked, testing::ElementsAre("somebody"));

    // Puts the friend back on the list, so that the next step shows deletion clearing the entry by
    // itself.
    asked.push_back(friends().front().p_user_id);
    play("tap row_1/delete\ntap button_ok\nwait 300");
    EXPECT_THAT(asked, testing::ElementsAre("somebody"));
}

TEST_F(FriendsTest, ARefusedRewardChangesNothing) {
    play("login\nopen friends_zell\ntap tab_4");
    const int rubies = game().data.player->p_ruby;
    server().rewrite("/game/item/recomReward", [](Json& reply) {
        // The reply carries a new ruby balance next to its error; the client must not take over
        // the one when it sees the other.
        reply.set("error", true).set("msg", "Not today.").edit("personal").set("p_ruby", 1);
    });
    play("tap claim_2\nwait text \"Not today.\"");
    EXPECT_EQ(game().data.player->p_ruby, rubies);
}

TEST_F(FriendsTest, AFailedFetchCanBeRepeatedAndAnInvitationIsLogged) {
    startWithBridge("friends_zell", market::kGoogle);
    // Spoils a single fetch; the tap on the button fetches again, and the button goes once that
    // has worked.
    bridge().answerNext("getFacebookFr", 7);
    play("tap tab_1\ntap friend_b_facebook\nwait no node friend_b_facebook\ntap page_next");
    EXPECT_EQ(driver().textOf("pager"), "2 / 2");

    bridge().answerNext("zellInvate", BridgeEvent::kFailed);
    play("tap row_1/invite\ntap button_ok\nwait 200");
    // The service is asked first, and the server hears of an invitation only when it went out. A
    // failed one must not count.
    EXPECT_EQ(server().requestCount(kInvite), 0);
    play("tap row_1/invite\ntap button_ok\nwait text \"Friends invited: 20\"\ntap button_ok");
    EXPECT_THAT(server().lastRequest(kInvite), HasSubstr("&media_id=1&"));

    play("open base\nopen friends_zell\ntap tab_1\ntap page_next\nwait text \"Invite again in\"");
    EXPECT_FALSE(driver().showsNode("row_1/invite"));
    // The page was opened twice, yet the log was fetched once.
    EXPECT_EQ(server().requestCount(kLog), 1);
}

TEST_F(FriendsTest, OnTheMessengerOneLoadServesTwoTabsUntilItIsStale) {
    startWithBridge("friends", market::kMessengerGoogle);
    play("tap tab_3\ntap row_1/refuse\ntap button_ok\nwait no node row_1/refuse");
    // The load made on opening the page also serves the requests tab, and a refusal does not
    // trigger another at once.
    EXPECT_EQ(server().requestCount(kLoad), 1);
    EXPECT_EQ(driver().textOf("count_badge"), "2");
    play("tap tab_2\ntap tab_3\nwait 100");
    // Two tabs were visited but only one load was added; after 21 more seconds a single tab needs
    // a fresh one.
    EXPECT_EQ(server().requestCount(kLoad), 2);
    play("wait 21000\ntap tab_2\nwait 100");
    EXPECT_EQ(server().requestCount(kLoad), 3);
    play("back\nwait page base");
}

TEST_F(FriendsTest, OnTheMessengerAPlayerWithoutFriendsIsShownWhereToFindThem) {
    // Starts at the base, because the emptied friend list has to be in place before the friends
    // page loads. The hint must also vanish without a tap.
    startWithBridge("base", market::kMessengerGoogle);
    server().rewrite(kLoad, [](Json& reply) { reply.set("gameFriends", Json::list({})); });
    play("open friends\nwait node friend_hint\nwait no node friend_hint");
}

TEST_F(FriendsTest, ABadgeWithoutACountAsksTheServer) {
    startWithBridge("friends", market::kMessengerGoogle);
    server().rewrite("/game/friend/getRequestCount",
                     [](Json& reply) { reply.set("requestCount", 7); });
    auto& page = dynamic_cast<MessengerFriendsPage&>(*engine().pages.page());
    page.refreshRequestCount(std::nullopt);
    // Without a count the page sends a request, so let the reply arrive before reading the badge.
    driver().settle();
    EXPECT_EQ(driver().textOf("count_badge"), "7");
}

TEST_F(FriendsTest, AnAskedRecommendationStaysAskedInBothEditions) {
    startWithBridge("base", market::kMessengerGoogle);
    // Going to the other list and back shows the recommendations anew, so the missing button comes
    // from what was remembered and not just from the tap. The second row shows that other players
    // can still be asked.
    for (const std::string page : {"friends_zell", "friends"}) {
        driver().open(page);
        play(R"(tap tab_3
                tap recommended/row_1/request
                tap button_ok
                wait text "on its way"
                tap button_ok
                tap tab_ruvoz_friends_02
                wait 300
                tap tab_recommend_friends_02
                wait 300)");
        EXPECT_FALSE(driver().showsNode("recommended/row_1/request")) << page;
        EXPECT_TRUE(driver().canTap("recommended/row_2/request")) << page;
    }
}

TEST_F(FriendsTest, AMessengerMessageThatFailsSaysWhy) {
    startWithBridge("friends", market::kMessengerGoogle);
    // The gift is already made when its message fails, so its cooldown stands although the player
    // is told why the message did not arrive.
    bridge().answerNext("sendRuvozTalk", -16);
    play("tap row_1/gift\ntap button_ok\nwait text \"blocked messages\"\ntap button_ok");
    EXPECT_GT(friends().front().bp_cooltime_at, 0);

    bridge().answerNext("sendRuvozTalk", -500);
    play("tap tab_4\ntap row_1/invite\ntap button_ok\nwait text \"did not answer\"");
    // An invitation is nothing but its message, so when that fails the server is not told.
    EXPECT_EQ(server().requestCount(kInvite), 0);
}

TEST_F(FriendsTest, TheLastMilestoneBringsAHeroAndADamagedLogIsFetchedAnew) {
    startWithBridge("base", market::kMessengerGoogle);
    // One short of the milestone: the invitation below is the fortieth.
    server().withAccount(
        [](standin::Context& c) { c.account.areas.edit("friends").set("invitations", 39); });
    // The saved log has a lastUpdate but no entries. It is written after login, since its name
    // contains the player's id, and before the friends page reads it.
    game().data.files().writeJson("ruvozInviteLog:" + game().data.player->p_user_id,
                                  Json::object({{"lastUpdate", 5}}));
    const std::size_t heroes = game().data.heroes.all().size();

    play("open friends\ntap tab_4\ntap row_1/invite\ntap button_ok\nwait text \"joins you\"");
    // Sending the damaged file's lastUpdate would ask only for newer entries and leave the gap, so
    // the whole log is requested.
    EXPECT_THAT(server().lastRequest(kLog), Not(HasSubstr("lastUpdate")));
    EXPECT_EQ(game().data.heroes.all().size(), heroes + 1);
    EXPECT_TRUE(driver().showsNode("stamp_4"));

    play("tap button_ok\ntap tab_1\ntap tab_4\nwait text \"Invite again in\"");
    // With a sound log stored, the next fetch names its time again and asks only for what has
    // changed since.
    EXPECT_THAT(server().lastRequest(kLog), StartsWith("lastUpdate="));
}

}  // namespace
}  // namespace brimhold::social
