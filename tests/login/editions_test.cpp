/*
 * Drives the messenger and China login pages through a scripted client and checks what reaches the
 * game server and the bridge. A test picks a market, waits for the title page and only then opens
 * the edition's own page. Server replies and bridge answers are queued ahead and used up in order,
 * so a change meant for the edition's own check has to be queued after the title page has made its
 * check.
 */
#include "core/text/text.h"
#include "login/device_ids.h"
#include "shell/net/session.h"
#include "tests/login/login_test.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

using testing::HasSubstr;

namespace words = text::login;

constexpr const char* kGuestPath = "/game/login/checkGuestLogable";
constexpr const char* kTokenPath = "/sdk/sdkPP/getPPLogin";

class EditionTest : public LoginFixture {
protected:
    void openEdition(const std::string& page) {
        reachStart();
        driver().open(page);
    }

    // Two popups follow the tap, one after the other, and both have to be accepted in this order.
    void askToBeAGuest() {
        driver().tap("guest_button");
        answer(words::kAskGuest);
        answer(words::kGuestAnyway);
    }
};

TEST_F(EditionTest, WithoutABridgeTheMessengerEditionIsReadyAtOnce) {
    openEdition("login");
    EXPECT_FALSE(driver().showsNode("sign_in"));
    play("tap start\nwait page base");
    // The numeric form of an id can hold a plus sign, as in 8.1985529216487e+16, so the expected
    // value has to be URL-encoded as well.
    EXPECT_THAT(server().lastRequest(kLoginPath),
                HasSubstr("&deviceID=" + urlencode(numericDeviceId(engine().device.id())) + "&"));
}

TEST_F(EditionTest, AMissingMessengerHoldsTheButtonUntilThePlayerHasBeenAway) {
    startWithBridge(market::kMessengerGoogle);
    openEdition("login");
    bridge().answerNext("login", 0);
    bridge().answerNext("login", 4);
    play("tap sign_in\ntap sign_in");
    answer(words::kMessengerMissing);
    play("tap sign_in\nwait 100");
    // The two queued answers used up two calls. The third tap adds none, because answer 4 holds
    // the button until the suspension below.
    EXPECT_EQ(callsOf("login"), 2);

    play("suspend 60\nwait 1100\ntap sign_in\ntap start\nwait page base");
    EXPECT_EQ(callsOf("pgsLogin"), 0);
}

TEST_F(EditionTest, TheServerDecidesWhetherAGuestMayPlay) {
    startWithBridge(market::kMessengerIos);
    openEdition("login");
    answerWith(kGuestPath, Json::object({{"state", 0}, {"msg", "No guests"}}));
    askToBeAGuest();
    play("wait text \"No guests\"\ntap button_ok");
    // The refusal takes the guest button away, so the page is opened afresh for the second try,
    // which gets the server's unaltered reply.
    EXPECT_FALSE(driver().showsNode("guest_button"));

    driver().open("login");
    askToBeAGuest();
    play("tap start\nwait page base");
    EXPECT_THAT(server().lastRequest(kLoginPath), HasSubstr("&isGuest=1&"));
}

TEST_F(EditionTest, TheMessengersUpdatesLeadToItsStore) {
    startWithBridge(market::kMessengerTStore);
    openEdition("login");
    // Level 1 can be accepted and left behind, while level 2 returns after its answer and has no
    // cancel button.
    announceUpdate(1);
    announceUpdate(2);
    play("tap sign_in\ntap start");
    answer(words::kUpdateOffered);
    pressStart();
    answer(words::kUpdateNeeded);
    waitFor(words::kUpdateNeeded);
    EXPECT_FALSE(driver().showsNode("button_cancel"));
    EXPECT_THAT(engine().device.openedUrls().back(), testing::EndsWith("/r?c=3"));
}

TEST_F(EditionTest, ChinaSignsInByTokenAndShowsItsNoticesOnce) {
    startWithBridge(market::kChinaToken);
    openEdition("login_cha");
    const Json notices = Json::object(
        {{"notiImg", Json::list({server().url() + "/nowhere.jpg",
                                 server().url() + "/images_en/bg/BG_Act1.jpg"})},
         {"notiText", Json::list({Json::object({{"text", "Double gold"}, {"size", 0}})})}});
    // Two replies carry the same notices, but the script closes one picture and one text and then
    // reaches the base page from the second start.
    answerWith(kCheckPath, notices);
    answerWith(kCheckPath, notices);
    answerWith(kTokenPath, Json::object({{"userid", "88"}}));
    play("tap sign_in\ntap start\nwait node notice_picture\ntap close_notice");
    play("wait text \"Double gold\"\ntap close_notice\ntap start\nwait page base");
    EXPECT_EQ(callsOf("setUID"), 1);
    EXPECT_THAT(server().lastRequest(kLoginPath), HasSubstr("&did=0&vid=0&uid=0&user_id=88&"));
}

TEST_F(EditionTest, ChinaEndsTheGameOnARefusedToken) {
    startWithBridge(market::kChinaToken);
    openEdition("login_cha");
    server().rewrite(kTokenPath, [](Json& reply) { reply.erase("username"); });
    driver().tap("sign_in");
    waitFor(words::kStartAgain);
    EXPECT_THROW(play("tap button_ok\nwait 100"), drive::ClientEnded);
}

TEST_F(EditionTest, TheOtherChinaStoresAskUntilThePlayerSignsInAndNeverOfferAnUpdate) {
    startWithBridge(market::kFirstChina);
    // No step taps sign_in here: the first login call is refused, and the second comes without a
    // tap on that button.
    bridge().answerNext("login", 0);
    openEdition("login_cha");
    announceUpdate(2);
    play("tap start\nwait page base");
    EXPECT_EQ(callsOf("login"), 2);
}

}  // namespace
}  // namespace brimhold::login
