/*
 * Drives the title page: the check at its start, updates, the download of art, the platform's
 * sign-in and the login that leads to the base page. Tests change the server's next replies or the
 * bridge's next answers and then work through the popups that follow. A check made at the start of
 * the client takes the queued change first, so these changes are made before the test waits for
 * anything. After a setback the start button has to return, and a later try must succeed.
 */
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "data/player_data.h"
#include "shell/env.h"
#include "shell/net/net.h"
#include "shell/net/session.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/resources.h"
#include "standin/context.h"
#include "tests/login/login_test.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

using standin::Spoil;
using testing::ContainsRegex;
using testing::HasSubstr;

namespace words = text::login;

using TitleTest = LoginFixture;

TEST_F(TitleTest, AReturningGuestBringsTheServersWordHome) {
    Scope scope(engine().clock);
    ChatLogin chat;
    game().net.onLogin.connect(scope, [&chat](const ChatLogin& given) { chat = given; });
    // Moving the server's time away from the client's shows that the clock compared below really
    // follows the server.
    server().advanceTime(5000);
    server().withAccount([](standin::Context& c) { c.account.pushAlarm = false; });
    const Json gameFriend = Json::object(
        {{"p_idx", "7"}, {"p_thumb_url", game().net.aesEncode("http://pictures/7.jpg")}});
    // The reply mixes forms: sessionTime is text and has to become the number 45, and block_state
    // 1 becomes true. The cdnUrl is not taken over, as the check below shows.
    answerWith(kLoginPath, Json::object({{"gameFriends", Json::list({gameFriend})},
                                         {"sessionTime", "45"},
                                         {"block_state", 1},
                                         {"cdnUrl", "http://elsewhere"}}));
    login();

    EXPECT_THAT(server().lastRequest(kLoginPath),
                ContainsRegex("^thumb_url=&deviceID=[0-9a-f]+&macAddress=&pushRegID=&model=[^& ]+"
                              "&pl_name=Linux&pl_ver=[^& ]+&achi=[^&]+&did=0&vid=0&uid=1234&"));
    EXPECT_NEAR(game().serverClock.t(), server().time(), 1);
    EXPECT_EQ(game().session.gameFriends.at(0).p_thumb_url, "http://pictures/7.jpg");
    EXPECT_EQ(game().env.sessionTime, 45);
    EXPECT_EQ(game().env.cdnUrl, server().url());
    EXPECT_EQ(game().env.gameSetting, (GameSetting{.alarm = false, .blockState = true}));
    // What the server said is in force for this session, but the stored settings keep their
    // defaults.
    EXPECT_EQ(loadGameSetting(game().data.ownFiles()), GameSetting{});
    EXPECT_EQ(chat.serverPort, server().chatPort());
    EXPECT_EQ(chat.p_username, game().data.player->p_username);
}

TEST_F(TitleTest, AfterEverySetbackTheStartButtonIsBack) {
    // One round presses start, waits for the message, checks that the button is hidden meanwhile
    // and closes the popup. The next round begins with reachStart, which waits until the button is
    // back.
    const auto tryAndDismiss = [this](const std::string& message,
                                      const char* button = "button_ok") {
        pressStart();
        driver().waitText(message);
        EXPECT_FALSE(driver().showsNode("start"));
        driver().tap(button);
    };
    answerWith(kLoginPath, Json::object({{"error", true}, {"msg", "Full"}}));
    tryAndDismiss("Full");
    answerWith(kLoginPath, Json::object({{"_notice_", true}, {"msg", "Soon"}}));
    tryAndDismiss("Soon", "button_cancel");
    answerWith(kLoginPath, Json::object({{"type", 2}, {"msg", "Closed"}}));
    tryAndDismiss("Closed");
    answerWith(kLoginPath, Json::object({{"type", 3}, {"msg", "Banned"}, {"user_id", "4711"}}));
    tryAndDismiss("Account: 4711");
    server().spoil(kLoginPath, Spoil::Garble);
    tryAndDismiss(game().texts(words::kLoginFailed));
    // Without repeats by the client itself, the next press would be dropped too and show this
    // message again instead of reaching the load below.
    server().spoil(kLoginPath, Spoil::Drop, 5);
    tryAndDismiss(game().texts(words::kLoginFailed));
    // Here the login succeeds and the load fails, for want of a member.
    server().rewrite(kLoadPath, [](Json& reply) { reply.erase("personal"); });
    tryAndDismiss(game().texts(text::lib_net::kUnexpectedReply));

    pressStart();
    driver().waitPage("base");
    // The login before this one had succeeded, but nothing of its player may be sent with the new
    // try.
    EXPECT_THAT(server().lastRequest(kLoginPath), Not(HasSubstr("p_idx")));
}

TEST_F(TitleTest, AConvertedAccountLoadsWithItsLoginData) {
    answerWith(kLoginPath, Json::object({{"converted", true}}));
    pressStart();
    answer(words::kConverted);
    driver().waitPage("base");
    EXPECT_THAT(server().lastRequest(kLoadPath), HasSubstr("&p_idx_hash="));
}

TEST_F(TitleTest, WithTheServerDownThePlayerCanRepeatTheCheck) {
    // Nothing listens on this port.
    start({.editSettings = [](Settings& s) { s.game_server_url = "http://127.0.0.1:9"; }});
    // Accepting the message repeats the check, which fails again, so the same popup returns and
    // the start button stays away.
    answer(words::kCheckFailed);
    EXPECT_TRUE(driver().showsNode("loading"));
    waitFor(words::kCheckFailed);
    EXPECT_FALSE(driver().showsNode("start"));
}

