// The picture that stays on a unit while an effect lasts: rising particles, a pair of pictures in
// orbit, or one picture that sways.
#pragma once

#include <memory>
#include <optional>

#include "proto/looks/workshop.h"

namespace brimhold::proto {

struct Skill;

// How a particle's opacity follows the life that it has left.
enum class AlphaLaw { None, Sin, MinusX, PlusX, MinusExp, PlusExp };

// Times are frame units. Only the emitter reads more than `additive` and `particle_rotate`.
struct BuffPreset {
    enum class Type { Particle, Spin, Static, Sprite };

    Type type = Type::Particle;
    std::string_view particle_image = "images/effect/glow2_yellow.png";
    double delay = 40;  // Between two bursts.
    int particle_per_delay = 5;
    int particle_life = 60;  // At most; at least half of it.
    double particle_speed = 0.5;
    // The fastest spin, which a particle of full size has; or how far a picture sways. Degrees.
    int particle_rotate = 5;
    AlphaLaw alphafunc = AlphaLaw::Sin;
    combat::Scale scale = 1;     // Of particles that do not spin.
    double pumpdirection = 270;  // Degrees: 0 is right and 90 down.
    int radius_x = 50;
    int radius_y = 80;
    Point offset{};
    bool additive = true;
    Color color{};
};

class BuffVisual {
public:
    virtual ~BuffVisual() = default;

    // These do nothing for the empty visual.
    virtual void update(double) {}
    virtual void remove() {}
};

// The unit's groups before and behind its figure.
struct BuffLayers {
    Handle<Group> front;
    Handle<Group> back;
};

// By a skill's particle_effect; none outside 1 to 7.
std::optional<BuffPreset> buffVisualPreset(int code);
// That of a stun or a silence, whichever the skill names last; else the skill's own.
int buffImageOf(const Skill& skill);
// Whether the image has a file of its own instead of a frame of the skill sheet.
bool isLocalSprite(int image);
double opacityOf(AlphaLaw law, double life, double maxlife);

// Without a preset it is empty. So is a picture for which the skill sheet has no frame.
std::unique_ptr<BuffVisual> getBuff(Workshop& workshop, int image, const BuffLayers& layers,
                                    const std::optional<BuffPreset>& preset);

}  // namespace brimhold::proto
