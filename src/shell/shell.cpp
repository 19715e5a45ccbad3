#include "shell/shell.h"

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/popups/banners.h"

namespace brimhold {

Shell::Shell(Game& game, Engine& engine)
    : layers(game, engine),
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
      game_(game) {}

void Shell::restart() {
    clearAllRootGroup();
    navigation.restart();
    backKey.restart();
    resources.restart();
    sound.restart();
    serverClock.serverClientDelay = 0;
    reminders.restart();
    lifecycle.defaultSystemEvent = false;
    tutorial.restart();

    game_.data.player.onMerged = [this](const PointChange& change) {
        if (change.gold != 0) {
            itemSellEff(game_, change.gold);
        }
        topBar.personalUp();
        topBar.pointTimer();
    };
}

void Shell::clearAllRootGroup() {
    topBar.topView(false);
    stash.cancelAll();
    navigation.removeBlockers();
    layers.tutorialLayer->removeChildren();
    layers.rootPopupLayer->removeChildren();
}

}  // namespace brimhold
