// Work that runs later, and the handle by which it is called off.
#pragma once

#include <functional>
#include <memory>

#include "engine/display/handle.h"

namespace brimhold {

using Millis = double;
using Action = std::function<void()>;

// Owned by the service that runs it, which drops it once it is no longer active.
class Activity {
public:
    virtual ~Activity() = default;

    bool active() const { return !ended_ && (!owner_ || *owner_ == Life::Alive); }
    void end() { ended_ = true; }

private:
    friend class Scope;

    bool ended_ = false;
    Lifeline owner_;
};

// Copies refer to the same job. Dropping a task does not cancel it: its scope does.
class Task {
public:
    Task() = default;
    explicit Task(std::weak_ptr<Activity> job) : job_(std::move(job)) {}

    // Does nothing when the job has ended. A cancelled job never completes.
    void cancel() const;
    bool active() const;

private:
    std::weak_ptr<Activity> job_;
};

}  // namespace brimhold
