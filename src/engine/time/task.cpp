/*
 * A job that no longer exists counts as ended, since neither call owns it.
 */
#include "engine/time/task.h"

namespace brimhold {

void Task::cancel() const {
    if (const auto job = job_.lock()) {
        job->end();
    }
}

bool Task::active() const {
    const auto job = job_.lock();
    return job && job->active();
}

}  // namespace brimhold
