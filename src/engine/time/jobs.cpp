/*
 * Holds the work that the clock runs for a scope: timers that count their ticks, and animations
 * that turn the time since their beginning into an eased value. A tween is an animation whose
 * callbacks share one state and move a node's properties along tracks. Each job ends itself when
 * its count or its passes are used up, and an animation also when its node is gone. Callbacks may
 * cancel the job that calls them, so its state is checked again after them.
 */
#include "engine/time/jobs.h"

#include <cmath>
#include <utility>

namespace brimhold {
namespace {

// Not-a-number counts as no time at all.
Millis sensible(Millis time) {
    return time > 0 ? time : 0;
}

struct Property {
    std::optional<float> Tween::*target;
    float (*get)(const Node&);
    void (*set)(Node&, float);
};

template <float Node::*Member>
constexpr Property field(std::optional<float> Tween::*target) {
    return {target, [](const Node& node) { return node.*Member; },
            [](Node& node, float value) { node.*Member = value; }};
}

// Tracks are applied in this order, so the single axes come after `scale` and win over it: scale 2
// with xScale 3 ends at 3 across and 2 down.
constexpr std::array kProperties{
    field<&Node::x>(&Tween::x),
    field<&Node::y>(&Tween::y),
    field<&Node::xScale>(&Tween::scale),
    field<&Node::yScale>(&Tween::scale),
    field<&Node::xScale>(&Tween::xScale),
    field<&Node::yScale>(&Tween::yScale),
    field<&Node::rotation>(&Tween::rotation),
    field<&Node::alpha>(&Tween::alpha),
    Property{&Tween::width, [](const Node& node) { return node.width(); },
             [](Node& node, float value) { node.setWidth(value); }},
};

// The way of one property of a node.
struct Track {
    const Property* property;
    float from;
    float to;
};

std::vector<Track> tracksOf(const Node& node, const Tween& tween) {
    std::vector<Track> tracks;
    for (const Property& property : kProperties) {
        if (const std::optional<float>& value = tween.*property.target) {
            const float present = property.get(node);
            // With `from`, the tween's value is the start and the present one the goal: a node at
            // x 100 with the value 20 goes from 20 to 100.
            tracks.push_back(tween.from ? Track{&property, *value, present}
                                        : Track{&property, present, *value});
        }
    }
    return tracks;
}

void moveAlong(Node& node, const std::vector<Track>& tracks, float progress) {
    for (const Track& track : tracks) {
        track.property->set(node, std::lerp(track.from, track.to, progress));
    }
}

}  // namespace

TimerJob::TimerJob(Millis now, Millis interval, Action action, int count)
    : interval_(sensible(interval)), action_(std::move(action)), remaining_(count) {
    phase = Clock::Phase::Timers;
    due = now + interval_;
}

// An interval of 10 ms first runs at 16.7 and is next due at 20. It runs at 33.3, where 30 is
// already past, so it is due at 33.3 and ticks once in the next step.
void TimerJob::run(Millis now) {
    // Ticks that did not fit into their frames are not made up for.
    due = std::max(due + interval_, now);
    // A count of zero or less never runs out. The last tick ends the timer before its action,
    // which thus finds it inactive.
    if (remaining_ > 0 && --remaining_ == 0) {
        end();
    }
    if (action_) {
        action_();
    }
}

AnimationJob::AnimationJob(Millis now, Animation animation, std::optional<Handle<Node>> node,
                           Action onStart)
    : animation_(std::move(animation)),
      node_(std::move(node)),
      onStart_(std::move(onStart)),
      begin_(now + sensible(animation_.delay)) {
    // `due` stays 0, so the clock calls run() in every step, and run() itself waits for the delay.
    phase = Clock::Phase::Tweens;
}

void AnimationJob::run(Millis now) {
    const auto stopped = [this] {
        if (node_ && !*node_) {
            end();
        }
        return !active();
    };
    if (stopped() || now + kTimeSlack < begin_) {
        return;
    }
    // Taken out before the call, so that it runs only once.
    if (const Action start = std::exchange(onStart_, nullptr)) {
        start();
        if (stopped()) {
            return;
        }
    }

    // Keeps a time of zero from dividing by zero. At its beginning such an animation has 1e-4 /
    // 5e-5 = 2 passes behind it, so a single iteration ends in its first run.
    const Millis time = std::max(sensible(animation_.time), kTimeSlack / 2);
    const double passes = (now + kTimeSlack - begin_) / time;
    const bool over = animation_.iterations > 0 && passes >= animation_.iterations;
    const double pass = over ? animation_.iterations - 1 : std::floor(passes);
    // The last pass lands exactly on its end, however late the frame is. With yoyo and two
    // iterations that pass runs backwards, so the share 1 becomes 0 and the value ends where it
    // began.
    const double share = over ? 1 : (now - begin_) / time - pass;
    const bool backwards = animation_.yoyo && std::fmod(pass, 2) == 1;
    const auto progress = static_cast<float>(ease(animation_.ease, backwards ? 1 - share : share));
    if (animation_.onValue) {
        animation_.onValue(std::lerp(animation_.from, animation_.to, progress));
    }
    // onValue may have cancelled the job or removed the node, and then onComplete is not called.
    if (over && !stopped()) {
        end();
        if (animation_.onComplete) {
            animation_.onComplete();
        }
    }
}

std::shared_ptr<AnimationJob> makeTweenJob(Millis now, const Handle<Node>& node, Tween tween) {
    struct State {
        Handle<Node> node;
        Tween tween;
        std::vector<Track> tracks;
    };
    const auto state = std::make_shared<State>(State{node, std::move(tween)});
    const Tween& settings = state->tween;
    // A `from` tween puts the node at its start at once, so it does not show its final place
    // during the delay. Other tweens read the node only when the delay is over.
    if (settings.from && node) {
        state->tracks = tracksOf(*node, settings);
        moveAlong(*node, state->tracks, 0);
    }
    Action start = [state] {
        if (!state->tween.from) {
            state->tracks = tracksOf(*state->node, state->tween);
        }
        if (state->tween.onStart) {
            state->tween.onStart();
        }
    };
    Animation animation{.time = settings.time,
                        .delay = settings.delay,
                        .ease = settings.ease,
                        .iterations = settings.iterations,
                        .yoyo = settings.yoyo};
    animation.onValue = [state](float progress) {
        moveAlong(*state->node, state->tracks, progress);
    };
    animation.onComplete = [state] {
        if (state->tween.removeAtEnd) {
            state->node->remove();
        }
        if (state->tween.onComplete) {
            state->tween.onComplete();
        }
    };
    return std::make_shared<AnimationJob>(now, std::move(animation), node, std::move(start));
}

}  // namespace brimhold
