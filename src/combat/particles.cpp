/*
 * Keeps the particles of a group as plain values in one vector, moves them once a frame and draws
 * them in the order in which they were emitted. emit() records the starting life and fall. step()
 * then hands a particle either to its own update or to fly(), and afterwards erases those whose
 * life has run out. paint() changes nothing and only reads the look that these steps left behind.
 */
#include "combat/particles.h"

#include <algorithm>
#include <cmath>

namespace brimhold::combat {
namespace {

constexpr double kWobble = 5;
constexpr double kTurn = 1;

}  // namespace

void Particle::resize(Size size) {
    // Sides below 1 count as 1, which avoids a division by zero. A picture 20 wide resized to 50
    // gets the scale 2.5.
    const Size natural = picture->naturalSize();
    look.scale = {size.width / std::max(natural.width, 1.0F),
                  size.height / std::max(natural.height, 1.0F)};
}

Point polar(double degrees, double distance) {
    const float angle = radians(static_cast<float>(degrees));
    return {std::cos(angle) * distance, std::sin(angle) * distance};
}

ParticleGroup::ParticleGroup(Random random, std::size_t capacity)
    : random_(random), capacity_(capacity) {
    touchable = false;
    particles_.reserve(capacity);
}

void ParticleGroup::emit(Particle particle) {
    // Capacity 0 means no limit.
    if (capacity_ != 0 && particles_.size() >= capacity_) {
        return;
    }
    particle.maxlive = particle.live;
    // fly() adds gr once more before it moves, so with gr 0.5 the first steps fall by 1, 1.5 and
    // 2.
    particle.fall = particle.gr;
    particles_.push_back(std::move(particle));
}

void ParticleGroup::step() {
    for (Particle& particle : particles_) {
        if (particle.update) {
            particle.update(particle);
        } else {
            fly(particle);
        }
    }
    // Erasing waits until the loop is over, because it moves the elements that the loop refers to.
    std::erase_if(particles_, [](const Particle& particle) { return particle.live <= 0; });
}

void ParticleGroup::fly(Particle& particle) {
    if (particle.angleC != Drift::None) {
        particle.angle += particle.angleC == Drift::Turn ? kTurn : random_.real(-kWobble, kWobble);
        particle.look.rotation = particle.angle;
    }
    particle.fall += particle.gr;
    particle.look.at =
        particle.look.at + polar(particle.angle, particle.pw) + Point{0, particle.fall};
    // Alpha is taken before the life is lowered: with live 30 the first step shows 1.
    if (!particle.alphaNc) {
        particle.look.alpha = particle.lifeLeft();
    }
    particle.live -= 1;
    // With a drift, rotation was just reset to the angle, so rt is then a constant tilt and does
    // not add up.
    particle.look.rotation += particle.rt;
}

void ParticleGroup::paint(DrawList& list, const PaintState& state) const {
    for (const Particle& particle : particles_) {
        const Look& look = particle.look;
        const auto opacity = static_cast<float>(std::clamp(look.alpha, 0.0, 1.0));
        const Transform placed =
            Transform::of(look.at, static_cast<float>(look.rotation), look.scale.x, look.scale.y);
        particle.picture->draw(list,
                               {.transform = state.transform * placed,
                                .color = state.color * look.tint.withAlpha(look.tint.a * opacity),
                                .blend = look.blend == Blend::Add ? Blend::Add : state.blend});
    }
}

}  // namespace brimhold::combat
