// A handful of particles, written as a row of data.
#pragma once

#include "combat/particles.h"
#include "combat/rules/codes.h"

namespace brimhold::combat {

class LookStage;

// The pictures that several looks share.
namespace picture {
inline constexpr std::string_view kSpark = "images/effect/spark.png";
inline constexpr std::string_view kBlueSpark = "images/effect/spark_blue.png";
inline constexpr std::string_view kSparkle = "images/effect/sf_sg9.png";
inline constexpr std::string_view kYellowSparkle = "images/effect/sf_sg10_yellow.png";
inline constexpr std::string_view kFirePuff = "images/effect/puff_fire.png";
inline constexpr std::string_view kWhitePuff = "images/effect/puff_white.png";
inline constexpr std::string_view kBrownPuff = "images/effect/puff_brown.png";
inline constexpr std::string_view kRock = "images/effect/skill/s_27_1.png";
inline constexpr std::string_view kMeteor = "images/effect/meteo.png";
inline constexpr std::string_view kTwister = "images/effect/twister.png";
inline constexpr std::string_view kMirrorArmour = "images/effect/armor_mirror.png";
inline constexpr std::string_view kShield = "images/effect/effect_shield.png";
inline constexpr std::string_view kCross = "images/effect/cross_02.png";
inline constexpr std::string_view kFairyVeil = "images/effect/skill/s_1011_1.png";
inline constexpr std::string_view kInnerCircle = "images/effect/magic_wall02.png";
}  // namespace picture

// What things fade to before they are removed.
inline constexpr float kFaintAlpha = 0.1F;

inline constexpr double kUpwards = 270;
inline constexpr double kDownwards = 90;

// One number, or two between which each particle draws its own.
struct Range {
    constexpr Range(Arithmetic auto value) : Range(value, value) {}
    constexpr Range(Arithmetic auto low, Arithmetic auto high) : low(low), high(high) {}

    double draw(Random& random) const { return low == high ? low : random.real(low, high); }

    double low;
    double high;
};

// The fields that have no comment are those of Particle.
struct Spray {
    std::string_view picture;
    int count = 1;
    Range scale = 1;
    bool uneven = false;  // Width and height draw their scales apart.
    Range angle{0, 360};
    Range fan = 0;         // The j-th particle adds j times this to its angle.
    bool mirrors = false;  // On the enemy's side the angle is mirrored.
    Range x = 0;           // From the spray's place.
    Range y = 0;
    double spacing = 0;  // The j-th particle starts j times this far along its way.
    Range pw = 0;
    Range live = 30;
    double gr = 0;
    Range rt = 0;
    Drift angleC = Drift::None;
    bool alphaNc = false;
    Blend blend = Blend::Add;
};

inline constexpr Spray kSparkleRing{.picture = picture::kSparkle,
                                    .count = 20,
                                    .scale = {0.5, 3},
                                    .spacing = 2,
                                    .pw = 0.6,
                                    .live = {30, 110}};

void spray(LookStage& stage, const Spray& row, ParticleGroup& into, Point at = {},
           Side side = Side::Player);

}  // namespace brimhold::combat
