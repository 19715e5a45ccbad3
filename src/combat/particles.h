// The one kind of particle that battles use. Particles are plain values in a group that draws them
// all, so that a burst costs no nodes.
//
//     unit.hitEffectGroup().emit({.picture = art.picture("images/effect/spark.png"),
//                                 .look = {.at = unit.position(), .blend = Blend::Add},
//                                 .angle = 270, .pw = 2, .live = 30});
#pragma once

#include <functional>
#include <vector>

#include "combat/combat_art.h"
#include "core/random.h"

namespace brimhold::combat {

// How a particle's direction changes. With either, its picture points the way that it flies.
enum class Drift { None, Wobble, Turn };

// Steps are frames, whatever the battle speed. Angles are degrees: 0 is right and 90 down.
struct Particle {
    Picture picture;
    Look look{};       // The anchor is always the centre.
    double angle = 0;  // The direction of flight.
    double pw = 0;     // Pixels a frame.
    double live = 0;   // Frames left. At 0 the particle is gone.
    double gr = 0;     // Gravity: what the falling speed gains each frame.
    double rt = 0;     // Spin, in degrees a frame.
    Drift angleC = Drift::None;
    bool alphaNc = false;  // Keeps its alpha instead of fading with its life.
    // Takes the place of the whole step, and has to lower `live` itself.
    std::function<void(Particle&)> update{};

    // Set when it is emitted.
    double maxlive = 0;
    double fall = 0;

    // From 1 at its birth down to 0.
    double lifeLeft() const { return maxlive > 0 ? live / maxlive : 0; }
    // Scales its picture to that many pixels, whatever the picture's own size.
    void resize(Size size);
    void resize(double side) { resize(Size{side, side}); }
};

// The offset that lies `distance` away in the direction `degrees`.
Point polar(double degrees, double distance);

class ParticleGroup : public Node {
public:
    // With a capacity it is a pool, which drops what is emitted while it is full.
    explicit ParticleGroup(Random random, std::size_t capacity = 0);

    void emit(Particle particle);
    // The owner calls this once a frame. An `update` must not emit into its own group.
    void step();
    void clear() { particles_.clear(); }
    const std::vector<Particle>& particles() const { return particles_; }

    Box localBounds() const override { return {}; }

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    void fly(Particle& particle);

    Random random_;
    std::size_t capacity_;
    std::vector<Particle> particles_;
};

}  // namespace brimhold::combat
