/*
 * Creates timers, tweens and animations, puts them on the clock and keeps track of them so that
 * they can be cancelled together. The clock shares ownership of the work, while the list here
 * holds only weak references. Everything passes through adopt, which gives it the owner and ends
 * it at once if the scope is closed.
 */
#include "engine/time/scope.h"

#include "engine/time/jobs.h"

namespace brimhold {
namespace {

constexpr std::size_t kShortestSweptList = 16;

}  // namespace

Scope::Scope(Clock& clock, const Node& owner) : clock_(clock), owner_(owner.lifeline()) {}

Task Scope::after(Millis delay, Action action) {
    return every(delay, std::move(action), 1);
}

Task Scope::every(Millis interval, Action action, int count) {
    return start(std::make_shared<TimerJob>(clock_.now(), interval, std::move(action), count));
}

Task Scope::eachFrame(Action action) {
    // A timer with no interval is due again in every step; the changed phase makes it run after
    // the tweens.
    const auto listener = std::make_shared<TimerJob>(clock_.now(), 0, std::move(action), kEndless);
    listener->phase = Clock::Phase::Listeners;
    return start(listener);
}

Task Scope::tween(const Handle<Node>& node, Tween tween) {
    return start(makeTweenJob(clock_.now(), node, std::move(tween)));
}

Task Scope::animate(Animation animation) {
    return start(
        std::make_shared<AnimationJob>(clock_.now(), std::move(animation), std::nullopt, nullptr));
}

Task Scope::animate(const Handle<Node>& node, Animation animation) {
    return start(std::make_shared<AnimationJob>(clock_.now(), std::move(animation), node, nullptr));
}

void Scope::cancelTweens(const Handle<Node>& node) {
    for (const auto& job : jobs_) {
        // Timers fail the cast, and animations without a node match none, so both go on.
        const auto tween = std::dynamic_pointer_cast<AnimationJob>(job.lock());
        if (tween && tween->moves(node)) {
            tween->end();
        }
    }
}

Task Scope::start(const std::shared_ptr<Clock::Work>& work) {
    clock_.schedule(work);
    return adopt(work);
}

Task Scope::adopt(const std::shared_ptr<Activity>& job) {
    job->owner_ = owner_;
    if (closed_) {
        job->end();
    }
    if (jobs_.size() >= sweepAt_) {
        std::erase_if(jobs_, [](const auto& old) { return old.expired(); });
        // Waiting until the list has doubled keeps sweeps rare: with 20 left the next comes at 40,
        // with 5 left at 16.
        sweepAt_ = std::max(kShortestSweptList, 2 * jobs_.size());
    }
    jobs_.push_back(job);
    return Task(job);
}

Task Scope::token() {
    // Callers share one token until cancelAll drops it; the next call then makes a new one.
    if (!token_) {
        token_ = std::make_shared<Activity>();
        adopt(token_);
    }
    return Task(token_);
}

void Scope::cancelAll() {
    for (const auto& job : jobs_) {
        Task(job).cancel();
    }
    jobs_.clear();
    token_.reset();
}

void Scope::close() {
    closed_ = true;
    cancelAll();
}

}  // namespace brimhold
