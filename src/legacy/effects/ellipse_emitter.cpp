/*
 * Keeps a fixed set of particles moving by counting down the life of each. The constructor fills
 * in the defaults, makes every particle and has step run in each frame. step lets a particle wait
 * for its start, then has advance move, turn, scale and fade it. At the end of a life the particle
 * is either born again through beginLife or, with `once`, erased; an empty set removes the
 * emitter.
 */
#include "legacy/effects/ellipse_emitter.h"

#include <algorithm>
#include <cmath>

#include "core/numbers.h"

namespace brimhold::legacy {
namespace {

constexpr double kPi = 3.1415926;
constexpr double kLatestPhase = 3.14;
constexpr float kPhaseStep = 0.1F;
constexpr int kLifeSpread = 30;
constexpr int kStartGap = 5;
constexpr double kMostVariation = 1.2;

// Works on the caller's own struct, before the constructor copies it, so both hold the same
// values. With a parent, births are placed from its position, and x and y no longer count.
EllipseEmitterOptions& withDefaults(EllipseEmitterOptions& options) {
    options.startCount = options.startCount.value_or(options.totalCount);
    options.rangeY = options.rangeY.value_or(options.rangeX);
    options.maxLife = options.maxLife.value_or(options.minLife + kLifeSpread);
    if (options.parent) {
        options.x = 0;
        options.y = 0;
    }
    return options;
}

}  // namespace

EllipseEmitter::EllipseEmitter(Game& game, EllipseEmitterOptions& options)
    : Widget(game), options_(withDefaults(options)), random_(game.random.fork()) {
    touchable = false;
    for (int number = 1; number <= options_.totalCount; ++number) {
        if (options_.normalizedAngle) {
            // chooseBirth takes the angle from here, so it has to be set before makeParticle. Four
            // particles get 0, a quarter, a half and three quarters of a turn.
            options_.angle = (number - 1) * 2 * kPi / options_.totalCount;
        }
        particles_.push_back(makeParticle(number));
    }
    options.angle = options_.angle;
    scope().eachFrame([this] { step(); });
}

EllipseEmitter::Particle EllipseEmitter::makeParticle(int number) {
    // With a startCount of 3, particle 5 has 2 waiting places and so a visibleFrame of 10. Those
    // up to startCount get 0 and are visible at once.
    const int waiting = std::max(0, number - options_.startCount.value_or(number));
    const double longest = options_.maxLife.value_or(options_.minLife);
    // At least 1, since the steps of alpha and scale are divided by it. From alpha 1 to 0 in 20
    // frames, each step is -0.05.
    const int life = std::max(1, roundToInt(random_.real(options_.minLife, longest)));
    Particle particle{.image = canvas().image(options_.imgName),
                      .visibleFrame = kStartGap * waiting,
                      .endLife = life,
                      .alphaStep = (options_.endAlpha - options_.startAlpha) / life,
                      .startScale = slightlyMore(options_.startScale),
                      .scaleStep = (options_.endScale - options_.startScale) / life,
                      .phase = static_cast<float>(random_.real(0, kLatestPhase)),
                      .addRotate = slightlyMore(options_.addRotate)};
    particle.image->blend = options_.blendMode;
    particle.image->visible = waiting == 0;
    chooseBirth(particle);
    beginLife(particle, options_.startScale);
    if (options_.addRotate != 0) {
        particle.image->rotation += static_cast<float>(random_.real(0, 360));
    }
    return particle;
}

// Sets only the place and velocity that a life starts from; beginLife puts them to use. At angle 0
// the direction is (0, 1), so with the default vy of -1 a particle is born below the centre and
// flies up.
void EllipseEmitter::chooseBirth(Particle& particle) {
    const double angle = options_.angle ? *options_.angle : random_.real(0, 2 * kPi);
    const Point direction{std::sin(angle), std::cos(angle)};
    if (options_.follow) {
        // This gives 0 degrees above the centre, 90 to its right and 180 below it.
        particle.image->rotation = static_cast<float>((kPi - angle) * 180 / kPi);
    }
    const float rangeY = options_.rangeY.value_or(options_.rangeX);
    particle.initPlace = {options_.x + options_.offsetX + direction.x * options_.rangeX,
                          options_.y + options_.offsetY + direction.y * rangeY};
    particle.initVelocity = {direction.x * options_.vx, direction.y * options_.vy};
}

void EllipseEmitter::beginLife(Particle& particle, float scale) {
    if (options_.parent) {
        // Read at births only, so particles in flight do not move with the parent.
        origin_ = options_.parent->position();
    }
    particle.curLife = particle.endLife;
    particle.velocity = particle.initVelocity;
    particle.image->setPosition(origin_ + particle.initPlace);
    particle.image->alpha = options_.startAlpha;
    scaleTo(*particle.image, scale);
}

void EllipseEmitter::step() {
    if (particles_.empty()) {
        remove();
        return;
    }
    // A callback may remove the emitter.
    for (auto i = std::ssize(particles_) - 1; i >= 0 && !removed(); --i) {
        Particle& particle = particles_[i];
        if (options_.once && particle.curLife == 0) {
            particle.image->remove();
            // The loop runs from the back, so the erase shifts only particles that have had their
            // turn in this frame. `particle` must not be used after it.
            particles_.erase(particles_.begin() + i);
            if (options_.onComplete) {
                options_.onComplete();
            }
        } else if (particle.frame > particle.visibleFrame) {
            advance(particle);
        } else {
            // With a visibleFrame of 0 the first step only counts, and the second is the first to
            // move the particle.
            ++particle.frame;
        }
    }
}

void EllipseEmitter::advance(Particle& particle) {
    Image& image = *particle.image;
    image.visible = true;
    // Reached only without `once`. The new life starts and makes its first move in the same frame.
    if (particle.curLife == 0) {
        if (options_.randomLoop) {
            chooseBirth(particle);
        }
        beginLife(particle, particle.startScale);
    }
    // Friction and gravity change the velocity after this move, so they show from the next frame
    // on.
    image.moveBy(particle.velocity);
    if (options_.randomWind != 0) {
        image.x += std::sin(particle.phase) * options_.randomWindVelocity;
        // At a randomWind of 1 a full sway takes about 63 frames.
        particle.phase += kPhaseStep * options_.randomWind;
    }
    if (options_.friction != 0) {
        particle.velocity = particle.velocity * options_.friction;
    }
    particle.velocity.y += options_.gravity;
    image.rotation += particle.addRotate;
    image.alpha = std::clamp(image.alpha + particle.alphaStep, 0.0F, 1.0F);
    // Worked out from yScale, because xScale stays 1 with verticalScale.
    scaleTo(image, image.yScale + particle.scaleStep);
    --particle.curLife;
}

void EllipseEmitter::scaleTo(Node& image, float scale) const {
    image.xScale = options_.verticalScale ? 1 : scale;
    image.yScale = scale;
}

// Up to a fifth more, away from zero: 0 stays 0, and a negative turn gets faster in its own
// direction.
float EllipseEmitter::slightlyMore(float value) {
    return value * static_cast<float>(random_.real(1, kMostVariation));
}

}  // namespace brimhold::legacy
