// The flight of a particle that is thrown and falls.
#pragma once

#include <functional>

#include "combat/particles.h"

namespace brimhold::legacy {

// For Particle::update. In the t-th frame of its life the particle moves by the velocity, falls by
// t times the gravity, and turns by its `rt`. It does not fade.
inline std::function<void(combat::Particle&)> ballistic(Point velocity, double gravity) {
    return [velocity, gravity](combat::Particle& piece) {
        const double age = piece.maxlive - piece.live + 1;
        piece.look.at = piece.look.at + velocity + Point{0, gravity * age};
        piece.look.rotation += piece.rt;
        piece.live -= 1;
    };
}

}  // namespace brimhold::legacy
