#include "combat/units/effect_icons.h"

#include <algorithm>

#include "combat/combat_engine.h"
#include "combat/rules/formulas.h"

namespace brimhold::combat {
namespace {

struct Row {
    Point first;
    float pitch;
    float scale;
};

constexpr Row kOrdinaryRow{{28, 2}, 30, 0.4F};
constexpr Row kBossRow{{0, -34}, 30, 0.4F};
constexpr Row kWorldBossRow{{-60, -75}, 48, 0.6F};

constexpr Size kCoverSize{75, 75};
constexpr float kCoverAlpha = 0.4F;
constexpr Millis kPopTime = 500;

const Row& rowFor(StatType statType) {
    if (statType == StatType::Ordinary) {
        return kOrdinaryRow;
    }
    return statType == StatType::Dragon ? kWorldBossRow : kBossRow;
}

}  // namespace

EffectIcons::EffectIcons(CombatEngine& engine, StatType statType, Point position)
    : Group(position), engine_(engine), statType_(statType) {}

void EffectIcons::rebuild(const std::vector<ActiveEffect>& effects) {
    removeChildren();
    covers_.clear();
    const Row& row = rowFor(statType_);
    Point at = row.first;
    for (const ActiveEffect& effect : effects) {
        const Handle<Image> icon = engine_.art().serverImage(*this, skillIconName(effect.image),
                                                             {.at = at, .anchor = anchor::kBottom});
        engine_.scope().tween(icon,
                              {.scale = row.scale, .time = kPopTime, .ease = Ease::OutElastic});

        const Handle<Rect> cover = add<Rect>(at, kCoverSize, kBlack);
        Look{.at = at, .scale = row.scale, .alpha = kCoverAlpha, .anchor = anchor::kBottom}.applyTo(
            *cover);
        covers_.push_back(cover);
        at.x += row.pitch;
    }
    showTimeLeft(effects);
}

void EffectIcons::showTimeLeft(const std::vector<ActiveEffect>& effects) {
    for (std::size_t i = 0; i < std::min(effects.size(), covers_.size()); ++i) {
        const double spent = 1 - std::clamp(ratio(effects[i].left, effects[i].duration), 0.0, 1.0);
        covers_[i]->yScale = rowFor(statType_).scale * static_cast<float>(spent);
    }
}

}  // namespace brimhold::combat
