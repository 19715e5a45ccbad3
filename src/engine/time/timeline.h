// A timed show written as a list of steps:
//
//     Timeline(scope).tween(door, {.x = 0, .time = 300}).wait(200).then([] { ... }).play();
#pragma once

#include "engine/time/scope.h"

namespace brimhold {

class Timeline {
public:
    // A step that takes its own time, and calls its argument when it is over.
    using Step = std::function<void(Action done)>;

    explicit Timeline(Scope& scope) : scope_(scope) {}

    Timeline& then(Action action);
    Timeline& wait(Millis time);
    // Goes on when the tween completes; the show ends here if the node is gone by then.
    Timeline& tween(Handle<Node> node, Tween tween);
    // Starts the tween and goes on at once.
    Timeline& start(Handle<Node> node, Tween tween);
    // Goes on in the first frame in which the condition holds.
    Timeline& until(std::function<bool()> condition);
    Timeline& await(Step step);

    // Runs the first steps within this call. Cancelling the task drops the steps not yet begun.
    Task play();

private:
    Scope& scope_;
    std::vector<Step> steps_;
};

}  // namespace brimhold
