#include "home/hub/home_page.h"

#include "data/player_data.h"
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
#include "shell/top_bar/top_bar.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold::home {
namespace {

// The frame counter runs round once between two rolls for birds, and passes the world boss's
// check on its way.
constexpr int kFramesPerRound = 360;
constexpr int kWorldBossFrame = 300;

constexpr Millis kRaidListDelay = 100;

}  // namespace

void HomePage::create() {
    mainSet();
    showNotices();
}

void HomePage::enter() {
    if (params_.news.raidResult) {
        scope().after(kRaidListDelay, [this] { reopenRaidList(); });
    }
    town_->employCheck();
    if (game_.data.player->chkDaily && !game_.tutorial.active()) {
        claimAttendance(popupLayer_, scope(), [this] { menu_->mailBadge(); });
    }
    banner_->start();
}

void HomePage::overlayClosed() {
    town_->employCheck();
    menu_->mailBadge();
    menu_->markCheck();
    buffs_->buffCheckfcn();
    points_->refresh();
    banner_->eventCheckfcn();
    // Last, because the tutorial may lead to another page.
    tutorialTargets();
}

void HomePage::mainSet() {
    const Canvas hub = canvas().group();
    popupLayer_ = canvas().group();
    scenery_ = hub->add<Scenery>(game_);
    town_ = hub->add<Town>(game_);
    points_ = hub->add<PointRow>(game_, popupLayer_);
    adventures_ = hub->add<AdventureColumn>(game_);
    hub->add<CornerIcons>(game_, popupLayer_);
    menu_ = hub->add<BottomMenu>(game_);
    buffs_ = hub->add<BuffPanel>(game_);
    banner_ = hub->add<EventBanner>(game_);

    town_->showLocks(params_.news.openChapterNum, popupLayer_);
    scope().eachFrame([this] { sceneryLoop(); });
}

void HomePage::sceneryLoop() {
    scenery_->update();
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

void HomePage::showNotices() {
    const auto afterwards = [this] {
        menu_->mailBadge();
        tutorialTargets();
    };
    canvas()->add<Notices>(game_, afterwards)->start();
}

// Opening an overlay drops all targets, so they are named anew when it has closed.
void HomePage::tutorialTargets() {
    Tutorial& tutorial = game_.tutorial;
    town_->tutorialTargets();
    tutorial.getTarget("Icon_Inventory", menu_->find("inventory"));
    tutorial.getTarget("ActivePower", game_.topBar.apPlace());
    tutorial.getTarget("BattlePower", game_.topBar.bpPlace());
    tutorial.getTarget("Icon_Dungeon", adventures_->mapPlace());
    tutorial.check(TutorialArea::Home);
}

void HomePage::reopenRaidList() {
    game_.navigation.openOverlay(route::RaidList{.news = params_.news.raidResult}, slideUp(150));
}

}  // namespace brimhold::home
