// The figure of a unit or a pet: its poses, its breathing and its last blinks.
#pragma once

#include <array>

#include "common/widgets/frame_animation.h"

namespace brimhold::legacy::battle {

// Milliseconds at speed 1 for poses 1 to 4. The blow falls when the third ends.
using StrikeTimes = std::array<double, 4>;
inline constexpr StrikeTimes kAttackTimes{150, 50, 100, 400};
inline constexpr StrikeTimes kCastTimes{150, 100, 50, 400};

inline constexpr int kRestPose = 1;
inline constexpr int kWalkPose = 5;

// Poses 1 to 4 once, and then the rest pose.
PlayOptions strikePoses(const StrikeTimes& times, Action fc = {});

// The middle of the figure is the origin of the body's parent; it breathes from its feet.
class Body : public Widget {
public:
    Body(Game& game, std::string_view img, int poses);

    FrameAnimation& figure() const { return *figure_; }
    // Under the figure, with its middle as the origin.
    Group& ground() const { return *ground_; }
    // Moves the plate of bars to just above the head, where the game data knows the figure.
    Point barFitting() const;

    // `phase` is in radians.
    void breathe(double phase);
    void hold(int pose);
    // A battle waits for `fc`, so it comes even when hold() or another strike cuts the poses short.
    void strike(const StrikeTimes& times, double speed, Action fc, Action onEnd = {});
    void blinkOut(Action onFirstBlink, Action onGone);

private:
    void interrupt();

    Handle<Group> ground_;
    Handle<FrameAnimation> figure_;
    Point fitting_;  // Of a figure that stands as in the game's own battles.
    // Empty once it has run.
    std::shared_ptr<Action> blow_;
};

}  // namespace brimhold::legacy::battle
