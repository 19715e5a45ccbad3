#include "shell/lifecycle/lifecycle.h"

#include <cmath>

#include "data/player_data.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/net/net.h"
#include "shell/routes/login.h"
#include "shell/shell.h"

namespace brimhold {

Lifecycle::Lifecycle(Game& game, Engine& engine) : game_(game), scope_(engine.clock) {
    engine.onSuspend.connect(scope_, [this] { suspended(); });
    engine.onResume.connect(scope_, [this] { resumed(); });
}

void Lifecycle::leaveFor(const Route& route) {
    onLeave.emit();
    game_.net.reset();
    game_.reminders.restart();
    game_.tutorial.restart();
    game_.data.battle.buster = false;
    game_.sound.bgmStop();
    game_.shell.clearAllRootGroup();
    game_.navigation.startOver(route);
}

void Lifecycle::exitApp() {
    game_.device.requestExit();
}

void Lifecycle::suspended() {
    if (absence != Absence::Unnoticed && game_.env.gameSetting.alarm) {
        game_.reminders.schedule();
    }
}

void Lifecycle::resumed() {
    if (absence == Absence::Unnoticed) {
        return;
    }
    game_.reminders.withdraw();
    const bool guided = game_.tutorial.running() || game_.tutorial.mainStepDue();
    if (absence == Absence::EndsSession && !guided && sessionExpired()) {
        leaveFor(route::Logo{});
    }
}

bool Lifecycle::sessionExpired() const {
    return std::floor(game_.engine.sinceLastFrame()) > game_.env.sessionTime;
}

}  // namespace brimhold
