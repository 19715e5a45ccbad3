// The game's time. It moves in fixed steps, and runs the timers, tweens and frame listeners.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/time/task.h"

namespace brimhold {

inline constexpr int kStepsPerSecond = 60;
inline constexpr Millis kStepTime = 1000.0 / kStepsPerSecond;
// Keeps rounding from putting off by a whole step what is due exactly at one.
inline constexpr Millis kTimeSlack = 1e-4;

class Clock {
public:
    // Within a step the timers run first, earliest first, then the tweens, then the listeners.
    enum class Phase : std::uint8_t { Timers, Tweens, Listeners };

    // What the clock runs. Work scheduled during a step starts with the next one.
    class Work : public Activity {
    public:
        virtual void run(Millis now) = 0;

        Phase phase = Phase::Listeners;
        Millis due = 0;
    };

    // Since the start. It stands still while the application is suspended.
    Millis now() const { return static_cast<Millis>(frame_) * 1000 / kStepsPerSecond; }
    std::int64_t frame() const { return frame_; }
    void step();

    // Real time in seconds, from anywhere. It passes while the application is suspended or the
    // machine sleeps, and nobody can set it.
    double uptime() const;
    // What the PC shows as its date, in seconds since 1970. Anyone may set it at any moment, so
    // nothing is measured by it. For what the player is told, there is the server's clock.
    double settableDate() const;

    // Until followMachine() is called both follow now(), so that a run can be repeated, and these
    // two do what a machine does to them.
    void passWithoutFrames(double seconds) { unseen_ += seconds; }
    void setDate(double seconds) { dateAtStart_ = seconds - uptime(); }
    void followMachine() { followsMachine_ = true; }

    // Scopes call this; everything else goes through a scope.
    void schedule(std::shared_ptr<Work> work) { work_.push_back(std::move(work)); }
    // How many timers, tweens and listeners are active.
    std::size_t pending() const;

private:
    std::int64_t frame_ = 0;
    double unseen_ = 0;  // Seconds.
    double dateAtStart_ = 0;
    bool followsMachine_ = false;
    std::vector<std::shared_ptr<Work>> work_;
};

}  // namespace brimhold
