/*
 * Sends a small request to the local test server, bends the replies in many ways, and checks which
 * callbacks ran and what the player was shown. A granted reply runs store and then handle. A
 * setback runs neither: it shows its message and goes on with wayOn, unless the sender takes it
 * over. Lost replies are asked for again, and fatal ones end the game. Once scope_ has ended the
 * page's callbacks stay silent, but store still runs.
 */
#include "shell/net/net.h"

#include <gmock/gmock.h>

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/language/texts.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/session.h"
#include "shell/popups/popups.h"
#include "tests/support/game_test.h"
#include "texts/lib_net.h"

namespace brimhold {
namespace {

using standin::Spoil;
using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace words = text::lib_net;

constexpr const char* kPath = "/game/mail/setBlockState";

// The request names blockState as what the reply brings, so a false or a list in its place makes
// the reply a setback and not a grant.
struct Reply {
    std::optional<int> blockState;
    BRIMHOLD_FIELDS(blockState)
};

class NetTest : public GameTest {
protected:
    void SetUp() override {
        login();
        scope_.emplace(engine().clock);
    }

    Action note(const std::string& event) {
        return [this, event] { events_.push_back(event); };
    }

    void send(Setbacks setbacks = {}, bool light = false) {
        // The default leaves a trace too, so a test that expects empty events_ also proves that
        // wayOn did not run.
        if (!setbacks.wayOn) {
            setbacks.wayOn = note("wayOn");
        }
        game().net.send<Reply>(*scope_,
                               {.url = kPath,
                                .data = {{"block_state", true}},
                                .brings = &Reply::blockState,
                                .needsConsent = needsConsent_,
                                .store = [this](const Reply&) { note("store")(); },
                                .light = light},
                               {note("handle"), std::move(setbacks)});
        driver().step();
    }

    void answerWith(const Json& members) {
        server().rewrite(kPath, [members](Json& reply) { reply.merge(members); });
    }

    // The end of the game reaches the test as an exception from the driver. No callback may have
    // run by then, wayOn included.
    void expectOkToEndTheGame() {
        EXPECT_THROW(play("tap button_ok\nwait 100"), drive::ClientEnded);
        EXPECT_THAT(events_, IsEmpty());
    }

