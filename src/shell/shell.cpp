#include "shell/shell.h"

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/popups/banners.h"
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
      game_(game) {}

void Shell::restart() {
    clearAllRootGroup();
    navigation.restart();
    backKey.restart();
    resources.restart();
    sound.restart();
    serverClock.forget();
    reminders.restart();
    tutorial.restart();

    game_.data.specs.onUnreadable = [this](const std::string& file) {
        popups.fatal(file + game_.texts(text::lib_sql::kUnreadable));
    };
    game_.data.player.onMerged = [this](const PointChange& change) {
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

void Shell::clearAllRootGroup() {
    topBar.topView(false);
    navigation.removeBlockers();
    layers.tutorialLayer->removeChildren();
    layers.rootPopupLayer->removeChildren();
}

}  // namespace brimhold
