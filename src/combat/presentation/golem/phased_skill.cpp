#include "combat/presentation/golem/phased_skill.h"

#include "combat/rules/codes.h"

namespace brimhold::combat {

PhasedSkill::PhasedSkill(CombatEngine& engine) : engine_(engine) {
    touchable = false;
}

void PhasedSkill::enter(Phase phase, double length) {
    phase_ = phase;
    clock_ = 0;
    length_ = length;
}

void PhasedSkill::launch(double length) {
    enter(Phase::Charge, length);
    beginCharge(length);
}

void PhasedSkill::explode(double length) {
    enter(Phase::Release, length);
    beginRelease(length);
}

void PhasedSkill::update(double step) {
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
            return parent.add<PhasedSkill>(engine);
    }
}

}  // namespace brimhold::combat
