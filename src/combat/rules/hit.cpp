/*
 * Works out a single hit: how much it changes the target, and what it sets off besides. A
 * Resolution carries the amount through fixed stages, from the attacker's multipliers through
 * defence and the target's guards to the critical strike. The loss itself is only reported in the
 * HitOutcome, but gauge, stun, counter and combo are written to the fighters on the way. A hit
 * without a skill is a basic attack, and several stages apply to that alone. The dodge tests stand
 * apart and are not repeated by resolveHit.
 */
#include "combat/rules/hit.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/effects.h"
#include "combat/rules/formulas.h"
#include "core/numbers.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

constexpr double kComboFactor = 1.5;
constexpr double kJobAdvantageFactor = 1.3;
constexpr double kBrokenDefenceFactor = 0.7;
constexpr double kChanceCounterPercent = 50;

constexpr double kPlainShake = 1.5;
constexpr double kHeavyShake = 4;
constexpr double kJobAdvantageShake = 1.5;
constexpr double kWorldBossShake = 4.5;

// The stages of a hit, in their order. `change_` is the signed change of the target: damage is
// negative, so that rounding up favours the target.
class Resolution {
public:
    // Sudden death cuts the defence before any break or pierce: 200 with a cut of 25 percent
    // enters as 150.
    Resolution(Fighter& target, const Hit& hit, BattleType battleType, Random& random)
        : attacker_(hit.attacker),
          target_(target),
          skill_(hit.skill),
          battleType_(battleType),
          random_(random),
          amount_(hit.dmg),
          defence_(target.now.def * (1 - target.nerf.defence / 100)) {}

    HitOutcome run() {
        multiplyAmount();
        if (isBasic()) {
            rollBreaks();
        }
        meetDefence();
        if (isBasic() && isDamage()) {
            rollFaint();
        }
        meetGuardEffects();
        // A blocked hit reports no loss, and the attacker keeps its pending counter and combo. A
        // stun or gauge break from the earlier stages stands.
        if (outcome_.blocked) {
            return outcome_;
        }
        stealLife();
        rollCriticalStrike();
        settleCounterAndCombo();

        const bool givesMana = skill_ && categoryOf(*skill_) == category::kManaGain;
        outcome_.vital = givesMana ? Vital::Mp : Vital::Hp;
        outcome_.loss = -change_;
        return outcome_;
    }

private:
    bool isBasic() const { return skill_ == nullptr; }
    bool isDamage() const { return change_ < 0; }

    void multiplyAmount() {
        outcome_.shakeFactor = kPlainShake;
        if (isBasic() && attacker_.counter) {
            amount_ = std::floor(amount_ * *attacker_.counter / 100);
        }
        if (isBasic() && attacker_.combo) {
            // The multipliers compound: 100 as a combo strike with job advantage becomes 100 x 1.5
            // x 1.3 = 195.
            amount_ *= kComboFactor;
            outcome_.combo = true;
            outcome_.boosted = true;
            outcome_.shakeFactor = kHeavyShake;
        }
        if (hasJobAdvantage(attacker_.data.s_job, target_.data.s_job)) {
            amount_ *= kJobAdvantageFactor;
            outcome_.boosted = true;
            outcome_.shakeFactor *= kJobAdvantageShake;
        }
        if (attacker_.data.s_img == kWorldBossImage) {
            outcome_.shakeFactor *= kWorldBossShake;
        }
    }

    void rollBreaks() {
        // One point of dis_dmg is worth 10 percent here, while one point of r_acp below is worth 1
        // percent, because that draw runs to 10000.
        if (attacker_.data.dis_dmg * 100 >= random_.between(1, 1000)) {
            defence_ = std::floor(defence_ * kBrokenDefenceFactor);
            outcome_.defenceBreak = true;
        }
        if (amount_ > 0 && attacker_.data.r_acp * 100 >= random_.between(1, 10000)) {
            target_.data.s_acp.gauge = 0;
            outcome_.gaugeBreak = true;
        }
    }

    void meetDefence() {
        if (skill_ && (imageOf(*skill_) == skill_image::kPierce ||
                       imageOf(*skill_) == skill_image::kDoublePierce)) {
            defence_ = std::floor(defence_ - defence_ * skill_->s_stat_per / 100);
        }
        outcome_.harmful = amount_ > 0;
        // 100 against a defence of 150 lets 66.7 through, which becomes -67. Healing skips the
        // defence, and an amount of 0 does not count as harmful.
        change_ =
            outcome_.harmful ? -std::ceil(afterDefence(amount_, defence_)) : std::ceil(-amount_);
    }

