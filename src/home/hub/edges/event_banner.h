// The ticker at the upper right with the messages of the server's present events.
#pragma once

#include <vector>

#include "data/player/personal.h"
#include "shell/toolkit/widget.h"

namespace brimhold::home {

class EventBanner : public Widget {
public:
    explicit EventBanner(Game& game);

    // Takes the events that have begun. One that begins later waits for the next visit.
    void start();
    // Builds the banner anew, and scrolls from the right edge.
    void eventCheckfcn();
    // Once a frame.
    void dropEnded();

private:
    void scroll(const Handle<Text>& line);

    std::vector<EventNotice> events_;
};

}  // namespace brimhold::home
