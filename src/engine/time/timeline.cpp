/*
 * Runs a list of steps in order, each of which gets a callback that begins the next one. The
 * building calls only collect steps; play() moves them into a Show and starts the first. From then
 * on the callbacks drive it, either at once or when the scope reports that a delay, tween or
 * condition is done.
 */
#include "engine/time/timeline.h"

#include <utility>

namespace brimhold {
namespace {

// Kept alive by whatever its present step is waiting for.
class Show final : public Activity, public std::enable_shared_from_this<Show> {
public:
    explicit Show(std::vector<Timeline::Step> steps) : steps_(std::move(steps)) {}

    void runStep(std::size_t index) {
        // A step that reports twice must not run the rest twice.
        if (!active() || index != next_) {
            return;
        }
        // Counted up before the step runs, because a step such as that of then() calls back within
        // this very call.
        ++next_;
        if (index == steps_.size()) {
            end();
            return;
        }
        const auto self = shared_from_this();
        steps_[index]([self, index] { self->runStep(index + 1); });
    }

private:
    std::vector<Timeline::Step> steps_;
    std::size_t next_ = 0;
};

}  // namespace

Timeline& Timeline::await(Step step) {
    steps_.push_back(std::move(step));
    return *this;
}

Timeline& Timeline::then(Action action) {
    return await([action = std::move(action)](const Action& done) {
        if (action) {
            action();
        }
        done();
    });
}

Timeline& Timeline::wait(Millis time) {
    // Holds the scope itself, not `this`, as the Timeline may be a temporary that is gone by then.
    return await([&scope = scope_, time](Action done) { scope.after(time, std::move(done)); });
}

Timeline& Timeline::tween(Handle<Node> node, Tween tween) {
    return await([&scope = scope_, node = std::move(node), tween = std::move(tween)](Action done) {
        Tween chained = tween;
        chained.onComplete = [own = tween.onComplete, done = std::move(done)] {
            if (own) {
                own();
            }
            done();
        };
        scope.tween(node, std::move(chained));
    });
}

Timeline& Timeline::start(Handle<Node> node, Tween tween) {
    return then([&scope = scope_, node = std::move(node), tween = std::move(tween)] {
        scope.tween(node, tween);
    });
}

Timeline& Timeline::until(std::function<bool()> condition) {
    return await([&scope = scope_, condition = std::move(condition)](Action done) {
        // The callback must cancel its own task, which exists only once eachFrame() has returned,
        // so both share it by pointer.
        const auto watch = std::make_shared<Task>();
        *watch = scope.eachFrame([watch, condition, done = std::move(done)] {
            if (condition()) {
                watch->cancel();
                done();
            }
        });
    });
}

Task Timeline::play() {
    const auto show = std::make_shared<Show>(std::exchange(steps_, {}));
    Task task = scope_.adopt(show);
    show->runStep(0);
    return task;
}

}  // namespace brimhold
