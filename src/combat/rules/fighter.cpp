/*
 * Builds a fighter from its record, rolls its damage and keeps its effect list. The record holds
 * the base values, and resetCondition copies them into `now` before the effects are applied again.
 */
#include "combat/rules/fighter.h"

#include <algorithm>

#include "core/random.h"

namespace brimhold::combat {
namespace {

// Stacked buffs compound; the draw takes whole numbers that fit an int.
constexpr double kMaxDamageBound = 1e9;

}  // namespace

Fighter::Fighter(CombatStats record, Side side, int num, StatType statType)
    : data(std::move(record)), side(side), num(num), statType(statType) {
    resetCondition();
}

double Fighter::rollDamage(Random& random) const {
    // Clamping comes before the cast, since converting a double outside the range of int is
    // undefined. A negative bound becomes 0.
    const int low = static_cast<int>(std::clamp(now.dmgMin, 0.0, kMaxDamageBound));
    const int high = static_cast<int>(std::clamp(now.dmgMax, 0.0, kMaxDamageBound));
    // Changes to the two bounds can leave the lower above the upper, so they are put in order for
    // the draw.
    return random.between(std::min(low, high), std::max(low, high));
}

bool Fighter::takesHeals() const {
    return !carriesImage(skill_image::kHealReversal) && !carriesImage(skill_image::kHealBlock);
}

bool Fighter::carriesImage(int image) const {
    return std::ranges::find(ab, image, &ActiveEffect::image) != ab.end();
}

bool Fighter::carriesCode(StatCode code) const {
    return std::ranges::any_of(
        ab, [code](const ActiveEffect& effect) { return effect.codes.has(code); });
}

ActiveEffect* Fighter::findEffect(EffectId id) {
    const auto found = std::ranges::find(ab, id, &ActiveEffect::id);
    // The pointer holds only until `ab` next grows or shrinks; keep the id instead.
    return found == ab.end() ? nullptr : &*found;
}

EffectId Fighter::addEffect(ActiveEffect effect) {
    effect.id = EffectId{++effectsAdded_};
    effect.left = effect.duration;
    effect.countdown = 0;
    return ab.emplace_back(std::move(effect)).id;
}

void Fighter::resetCondition() {
    // Fields not named here fall back to their defaults, which clears criPer and all the flags.
    now = {.dmgMin = data.s_att_min,
           .dmgMax = data.s_att_max,
           .def = data.s_def,
           .cri = data.s_cri,
           .fatal = data.s_fatal,
           .dodge = data.s_dodge,
           .gaugeGain = data.s_acp.speed};
}

}  // namespace brimhold::combat
