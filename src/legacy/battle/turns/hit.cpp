/*
 * Resolves one blow and shows it. hit() asks resolveHit() for a single outcome, and the sound,
 * words, wound, slash and number are all drawn from that, so what is shown agrees with what is
 * applied. The attacker's HP changes on the way, in reflect() and steal(), and the target's at the
 * very end. An action that has to go on after the blow does so through the number, whose end calls
 * onNumberGone.
 */
#include "combat/rules/voices.h"
#include "legacy/battle/rules/blows.h"
#include "legacy/battle/rules/reels.h"
#include "legacy/battle/turns/actions.h"
#include "legacy/battle/turns/unit.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::legacy::battle {
namespace {

// At speed 1.
constexpr Millis kWordTime = 500;
constexpr Millis kNumberTime = 700;
constexpr Millis kImpactTime = 300;
constexpr Millis kSlashTime = 600;
constexpr Millis kRingTime = 100;

constexpr float kWordLift = 50;
// The other two words share one height and would cover each other; this one ends 50 pixels above
// them.
constexpr float kFaintWordLift = 100;
constexpr float kNumberLift = 60;
constexpr float kNumberPitch = 50;
constexpr float kSlashReach = 40;
constexpr float kSlashGrowth = 1.3F;

constexpr double kPlainShake = 6;
constexpr double kAdvantageShake = 9;
constexpr double kCriticalShake = 16;

// The word flies from the target to the attacker whose feat it names.
void flyWord(Unit& target, const Unit& attacker, std::string_view path, float lift) {
    UnitEngine& engine = target.engine();
    engine.spring(engine.art().image(engine.topLayer(), path, {.at = target.position()}),
                  {.x = attacker.position().x,
                   .y = attacker.position().y - lift,
                   .time = engine.scaled(kWordTime)});
}

void showFeats(Unit& target, const Unit& attacker, const Outcome& outcome) {
    if (outcome.breaksDefence) {
        flyWord(target, attacker, kDefenceBreakWord, kWordLift);
    }
    if (outcome.emptiesGauge) {
        flyWord(target, attacker, kGaugeResetWord, kWordLift);
    }
    if (outcome.faints) {
        flyWord(target, attacker, kFaintWord, kFaintWordLift);
    }
}

// The loss is a positive amount: with a loss of 12 an attacker at 100 HP drops to 88 and the
// number tossed is -12. The picture moves along x alone and keeps the height of the target.
void reflect(Unit& target, Unit& attacker, double loss) {
    UnitEngine& engine = target.engine();
    attacker.data.s_hp.current -= loss;
    tossNumber(engine, attacker.view(), -loss, engine.scaled(kNumberTime));
    engine.spring(engine.art().image(engine.topLayer(), "images/effect/skill/s_9_2.png",
                                     {.at = target.position(), .scale = {target.facing(), 1}}),
                  {.x = attacker.position().x, .alpha = 0.6F, .time = engine.scaled(kImpactTime)});
    attacker.blood();
    attacker.wave();
    attacker.updateStat();
}

void steal(Unit& attacker, double gain) {
    UnitEngine& engine = attacker.engine();
    attacker.data.s_hp.current += gain;
    tossNumber(engine, attacker.view(), gain, engine.scaled(kNumberTime));
    attacker.hillUp();
}

// Reached for a negative total only, so a heal or a blow of 0 draws no blood and does not shake
// the screen.
void showWound(Unit& target, const Outcome& outcome) {
    UnitEngine& engine = target.engine();
    target.blood();
    target.wave();
    if (outcome.advantage) {
        engine.play(engine.art().frame(engine.effectLayer(), kCommonEffectSheet, "circle_02",
                                       {.at = target.position(), .blend = Blend::Add}),
                    {.scale = 10, .time = engine.scaled(kRingTime)});
    }
    // A critical blow shakes with 16 whether or not there is an advantage; otherwise an advantage
    // gives 9 and a plain blow 6.
    const double strength = outcome.advantage ? kAdvantageShake : kPlainShake;
    engine.scene().shake({.t = target.side, .s = outcome.critical ? kCriticalShake : strength});
}

// Works from the scale that the mark has now, so it must be called after the mark got its look.
// Width and height grow alike: the blunt mark goes from 1.5 by 2.5 to 1.95 by 3.25.
Tween swelling(const Node& mark) {
    return {.xScale = mark.xScale * kSlashGrowth,
            .yScale = mark.yScale * kSlashGrowth,
            .alpha = kFaintAlpha};
}

void showSlash(Unit& target, const Unit& attacker) {
    UnitEngine& engine = target.engine();
    combat::CombatArt& art = engine.art();
    Group& on = target.view();
    const float facing = attacker.facing();
    Handle<Image> mark;
    Tween tween;
    // A case has to set both the mark and the tween, because the code after the switch
    // dereferences the mark. The default covers the attack types not named here. Blend and time
    // are common to them all and are set below, so a time given in a case would be overwritten.
    switch (attacker.data.s_att_type) {
        case AttackType::Slash:
            mark = art.image(on, "images/effect/slash.png",
                             {.at = {kSlashReach * facing, 0}, .scale = {facing, 1}});
            tween = {.rotation = -10 * facing, .alpha = kFaintAlpha, .ease = Ease::InExpo};
            break;
        case AttackType::Spell:
            mark = art.frame(on, kCommonEffectSheet, "blue_03", {.scale = {8 * facing, 8}});
            tween = {.xScale = 10 * facing, .yScale = 10, .alpha = 0.6F};
            break;
        case AttackType::Blunt:
            mark = art.frame(on, kCommonEffectSheet, "circle_05", {.scale = {1.5, 2.5}});
            mark->rotation = static_cast<float>(engine.random().between(10, 80));
            tween = swelling(*mark);
            break;
        case AttackType::Gun:
            mark = art.image(on, "images/effect/gun.png", {.scale = 2});
            tween = {.scale = 3};
            break;
        default:
            mark =
                art.image(on, "images/effect/effect_line.png", {.scale = {1, 2}, .rotation = 90});
            tween = swelling(*mark);
            break;
    }
    mark->blend = Blend::Add;
    tween.time = engine.scaled(kSlashTime);
    engine.play(mark, std::move(tween));
}

// Runs for every outcome, even a total of 0, because a normal attack waits for onNumberGone to
// walk home.
void showNumber(Unit& target, const Hit& blow, const Outcome& outcome) {
    UnitEngine& engine = target.engine();
    // Successive blows stack their numbers: with attacknum at 0, 1 and 2 the lifts are 60, 110 and
    // 160 pixels.
    const float lift = kNumberLift + kNumberPitch * static_cast<float>(blow.attacker.attacknum);
    engine.spring(num({engine.game(), engine.topLayer()}, outcome.total, target.position()),
                  {.y = target.position().y - lift,
                   .scale = (outcome.advantage ? 1.5F : 1) * (outcome.critical ? 2.0F : 1),
                   .time = engine.scaled(kNumberTime),
                   .onComplete = blow.onNumberGone});
}

void playSound(UnitEngine& engine, const Hit& blow, const Outcome& outcome) {
    if (blow.skill) {
        engine.ePlay(engine.skillSounds ? hitSound(blow.skill->s_skill) : "");
    } else {
        engine.ePlay(combat::impactSound(blow.attacker.data.s_att_type, outcome.critical));
    }
}

}  // namespace

