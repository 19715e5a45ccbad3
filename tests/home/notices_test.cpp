/*
 * Checks what the home page does on a phone with a platform's services: pictured notices, a
 * promotion, the corner icons, and the offer of an account to a guest. The client runs with the
 * local bridge, which records the operations asked of it, and the tests compare how often each was
 * called.
 */
#include "core/settings.h"
#include "shell/bridge/local_bridge.h"
#include "shell/env.h"
#include "shell/net/remote_images.h"
#include "tests/home/home_test.h"

namespace brimhold::home {
namespace {

// A guest on a phone of the platform.
class PlatformTest : public HomeTest {
protected:
    // Replaces the login of the base fixture, because the settings have to be in place when the
    // client starts.
    void SetUp() override {
        start({.editSettings = [](Settings& settings) {
            settings.bridge = "local";
            settings.market = market::kGoogle;
            settings.platform = "Android";
        }});
        login();
    }

    auto callsOf(const std::string& operation) {
        // The cast throws unless the settings chose the local bridge. The count covers all calls
        // recorded so far, including those made during login.
        return std::ranges::count(dynamic_cast<LocalBridge&>(game().bridge).calls(), operation);
    }
};

TEST_F(PlatformTest, NoticesSkipALostPictureAndEndInOnePromotion) {
    EXPECT_EQ(callsOf("showOmbrel"), 1);
    const std::string folder = server().url() + "/notices/";
    // The picture in the middle cannot be loaded. After the first is closed, the third must follow
    // without an empty notice between them.
    game().env.ingameNotice = {.notiImg = {folder + "world_boss_en.jpg", folder + "lost.jpg",
                                           folder + "world_boss_jp.jpg"}};
    game().remoteImages.exiting = true;
    comeHome();
    play("wait node notice_image\nback\nwait node notice_image");
    EXPECT_FALSE(driver().canTap("forge"));
    // Still the one call from the login: the promotion has to wait while notices are open.
    EXPECT_EQ(callsOf("showOmbrel"), 1);
    play("tap close_notice\nwait no node notices");
    EXPECT_EQ(server().requestCount("/notices/world_boss_jp.jpg"), 1);

    comeHome();
    EXPECT_FALSE(driver().showsNode("notices"));
    // Closing the notices and coming home again add one promotion between them, and the notices
    // are not shown twice.
    EXPECT_EQ(callsOf("showOmbrel"), 2);
}

TEST_F(PlatformTest, TheCornerIconsOpenThePlatformsWindows) {
    EXPECT_FALSE(driver().canTap("button_leaderboard"));
    play("tap promotions\ntap game_services\ntap button_leaderboard");
    play("tap button_platform_achievements");
    // A second tap on the icon folds the menu up again.
    play("tap game_services\nwait 200");
    EXPECT_FALSE(driver().canTap("button_leaderboard"));
    for (const char* operation : {"showOmbrelForce", "pgsShowLeaderboard", "pgsShowAchievement"}) {
        EXPECT_EQ(callsOf(operation), 1) << operation;
    }
}

TEST_F(PlatformTest, AGuestIsOfferedAnAccountInPlaceOfFriends) {
    // The gift of friend points and the list of friends both end in the offer to link an account.
    play("tap friendPointPlus\ntap get_gift\nwait node account_link\nback");
    play("tap friends\ntap benefit_3");
    EXPECT_TRUE(shows(words::kGiftPromise));
    play("tap link\nwait page login_zell");
    EXPECT_EQ(callsOf("resetAU"), 1);
}

}  // namespace
}  // namespace brimhold::home
