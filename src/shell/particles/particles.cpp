/*
 * Three kinds of particle motion on top of Emitter, each with a launch() that sets a particle's
 * start and an advance() that moves it by one frame. All fade in first, then set `fading` by age
 * or by closeness to the centre, and from the next frame on fade out until advance() returns
 * false. The factory functions at the end add the emitter to the parent's group and hand back its
 * handle.
 */
#include "shell/particles/particles.h"

#include <cmath>

#include "engine/screen.h"

namespace brimhold {
namespace {

Point along(float direction, float speed) {
    return Point{std::cos(radians(direction)), std::sin(radians(direction))} * speed;
}

// Moves particles along a heading, either spinning or, with randomTurnRange, wandering.
class Flow : public Emitter {
public:
    // The base copies `look` before `options` is moved into the member. Spawning is possible in
    // this body because options_ is set by then and launch() already resolves to Flow.
    Flow(Game& game, Point origin, FlowOptions options)
        : Emitter(game, origin, options.look), options_(std::move(options)) {
        for (int count = 0; count < options_.bombCount; ++count) {
            spawn();
        }
    }

private:
    static constexpr float kFadeShare = 0.03F;
    static constexpr float kFadingDrag = 0.95F;
    static constexpr float kFadingShrink = 0.999F;
    static constexpr float kSpinVariation = 0.2F;
    static constexpr int kMostFramesBetweenTurns = 4;

    void launch(Particle& particle) override {
        particle.image->setPosition(placeWithin(options_.range));
        particle.image->rotation = options_.offsetAngle;
        particle.spin = options_.rotateVelocity * (1 + scatter() * kSpinVariation);
        const float spread = options_.randomTurnRange ? options_.angleSpread : options_.spreadAngle;
        // With an angle of -90 and a spread of 40, headings run from -110 to -70.
        particle.direction = options_.angle + scatter() * spread;
        // The random part only adds: a velocity of 2 and a randomVelocity of 1 give 2 to 3.
        particle.speed = options_.velocity + options_.randomVelocity * (scatter() + 0.5F);
        particle.velocity = along(particle.direction, particle.speed);
    }

    bool advance(Particle& particle) override {
        Image& image = *particle.image;
        image.moveBy(particle.velocity);
        // Tested after the move and by the picture's position. Such a particle vanishes without
        // fading.
        if (options_.screenClip && !game_.screen.area().contains(image.position())) {
            return false;
        }
        // A randomTurnRange of 0 is still set, so the particle neither spins nor wanders, and
        // keeps its first rotation.
        if (!options_.randomTurnRange) {
            image.rotation += particle.spin;
        } else if (*options_.randomTurnRange != 0) {
            wander(particle);
        }
        if (particle.fading) {
            particle.velocity = particle.velocity * kFadingDrag;
            return fadeOut(particle, kFadeShare, kFadingShrink);
        }
        fadeIn(particle, options_.alphaVelocity);
        // With a life of 60 the 61st frame sets this, and the fade begins in the one after. The
        // age stops counting then.
        particle.fading = ++particle.phase > options_.life;
        return true;
    }

    // Turns at irregular moments: an age of 0 or 12 turns whatever divisor is drawn, an age of 1
    // only when the divisor is 1.
    void wander(Particle& particle) {
        if (static_cast<int>(particle.phase) % random_.between(1, kMostFramesBetweenTurns) != 0) {
            return;
        }
        particle.velocity = along(particle.direction, particle.speed);
        const float heading = degrees(std::atan2(particle.velocity.y, particle.velocity.x));
        particle.image->rotation = heading + options_.offsetAngle;
        // Changed after the velocity was set, so the new heading shows only at the next turn. A
        // range of 30 shifts it by up to 15 degrees.
        particle.direction += *options_.randomTurnRange * scatter();
    }

