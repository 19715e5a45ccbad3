/*
 * Throws bursts of splinters and drops from a point and lets them fall. boom() and blood() draw
 * the size, speed and angle of each particle by lot and hand them to emit(), which turns the throw
 * into a start velocity and gives the particle its life and motion. The owner moves the particles
 * on through step(). The lots come from the field's source for looks, so a burst does not disturb
 * the draws of the rules.
 */
#include "legacy/battle/view/debris.h"

#include <cmath>

#include "legacy/effects/ballistic.h"

namespace brimhold::legacy::battle {
namespace {

// In pixels a frame: the push upwards, and what the fall gains with each frame of age.
constexpr double kLift = 5;
constexpr double kGravity = 0.35;
// In radians, with y growing downwards: from 4 to 6 a throw points up and swings from the left
// (cos -0.65, sin -0.76) to the right (cos 0.96, sin -0.28).
constexpr int kFirstAngle = 4;

struct Splinter {
    combat::Picture picture;
    Blend blend = Blend::Normal;
    double scale = 1.0 / 8;  // At size 1.
    int largest = 10;
    int slowest = 8;
    int fastest = 12;
};

Splinter splinterOf(Boom kind, const DebrisStyle& style, combat::CombatArt& art) {
    if (kind == Boom::Ice) {
        return {art.picture("images/effect/ice.png")};
    }
    if (kind == Boom::Sparks) {
        return {art.picture("images/effect/spark.png"), style.sparkBlend};
    }
    if (kind == Boom::Stones && style.hasStones) {
        return {.picture = art.picture("images/effect/stone.png"),
                .scale = 1,
                .largest = 3,
                .slowest = 6,
                .fastest = 8};
    }
    // Embers end here, and so do stones when the style has none.
    return {art.picture(kCommonEffectSheet, "particle_01"), Blend::Add, 1.0 / 4};
}

}  // namespace

Debris::Debris(Field& field, Group& parent, const DebrisStyle& style)
    : field_(field),
      style_(style),
      particles_(parent.add<combat::ParticleGroup>(field.random().fork())) {}

void Debris::boom(Boom kind, Point at) {
    Random& random = field_.random();
    const Splinter splinter = splinterOf(kind, style_, field_.art());
    for (int left = random.between(10, 16); left > 0; --left) {
        // A lot of 8 without bias gives a splinter of scale 1/8 a final scale of 1.
        const double size = random.between(1, splinter.largest) + style_.sizeBias;
        const double spin = random.between(1, 12);
        const double speed = random.between(splinter.slowest, splinter.fastest);
        const double angle = kFirstAngle + random.between(1, 20) / 10.0;
        emit({.picture = splinter.picture,
              .look = {.at = at, .scale = size * splinter.scale, .blend = splinter.blend},
              .rt = spin},
             {.speed = speed, .angle = angle, .xx = 0});
    }
}

void Debris::blood(combat::Side side, Point at, int multiplier) {
    Random& random = field_.random();
    // A multiplier of 0 or less throws no drops.
    for (int left = random.between(5, 7) * multiplier; left > 0; --left) {
        const double size = random.between(2, 6) + style_.sizeBias;
        const double speed = random.between(6, 9);
        const double angle = random.between(kFirstAngle, style_.lastDropAngle);
        emit({.picture = field_.art().picture("images/effect/ball_green.png"),
              .look = {.at = at, .scale = size * style_.dropScale}},
             {.speed = speed, .angle = angle, .xx = side == combat::Side::Player ? 1.0 : -1.0});
    }
}

void Debris::emit(combat::Particle particle, const Throw& flight) {
    // Speed 10 at angle 5 without drift gives about (2.8, -14.6), as the lift adds to the throw's
    // own upward part.
    const Point velocity{flight.speed * std::cos(flight.angle) + flight.xx,
                         flight.speed * std::sin(flight.angle) - kLift};
    particle.live = style_.life;
    particle.update = ballistic(velocity, kGravity);
    particles_->emit(std::move(particle));
}

}  // namespace brimhold::legacy::battle