    std::optional<Scope> scope_;
    bool needsConsent_ = false;
    std::vector<std::string> events_;
};

TEST(Form, EncodesEachValueOnce) {
    const Form form{{"name", "a&b +%"},
                    {"n", -3},
                    {"half", 0.5},
                    {"on", true},
                    {"list", Json::list({1, "&+%"})}};
    // A second pass would turn %26 into %2526. Strings inside the list are encoded, while its
    // brackets, quotes and comma stay as they are.
    EXPECT_EQ(form.text(), R"(name=a%26b+%2B%25&n=-3&half=0%2E5&on=1&list=[1,"%26%2B%25"])");
}

TEST_F(NetTest, TheEnvelopeFollowsTheFields) {
    // The change waits through the light request, which carries neither _seq_ nor ci, travels as
    // ci with the second request and is gone from the third.
    game().data.equipmentChanges.addItemInfo({.idx = 4, .unit_index = 2});
    send({}, true);
    EXPECT_THAT(
        server().lastRequest(kPath),
        ContainsRegex("^block_state=1&user_id=[0-9]+&p_idx=[0-9]+&p_idx_hash=[^&]+"
                      "&cl_session=[0-9a-f]{40}&isGuest=0&market=4000&_build_ver_=150410001$"));
    send();
    EXPECT_THAT(server().lastRequest(kPath),
                ContainsRegex("^block_state=1&did=0&vid=0&uid=1234&user_id=[0-9]+&_build_nation_=en"
                              "&p_idx=[0-9]+&p_idx_hash=[^&]+&cl_session=[^&]+&_seq_=[0-9]+"
                              "&isGuest=0&market=4000&_build_ver_=150410001&ci=[^&]+$"));
    send();
    EXPECT_THAT(server().lastRequest(kPath), Not(HasSubstr("&ci=")));
    EXPECT_THAT(events_, ElementsAre("store", "handle", "store", "handle", "store", "handle"));
}

TEST_F(NetTest, WhatWasGrantedIsStoredWhenThePageIsGone) {
    // The first reply is lost, so the repeated request is answered after the scope has ended:
    // store runs and handle does not.
    server().spoil(kPath, Spoil::Drop);
    send();
    scope_.reset();
    driver().wait(3100);
    EXPECT_THAT(events_, ElementsAre("store"));
}

TEST_F(NetTest, ASetbackShowsItsMessageStoresNothingAndLeavesAWayOn) {
    const Json lines = Json::list({"Not", "now"});
    // A msg wins over a text in the flag itself. A flag that just says yes, be it true or "True",
    // gives the general refusal when there is no msg. A list is joined by line breaks, so "Not"
    // and "now" show as two lines.
    const std::vector<std::pair<Json, std::string>> setbacks{
        {Json::object({{"error", true}, {"msg", "Too poor"}}), "Too poor"},
        {Json::object({{"error", true}}), game().texts(words::kRefused)},
        {Json::object({{"error", "True"}}), game().texts(words::kRefused)},
        {Json::object({{"error", "Not enough rubies"}}), "Not enough rubies"},
        {Json::object({{"error", "E4"}, {"msg", "Too late"}}), "Too late"},
        {Json::object({{"_notice_", true}, {"msg", lines}}), "Not\nnow"},
        {Json::object({{"_notice_", "Closed on Monday"}}), "Closed on Monday"},
        {Json::object({{"_error_", 1}, {"msg", "Busy"}}), "Busy"},
        {Json::object({{"_error_", "E17"}}), "E17"},
        {Json::object({{"blockState", lines}}), game().texts(words::kUnexpectedReply)},
        {Json::object({{"blockState", false}, {"msg", "Not today"}}), "Not today"},
    };
    for (const auto& [members, message] : setbacks) {
        SCOPED_TRACE(members.dump());
        events_.clear();
        answerWith(members);
        send();
        EXPECT_TRUE(driver().showsText(message));
        EXPECT_THAT(events_, IsEmpty());
        driver().tap("button_ok");
        EXPECT_THAT(events_, ElementsAre("wayOn"));
    }
}

TEST_F(NetTest, WhereConsentIsNeededOnlyAnOutrightFalseGrants) {
    needsConsent_ = true;
    for (const Json& consent : {Json(false), Json(0), Json("False")}) {
        answerWith(Json::object({{"error", consent}}));
        send();
        EXPECT_THAT(std::exchange(events_, {}), ElementsAre("store", "handle")) << consent;
    }
    // Where no consent is needed, these same blanks count as no flag and the reply is granted;
    // here silence is not enough.
    for (const Json& silence : {Json(), Json(""), Json::list()}) {
        answerWith(Json::object({{"error", silence}}));
        send();
        EXPECT_TRUE(shows(words::kUnexpectedReply)) << silence;
        driver().tap("button_ok");
        EXPECT_THAT(std::exchange(events_, {}), ElementsAre("wayOn")) << silence;
    }
}

TEST_F(NetTest, AnUnknownErrorShowsNothingAndAFlaggedReplyDoesNotMoveTheSequence) {
    // An _error_ of 3 without a msg has nothing to show, so wayOn runs at once and waits for no
    // tap.
    answerWith(Json::object({{"_error_", 3}, {"_seq_", 777}}));
    send();
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_THAT(events_, ElementsAre("wayOn"));
    send();
    EXPECT_THAT(server().lastRequest(kPath), Not(HasSubstr("_seq_=777")));
}

TEST_F(NetTest, ABlankFlagIsNone) {
    for (const Json& blank : {Json(), Json(false), Json(""), Json::list()}) {
        answerWith(Json::object({{"_notice_", blank}, {"_error_", blank}, {"error", blank}}));
        send();
    }
    EXPECT_THAT(events_, ElementsAre("store", "handle", "store", "handle", "store", "handle",
                                     "store", "handle"));
}

TEST_F(NetTest, TheSenderMayTakeOverARefusalOrADamagedReply) {
    answerWith(Json::object({{"error", true}, {"msg", "Too poor"}}));
    send({.onRefused = [this](const std::string& msg) { note(msg)(); }});
    server().spoil(kPath, Spoil::ErrorPage);
    send({.onFail = note("fail")});
    EXPECT_THAT(events_, ElementsAre("Too poor", "fail"));
    EXPECT_FALSE(game().popups.isOpen());
}

TEST_F(NetTest, AWrongDigestEndsTheGame) {
    server().spoil(kPath, Spoil::Garble);
    send();
    EXPECT_TRUE(shows(words::kWrongDigest));
    expectOkToEndTheGame();
}

TEST_F(NetTest, ASignedReplyThatIsNoRecordGrantsNothing) {
    // The rewritten reply carries a fitting digest, so it passes that check and fails for not
    // being a record.
    server().rewrite(kPath, [](Json& reply) { reply = Json(false); });
    send();
    EXPECT_TRUE(shows(words::kNotJson));
    expectOkToEndTheGame();
}

TEST_F(NetTest, ADamagedReplyThatItsSenderWouldHaveTakenOverIsNotFatalOnceItIsGone) {
    // Spoils are used up in order: the first request is dropped, and its repeat, sent after the
    // scope has ended, gets the garbled reply.
    server().spoil(kPath, Spoil::Drop);
    server().spoil(kPath, Spoil::Garble);
    send({.onFail = note("fail")});
    scope_.reset();
    driver().wait(3100);
    EXPECT_EQ(server().requestCount(kPath), 2);
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_THAT(events_, IsEmpty());
}

TEST_F(NetTest, AFatalErrorEndsTheGame) {
    // The code decides what follows: 1 is an ordinary setback, 3 is unknown, and 2 is fatal even
    // when it comes as text.
    answerWith(Json::object({{"_error_", "2"}, {"msg", "Gone for good"}}));
    send();
    EXPECT_TRUE(driver().showsText("Gone for good"));
    expectOkToEndTheGame();
}

TEST_F(NetTest, MaintenanceEndsTheGame) {
    answerWith(Json::object({{"_maintenence_", true}, {"msg", "Back at noon"}}));
    send();
    EXPECT_TRUE(driver().showsText("Back at noon"));
    expectOkToEndTheGame();
}

TEST_F(NetTest, ASessionErrorEndsTheGameUnlessTheRequestIsLight) {
    answerWith(Json::object({{"session_error", true}}));
    send({}, true);
    EXPECT_THAT(std::exchange(events_, {}), ElementsAre("store", "handle"));
    answerWith(Json::object({{"session_error", true}}));
    send();
    EXPECT_TRUE(shows(words::kSessionOver));
    expectOkToEndTheGame();
}

TEST_F(NetTest, LostRepliesAreAskedForAgainAndThePlayerAfterEveryFifth) {
    // Six replies are spoiled. Repeats follow about 3 seconds apart, so 11 seconds see four
    // requests. The fifth failure stops them until the player taps OK. The sixth request is
    // spoiled too, and the seventh, still within the 3200 ms, is answered.
    server().spoil(kPath, Spoil::Drop, 3);
    server().spoil(kPath, Spoil::HalfFile, 3);
    send();
    const std::string firstBody = server().lastRequest(kPath);
    driver().wait(11'000);
    EXPECT_EQ(server().requestCount(kPath), 4);
    EXPECT_TRUE(game().loadingOverlay.isShown());
    EXPECT_FALSE(game().popups.isOpen());

    driver().wait(60'000);
    EXPECT_EQ(server().requestCount(kPath), 5);
    EXPECT_TRUE(shows(words::kUnreachable));
    play("tap button_ok\nwait 3200");
    // A repeat has the same body as the first request, _seq_ included, and its answer is stored
    // and handled once.
    EXPECT_EQ(server().lastRequest(kPath), firstBody);
    EXPECT_THAT(events_, ElementsAre("store", "handle"));
    EXPECT_FALSE(game().loadingOverlay.isShown());
}

TEST_F(NetTest, WithOnFailTheFifthFailureGivesUp) {
    server().spoil(kPath, Spoil::Drop, 9);
    send({.onFail = note("fail")});
    driver().wait(60'000);
    // Nine drops would spoil further requests too, so the count stops at 5 because the sender
    // gives up and not because a reply got through.
    EXPECT_EQ(server().requestCount(kPath), 5);
    EXPECT_THAT(events_, ElementsAre("fail"));
}

TEST_F(NetTest, FramesGoOnWhileTheServerIsSlow) {
    server().spoil(kPath, Spoil::Slow);
    game().net.send<Granted>(*scope_, {.url = kPath, .data = {{"block_state", 1}}}, note("handle"));
    // The driver would wait for the reply; the window does not.
    for (int frame = 0; frame < 10; ++frame) {
        // Stepping the engine must not block on the reply, or the overlay would be gone by the
        // check below. The reply comes in with the driver's step after that.
        engine().step();
    }
    EXPECT_TRUE(game().loadingOverlay.isShown());
    driver().step();
    EXPECT_THAT(events_, ElementsAre("handle"));
}

}  // namespace
}  // namespace brimhold
