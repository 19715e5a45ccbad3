/*
 * Ties together a unit's record, its current stats and its list of effects. The constructor
 * settles job and level in the record, then fills `now` from it. Each later resetCondition starts
 * `now` afresh, so that effects can be applied on top. The queries at the end only read `ab`.
 */
#include "legacy/battle/rules/fighter.h"

#include <algorithm>

#include "combat/rules/formulas.h"
#include "core/numbers.h"
#include "core/random.h"

namespace brimhold::legacy::battle {

Fighter::Fighter(UnitData record, Side side, int num)
    : data(std::move(record)), side(side), num(num) {
    // Reads `data`, since `record` has been moved from. A monster's b_job stands in, and Warrior
    // when that is None too.
    if (data.s_job == Job::None) {
        data.s_job = data.b_job == Job::None ? Job::Warrior : data.b_job;
    }
    if (data.u_lev == 0) {
        data.u_lev = data.s_lv;
    }
    resetCondition();
}

double Fighter::hpRatio() const {
    return combat::ratio(data.s_hp.current, data.s_hp.maximum);
}

double Fighter::mpRatio() const {
    return combat::ratio(data.s_mp.current, data.s_mp.maximum);
}

void Fighter::clampVitals() {
    data.s_hp.current = std::min(data.s_hp.current, data.s_hp.maximum);
    // Also brings MP back to 0 after payForCast has overdrawn it, as when a cost of 8 meets 5 MP.
    data.s_mp.current = std::max(0.0, std::min(data.s_mp.current, data.s_mp.maximum));
}

double Fighter::rollDamage(Random& random) const {
    return random.between(toInt(now.dmgMin), toInt(now.dmgMax));
}

void Fighter::stepCooldowns(double ticks) {
    for (Skill& skill : data.skillU) {
        skill.s_delay.current = std::min(skill.s_delay.current + ticks, skill.s_delay.length);
    }
}

void Fighter::resetCondition() {
    now = {.dmgMin = data.s_att_min,
           .dmgMax = data.s_att_max,
           .def = data.s_def,
           .cri = data.s_cri,
           .fatal = data.s_fatal,
           .dodge = data.s_dodge,
           .gaugeRate = data.s_acp.speed};
}

EffectId Fighter::addEffect(ActiveEffect effect) {
    // Ids count from 1 and are not reused within this fighter, so an old id cannot match a newer
    // effect. Another fighter may hand out the same number.
    effect.id = static_cast<EffectId>(++effectsAdded_);
    effect.left = effect.duration;
    effect.countdown = 0;
    return ab.emplace_back(std::move(effect)).id;
}

bool Fighter::carries(EffectId id) const {
    return std::ranges::count(ab, id, &ActiveEffect::id) > 0;
}

bool Fighter::carriesImage(int image) const {
    return std::ranges::count(ab, image, &ActiveEffect::image) > 0;
}

bool Fighter::isFainted() const {
    return std::ranges::count(ab, combat::category::kDisable, &ActiveEffect::category) > 0;
}

bool Fighter::isStunned() const {
    return std::ranges::any_of(
        ab, [](const ActiveEffect& effect) { return effect.codes.isExactly(StatCode::Stun); });
}

}  // namespace brimhold::legacy::battle