    FlowOptions options_;
};

class Swirl : public Emitter {
public:
    Swirl(Game& game, Point origin, const SwirlOptions& options)
        : Emitter(game, origin, options.look), dist_(options.dist) {}

private:
    static constexpr float kFramesPerRadian = 20;
    static constexpr float kSpin = 5;
    static constexpr float kNarrowing = 0.98F;
    static constexpr float kFadeInShare = 0.02F;
    static constexpr float kFadeOutShare = 0.03F;
    static constexpr float kFadingShrink = 0.99F;
    static constexpr float kFadesWithin = 0.2F;  // Of the first circles.

    // Half of them start on the opposite side.
    void launch(Particle& particle) override {
        const float side = random_.chance(0.5) ? 1 : -1;
        // Each axis varies by itself: a dist of 100 gives a radius between 50 and 150. The sign
        // puts the particle on the other side of the centre.
        particle.radius = Point{dist_.x * (1 + scatter()), dist_.y * (1 + scatter())} * side;
    }

    bool advance(Particle& particle) override {
        // At 20 frames a radian, a full circle takes about 126 frames.
        const float turn = particle.phase++ / kFramesPerRadian;
        // The origin is read anew each frame, so moving it carries the living particles along,
        // unlike in the other two kinds, which use it only at birth.
        particle.image->setPosition(
            origin + Point{std::cos(turn) * particle.radius.x, std::sin(turn) * particle.radius.y});
        particle.image->rotation += kSpin;
        particle.radius = particle.radius * kNarrowing;
        if (particle.fading) {
            return fadeOut(particle, kFadeOutShare, kFadingShrink);
        }
        fadeIn(particle, kFadeInShare);
        // Only the horizontal radius decides. One that starts at exactly dist_.x shrinks by 2
        // percent a frame and gets below a fifth in its 80th frame.
        particle.fading = std::abs(particle.radius.x) <= kFadesWithin * std::abs(dist_.x);
        return true;
    }

    Point dist_;
};

// Streaks that take a random rotation within angleRange and then keep a constant drift and turn.
class Beam : public Emitter {
public:
    Beam(Game& game, Point origin, BeamOptions options)
        : Emitter(game, origin, options.look), options_(std::move(options)) {}

private:
    static constexpr float kFadeShare = 0.02F;

    void launch(Particle& particle) override {
        const bool reversed = options_.randomReverse && random_.chance(0.5);
        particle.spin = reversed ? -options_.rotateSpeed : options_.rotateSpeed;
        particle.image->setAnchor(options_.anchor.x, options_.anchor.y);
        particle.image->setPosition(placeWithin(options_.range));
        const auto [from, to] = options_.angleRange;
        // Adding 0.5 moves scatter() to the range from 0 to 1, so angles of 10 and 50 give a
        // rotation between them.
        particle.image->rotation = std::lerp(from, to, scatter() + 0.5F);
    }

    bool advance(Particle& particle) override {
        particle.image->moveBy(options_.velocity);
        particle.image->rotation += particle.spin;
        if (particle.fading) {
            return fadeOut(particle, kFadeShare);
        }
        fadeIn(particle, kFadeShare);
        particle.fading = ++particle.phase > options_.life;
        return true;
    }

    BeamOptions options_;
};

}  // namespace

Handle<Emitter> newFlow(const Canvas& parent, Point origin, FlowOptions options) {
    // A burst comes wholly from the constructor. An amount of 0 makes the first step() mark the
    // emitter as ending, so it removes itself when the last particle has faded.
    if (options.bombCount > 0) {
        options.look.amount = 0;
    }
    return parent->add<Flow>(parent.game(), origin, std::move(options));
}

Handle<Emitter> newSwirl(const Canvas& parent, Point origin, SwirlOptions options) {
    return parent->add<Swirl>(parent.game(), origin, options);
}

Handle<Emitter> newBeam(const Canvas& parent, Point origin, BeamOptions options) {
    return parent->add<Beam>(parent.game(), origin, std::move(options));
}

}  // namespace brimhold
