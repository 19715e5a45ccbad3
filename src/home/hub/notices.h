// The pictures that the server has for the player at login, shown one after the other.
#pragma once

#include "shell/popups/modal.h"

namespace brimhold::home {

// It uses up the login's list, so a later visit finds nothing to show.
class Notices : public Widget {
public:
    // When the last notice is closed it removes itself, and `onEnd` runs.
    Notices(Game& game, Action onEnd);

    // Without notices the sequence ends within this call.
    void start();

private:
    void checkNext();
    void show(const std::string& url);
    void closeIngameNotice();

    Action onEnd_;
    Handle<Modal> panel_;
};

}  // namespace brimhold::home
