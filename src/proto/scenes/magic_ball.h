// The one projectile of a field, and the puffs of its trail. Both are made once and used again.
#pragma once

#include <array>

#include "proto/units/unit.h"

namespace brimhold::proto {

class MagicBall {
public:
    MagicBall(Workshop& workshop, Group& layer);

    // Replaces a flight that is under way.
    void launch(BallFlight flight);
    void update(Step step);

private:
    struct Puff {
        Handle<Image> image;
        Fade fade;
        float spin = 0;  // Degrees in a frame unit.
    };

    void updatePuffs(Step step);
    void emitPuff();
    void fly();
    void land(Millis ms);

    Random& random_;
    std::array<Puff, 50> puffs_;
    Handle<Image> ball_;

    std::optional<BallFlight> flight_;
    Point start_;
    Point offset_;
    Millis elapsed_ = 0;
    Millis pumpStack_ = 0;
};

}  // namespace brimhold::proto
