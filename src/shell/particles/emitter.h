// What the three kinds of particle emitter share. An emitter is a group: remove() ends it at once.
// One that makes no more particles removes itself when the last is gone.
#pragma once

#include <vector>

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold {

// The look of the particles and how many there are.
struct Particles {
    SheetRef imageSheet;
    int frameIndex = 1;
    Point scale{1, 1};
    float scaleVar = 0;  // A particle's scale differs by up to half of this either way.
    float maxAlpha = 1;
    Blend blendMode = Blend::Normal;
    double amount = 0;  // The chance of a new particle in each frame.
    Millis time = 0;    // No more are made after this; 0 goes on for ever.
};

class Emitter : public Widget {
public:
    // Makes no more particles, and lets the present ones live out.
    void smoothRemove() { ending_ = true; }

    // Where particles are born, or what they circle, in the parent's coordinates. Move this rather
    // than the group, which would take the living particles along.
    Point origin;

protected:
    struct Particle {
        Handle<Image> image;
        bool fading = false;
        float phase = 0;  // Its age in frames.
        // What these mean is up to the kind.
        Point velocity;
        Point radius;
        float spin = 0;
        float direction = 0;
        float speed = 0;
    };

    Emitter(Game& game, Point origin, Particles look);

    void spawn();
    // A number from -0.5 to 0.5.
    float scatter();
    Point placeWithin(Size range);
    // These step by a share of the full opacity. fadeOut() is false once nothing is left.
    void fadeIn(Particle& particle, float share) const;
    bool fadeOut(Particle& particle, float share, float shrink = 1) const;

    virtual void launch(Particle& particle) = 0;
    // One frame. False ends the particle.
    virtual bool advance(Particle& particle) = 0;

    // Its own, so that decoration never changes what the game draws.
    Random random_;

private:
    void step();

    Particles look_;
    std::vector<Particle> particles_;
    std::optional<Millis> startTime_;
    bool ending_ = false;
};

}  // namespace brimhold
