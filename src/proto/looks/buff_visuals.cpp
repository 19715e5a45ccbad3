/*
 * Builds and moves the picture that stands for a lasting effect on a unit. A skill's code picks a
 * preset, and getBuff turns the preset and an image number into one of three visuals, or into an
 * empty one. The caller then drives whichever it got through update, with the frame units passed,
 * and ends it with remove. Emitters draw on the workshop's shared random source, while the
 * orbiting pair moves its pictures between the unit's front and back layers.
 */
#include "proto/looks/buff_visuals.h"

#include <fmt/core.h>

#include <array>

#include "combat/particles.h"
#include "proto/looks/vectors.h"
#include "proto/rules/skill.h"

namespace brimhold::proto {
namespace {

using Type = BuffPreset::Type;

constexpr std::string_view kBeam = "images/effect/beam.png";
constexpr BuffPreset kStillBeams{.particle_image = kBeam,
                                 .delay = 150,
                                 .particle_per_delay = 3,
                                 .particle_life = 260,
                                 .particle_speed = 0.01,
                                 .particle_rotate = 0,
                                 .alphafunc = AlphaLaw::MinusX,
                                 .scale = {0.6, 1.5}};
// The order is the meaning: code 1 is the first entry. Codes 5 and 7 share the still beams, while
// 6 uses the beam picture with the default motion.
constexpr std::array<BuffPreset, 7> kBuffVisualPresets{{{.type = Type::Spin},
                                                        {.type = Type::Static},
                                                        {.type = Type::Sprite},
                                                        {.type = Type::Particle},
                                                        kStillBeams,
                                                        {.particle_image = kBeam},
                                                        kStillBeams}};

constexpr int kStunImage = 10;
constexpr int kSilenceImage = 36;

constexpr Size kLocalSpriteSize{96, 96};
constexpr Size kParticleSize{32, 32};

constexpr Point kOrbitRadius{50, 25};
constexpr double kOrbitScale = 0.6;
constexpr double kOrbitSpeed = 3;  // Degrees in a frame unit.
constexpr double kSwayRate = 0.1;  // Radians in a frame unit, as is the next.
constexpr double kTwinkleRate = 0.1;

// Empty for an image that has none.
std::string_view localsprite(int image) {
    switch (image) {
        case 40:
            return "images/effect/skill/s_40_1.png";
        case 44:
            return "images/effect/skill/s_44_1.png";
        case 49:
            return "images/effect/armor_mirror.png";
        case 53:
            return "images/effect/skill/s_1011_1.png";
        default:
            return {};
    }
}

Handle<Image> addSheetPicture(Workshop& workshop, Group& layer, int image) {
    return workshop.art.frame(layer, combat::kSkillEffectSheet, fmt::format("s_{}_01", image));
}

Blend blendOf(const BuffPreset& preset) {
    return preset.additive ? Blend::Add : Blend::Normal;
}

// Sends out particles in bursts. Each particle's closure keeps this emitter's address, so the
// emitter must stay where it is for as long as its particles are stepped.
class Emitter : public BuffVisual {
public:
    Emitter(Workshop& workshop, Group& layer, const BuffPreset& preset)
        : preset_(preset),
          random_(workshop.random),
          picture_(workshop.art.picture(preset.particle_image)),
          particles_(layer.add<combat::ParticleGroup>(random_.fork())) {}

    void update(double frames) override {
        timestack_ += frames;
        // The stack restarts from 0 and drops any excess, so a long step gives one burst and not
        // several. With a delay of 40 and steps of 1, the first burst comes on the 40th update.
        if (timestack_ >= preset_.delay) {
            timestack_ = 0;
            for (int i = 0; i < preset_.particle_per_delay; ++i) {
                emit();
            }
        }
        // Set before the particles step, because fly reads it to scale their motion and ageing.
        frames_ = frames;
        particles_->step();
    }

    void remove() override { particles_.remove(); }

private:
    void emit() {
        const double angle = random_.real(0, 180);
        combat::Particle particle{.picture = picture_,
                                  .look = {.tint = preset_.color, .blend = blendOf(preset_)},
                                  .update = [this](combat::Particle& each) { fly(each); }};
        particle.live = random_.between(preset_.particle_life / 2, preset_.particle_life);
        particle.rt = random_.between(0, preset_.particle_rotate);
        // For particles that spin, size follows spin: one at the preset's limit measures 32 by 32,
        // and one with no spin has no size. A limit of 0 takes the preset's scale instead, which
        // also avoids dividing by 0.
        const combat::Scale scale =
            preset_.particle_rotate > 0 ? particle.rt / preset_.particle_rotate : preset_.scale;
        particle.resize(Size{kParticleSize.width * scale.x, kParticleSize.height * scale.y});
        const int x = random_.between(-preset_.radius_x, preset_.radius_x);
        const int y = random_.between(-preset_.radius_y, preset_.radius_y);
        // As x and y keep within their radii, the point falls inside the ellipse around the
        // offset. Half a turn of angles is enough, because x and y may be negative.
        particle.look.at = preset_.offset + Point{x * DEGCOS(angle), y * DEGSIN(angle)};
        particles_->emit(std::move(particle));
    }

    void fly(combat::Particle& particle) const {
        combat::Look& look = particle.look;
        look.at = look.at + combat::polar(preset_.pumpdirection, preset_.particle_speed * frames_);
        look.rotation += particle.rt * frames_;
        // Uses the life left before this step, which is taken off afterwards.
        look.alpha = opacityOf(preset_.alphafunc, particle.live, particle.maxlive);
        particle.live -= frames_;
    }

