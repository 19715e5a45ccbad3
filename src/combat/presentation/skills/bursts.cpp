/*
 * Throws up the particles that go with a skill taking effect on a unit. playBurst looks the image
 * up in kBursts, where a row holds a spray, a function for what a spray does not cover, or both;
 * an image without a row shows nothing. Particles go into the caller's group, except that flicker
 * plays frames in the unit's own view. Spirals and flickers go on after the call through the
 * stage's scope, so the unit and the group have to last that long.
 */
#include <cmath>
#include <numbers>

#include "combat/presentation/presentation.h"
#include "combat/presentation/skills/skill_looks.h"
#include "combat/presentation/spray.h"
#include "combat/presentation/sprites.h"

namespace brimhold::combat {
namespace {

constexpr int kRisingSparks = 20;

constexpr int kSpiralPuffs = 20;
constexpr Millis kSpiralTick = 10;
constexpr Point kSpiralFoot{0, 120};
constexpr double kSpiralLife = 50;

constexpr Millis kFlickerGap = 100;
constexpr Range kFlickerScatter{-50, 50};
constexpr Millis kFlickerAfterglow = 500;

// Thin streaks that climb as they fade.
void raiseBlueSparks(SkillStage& stage, Actor& unit, ParticleGroup& into) {
    Random& random = stage.random();
    for (int j = 0; j < kRisingSparks; ++j) {
        const double size = random.real(0.1, 1);
        const Point at = unit.position() + Point{random.real(-50, 50), random.real(-50, 0)};
        // The climb ends 35 to 50 above the point drawn for the spark. The height is then worked
        // out afresh from the life left: with at.y 0, top -50 and rise 100, a spark goes from y 50
        // up to -50.
        const double top = at.y + 15 * std::sin(random.real(0, std::numbers::pi)) - 50;
        const double rise = random.real(50, 150);
        into.emit({.picture = stage.art().picture(picture::kBlueSpark),
                   .look = {.at = at, .scale = {0.3 * size, 1.5 * size}, .blend = Blend::Add},
                   .live = random.real(30, 60),
                   .update = [top, rise](Particle& spark) {
                       spark.look.at.y = static_cast<float>(top + rise * spark.lifeLeft());
                       spark.look.alpha = spark.lifeLeft();
                       // Life counts updates here, not milliseconds, so a spark lasts for 30 to 60
                       // of them.
                       spark.live -= 1;
                   }});
    }
}

void spiralUp(Particle& puff) {
    const double turn = puff.maxlive - puff.live + 1;  // Radians, and the radius too.
    puff.look.at = puff.look.at + Point{2 * turn * std::sin(turn), turn * std::cos(turn) - puff.pw};
    puff.look.scale = {puff.look.scale.x + 0.2, puff.look.scale.y + 0.1};
    puff.look.alpha = puff.lifeLeft();
    puff.live -= 1;
}

void raiseSandSpiral(SkillStage& stage, Actor& unit, ParticleGroup& into) {
    // The foot is worked out once and copied, so the 20 puffs rise from where the unit stood when
    // the skill landed, even if it moves meanwhile.
    const auto addPuff = [&stage, &into, at = unit.position() + kSpiralFoot] {
        into.emit({.picture = stage.art().picture(picture::kBrownPuff),
                   .look = {.at = at, .scale = 0.1, .blend = Blend::Add},
                   .pw = static_cast<double>(stage.random().between(5, 8)),
                   .live = kSpiralLife,
                   .update = spiralUp});
    };
    stage.scope().every(kSpiralTick, addPuff, kSpiralPuffs);
}

void flicker(SkillStage& stage, Actor& unit, ParticleGroup& /*into*/) {
    // Unlike the spiral, this goes back to the unit at each tick, for its view. The gap between
    // forks is the same at every battle speed; only the run is given the speed.
    const auto addFork = [&stage, &unit] {
        Random& random = stage.random();
        playRun(stage, unit.view(), kForkRun,
                {.look = {.at = {kFlickerScatter.draw(random), kFlickerScatter.draw(random)},
                          .scale = {1, random.real(0.2, 0.7)},
                          .rotation = random.real(0, 360),
                          .blend = Blend::Add},
                 .speed = stage.getSpeed(),
                 .afterglow = kFlickerAfterglow});
    };
    stage.scope().every(kFlickerGap, addFork, stage.random().between(4, 7));
}

// Blown away behind the unit.
constexpr Spray fumes(std::string_view picture) {
    return {.picture = picture,
            .count = 10,
            .scale = {0, 4},
            .uneven = true,
            .angle = -18.55,
            .fan = {-1.9, 0},
            .mirrors = true,
            .y = 20,
            .spacing = 6,
            .pw = {0, 1.9},
            .live = {40, 70},
            .gr = 0.01};
}

// Blended normally, because an additive blend can only brighten what lies behind and would make
// stones glow.
constexpr Spray debris(std::string_view picture) {
    return {.picture = picture,
            .count = 10,
            .scale = {0, 0.3},
            .angle = {270, 315},
            .mirrors = true,
            .y = {-50, 50},
            .pw = {5, 15},
            .live = {30, 60},
            .gr = 0.3,
            .rt = {5, 20},
            .alphaNc = true,
            .blend = Blend::Normal};
}

// playBurst tests the count, so zero leaves the whole show to the row's function.
constexpr Spray kNoSpray{.picture = "", .count = 0};

struct BurstRow {
    Numbers numbers;  // Images.
    Spray spray;
    void (*more)(SkillStage& stage, Actor& unit, ParticleGroup& into) = nullptr;
};

// Keep an image in one row only, since rowFor gives back a single row. To combine effects, fill
// both parts of that row: image 12 gets its sparks and the flicker as well.
constexpr BurstRow kBursts[] = {
    {{5}, fumes("images/effect/puff_green.png")},
    {{47}, fumes("images/effect/puff_purple.png")},
    {{27}, debris(picture::kRock)},
    {{202}, debris(picture::kMeteor)},
    {{53}, kNoSpray, raiseBlueSparks},
    {{42}, kNoSpray, raiseSandSpiral},
    {{7, 15, 23, 44, 61},
     {.picture = picture::kSparkle,
      .count = 20,
      .scale = {0, 0.9},
      .angle = kDownwards,
      .x = {-50, 50},
      .y = {-300, -100},
      .pw = 0.8,
      .live = {30, 110},
      .angleC = Drift::Wobble}},
    {{30, 38, 46},
     {.picture = picture::kYellowSparkle,
      .count = 20,
      .scale = {0, 0.9},
      .angle = kUpwards,
      .x = {-50, 50},
      .y = {0, 100},
      .pw = {0, 1.9},
      .live = {60, 140},
      .angleC = Drift::Wobble}},
    {{19},
     {.picture = picture::kSpark,
      .count = 20,
      .scale = {0.2, 0.6},
      .angle = {225, 315},
      .x = {-50, 50},
      .y = 50,
      .pw = {3, 8},
      .live = {120, 150},
      .angleC = Drift::Wobble}},
    {{3, 20}, kSparkleRing},
    {{31},
     {.picture = picture::kTwister,
      .count = 10,
      .scale = {0, 0.3},
      .angle = {225, 270},
      .mirrors = true,
      .pw = {4, 7},
      .live = {20, 50},
      .gr = 0.15,
      .rt = {5, 15},
      .alphaNc = true,
      .blend = Blend::Normal}},
    {{12, 34, 35},
     {.picture = picture::kSpark,
      .count = 30,
      .scale = {0, 0.5},
      .angle = {225, 315},
      .y = 100,
      .spacing = 2,
      .pw = {0.4, 0.7},
      .live = {90, 150},
      .angleC = Drift::Wobble},
     flicker},
};

}  // namespace

void playBurst(SkillStage& stage, int image, Actor& unit, ParticleGroup& into) {
    const BurstRow* row = rowFor(kBursts, image);
    // The stage's looks can withhold a burst by image even where the table has a row for it.
    if (!row || stage.looks().withoutBurst.has(image)) {
        return;
    }
    if (row->spray.count > 0) {
        spray(stage, row->spray, into, unit.position(), unit.team());
    }
    if (row->more) {
        row->more(stage, unit, into);
    }
}

}  // namespace brimhold::combat
