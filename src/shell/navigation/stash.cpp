#include "shell/navigation/stash.h"

namespace brimhold {

Task Stash::keep(Task task) {
    // The sweep comes only when the list would grow, so that it costs little for each task.
    if (unnamed_.size() == unnamed_.capacity()) {
        std::erase_if(unnamed_, [](const Task& kept) { return !kept.active(); });
    }
    unnamed_.push_back(task);
    return task;
}

Task Stash::keep(const std::string& key, Task task) {
    named_[key] = task;
    return task;
}

void Stash::cancel(const std::string& key) {
    if (const auto entry = named_.extract(key)) {
        entry.mapped().cancel();
    }
}

void Stash::cancelAll() {
    for (const Task& task : unnamed_) {
        task.cancel();
    }
    for (const auto& [key, task] : named_) {
        task.cancel();
    }
    unnamed_.clear();
    named_.clear();
}

}  // namespace brimhold