    BuffPreset preset_;
    // Must stay declared before the particle group, whose initializer forks it.
    Random& random_;
    combat::Picture picture_;
    Handle<combat::ParticleGroup> particles_;
    double timestack_ = 0;
    double frames_ = 0;  // Of the step under way.
};

// A picture is larger and before the unit on the lower half of its ellipse.
class OrbitingPair : public BuffVisual {
public:
    OrbitingPair(Workshop& workshop, const BuffLayers& layers, int image, Blend blend)
        : layers_(layers) {
        for (Moon& moon : moons_) {
            Group& layer = layerOf(moon);
            const bool isLocal = isLocalSprite(image);
            moon.picture = isLocal ? workshop.art.image(layer, localsprite(image))
                                   : addSheetPicture(workshop, layer, image);
            moon.picture->blend = blend;
            // The base size is read before place resizes the picture. A local file counts as 96 by
            // 96 whatever its own size, which gives 57.6 a side here.
            initSize_ = scaled(isLocal ? kLocalSpriteSize : moon.picture->size(), kOrbitScale);
            place(moon, 0);
        }
    }

    void update(double frames) override {
        for (Moon& moon : moons_) {
            // At 3 degrees a unit a full turn takes 120 units. One subtraction keeps the angle
            // within 360 for steps up to that length.
            moon.zAngle += frames * kOrbitSpeed;
            if (moon.zAngle > 360) {
                moon.zAngle -= 360;
            }
            // Done on each step so that a picture changes layer when its angle passes 180 or wraps
            // round.
            layerOf(moon).insert(*moon.picture);
            place(moon, 1.0 / 3);
        }
    }

    void remove() override {
        for (Moon& moon : moons_) {
            moon.picture.remove();
        }
    }

private:
    struct Moon {
        double zAngle;
        Handle<Image> picture{};
    };

    Group& layerOf(const Moon& moon) const {
        return moon.zAngle < 180 ? *layers_.front : *layers_.back;
    }

    // Nearness runs from -1 at the top of the ellipse to 1 at the bottom. With a smallest share of
    // one third the size goes from a third to the whole of the base; with 0, as at construction,
    // from nothing to two thirds.
    void place(const Moon& moon, double smallest) const {
        const float nearness = DEGSIN(moon.zAngle);
        moon.picture->setPosition(
            {kOrbitRadius.x * DEGCOS(moon.zAngle), kOrbitRadius.y * nearness});
        moon.picture->setSize(scaled(initSize_, smallest + (nearness + 1) / 3));
    }

    BuffLayers layers_;
    // Half a turn apart, and advanced by equal amounts, so the two stay opposite each other.
    std::array<Moon, 2> moons_{{{1}, {181}}};
    Size initSize_;
};

class SwayingPicture : public BuffVisual {
public:
    SwayingPicture(Handle<Image> picture, double tweenoffset)
        : picture_(std::move(picture)), tweenoffset_(tweenoffset) {}

    void update(double frames) override {
        runtime_ += frames;
        // Swings to either side by up to the offset in degrees; a full swing takes about 63 frame
        // units.
        picture_->rotation = static_cast<float>(tweenoffset_ * std::sin(runtime_ * kSwayRate));
    }

    void remove() override { picture_.remove(); }

private:
    Handle<Image> picture_;
    double tweenoffset_;
    double runtime_ = 0;
};

}  // namespace

std::optional<BuffPreset> buffVisualPreset(int code) {
    if (code < 1 || code > std::ssize(kBuffVisualPresets)) {
        return std::nullopt;
    }
    return kBuffVisualPresets[code - 1];
}

int buffImageOf(const Skill& skill) {
    int image = skill.skill_img;
    for (const StatCode code : skill.stat_idx) {
        if (code == StatCode::Stun) {
            image = kStunImage;
        } else if (code == StatCode::Silence) {
            image = kSilenceImage;
        }
    }
    return image;
}

bool isLocalSprite(int image) {
    return !localsprite(image).empty();
}

// With 15 of 60 left, MinusX gives 0.25, PlusX 0.75, MinusExp 0.0625 and PlusExp 0.5625. Sin looks
// only at the life itself and cuts the negative half of the wave to 0, so a long-lived particle
// blinks out and returns. A maximum of 0 or less counts as no life left.
double opacityOf(AlphaLaw law, double life, double maxlife) {
    const double left = maxlife > 0 ? life / maxlife : 0;
    switch (law) {
        case AlphaLaw::Sin:
            return std::max(0.0, std::sin(life * kTwinkleRate));
        case AlphaLaw::MinusX:
            return left;
        case AlphaLaw::PlusX:
            return 1 - left;
        case AlphaLaw::MinusExp:
            return left * left;
        case AlphaLaw::PlusExp:
            return (1 - left) * (1 - left);
        case AlphaLaw::None:
            break;
    }
    return 1;
}

// The empty visual spares callers a null test. Particles ignore the image number and use the
// preset's own picture; Static and Sprite both end in the swaying one, which looks only in the
// skill sheet and not among the local files.
std::unique_ptr<BuffVisual> getBuff(Workshop& workshop, int image, const BuffLayers& layers,
                                    const std::optional<BuffPreset>& preset) {
    if (!preset) {
        return std::make_unique<BuffVisual>();
    }
    if (preset->type == Type::Particle) {
        return std::make_unique<Emitter>(workshop, *layers.front, *preset);
    }
    if (preset->type == Type::Spin) {
        return std::make_unique<OrbitingPair>(workshop, layers, image, blendOf(*preset));
    }
    return std::make_unique<SwayingPicture>(addSheetPicture(workshop, *layers.front, image),
                                            preset->particle_rotate);
}

}  // namespace brimhold::proto
