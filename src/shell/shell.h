// Owns the services that all screens share. The application makes one and points its Game at them.
#pragma once

#include "shell/chat/chat.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/lifecycle/reminders.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/layers.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/motion.h"
#include "shell/toolkit/resources.h"
#include "shell/top_bar/top_bar.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold {

class Shell {
public:
    // Only keeps `game`, which may be filled in afterwards.
    Shell(Game& game, Engine& engine);

    // Puts every service back to its first state and listens to the player record. The language
    // page calls it on each pass, once the player data is there.
    void restart();

    // Hides the top bar, and empties the tutorial's and the popups' layers.
    void clearAllRootGroup();

    Layers layers;
    PageTable pageTable;
    Navigation navigation;
    BackKey backKey;
    Popups popups;
    Resources resources;
    Motion motion;
    Sound sound;
    ServerClock serverClock;
    TopBar topBar;
    Reminders reminders;
    Lifecycle lifecycle;
    Tutorial tutorial;
    Chat chat;

private:
    void warnOfFullDisk();

    Game& game_;
    Scope scope_;
    bool diskIsFull_ = false;
};

}  // namespace brimhold
