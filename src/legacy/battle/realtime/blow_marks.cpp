/*
 * Draws the signs of one blow: words for special outcomes, the damage number, an impact and, for a
 * normal blow, a slash. showBlow() takes an outcome that is already settled and changes no values
 * of the units. The words go on the field's top layer at the target's position, whereas the
 * number, impact and slash belong to the target's own view.
 */
#include "legacy/battle/realtime/real_time_unit.h"
#include "legacy/battle/view/signs.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::legacy::battle {
namespace {

constexpr float kRise = 100;
constexpr Millis kWordTime = 500;
constexpr Millis kNumberTime = 700;
constexpr Millis kImpactTime = 300;
constexpr Millis kSlashTime = 500;
constexpr double kGiantShake = 10;

void raiseWords(Field& field, Point from, const Outcome& outcome) {
    const std::pair<bool, std::string_view> words[] = {{outcome.breaksDefence, kDefenceBreakWord},
                                                       {outcome.emptiesGauge, kGaugeResetWord},
                                                       {outcome.faints, kFaintWord}};
    for (const auto& [happened, path] : words) {
        if (happened) {
            // Upwards is towards smaller y, so a word that starts at y 300 ends at 200.
            field.spring(field.art().image(field.topLayer(), path, {.at = from}),
                         {.y = from.y - kRise, .time = kWordTime});
        }
    }
}

// Many ordinary units strike one giant, so their numbers are scattered.
void showNumber(Field& field, Group& unit, UnitType attacker, double amount) {
    // The offset is relative to the unit's group. A giant's number stays at the group's origin,
    // since the point is left at zero.
    Point at;
    if (attacker == UnitType::Ordinary) {
        at = {field.random().between(-90, 100), field.random().between(-90, 100)};
    }
    field.spring(num({field.game(), unit}, amount, at), {.y = at.y - kRise, .time = kNumberTime});
}

void showSlash(Field& field, Group& unit, Job attacker) {
    const Handle<Image> slash =
        isRanged(attacker)
            ? field.art().frame(unit, kCommonEffectSheet, "circle_05", {.scale = {1.5, 3.5}})
            : field.art().image(unit, "images/effect/effect_line.png", {.scale = {1, 2}});
    // Additive blending makes the slash brighten what lies under it, and the random tilt keeps
    // repeated blows from looking alike.
    slash->blend = Blend::Add;
    slash->rotation = static_cast<float>(field.random().between(10, 80));
    field.play(slash, {.alpha = kFaintAlpha, .time = kSlashTime});
}

}  // namespace

void showBlow(RealTimeEngine& engine, const RealTimeUnit& target, const RealTimeUnit& attacker,
              BlowKind kind, const Outcome& outcome) {
    raiseWords(engine, target.position(), outcome);
    showNumber(engine, target.view(), attacker.unitType, outcome.total);
    if (attacker.unitType == UnitType::Giant) {
        engine.scene().shake(kGiantShake);
    }
    const Handle<Image> swirl = showImpact(engine, target.view(), kImpactTime);
    if (kind == BlowKind::Normal) {
        showSlash(engine, target.view(), attacker.data.s_job);
    }
    // The slash is added after the swirl and would cover it, so the swirl is brought forward
    // again.
    swirl->toFront();
    engine.ePlay("s");
}

}  // namespace brimhold::legacy::battle
