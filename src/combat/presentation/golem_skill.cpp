#include "combat/presentation/golem_skill.h"

#include "combat/rules/codes.h"

namespace brimhold::combat {

GolemSkill::GolemSkill(CombatEngine& engine) : engine_(engine) {
    touchable = false;
}

void GolemSkill::enter(Phase phase, double length) {
    phase_ = phase;
    clock_ = 0;
    length_ = length;
}

void GolemSkill::launch(double length) {
    enter(Phase::Charge, length);
    beginCharge(length);
}

void GolemSkill::explode(double length) {
    enter(Phase::Release, length);
    beginRelease(length);
}

void GolemSkill::update(double step) {
    dt_ = step;
    if (!isIdle() && clock_ < length_) {
        const auto progress = static_cast<float>(clock_ / length_);
        clock_ += step;
        if (phase_ == Phase::Charge) {
            showCharge(progress);
        } else {
            showRelease(progress);
        }
    } else if (phase_ == Phase::Release) {
        phase_ = Phase::Idle;
        endRelease();
    }
    stepParts();
}

Handle<GolemSkill> newGolemSkill(CombatEngine& engine, Group& parent, int s_skill) {
    switch (s_skill) {
        case skill_number::kMudWave:
            return getMudWave(engine, parent);
        case skill_number::kLightningStorm:
            return getLightning(engine, parent);
        case skill_number::kSoulBurn:
            return getSoulBurn(engine, parent);
        case skill_number::kMagneticBlast:
            return getEMP(engine, parent);
        default:
            return parent.add<GolemSkill>(engine);
    }
}

}  // namespace brimhold::combat
