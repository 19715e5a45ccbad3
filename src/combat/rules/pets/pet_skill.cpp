/*
 * Turns a pet's skill into a list of strikes, one for each candidate tried. castPetSkill looks up
 * the Striker method for the skill's category, walks the ordered targets and lets the method fill
 * in each strike until enough candidates have counted. Lasting effects are put on the target
 * during that walk, whereas losses and gains are only recorded for the caller. Hits that follow
 * later are just named in the strike, and petHitLoss works out their amounts when they land.
 */
#include "combat/rules/pets/pet_skill.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/choices/targets.h"
#include "combat/rules/formulas.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

constexpr double kBasicSpread = 0.1;
// Just under pi, so that the sine in petBasicDamage does not turn negative for a unit roll between
// 0 and 1.
constexpr double kHalfTurn = 3.14;
// This kind's barrage never leaves its lasting effect.
constexpr int kEarthDragon = 46;

// Pairs of a skill's image number and the image whose looks it borrows. A number that is not
// listed keeps its own.
constexpr std::pair<int, int> kBorrowedImages[] = {{1001, 23}, {1005, 10}, {1006, 5},
                                                   {1007, 3},  {1008, 11}, {1010, 201}};

// One candidate's part in a cast. Each category returns whether the candidate counts towards the
// skill's number of targets.
class Striker {
public:
    Striker(const PetCast& cast, PetStrike& strike, Random& random)
        : cast_(cast), skill_(cast.skill), strike_(strike), random_(random) {}

    bool heal() { return restore(Vital::Hp); }
    bool restoreMana() { return restore(Vital::Mp); }

    // No resistance test here: weaken and disable run theirs first and then share this step. The 0
    // means that the effect takes no HP per tick.
    bool bless() {
        leaveEffect(imageOf(skill_), 0);
        return true;
    }

    bool empower() {
        leaveEffect(borrowedVisual(), 0);
        return true;
    }

    // A target that resists returns false, so it takes up none of the skill's number of targets
    // and the walk goes on.
    bool weaken() { return !resists() && bless(); }

    bool disable() {
        if (resists()) {
            return false;
        }
        // A taunt counts as a success but adds no effect here.
        return isTaunt() || bless();
    }

    bool drainMana() {
        strike_.sparkle = true;
        strike_.hits = PetHits::ManaDrain;
        return true;
    }

    bool barrage() {
        strike_.sparkle = true;
        strike_.hits = PetHits::Barrage;
        // Resistance decides about the effect alone; the barrage is already set and the candidate
        // counts either way. The order matters: resists() may record a resistance even when s_con
        // is 0, and the stun roll comes last.
        if (cast_.pet_index != kEarthDragon && !resists() && skill_.s_con > 0 && !failsToStun()) {
            leaveEffect(borrowedVisual(), skill_.s_dot);
        }
        return true;
    }

    // The two tests are independent: the first decides about the later hits, the second about the
    // effect. A target may therefore escape one and suffer the other, or show two resistances, and
    // it still counts.
    bool curse() {
        if (!resists()) {
            strike_.hits = PetHits::Quiet;
        }
        if (!resists() && skill_.s_con > 0) {
            leaveEffect(ownVisual(), skill_.s_dot);
        }
        return true;
    }

    bool pierce() {
        if (resists()) {
            return false;
        }
        strike_.sparkle = true;
        strike_.hits = PetHits::Piercing;
        strike_.animated = true;
        if (skill_.s_dot != 0 && skill_.s_con > 0) {
            leaveEffect(ownVisual(), skill_.s_dot);
        }
        return true;
    }

    bool smite() {
        if (resists()) {
            return false;
        }
        strike_.animated = true;
        // The second test can still withhold the loss and the effect, but by now the impact plays
        // and the candidate counts.
        if (!resists()) {
            strike_.sparkle = true;
            strike_.loss = skill_.s_fixed_dmg;
            if (skill_.s_con > 0) {
                leaveEffect(ownVisual(), skill_.s_dot);
            }
        }
        return true;
    }

private:
    bool restore(Vital vital) {
        if (resists()) {
            return false;
        }
        strike_.sparkle = true;
        strike_.vital = vital;
        // A gain is a negative loss: an s_fixed_dmg of 50 is stored as -50.
        strike_.loss = -skill_.s_fixed_dmg;
        strike_.animated = true;
        return true;
    }

