#include "combat/rules/choices/auto_play.h"

#include <algorithm>

#include "combat/rules/choices/targets.h"
#include "core/random.h"

namespace brimhold::combat {
namespace {

constexpr double kWoundedPercent = 50;
constexpr double kIdlePercent = 5;

using Picks = std::vector<SkillPick>;

template <typename Wanted>
void gatherUsable(Picks& picks, Fighter& owner, Wanted wanted) {
    for (const auto& skill : owner.data.skillU) {
        if (skill && isUsable(*skill, owner) && wanted(categoryOf(*skill))) {
            picks.push_back({skill.get(), &owner});
        }
    }
}

}  // namespace

std::optional<AutoChoice> chooseAutoSkill(Fighter& chooser, const Fighters& everyone,
                                          Random& random) {
    const Fighters allies =
        livingOf(everyone, chooser.now.confused ? opposite(chooser.side) : chooser.side);
    const bool allyWounded = std::ranges::any_of(
        allies, [](const Fighter* ally) { return ally->hpRatio() * 100 <= kWoundedPercent; });

    Picks picks;
    if (allyWounded) {
        for (Fighter* ally : allies) {
            gatherUsable(picks, *ally, [](Category kind) { return kind == category::kHeal; });
        }
    }
    if (!picks.empty()) {
        return AutoChoice{.pick = random.pick(picks), .shown = false};
    }
    if (random.real(0, 100) < kIdlePercent) {
        return std::nullopt;
    }

    if (allyWounded) {
        gatherUsable(picks, chooser, [](Category kind) { return kind.isBeneficial(); });
    }
    if (picks.empty()) {
        gatherUsable(picks, chooser, [](Category kind) { return !kind.isBeneficial(); });
    }
    if (picks.empty()) {
        return std::nullopt;
    }
    return AutoChoice{.pick = random.pick(picks), .shown = true};
}

}  // namespace brimhold::combat