void hit(Unit& target, const Hit& blow) {
    UnitEngine& engine = target.engine();
    Unit& attacker = blow.attacker;
    const BlowKind kind = blow.skill ? BlowKind::Skill : BlowKind::Normal;
    // Chance is used here once for the whole blow. dmg and total have opposite signs: a positive
    // dmg wounds, and the wound comes back as a negative total.
    const Outcome outcome = resolveHit(target, attacker, blow.dmg, kind, engine.chance());

    playSound(engine, blow, outcome);
    showFeats(target, attacker, outcome);
    if (outcome.faints) {
        target.faint();
    }
    // There may be several reflected losses; each is taken off and shown separately.
    for (const double loss : outcome.reflected) {
        reflect(target, attacker, loss);
    }
    if (outcome.stolen > 0) {
        steal(attacker, outcome.stolen);
    }
    if (outcome.total < 0) {
        showWound(target, outcome);
    }
    showImpact(engine, target.view(), engine.scaled(kImpactTime));
    if (kind == BlowKind::Normal) {
        showSlash(target, attacker);
    }
    showNumber(target, blow, outcome);

    // The total is signed, so it is added: 100 HP and a total of -30 leave 70. The steps above
    // still saw the target's HP from before the blow. updateStat() must follow the change.
    target.data.s_hp.current += outcome.total;
    target.updateStat();
    // Counted after showNumber(), so that the first blow gets the lowest number.
    ++attacker.attacknum;
}

}  // namespace brimhold::legacy::battle
