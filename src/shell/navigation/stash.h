// The timers and tweens that the next page move cancels, even one that only opens an overlay:
//     game.stash.keep(scope().every(1000, [this] { tick(); }));
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/time/task.h"

namespace brimhold {

class Stash {
public:
    Task keep(Task task);
    // A task that had this key runs on, and is the stash's no longer.
    Task keep(const std::string& key, Task task);

    void cancel(const std::string& key);
    void cancelAll();

private:
    std::vector<Task> unnamed_;
    std::map<std::string, Task> named_;
};

}  // namespace brimhold
