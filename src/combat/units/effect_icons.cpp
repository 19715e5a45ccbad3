/*
 * Lays icons out from left to right and puts a black, see-through cover over each, which grows
 * with the share of the effect's time that is spent. Icons and covers are made in pairs, so the
 * index of a cover is also the place of its icon.
 */
#include "combat/units/effect_icons.h"

#include <algorithm>

#include "combat/presentation/look_stage.h"
#include "combat/rules/formulas.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::combat {
namespace {

constexpr IconRow kOrdinaryRow{.first = {28, 2}};
constexpr IconRow kBossRow{.first = {0, -34}};
constexpr IconRow kWorldBossRow{.first = {-60, -75}, .pitch = 48, .scale = 0.6F};

constexpr Size kCoverSize{75, 75};
constexpr float kCoverAlpha = 0.4F;
constexpr Millis kPopTime = 500;

}  // namespace

IconRow iconRowOf(StatType statType) {
    if (statType == StatType::Ordinary) {
        return kOrdinaryRow;
    }
    return statType == StatType::Dragon ? kWorldBossRow : kBossRow;
}

EffectIcons::EffectIcons(LookStage& stage, const IconRow& row, Point position)
    : Group(position), stage_(stage), row_(row) {}

void EffectIcons::clear() {
    removeChildren();
    covers_.clear();
}

void EffectIcons::addIcon(int image, double left, double duration) {
    // The count of covers numbers the new icon, which is why clear() empties both together. The
    // third icon of an ordinary row lies at x = 28 + 30 * 2 = 88.
    const std::size_t index = covers_.size();
    Look look{.at = row_.first + Point{row_.pitch * static_cast<float>(index), 0},
              .scale = row_.scale,
              .anchor = anchor::kBottom};
    const Handle<Image> icon = stage_.art().serverImage(*this, skillIconName(image), look);
    // Only the icon springs; its cover has its final size from the start.
    if (row_.popFrom) {
        icon->setScale(*row_.popFrom);
        stage_.scope().tween(icon,
                             {.scale = row_.scale, .time = kPopTime, .ease = Ease::OutElastic});
    }

    look.alpha = kCoverAlpha;
    look.applyTo(*covers_.emplace_back(add<Rect>(look.at, kCoverSize, kBlack)));
    showTimeLeft(index, left, duration);
}

void EffectIcons::showTimeLeft(std::size_t index, double left, double duration) {
    if (index < covers_.size()) {
        // With 3 of 4 turns left, 0.25 is spent, and an ordinary cover gets a yScale of 0.4 * 0.25
        // = 0.1.
        const double spent = 1 - std::clamp(ratio(left, duration), 0.0, 1.0);
        covers_[index]->yScale = row_.scale * static_cast<float>(spent);
    }
}

}  // namespace brimhold::combat
