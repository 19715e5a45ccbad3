// Pictures from any address, such as friends' portraits and notices: fetched one at a time, and
// kept. A screen calls cancel(), then add() for each picture, then start().
#pragma once

#include <deque>
#include <optional>
#include <string>

#include "engine/display/group.h"
#include "engine/display/image.h"
#include "engine/time/scope.h"

namespace brimhold {

struct Game;

class RemoteImages {
public:
    // Gets the new picture, or an empty handle when it could not be fetched.
    using Listener = std::function<void(Handle<Image>)>;

    RemoteImages(Game& game, Clock& clock) : game_(game), scope_(clock) {}

    // Puts the picture at the group's origin: at once when it is kept, else when its turn comes.
    // Nothing happens for a picture whose scope or group is gone by then.
    void add(Scope& scope, Handle<Group> group, std::string url, Listener listener,
             std::optional<Size> size = {});
    // False when there is nothing to start.
    bool start();
    void cancel();

    // Holds the queue while a screen closes. A picture that arrives meanwhile waits for start().
    bool exiting = false;

private:
    struct Entry {
        Task wanted;
        Handle<Group> group;
        std::string url;
        std::string name;  // of its file
        Listener listener;
        std::optional<Size> size;
    };

    void fetchHead();
    void deliverHead();
    void deliver(const Entry& entry) const;

    Game& game_;
    Scope scope_;
    std::deque<Entry> queue_;
    Task transfer_;
};

}  // namespace brimhold
