#include "shell/lifecycle/lifecycle.h"

#include "engine/device/device.h"
#include "engine/engine.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/routes/login.h"
#include "shell/shell.h"

namespace brimhold {

Lifecycle::Lifecycle(Game& game, Engine& engine) : game_(game), scope_(engine.clock) {
    engine.onSuspend.connect(scope_, [this] { suspended(); });
    engine.onResume.connect(scope_, [this] { resumed(); });
}

void Lifecycle::leaveFor(const Route& route) {
    game_.sound.bgmStop();
    onLeave.emit();
    game_.tutorial.restart();
    game_.shell.clearAllRootGroup();
    game_.navigation.startOver(route);
    // After the move, since a login page that is left switches it on.
    defaultSystemEvent = false;
}

void Lifecycle::exitApp() {
    game_.device.requestExit();
}

void Lifecycle::suspended() {
    if (!defaultSystemEvent) {
        return;
    }
    if (game_.env.gameSetting.alarm) {
        game_.reminders.schedule();
    }
    game_.env.suspendStart = game_.serverClock.deviceTime();
}

void Lifecycle::resumed() {
    if (!defaultSystemEvent) {
        return;
    }
    game_.reminders.withdraw();
    const bool guided = game_.tutorial.running() || game_.tutorial.mainStepDue();
    if (!guided && game_.env.checkSession && sessionExpired()) {
        leaveFor(route::Logo{});
    }
}

// A clock that was set back counts as a long absence.
bool Lifecycle::sessionExpired() const {
    const std::int64_t away = game_.serverClock.deviceTime() - game_.env.suspendStart;
    return away > game_.env.sessionTime || away < 0;
}

}  // namespace brimhold
