// The timers and tweens that a scope puts on the clock.
#pragma once

#include "engine/display/node.h"
#include "engine/time/scope.h"

namespace brimhold {

class TimerJob final : public Clock::Work {
public:
    TimerJob(Millis now, Millis interval, Action action, int count);
    void run(Millis now) override;

private:
    Millis interval_;
    Action action_;
    int remaining_;
};

class AnimationJob final : public Clock::Work {
public:
    // With a node, the animation stops when the node is gone.
    AnimationJob(Millis now, Animation animation, std::optional<Handle<Node>> node, Action onStart);
    void run(Millis now) override;
    bool moves(const Handle<Node>& node) const { return node_ == node; }

private:
    Animation animation_;
    std::optional<Handle<Node>> node_;
    Action onStart_;
    Millis begin_;
};

std::shared_ptr<AnimationJob> makeTweenJob(Millis now, const Handle<Node>& node, Tween tween);

}  // namespace brimhold