    // Every call rolls anew and is shown by itself.
    bool resists() {
        const Fighter& target = *strike_.target;
        // The boss test applies only to skills with a disabling code. It comes first, so that such
        // a boss needs no dodge roll, and the first reason found is the one recorded.
        if (codesOf(skill_).hasDisabling() && isResistantBoss(target)) {
            strike_.resistances.push_back(Resistance::Boss);
        } else if (dodgesEffect(target, categoryOf(skill_), random_)) {
            strike_.resistances.push_back(Resistance::Dodged);
        } else if (target.carriesImage(skill_image::kHolyLight)) {
            strike_.resistances.push_back(Resistance::Immune);
        } else {
            return false;
        }
        return true;
    }

    // Applies to the pet stun image alone; other skills never fail here. With s_stat_per at 30, a
    // unit roll of 0.29 stuns, while 0.30 and above fail.
    bool failsToStun() {
        return imageOf(skill_) == skill_image::kPetStun &&
               skill_.s_stat_per <= 100 * random_.unit();
    }

    // Overwrites the loss per tick that effectOf gave, so the caller's value decides: 0 for plain
    // effects, s_dot for those that hurt over time.
    void leaveEffect(int visual, double lossPerTick) {
        ActiveEffect effect = effectOf(skill_);
        effect.s_hpDot = lossPerTick;
        strike_.effect = strike_.target->addEffect(effect);
        strike_.visual = visual;
        strike_.animated = true;
    }

    bool isTaunt() const { return imageOf(skill_) == skill_image::kPetTaunt; }

    // A taunt has no status visual of its own, hence 0.
    int ownVisual() const { return isTaunt() ? 0 : imageOf(skill_); }
    int borrowedVisual() const { return borrowedImage(imageOf(skill_), ownVisual()); }

    const PetCast& cast_;
    const SkillSpec& skill_;
    PetStrike& strike_;
    Random& random_;
};

struct CategoryRow {
    Category category;
    bool (Striker::*act)();
};

// Any other category does nothing.
constexpr CategoryRow kCategories[] = {
    {{1, 1}, &Striker::heal},    {{1, 2}, &Striker::restoreMana}, {{1, 3}, &Striker::bless},
    {{2, 2}, &Striker::weaken},  {{2, 3}, &Striker::disable},     {{2, 6}, &Striker::drainMana},
    {{2, 7}, &Striker::barrage}, {{2, 8}, &Striker::curse},       {{2, 9}, &Striker::pierce},
    {{2, 10}, &Striker::smite},  {{3, 1}, &Striker::bless},       {{4, 1}, &Striker::empower},
};

}  // namespace

double petBasicDamage(double attack, const Fighter& target, Random& random) {
    // An attack of 200 with a unit roll of 0.5 gives a sine of about 1, so about 220 before
    // defence. Rolls near 0 or 1 add almost nothing.
    const double amount = attack + attack * kBasicSpread * std::sin(random.unit() * kHalfTurn);
    return std::floor(afterDefence(amount, target.now.def));
}

std::vector<PetStrike> castPetSkill(const PetCast& cast, const Fighters& everyone, Random& random) {
    const auto row = std::ranges::find(kCategories, categoryOf(cast.skill), &CategoryRow::category);
    if (row == std::end(kCategories)) {
        return {};
    }
    std::vector<PetStrike> strikes;
    int counted = 0;
    for (Fighter* target :
         orderPetTargets(cast.skill, cast.side, everyone, cast.battleType, random)) {
        // The striker keeps a reference into the vector, which the next emplace_back may
        // invalidate, so it must not outlive this round.
        Striker striker(cast, strikes.emplace_back(PetStrike{.target = target}), random);
        // Only candidates that count bring the end nearer. With s_targetnum at 2 and the results
        // false, true, true, the walk stops after the third and returns three strikes, the
        // resisted one included.
        if ((striker.*row->act)() && ++counted >= cast.skill.s_targetnum) {
            break;
        }
    }
    return strikes;
}

int borrowedImage(int s_skill, int own) {
    const auto row = std::ranges::find(kBorrowedImages, s_skill, &std::pair<int, int>::first);
    return row == std::end(kBorrowedImages) ? own : row->second;
}

double petHitLoss(PetHits hits, const SkillSpec& skill, const Fighter& target) {
    if (hits == PetHits::ManaDrain && isResistantBoss(target)) {
        return 1;
    }
    // Reads the defence at the moment of each hit, so a change between two hits of one barrage
    // shows in the next.
    if (hits == PetHits::Barrage) {
        return std::floor(afterDefence(skill.s_fixed_dmg, target.now.def));
    }
    return skill.s_fixed_dmg;
}

}  // namespace brimhold::combat
