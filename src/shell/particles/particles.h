// Dust, sparks, swirls and shafts of light. Speeds are per frame and angles are in degrees, with 0
// to the right and 90 downwards.
//     newFlow(canvas, at, {.look = {.imageSheet = sheet, .amount = 0.2}, .angle = -90, ...});
#pragma once

#include <array>

#include "shell/particles/emitter.h"

namespace brimhold {

// Particles that drift and fade.
struct FlowOptions {
    Particles look;
    Size range;  // They are born within this box around the origin.
    float angle = 0;
    float spreadAngle = 0;
    // With this they wander and point the way that they fly; `angleSpread` then takes the place of
    // `spreadAngle`, and they do not spin.
    std::optional<float> randomTurnRange;
    float angleSpread = 0;
    float offsetAngle = 0;  // Added to the picture's rotation.
    float velocity = 0;
    float randomVelocity = 0;
    float rotateVelocity = 0;
    int bombCount = 0;  // That many at once, and none later.
    float life = 60;    // Frames until they begin to fade.
    float alphaVelocity = 0.2F;
    bool screenClip = false;  // Those that leave the screen are dropped.
};

// Particles that spiral in towards the origin.
struct SwirlOptions {
    Particles look;
    Point dist;  // The size of the first circles.
};

// Streaks that fade in and out while they turn or drift.
struct BeamOptions {
    Particles look;
    Size range;
    Point velocity;
    float rotateSpeed = 0;
    bool randomReverse = false;  // Half of them turn the other way.
    std::array<float, 2> angleRange{};
    Point anchor = anchor::kCenter;
    float life = 60;
};

Handle<Emitter> newFlow(const Canvas& parent, Point origin, FlowOptions options);
Handle<Emitter> newSwirl(const Canvas& parent, Point origin, SwirlOptions options);
Handle<Emitter> newBeam(const Canvas& parent, Point origin, BeamOptions options);

}  // namespace brimhold
