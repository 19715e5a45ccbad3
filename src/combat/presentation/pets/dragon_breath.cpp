/*
 * Blows a cloud of puffs from a fixed point of the field while a dragon's breath lasts. start
 * fills a budget of time, exhale spends it once a frame and emits puffs through emitPuff, and
 * billow then ages each puff. The constructor's frame callback steps the particles, and removes
 * the group once the dragon's handle is empty. Until start is called, exhale finds the budget used
 * up and emits nothing.
 */
#include "combat/presentation/pets/dragon_breath.h"

#include "combat/combat_engine.h"
#include "engine/screen.h"

namespace brimhold::combat {
namespace {

constexpr std::size_t kPoolSize = 130;
constexpr double kBreathLength = 80;
constexpr Point kMouth{600, 150};
// Down and to the left.
constexpr double kSteepest = 120;
constexpr double kFlattest = 150;
constexpr double kPuffSpeed = 25;
constexpr int kShortestLife = 1000;  // Milliseconds at speed 1.
constexpr int kLongestLife = 2000;
constexpr double kFastestSpin = 5;
constexpr double kYoungSize = 120;
constexpr double kGrowth = 240;
// Each frame this share of a puff's direction gives way to straight up.
constexpr float kBuoyancy = 0.015F;

struct Element {
    int pet_index;
    std::string_view picture;
    Blend blend = Blend::Add;
};

constexpr Element kFire{0, "images/effect/puff_fire.png"};
constexpr Element kElements[] = {
    {41, "images/effect/puff_ice.png"},   {43, "images/effect/poison.png"},
    {44, "images/effect/puff_ice.png"},   {45, "images/effect/puff_black.png", Blend::Normal},
    {46, "images/effect/puff_brown.png"},
};

const Element& elementOf(int pet_index) {
    const auto row = std::ranges::find(kElements, pet_index, &Element::pet_index);
    return row == std::end(kElements) ? kFire : *row;
}

// The life left is read before it is reduced, so a new puff begins at full alpha and size 120, and
// grows towards 360 as it fades. The drag factor falls from 1 to 3/4 over its life, and y creeps
// towards -1, which is up, so the cloud slows down and curls upwards.
void billow(Particle& puff, Point& direction) {
    const double left = puff.lifeLeft();
    puff.look.alpha = left;
    puff.resize(kYoungSize + kGrowth * (1 - left));
    puff.live -= kStepTime;
    puff.look.at = puff.look.at + direction * static_cast<float>(puff.pw);
    puff.look.rotation += puff.rt;
    puff.pw *= (left + 3) / 4;
    direction.y = direction.y * (1 - kBuoyancy) - kBuoyancy;
}

}  // namespace

DragonBreath::DragonBreath(CombatEngine& engine, Handle<Node> dragon, int pet_index)
    : ParticleGroup(engine.random().fork(), kPoolSize),
      engine_(engine),
      scope_(engine.scope().clock(), *this),
      picture_(engine.art().picture(elementOf(pet_index).picture)),
      blend_(elementOf(pet_index).blend) {
    name = "dragon_breath";
    scope_.eachFrame([this, dragon = std::move(dragon)] {
        if (dragon) {
            step();
        } else {
            remove();
        }
    });
}

void DragonBreath::start() {
    breathLeft_ = kBreathLength;
    engine_.ePlay("wb_breath");
}

// Speed 1 gives 80 frames of one puff, speed 2 gives 40 frames of two. Only the whole part of the
// speed counts for the puffs: 1.5 still yields one a frame.
void DragonBreath::exhale(double speed) {
    breathLeft_ -= speed;
    for (int i = 1; breathLeft_ >= 0 && i <= speed; ++i) {
        emitPuff(speed);
    }
}

void DragonBreath::emitPuff(double speed) {
    Random& random = engine_.random();
    Point mouth = kMouth;
    Point direction = polar(random.real(kSteepest, kFlattest), 1);
    if (mirrored_) {
        mouth.x = kContentSize.width - mouth.x;
        direction.x = -direction.x;
    }
    // The update keeps its own direction and changes it, hence the mutable lambda: each puff bends
    // by itself.
    emit({.picture = picture_,
          .look = {.at = mouth, .alpha = 0, .blend = blend_},
          .pw = kPuffSpeed * speed * random.real(0.5, 1),
          .live = random.between(kShortestLife, kLongestLife) / speed,
          .rt = random.real(0, kFastestSpin),
          .update = [direction](Particle& puff) mutable { billow(puff, direction); }});
}

}  // namespace brimhold::combat
