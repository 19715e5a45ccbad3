/*
 * Keeps a unit's effects, icons and visuals in step. Icons go by position in the effect list, so a
 * change to the list has to be followed by buffCheck(); visuals go by effect id and outlive a
 * change of position. The derived class drives the steps of an effect by index: tick, then apply
 * and age while it is in force, or else expire.
 */
#include "legacy/battle/view/combatant.h"

#include <fmt/core.h>

#include "core/numbers.h"
#include "legacy/battle/rules/effects.h"
#include "legacy/battle/view/signs.h"

namespace brimhold::legacy::battle {
namespace {

constexpr Point kFirstIcon{30, 0};
constexpr int kBreathPhases = 80;

}  // namespace

// `record` is moved into the base first, so everything after that reads `data`.
Combatant::Combatant(Field& field, UnitData record, Side side, int num)
    : Fighter(std::move(record), side, num),
      breath_(field.random().between(1, kBreathPhases)),
      field_(field),
      view_(field.unitLayer().addGroup({}, fmt::format("unit_{}_{}", static_cast<int>(side), num))),
      trunk_(view_->addGroup()),
      body_(trunk_->add<Body>(field.game(), data.s_img, data.s_image_num)) {
    // A speed of 30 gives a start from 1 to 30, so units of equal speed need not act together.
    data.s_acp.gauge = field.chance().between(1, toInt(data.s_acp.speed));
}

// Has to be called before the first effect is added, because buffCheck() uses icons_ without a
// test.
void Combatant::addIconLayer(Point at, std::optional<float> popFrom) {
    const combat::IconRow row{.first = kFirstIcon, .popFrom = popFrom};
    icons_ = trunk_->add<combat::EffectIcons>(field_, row, at);
    icons_->name = "effect_icons";
}

void Combatant::addVisualLayer() {
    visualLayer_ = trunk_->addGroup({}, "status_visuals");
}

EffectId Combatant::afflict(ActiveEffect effect) {
    const EffectId id = addEffect(std::move(effect));
    buffCheck();
    return id;
}

void Combatant::addVisual(EffectId id, const combat::StatusLook& look) {
    // A visual added for an effect that has ended would not be taken away by expire().
    if (!carries(id)) {
        return;
    }
    if (const auto visual = combat::addStatusVisual(field_, look, *this, *visualLayer_)) {
        visuals_.emplace(id, visual);
    }
}

void Combatant::faint(const Fighter& attacker) {
    constexpr int kImage = combat::skill_image::kFaint;
    addVisual(afflict(faintBy(attacker)),
              {.s_skill = kImage, .s_skill_img = kImage, .isStun = true});
}

void Combatant::buffCheck() {
    icons_->clear();
    // Keeps the order of the list, on which showTimeLeft() in apply() relies.
    for (const ActiveEffect& effect : ab) {
        icons_->addIcon(effect.s_skill, effect.left, effect.duration);
    }
}

void Combatant::stepVisuals() {
    for (const auto& [id, visual] : visuals_) {
        visual->stepFrame();
    }
}

void Combatant::removeVisuals() {
    visualLayer_->removeChildren();
    // The handles go too, or stepVisuals() would go on stepping visuals that have left the screen.
    visuals_.clear();
}

void Combatant::regenerate() {
    for (const auto& [pool, gain] : {std::pair{&data.s_hp, data.t_hp}, {&data.s_mp, data.t_mp}}) {
        if (gain > 0) {
            // Not clamped here; the next updateStat() does that.
            pool->current += gain;
            raiseNumber(field_, *view_, gain);
        }
    }
}

void Combatant::tickIfDue(std::size_t index) {
    if (ab[index].countdown > 0) {
        return;
    }
    // Rewound before any loss, because updateStat() may empty the list. A countdown that ended at
    // -0.6 does not shorten the next interval.
    ab[index].countdown = ab[index].interval;
    // Copies, because a death may empty the list.
    const double hpLoss = ab[index].s_hpDot;
    const double mpLoss = ab[index].s_mpDot;
    if (hpLoss != 0) {
        data.s_hp.current -= hpLoss;
        raiseNumber(field_, *view_, -hpLoss);
        blood();
        updateStat();
    }
    // The loss of HP above may have killed the unit, which then loses no MP.
    if (mpLoss != 0 && live) {
        data.s_mp.current -= mpLoss;
        updateStat();
    }
}

void Combatant::apply(std::size_t index) {
    icons_->showTimeLeft(index, ab[index].left, ab[index].duration);
    applyStatCodes(*this, ab[index]);
}

void Combatant::age(std::size_t index) {
    // Both run in ticks of engine speed, so at speed 1.6 an effect of 160 ticks lasts 100 frames.
    ab[index].countdown -= field_.getSpeed();
    ab[index].left -= field_.getSpeed();
}

void Combatant::expire(std::size_t index) {
    // Needs the id, so it comes before the erase. An effect without a visual gives an empty node
    // and is skipped.
    if (auto owned = visuals_.extract(ab[index].id)) {
        owned.mapped().remove();
    }
    ab.erase(ab.begin() + static_cast<std::ptrdiff_t>(index));
    buffCheck();
}

}  // namespace brimhold::legacy::battle
