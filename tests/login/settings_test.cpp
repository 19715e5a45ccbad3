/*
 * Drives the settings page: its switches, the linking of a guest's account, the logout and the
 * change of server. The tests compare the settings in memory, those stored on disk and the
 * requests sent, and restart the client to see what lasts. Logout, linking and the change of
 * server lead back to the login page, so a test has to log in again before it can reopen the
 * settings.
 */
#include "data/player_data.h"
#include "login/api.h"
#include "shell/env.h"
#include "shell/sound/sound.h"
#include "tests/login/login_test.h"
#include "texts/game_setting.h"

namespace brimhold::login {
namespace {

using standin::Spoil;
using testing::HasSubstr;
using testing::StartsWith;

namespace words = text::game_setting;

constexpr const char* kAccountsPath = "/game/main/getZellModuleGetUserInfo";

class SettingsTest : public LoginFixture {
protected:
    void openSettings() { play("login\nopen gameSetting"); }

    // Linking ends on the login page. The second openSettings logs in as the linked account, so a
    // test starts with its settings open.
    void becomeAMember() {
        startWithBridge(market::kGoogle);
        openSettings();
        play("tap platform\ntap link\nwait page login_zell");
        openSettings();
    }
};

TEST_F(SettingsTest, SwitchesTakeEffectAndOutlastARestart) {
    // The notifications switch is not shown on the default platform, as the next test checks, so
    // this one has to name a platform.
    start({.editSettings = [](Settings& settings) { settings.platform = "Android"; }});
    openSettings();
    play("tap music_on\ntap sound_on\ntap notifications_on\nwait no node loading");
    EXPECT_TRUE(game().sound.getBgmArr().empty());
    EXPECT_THAT(server().lastRequest("/game/friend/setArlamPush"), StartsWith("privateState=0&"));

    play("restart");
    openSettings();
    EXPECT_EQ(game().env.gameSetting, (GameSetting{.alarm = false, .bgm = false, .sound = false}));
    // A switch's node is named after its present state: tapping music_off turns the music on
    // again.
    driver().tap("music_off");
    EXPECT_EQ(game().sound.getBgmArr(), std::vector{Bgm::Main});
}

TEST_F(SettingsTest, TheHiddenSwitchesChangeOnlyWhenTheServerAgrees) {
    openSettings();
    EXPECT_FALSE(driver().showsNode("notifications"));
    for (const char* name : {"messages", "picture"}) {
        EXPECT_FALSE(driver().showsNode(name));
        // These switches are hidden from the player, so the test has to show them before it can
        // tap them.
        engine().stage.find(name)->visible = true;
    }
    server().spoil("/game/mail/setBlockState", Spoil::Refuse);
    // The refused change leaves messages_on in place, and the same node can be tapped again. The
    // two flags run in opposite directions: messages off means blockState true, picture off means
    // privateState false.
    play("tap messages_on\ntap button_ok");
    EXPECT_FALSE(game().env.gameSetting.blockState);
    play("tap messages_on\nwait node messages_off\ntap picture_on\nwait node picture_off");
    EXPECT_EQ(loadGameSetting(game().data.ownFiles()),
              (GameSetting{.blockState = true, .privateState = false}));
}

TEST_F(SettingsTest, ALogoutForgetsThePlayer) {
    openSettings();
    play("tap logout\ntap button_ok\nwait page login_zell\nlogin");
    EXPECT_THAT(server().lastRequest(kLoginPath), Not(HasSubstr("p_idx")));
}

TEST_F(SettingsTest, ALinkedAccountOutlastsARestart) {
    becomeAMember();
    play("restart");
    openSettings();
    EXPECT_FALSE(game().session.isGuest);
    play("tap logout\ntap button_ok\nwait page login_zell\nrestart");
    openSettings();
    EXPECT_TRUE(game().session.isGuest);
}

TEST_F(SettingsTest, WithoutAPlatformItsButtonsSayThatThereIsNothing) {
    openSettings();
    for (const std::string button : {"platform", "notice", "terms"}) {
        // The message has to vanish before the next tap, or the old text would satisfy the wait
        // for the next button.
        play("tap " + button + "\nwait text \"nothing to open\"\nwait no node nothing_to_open");
    }
}

TEST_F(SettingsTest, AGuestWithTwoGamesChoosesOne) {
    startWithBridge(market::kGoogle);
    openSettings();
    EXPECT_FALSE(driver().showsNode("logout"));
    // The first link tap fails. The second finds both accounts used, but the account list is
    // refused and button_ok closes the message. The third gets the list, so a user is selected
    // just once.
    bridge().answerNext("zellGuestChange", 0);
    bridge().answerNext("zellGuestChange", BridgeEvent::kBothAccountsUsed);
    bridge().answerNext("zellGuestChange", BridgeEvent::kBothAccountsUsed);
    server().spoil(kAccountsPath, Spoil::Refuse);
    play("tap platform\ntap link\ntap link\ntap button_ok");
    EXPECT_EQ(callsOf("zellSelectUser"), 0);

    play("tap link\nwait page login_zell");
    EXPECT_EQ(callsOf("zellSelectUser"), 1);
    EXPECT_EQ(callsOf("resetAU"), 1);
}

TEST_F(SettingsTest, ALogoutThatThePlatformRefusesEndsTheGame) {
    becomeAMember();
    // Answer 0 makes the bridge refuse the logout. The game then ends once the message is closed,
    // instead of going to the login page.
    bridge().answerNext("logout", 0);
    play("tap logout\ntap button_ok");
    waitFor(words::kLogoutArr[0]);
    EXPECT_THROW(play("tap button_ok\nwait 100"), drive::ClientEnded);
}

TEST_F(SettingsTest, AChangeOfServerEndsTheSpeedUp) {
    becomeAMember();
    // The flag is set by hand, so that its being false at the end can only come from the change of
    // server.
    game().data.battle.buster = true;
    engine().stage.find("button_server")->visible = true;
    play("tap button_server\ntap button_ok\nwait page login_zell");
    EXPECT_FALSE(game().data.battle.buster);
}

}  // namespace
}  // namespace brimhold::login