TEST_F(TitleTest, ACheckThatFailedOrWasTurnedAwayIsRepeated) {
    server().spoil(kCheckPath, Spoil::ErrorPage);
    answerWith(kCheckPath, Json::object({{"_error_", 9}}));
    // The smallest 64-bit number is a time at the very edge of the range, where subtracting from
    // it would overflow.
    answerWith(kCheckPath, Json::object({{"nowtime", std::numeric_limits<std::int64_t>::min()}}));
    waitFor(words::kCheckFailed);
    driver().back();
    answer(words::kCheckFailed);
    reachStart();
    // Three bad replies and the good one make four checks, though only two popups are closed, one
    // of them with the back key.
    EXPECT_EQ(server().requestCount(kCheckPath), 4);
}

TEST_F(TitleTest, AnOptionalUpdateOpensTheStoreAndDropsThePack) {
    announceUpdate(1);
    waitFor(words::kUpdateOffered);
    // The number in brackets is the announced build, kBuildVer + 1.
    EXPECT_TRUE(driver().showsText("Newest version: 2.0   [150410002]"));
    play("tap button_ok\nwait node start");
    EXPECT_EQ(engine().device.openedUrls().size(), 1);
    // With the pack gone, the next start has to fetch it again for the new build.
    EXPECT_FALSE(files::exists(game().folder.documents() / "brimhold.xml"));
}

TEST_F(TitleTest, AForcedUpdateCanOnlyBeLeftByQuitting) {
    announceUpdate(2);
    answer(words::kUpdateNeeded);
    // Accepting leads to the store but does not lift the block: the popup is there again, and
    // cancelling it quits.
    waitFor(words::kUpdateNeeded);
    EXPECT_THROW(play("tap button_cancel\nwait 100"), drive::ClientEnded);
}

TEST_F(TitleTest, TheArtIsAskedForUntilThePlayerAgreesOrQuits) {
    start({.language = "ko"});
    answer(text::lib_net::kAskDownload, "button_cancel");
    // Cancelling here means not quitting, so the question about the download comes back.
    answer(words::kQuitWithoutArt, "button_cancel");
    answer(text::lib_net::kAskDownload);
    driver().waitNode("start");
    // An empty list would let the loop below pass without checking a single file.
    ASSERT_FALSE(game().resources.localized_ui.empty());
    for (const std::string& name : game().resources.localized_ui) {
        EXPECT_TRUE(game().resources.fileExist(name)) << name;
    }

    files::wipe(game().folder.temporary());
    play("restart");
    answer(text::lib_net::kAskDownload, "button_cancel");
    EXPECT_THROW(play("tap button_ok\nwait 100"), drive::ClientEnded);
}

TEST_F(TitleTest, ThePlatformIsAskedAgainAfterAPauseAndItsIdentityIsUsed) {
    startWithBridge(market::kGoogle);
    bridge().answerNext("showActiveUser", 0);
    bridge().answerNext("zellLogin", 0);
    // This is one byte less than 30 * 1024 * 1024, or 31,457,280, and brings up the message about
    // space.
    bridge().setStorageSpace(31'457'279);
    play("wait page login_zell\nwait 1000");
    // The refused call has not been repeated yet, so the client does not ask again straight away.
    EXPECT_EQ(callsOf("showActiveUser"), 1);

    play("wait text \"31,457,279Btye)\"\ntap button_ok");
    pressStart();
    // The platform refused its login, so this press must not reach the game server. The second
    // press gets through.
    EXPECT_EQ(server().requestCount(kLoginPath), 0);
    pressStart();
    driver().waitPage("base");
    EXPECT_THAT(server().lastRequest(kLoginPath), HasSubstr("&isGuest=1&market=4&"));
    EXPECT_FALSE(game().session.ruvozInfo.appFriends.empty());
    EXPECT_EQ(callsOf("pgsLogin"), 1);
}

TEST_F(TitleTest, TheHiddenChoiceLeadsToTheSecondServer) {
    // Names under .invalid never resolve. The test only needs the choice to be noted in the
    // session.
    start({.editSettings = [](Settings& s) { s.game_server_2_url = "http://second.invalid"; }});
    reachStart();
    EXPECT_FALSE(driver().showsNode("servers"));
    engine().stage.find("servers")->visible = true;
    driver().tapText(game().texts(words::kSecondServer));
    EXPECT_EQ(game().session.gameDomain, "http://second.invalid");
    EXPECT_EQ(game().session.gameServerIdx, 2);
}

TEST_F(TitleTest, ALongAbsenceRestartsTheGameOnlyAfterTheLogin) {
    reachStart();
    play("suspend 90000\nwait 100");
    // Before a login the same long absence leaves the title page where it is.
    EXPECT_EQ(driver().page(), "login_zell");
    play("login\nsuspend 90000\nwait page logo\nwait node start");
    // The restart has to forget the old session: its check may carry neither the player's id nor a
    // sequence number.
    EXPECT_THAT(server().lastRequest(kCheckPath), Not(ContainsRegex("p_idx|_seq_")));
    login();
}

}  // namespace
}  // namespace brimhold::login
