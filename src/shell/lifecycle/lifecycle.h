// What happens when the player leaves the application and comes back, and the ways out of a game.
#pragma once

#include "engine/time/signal.h"
#include "shell/routes/route.h"

namespace brimhold {

class Engine;
struct Game;

class Lifecycle {
public:
    Lifecycle(Game& game, Engine& engine);

    // Stops the music, closes the chat, clears the root layers and changes to the logo or a login
    // page.
    void leaveFor(const Route& route);
    void exitApp();

    // While this is set, a suspend schedules the reminders and a long absence restarts the game.
    // The login page sets it when it is left; the intro video clears it while it plays.
    bool defaultSystemEvent = false;

    // Sent by leaveFor(). The chat closes its connection here.
    Signal<> onLeave;

private:
    void suspended();
    void resumed();
    bool sessionExpired() const;

    Game& game_;
    Scope scope_;
};

}  // namespace brimhold
