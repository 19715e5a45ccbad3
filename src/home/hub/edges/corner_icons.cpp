/*
 * Sets up the icons at the left edge of the hub and what a tap on them starts. The promotions and
 * war icons are made on every platform, while the game services icon and its panel exist on
 * Android alone. The panel waits off to the left until its icon slides it in, and its own two
 * buttons go straight to the bridge.
 */
#include "home/hub/edges/corner_icons.h"

#include "common/flows/platform_window.h"
#include "core/settings.h"
#include "engine/device/device.h"
#include "engine/screen.h"
#include "home/hub/war_entry.h"
#include "shell/game.h"

namespace brimhold::home {
namespace {

// From the top left corner of the screen.
constexpr Point kEventIcon{44, 152};
constexpr Point kWarIcon{44, 238};
constexpr Point kServicesIcon{112, 142};
constexpr Point kServicesBox{216, 142};
constexpr Point kLeaderboardButton{186, 142};
constexpr Point kAchievementsButton{246, 142};
// With the group at -400 the achievements button, at 246, stands at -154, past the left edge.
constexpr float kServicesAway = -400;
constexpr Millis kSlideTime = 100;

}  // namespace

CornerIcons::CornerIcons(Game& game, const Canvas& popupLayer)
    : Widget(game, {game.screen.sx, game.screen.sy}) {
    if (game_.device.platformName() == "Android") {
        addGameServices();
    }
    canvas().imageButton("images/icon/icon_event.png", kEventIcon,
                         [this] { openPlatformWindow(game_, &Bridge::showOmbrelForce); },
                         {.name = "promotions"});
    const auto war = canvas().imageButton("images/icon/icon_occupy_war.png", kWarIcon,
                                          [this, popupLayer] { enterWar(popupLayer, scope()); },
                                          {.name = "war"});
    war->visible = game_.settings.show_war;
}

void CornerIcons::addGameServices() {
    services_ = canvas().group({kServicesAway, 0}, "game_services_panel");
    services_.image("images/layer/box_game_services.png", kServicesBox)->xScale = -1;
    services_.imageButton("images/icon/button_leaderboard.png", kLeaderboardButton,
                          [this] { game_.bridge.pgsShowLeaderboard(); });
    services_.imageButton("images/icon/button_platform_achievements.png", kAchievementsButton,
                          [this] { game_.bridge.pgsShowAchievement(); });
    canvas().imageButton("images/icon/icon_game_services.png", kServicesIcon,
                         [this] { toggleGameServices(); }, {.name = "game_services"});
}

void CornerIcons::toggleGameServices() {
    // The panel counts as open at exactly 0. A tap in mid-slide finds another x and sends the
    // panel to 0, and the old slide is cancelled first so that two tweens don't both write x.
    slide_.cancel();
    slide_ = scope().tween(
        services_,
        {.x = services_->x == 0 ? kServicesAway : 0, .time = kSlideTime, .ease = Ease::OutElastic});
}

}  // namespace brimhold::home
