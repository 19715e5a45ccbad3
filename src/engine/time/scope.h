// The owner of everything that runs later. When a scope ends, so does all that it started.
#pragma once

#include <optional>
#include <vector>

#include "engine/time/clock.h"
#include "engine/time/easing.h"

namespace brimhold {

class Node;

inline constexpr int kEndless = 0;

// Where a node is to go, and how. Start values are taken when the delay is over.
struct Tween {
    std::optional<float> x;
    std::optional<float> y;
    std::optional<float> scale;  // both axes
    std::optional<float> xScale;
    std::optional<float> yScale;
    std::optional<float> rotation;
    std::optional<float> alpha;
    std::optional<float> width;
    Millis time = 500;
    Millis delay = 0;
    Ease ease = Ease::Linear;
    int iterations = 1;  // or kEndless
    bool yoyo = false;   // every second iteration runs backwards
    bool from = false;   // jump to the values at once, then move back to the present ones
    Action onStart;
    Action onComplete;
    bool removeAtEnd = false;  // before onComplete runs
};

// A tween of any number.
struct Animation {
    float from = 0;
    float to = 1;
    Millis time = 500;
    Millis delay = 0;
    Ease ease = Ease::Linear;
    int iterations = 1;
    bool yoyo = false;
    std::function<void(float)> onValue;
    Action onComplete;
};

class Scope {
public:
    explicit Scope(Clock& clock) : clock_(clock) {}
    // A widget's scope: it ends as soon as `owner` is removed.
    Scope(Clock& clock, const Node& owner);
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;
    ~Scope() { cancelAll(); }

    Clock& clock() const { return clock_; }

    // A delay of 0 means the next frame.
    Task after(Millis delay, Action action);
    // Ticks at most once a frame.
    Task every(Millis interval, Action action, int count = kEndless);
    Task eachFrame(Action action);

    // A tween whose node is gone, or goes, stops without completing.
    Task tween(const Handle<Node>& node, Tween tween);
    Task animate(Animation animation);
    Task animate(const Handle<Node>& node, Animation animation);
    void cancelTweens(const Handle<Node>& node);

    // Ties the job of another service, such as a request, to this scope.
    Task adopt(const std::shared_ptr<Activity>& job);

    // Wraps a callback so that it does nothing once the work started so far has been cancelled.
    template <class Callback>
    auto guard(Callback callback) {
        return [alive = token(), callback = std::move(callback)](auto&&... args) {
            if (alive.active()) {
                callback(std::forward<decltype(args)>(args)...);
            }
        };
    }
    // Active until the scope ends or cancels all.
    Task token();

    // The scope can start new work afterwards.
    void cancelAll();
    // Cancels all, and whatever is started from now on as well.
    void close();

private:
    Task start(const std::shared_ptr<Clock::Work>& work);

    Clock& clock_;
    Lifeline owner_;
    bool closed_ = false;
    std::shared_ptr<Activity> token_;
    std::vector<std::weak_ptr<Activity>> jobs_;
    std::size_t sweepAt_ = 0;
};

}  // namespace brimhold
