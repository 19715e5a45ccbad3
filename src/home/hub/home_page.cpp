/*
 * Puts the hub together from its widgets and decides what may come up on it, and when. create()
 * builds the widgets first, since the greeting already uses the menu and the town. The greeting
 * ends by setting greeted_, and until then neither the guide nor the daily gift starts. A frame
 * loop drives the scenery, the world boss check and the banner, while overlayClosed() brings the
 * widgets up to date after an overlay.
 */
#include "home/hub/home_page.h"

#include "common/flows/new_day.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "home/hub/edges/adventure_column.h"
#include "home/hub/edges/bottom_menu.h"
#include "home/hub/edges/buff_panel.h"
#include "home/hub/edges/corner_icons.h"
#include "home/hub/edges/event_banner.h"
#include "home/hub/edges/point_row.h"
#include "home/hub/notices.h"
#include "home/hub/town/scenery.h"
#include "home/hub/town/town.h"
#include "home/rewards/attendance/attendance.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/lobbies.h"
#include "shell/time/server_clock.h"
#include "shell/top_bar/top_bar.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold::home {
namespace {

// The frame counter runs round once between two rolls for birds, and passes the world boss's
// check on its way.
constexpr int kFramesPerRound = 360;
constexpr int kWorldBossFrame = 300;

constexpr Millis kRaidListDelay = 100;
// What the player has just won is shown before a new day begins.
constexpr Millis kNewsTime = 10'000;

}  // namespace

void HomePage::create() {
    mainSet();
    greet();
}

void HomePage::enter() {
    scope().after(params_.news.any() ? kNewsTime : 0,
                  [this] { followDay(game_, scope(), route::Base{}); });
    const auto awaitGift = [this] { giftWaits_ = scope().eachFrame([this] { giveDailyGift(); }); };
    // The list opens 100 ms late, and the wait for the gift starts after it. A wait begun at once
    // could find no overlay in that gap and claim the gift before the list.
    if (const auto& result = params_.news.raidResult) {
        scope().after(kRaidListDelay, [this, result, awaitGift] {
            game_.navigation.openOverlay(route::RaidList{.news = result}, slideUp(150));
            awaitGift();  // It waits for the list to close, too.
        });
    } else {
        awaitGift();
    }
    town_->employCheck();
    banner_->start();
}

void HomePage::overlayClosed() {
    town_->employCheck();
    menu_->mailBadge();
    menu_->markCheck();
    buffs_->buffCheckfcn();
    points_->refresh();
    banner_->eventCheckfcn();
    askGuide();
}

void HomePage::mainSet() {
    const Canvas hub = canvas().group();
    // PointRow and CornerIcons take this layer in their constructors, so it has to exist before
    // them.
    popupLayer_ = canvas().group();
    scenery_ = hub->add<Scenery>(game_);
    town_ = hub->add<Town>(game_);
    points_ = hub->add<PointRow>(game_, popupLayer_);
    adventures_ = hub->add<AdventureColumn>(game_);
    hub->add<CornerIcons>(game_, popupLayer_);
    menu_ = hub->add<BottomMenu>(game_);
    buffs_ = hub->add<BuffPanel>(game_);
    banner_ = hub->add<EventBanner>(game_);

    game_.tutorial.getTarget("Icon_Inventory", menu_->find("inventory"));
    game_.tutorial.getTarget("ActivePower", hub, game_.topBar.apPlace());
    game_.tutorial.getTarget("BattlePower", hub, game_.topBar.bpPlace());
    game_.tutorial.getTarget("Icon_Dungeon", hub, adventures_->mapPlace());

    town_->showLocks(params_.news.openChapterNum);
    scope().eachFrame([this] { sceneryLoop(); });
}

void HomePage::sceneryLoop() {
    scenery_->update();
    // The counter starts at 0, so the world boss is checked on the very first frame and then at
    // 300 in each round. At 361 it goes back to 1 and the birds are rolled, which makes a round of
    // 360 frames.
    if (frame_ > kFramesPerRound) {
        frame_ = 1;
        scenery_->rollBirds();
    }
    adventures_->turnSwirl();
    if (frame_ % kWorldBossFrame == 0) {
        adventures_->worldBossCheck();
    }
    ++frame_;
    banner_->dropEnded();
}

// One thing at a time: the notices, a building that opens, the guide, and then the day's gift.
void HomePage::greet() {
    const auto afterwards = [this] {
        greeted_ = true;
        askGuide();
    };
    const auto afterNotices = [this, afterwards] {
        menu_->mailBadge();
        town_->playOpening(params_.news.openChapterNum, afterwards);
    };
    canvas()->add<Notices>(game_, afterNotices)->start();
}

void HomePage::askGuide() {
    // If an overlay is open when the greeting ends, this does nothing, and overlayClosed() asks
    // again.
    if (greeted_ && game_.engine.pages.overlay() == nullptr) {
        game_.tutorial.check(TutorialArea::Home);
    }
}

void HomePage::giveDailyGift() {
    const Tutorial& guide = game_.tutorial;
    // While one of these holds, the wait goes on and the next frame tries again.
    if (!greeted_ || game_.engine.pages.overlay() != nullptr || guide.running() ||
        guide.mainStepDue() || game_.data.progress.dayIsOver(game_.serverClock.t())) {
        return;
    }
    // The wait ends here whether or not a gift is due. Without this the claim would be repeated on
    // later frames.
    giftWaits_.cancel();
    if (game_.data.player->chkDaily) {
        claimAttendance(popupLayer_, scope(), [this] { menu_->mailBadge(); });
    }
}

}  // namespace brimhold::home