    void rollFaint() {
        if (!rollPercent(attacker_.data.s_faint, random_)) {
            return;
        }
        if (resistsDisabling(target_, battleType_)) {
            outcome_.stunResisted = true;
            return;
        }
        outcome_.stun = target_.addEffect(faintEffect(attacker_));
        // Set at once, because settleCounterAndCombo reads it later in this same hit to cancel the
        // target's counter.
        target_.now.headBing = true;
    }

    void meetGuardEffects() {
        for (const ActiveEffect& effect : target_.ab) {
            for (const StatCode code : effect.codes) {
                meetGuard(code, effect.s_stat_per);
            }
        }
        // Stored after the loop so that several counter effects add up: 30 and 40 make one
        // counterattack of 70 percent. It replaces a percentage that was already pending.
        if (counterPercent_) {
            target_.counter = counterPercent_;
        }
        // More than the whole cannot be cut: the hit would heal.
        change_ = std::ceil(change_ * (1 - std::min(cutPercent_, 100.0) / 100));
    }

    void meetGuard(StatCode code, double percent) {
        if (code == StatCode::Reflect && isDamage()) {
            // Reflection rests on the target's own damage, not on the hit. A roll of 201 at 50
            // percent gives 100, and an attacker with 300 defence takes 50.
            const double amount = std::floor(target_.rollDamage(random_) * percent / 100);
            outcome_.reflected =
                outcome_.reflected.value_or(0) + std::ceil(afterDefence(amount, attacker_.now.def));
        } else if (code == StatCode::Counter && !attacker_.counter) {
            // A counterattack never adds to this, or two fighters with the effect could answer
            // each other without end.
            counterPercent_ = counterPercent_.value_or(0) + percent;
        } else if (code == StatCode::DamageCut && isDamage()) {
            cutPercent_ += percent;
        } else if (code == StatCode::Block) {
            const bool raised = percent * 100 >= random_.between(0, 10000);
            // Heals cannot be blocked. The skill is read only after isBasic has ruled out a null
            // pointer.
            outcome_.blocked |= raised && (isBasic() || categoryOf(*skill_).isHarmful());
        }
    }

    void stealLife() {
        if (isBasic() && isDamage() && attacker_.data.hp_suction > 0) {
            // Taken after the damage cut but before the critical strike, whose extra damage steals
            // nothing. 67 damage at 10 percent gives 7.
            outcome_.lifeSteal = std::ceil(-change_ * attacker_.data.hp_suction / 100);
        }
    }

    void rollCriticalStrike() {
        const double chance = criticalChance(attacker_.now.cri, attacker_.now.criPer);
        // The comparison is strict, unlike rollPercent: a chance of 20 needs a draw of 199 or
        // less.
        outcome_.critical = chance * 10 > random_.between(1, 1000);
        if (outcome_.critical) {
            // Works on either sign, so heals can be critical too. With `fatal` at 500, -60 becomes
            // -90.
            change_ += roundHalfUp(change_ * attacker_.now.fatal / 1000);
            outcome_.shakeFactor = kHeavyShake;
        }
    }

    void settleCounterAndCombo() {
        if (rollPercent(target_.data.s_counter, random_) && !attacker_.counter) {
            // Overrides whatever percentage the counter effects stored before.
            target_.counter = kChanceCounterPercent;
        }
        if (target_.now.headBing) {
            target_.counter.reset();
        }
        if (isBasic()) {
            // Cleared last, because the earlier stages still read both. Skills leave them for the
            // next basic attack.
            attacker_.counter.reset();
            attacker_.combo = false;
        }
    }

    Fighter& attacker_;
    Fighter& target_;
    const SkillSpec* skill_;
    BattleType battleType_;
    Random& random_;

    double amount_;
    double defence_;
    double change_ = 0;
    double cutPercent_ = 0;
    std::optional<double> counterPercent_;
    HitOutcome outcome_;
};

}  // namespace

HitOutcome resolveHit(Fighter& target, const Hit& hit, BattleType battleType, Random& random) {
    return Resolution(target, hit, battleType, random).run();
}

bool dodgesAttack(const Fighter& target, const Fighter& attacker, Random& random) {
    // The capped chance leaves at least a fifth of attacks landing: dodge 1200 against hit 100
    // would be 110 percent but counts as 80.
    return !target.now.headBing &&
           rollPercent(cappedDodgeChance(target.now.dodge, attacker.data.s_hit), random);
}

bool dodgesSkill(const Fighter& target, const Fighter& caster, const SkillSpec& skill,
                 Random& random) {
    // No cap applies here, so the same 1200 against 100 dodges every harmful skill. A negative
    // chance simply never succeeds.
    return categoryOf(skill).isHarmful() && !target.now.headBing &&
           rollPercent((target.now.dodge - caster.data.s_hit) / 10, random);
}

}  // namespace brimhold::combat
