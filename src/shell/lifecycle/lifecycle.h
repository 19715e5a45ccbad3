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

    // Changes to the logo or a login page. What belongs to the player ends here: the chat, requests
    // under way, reminders, the guide, the speed of battles, and all that lies above the pages.
    void leaveFor(const Route& route);
    void exitApp();

    // As the full page has it, whatever overlay lies above.
    Absence absence = Absence::Unnoticed;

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
