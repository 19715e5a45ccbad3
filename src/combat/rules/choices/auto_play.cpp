/*
 * Picks a skill in steps: urgent heals by anyone on the chosen side, then a small chance to do
 * nothing, then the chooser's own other helpful skills while somebody is wounded, and last those
 * that are not beneficial. The first step that gathers any usable skills draws one of them at
 * random and ends the search.
 */
#include "combat/rules/choices/auto_play.h"

#include <algorithm>

#include "combat/rules/choices/targets.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

constexpr double kWoundedPercent = 50;
constexpr double kIdlePercent = 5;

using Picks = std::vector<SkillPick>;

bool isWounded(const Fighter* fighter) {
    return fighter->hpRatio() * 100 <= kWoundedPercent;
}

bool isHeal(const SkillSpec& skill) {
    return categoryOf(skill) == category::kHeal;
}

template <typename Wanted>
void gatherUsable(Picks& picks, Fighter& owner, Wanted wanted) {
    for (const auto& skill : owner.data.skillU) {
        if (skill && isUsable(*skill, owner) && wanted(*skill)) {
            picks.push_back({skill.get(), &owner});
        }
    }
}

}  // namespace

std::optional<AutoChoice> chooseAutoSkill(Fighter& chooser, const Fighters& everyone,
                                          Random& random) {
    const Fighters allies =
        livingOf(everyone, chooser.now.confused ? opposite(chooser.side) : chooser.side);
    const bool allyWounded = std::ranges::any_of(allies, isWounded);
    // One ally has to be wounded and open to healing at once. If the only wounded one cannot take
    // heals, this is false although healthier allies could, and among the heals just the cures
    // stay in the choice.
    const bool healingHelps = std::ranges::any_of(
        allies, [](const Fighter* ally) { return isWounded(ally) && ally->takesHeals(); });

    Picks picks;
    if (allyWounded) {
        for (Fighter* ally : allies) {
            if (ally->canCast()) {
                gatherUsable(picks, *ally, [healingHelps](const SkillSpec& skill) {
                    return isHeal(skill) && (healingHelps || isCure(skill));
                });
            }
        }
    }
    if (!picks.empty()) {
        return AutoChoice{.pick = random.pick(picks), .shown = false};
    }
    if (random.real(0, 100) < kIdlePercent) {
        return std::nullopt;
    }

    if (allyWounded) {
        gatherUsable(picks, chooser, [healingHelps](const SkillSpec& skill) {
            return categoryOf(skill).isBeneficial() && !isHeal(skill) &&
                   (healingHelps || !healsOverTime(skill));
        });
    }
    // With nobody wounded the step above is skipped, so beneficial skills come up only while an
    // ally is at half health or less.
    if (picks.empty()) {
        gatherUsable(picks, chooser,
                     [](const SkillSpec& skill) { return !categoryOf(skill).isBeneficial(); });
    }
    if (picks.empty()) {
        return std::nullopt;
    }
    return AutoChoice{.pick = random.pick(picks), .shown = true};
}

}  // namespace brimhold::combat
