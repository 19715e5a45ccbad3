// A wave of mud that bubbles up in the middle of the field and rolls over the heroes.
#include "combat/combat_engine.h"
#include "combat/presentation/golem_skill.h"
#include "combat/presentation/spray.h"
#include "engine/screen.h"

namespace brimhold::combat {
namespace {

constexpr Look kRestingWave{.at = {0, 400}, .scale = 0.01, .alpha = 0, .anchor = {0.5, 0.7}};
constexpr float kFullScale = 1.5F;
constexpr float kRoll = 450;

constexpr std::size_t kPuffPool = 40;
constexpr Point kPuffCentre{0, -30};
constexpr Size kPuffReach{150, 50};
constexpr double kPuffAlpha = 0.7;
constexpr double kPuffRise = 70;

class MudWave : public GolemSkill {
public:
    explicit MudWave(CombatEngine& engine)
        : GolemSkill(engine),
          wave_(engine.art().image(*this, "images/effect/effect_mud.png", kRestingWave)),
          puffs_(add<ParticleGroup>(engine.random().fork(), kPuffPool)) {
        x = kContentCenter.x;
    }

private:
    void beginCharge(double /*length*/) override {
        kRestingWave.applyTo(*wave_);
        wave_->alpha = 1;
    }

    void showRelease(float progress) override {
        wave_->setScale(kFullScale * progress);
        wave_->x = kRoll * progress;
    }

    void endRelease() override { kRestingWave.applyTo(*wave_); }

    void stepParts() override {
        if (!isIdle()) {
            emitPuff();
        }
        puffs_->step();
    }

    void emitPuff() {
        Random& random = engine_.random();
        const Point way = polar(random.real(0, 360), 1);
        const Point at = wave_->position() + kPuffCentre +
                         Point{way.x * random.real(0, kPuffReach.width),
                               way.y * random.real(0, kPuffReach.height)};
        puffs_->emit({.picture = engine_.art().picture(picture::kBrownPuff),
                      .look = {.at = at},
                      .live = random.real(30, 60),
                      .update = [this, top = at.y](Particle& puff) {
                          const double left = puff.lifeLeft();
                          puff.look.alpha = kPuffAlpha * left;
                          puff.look.scale = 1 + left;
                          puff.look.at.y = static_cast<float>(top + kPuffRise * left);
                          puff.live -= dt();
                      }});
    }

    Handle<Image> wave_;
    Handle<ParticleGroup> puffs_;
};

}  // namespace

Handle<GolemSkill> getMudWave(CombatEngine& engine, Group& parent) {
    return parent.add<MudWave>(engine);
}

}  // namespace brimhold::combat
