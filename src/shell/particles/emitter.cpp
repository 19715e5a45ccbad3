/*
 * Runs the life of particles for the kinds that derive from it. Each frame step() may spawn one,
 * lets every living one advance, drops those that are done, and removes the emitter once it is
 * ending and empty. The kinds decide placement and motion through launch() and advance().
 */
#include "shell/particles/emitter.h"

#include <algorithm>

namespace brimhold {
namespace {

// Emitters that start in the same frame must still differ, and a run must repeat.
std::uint64_t seedFor(const Game& game, const Clock& clock) {
    // Drawing from a copy leaves the game's own sequence where it was.
    Random copy = game.random;
    return copy.next() ^ (static_cast<std::uint64_t>(clock.frame()) << 20) ^ clock.pending();
}

}  // namespace

// Only registers step() here, since launch() and advance() are pure virtual until the derived
// class is built.
Emitter::Emitter(Game& game, Point origin, Particles look)
    : Widget(game),
      origin(origin),
      random_(seedFor(game, scope().clock())),
      look_(std::move(look)) {
    touchable = false;
    scope().eachFrame([this] { step(); });
}

void Emitter::spawn() {
    Particle particle{.image = add<Image>(look_.imageSheet, look_.frameIndex, origin)};
    // One variation serves both axes. With a scale of 1 and a scaleVar of 0.4 the result lies
    // between 0.8 and 1.2.
    const float variation = scatter() * look_.scaleVar;
    particle.image->xScale = look_.scale.x + variation;
    particle.image->yScale = look_.scale.y + variation;
    particle.image->alpha = 0;
    particle.image->blend = look_.blendMode;
    launch(particle);
    particles_.push_back(std::move(particle));
}

float Emitter::scatter() {
    return static_cast<float>(random_.unit() - 0.5);
}

Point Emitter::placeWithin(Size range) {
    return origin + Point{scatter() * range.width, scatter() * range.height};
}

void Emitter::fadeIn(Particle& particle, float share) const {
    Image& image = *particle.image;
    image.alpha = std::min(image.alpha + look_.maxAlpha * share, look_.maxAlpha);
}

bool Emitter::fadeOut(Particle& particle, float share, float shrink) const {
    Image& image = *particle.image;
    image.alpha = std::max(image.alpha - look_.maxAlpha * share, 0.0F);
    image.xScale *= shrink;
    image.yScale *= shrink;
    return image.alpha > 0;
}

void Emitter::step() {
    const Millis now = scope().clock().now();
    // Time counts from the first step, not from construction.
    startTime_ = startTime_.value_or(now);
    if (look_.amount <= 0 || (look_.time > 0 && now - *startTime_ > look_.time)) {
        ending_ = true;
    }
    if (!ending_ && random_.chance(look_.amount)) {
        spawn();
    }
    for (Particle& particle : particles_) {
        if (particle.image && !advance(particle)) {
            particle.image.remove();
        }
    }
    // Erased after the loop, so that the vector does not change while it is walked.
    std::erase_if(particles_, [](const Particle& particle) { return !particle.image; });
    if (ending_ && particles_.empty()) {
        remove();
    }
}

}  // namespace brimhold
