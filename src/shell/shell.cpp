/*
 * Builds the layers and services over one Game and Engine, and puts many of them back to their
 * first state at each restart. A restart also installs the callbacks on the player data, so that
 * storage failures reach the popups, and point changes reach the analytics and the top bar. One
 * flag remembers a full disk: it limits the warning and chooses the text of a later fatal popup.
 */
#include "shell/shell.h"

#include "core/storage/signed_files.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/banners.h"
#include "texts/lib_net.h"
#include "texts/lib_sql.h"

namespace brimhold {
namespace {

Canvas addLayer(Game& game, Engine& engine, std::string name) {
    return {game, engine.stage.addGroup({}, std::move(name))};
}

void logPointChange(Analytics& analytics, const PointChange& change) {
    analytics.logEvent("POINT CHANGE", Json::object({{"gold", change.gold},
                                                     {"ruby", change.ruby},
                                                     {"battlepoint", change.battlepoint},
                                                     {"actionpoint", change.actionpoint},
                                                     {"honorpoint", change.honorpoint},
                                                     {"frendshippoint", change.frendshippoint},
                                                     {"fightpoint", change.fightpoint}}));
}

}  // namespace

// Members are built in the order of their declaration, so `layers` exists before any service
// receives `game`.
Shell::Shell(Game& game, Engine& engine)
    : layers{.topBarLayer = addLayer(game, engine, "topBarLayer"),
             .tutorialLayer = addLayer(game, engine, "tutorialLayer"),
             .rootPopupLayer = addLayer(game, engine, "rootPopupLayer")},
      navigation(game, engine),
      backKey(game, engine),
      popups(game),
      resources(game),
      sound(game),
      serverClock(engine.clock),
      topBar(game, engine),
      reminders(game),
      lifecycle(game, engine),
      tutorial(game, engine),
      chat(game, engine),
      game_(game),
      scope_(engine.clock) {}

void Shell::restart() {
    clearAllRootGroup();
    navigation.restart();
    backKey.restart();
    resources.restart();
    sound.restart();
    serverClock.forget();
    reminders.restart();
    tutorial.restart();

    // Drops a disk check left over from an earlier pass. With the flag lowered, a new failure can
    // warn again.
    scope_.cancelAll();
    diskIsFull_ = false;
    game_.data.files().onUnwritable = [this] { warnOfFullDisk(); };
    game_.data.specs.onUnreadable = [this](const std::string& file) {
        // The tables that the server sent again could not be stored either.
        popups.fatal(diskIsFull_ ? game_.texts(text::lib_net::kDiskFull)
                                 : file + game_.texts(text::lib_sql::kUnreadable));
    };
    game_.data.player.onMerged = [this](const PointChange& change) {
        // Spending counts too: a change of -50 passes this test, and only zero is skipped.
        if (change.gold != 0) {
            itemSellEff(game_, change.gold);
        }
        if (change.any()) {
            logPointChange(game_.analytics, change);
        }
        topBar.personalUp();
        topBar.pointTimer();
    };
}

// Says so once, when nothing else is shown: the reply that could not be stored may bring a message.
void Shell::warnOfFullDisk() {
    constexpr Millis kCheckInterval = 500;
    // The exchange raises the flag and yields its old value, so further failed writes start no
    // second check. The flag stays up after the notice, until the next restart.
    if (std::exchange(diskIsFull_, true)) {
        return;
    }
    // Looks every half second until no popup is open and the loading overlay is gone, then cancels
    // itself before showing the notice.
    scope_.every(kCheckInterval, [this] {
        if (!popups.isOpen() && !game_.loadingOverlay.isShown()) {
            scope_.cancelAll();
            popups.notice(text::lib_net::kDiskFull);
        }
    });
}

void Shell::clearAllRootGroup() {
    topBar.topView(false);
    navigation.removeBlockers();
    layers.tutorialLayer->removeChildren();
    layers.rootPopupLayer->removeChildren();
}

}  // namespace brimhold
