/*
 * Lands a cast skill on one target. goSkill() serves skills that deal hits and buff() those that
 * leave an effect; both first let the target evade, then pack the consequences into two callbacks,
 * strike and finish, and hand these to a look that decides when they run. finish leads to
 * finishCast(), which sends the caster home and schedules the release of the skill lock. A look
 * that raised neither cue would therefore leave the action without an end. The edition decides
 * whether this happens for the last target or for each.
 */
#include "combat/presentation/look_table.h"
#include "engine/time/timeline.h"
#include "legacy/battle/rules/effects.h"
#include "legacy/battle/rules/reels.h"
#include "legacy/battle/rules/skills.h"
#include "legacy/battle/turns/actions.h"
#include "legacy/battle/turns/unit.h"

namespace brimhold::legacy::battle {
namespace {

using combat::Numbers;

// Skills with a look or a rule of their own.
constexpr int kIceFog = 3;
constexpr int kArrow = 4;
constexpr int kBlaze = 25;
constexpr Numbers kHeals{8, 16};
constexpr Numbers kSparking{2, 19, kBlaze};
constexpr Numbers kFromAbove{12, 19};

// Images of lasting skills with a look of their own.
constexpr Numbers kStamped{1, 6, 15, 17, 22, 23, 26, 28};
// This and kRockImage are compared with s_skill_img, whereas kArrow and kBlaze are compared with
// s_skill; the two kinds of number must not be mixed.
constexpr int kTrapImage = 21;
constexpr int kRockImage = 27;

constexpr float kReelScale = 2;
constexpr float kReelLift = 70;
constexpr Millis kStampTime = 500;
constexpr float kRockHeight = 600;
constexpr float kArrowDraw = 150;
constexpr float kArrowOvershoot = 200;
constexpr double kArrowPace = 60;

// The two moments that a look has to bring about.
struct Cues {
    // strike applies the consequences and finish ends the action. The strike built by buff() ends
    // the action too, so a look for a lasting skill may do with strike alone, as the falling rock
    // does.
    Action strike;
    Action finish;
};

// Governs both the caster's walk home and the emptying of a staggered target's gauge.
bool tidiesUp(const Edition& edition, bool isLastTarget) {
    return isLastTarget || edition.everyTargetTidies;
}

bool evades(Unit& target, const Landing& landing) {
    UnitEngine& engine = target.engine();
    // Where the edition rolls dodges at the cast, Cast::serve() has already done so, and the short
    // circuit keeps a second roll from being made.
    if (engine.edition().dodgesAtCast || !dodgesOnLanding(landing.skill, target, engine.chance())) {
        return false;
    }
    target.showMiss({}, [&target] { target.stepHome(); });
    // After an evasion no look plays and finish does not run, so the release must be scheduled
    // here.
    if (landing.finish) {
        engine.releaseAfter(Lock::Skill, engine.scaled(engine.edition().releaseDelay));
    }
    return true;
}

void hitOnce(Unit& target, Unit& caster, const Skill& skill) {
    // The amount is worked out anew for every hit, with chance at hand, so the hits of one skill
    // may differ.
    const double dmg = skillHitAmount(skill, caster, target.engine().chance());
    hit(target, {.dmg = dmg, .attacker = caster, .skill = &skill});
}

Handle<FrameAnimation> addReel(Unit& target, const Reel& reel, const Look& look) {
    const Handle<FrameAnimation> frames = target.view().add<FrameAnimation>(
        target.engine().game(), FrameAnimationOptions{.img = reel.frames, .shipped = true});
    look.applyTo(*frames);
    return frames;
}

void playReel(Unit& target, const Reel& reel, const Look& look, const Cues& cues) {
    // Without frames no animation would raise the cues, so both are raised at once; otherwise the
    // skill would neither strike nor let go of its lock.
    if (reel.frames.empty()) {
        cues.strike();
        cues.finish();
        return;
    }
    addReel(target, reel, look)
        ->play({.speed = target.engine().getSpeed(),
                .endFrame = static_cast<int>(reel.frames.size()),
                .speedFrame = {reel.time},
                .fcFrame = reel.strikeFrame,
                .fc = cues.strike,
                .endFc = cues.finish,
                .remove = true});
}

// It is drawn back, and then flies through the target.
void shootArrow(Unit& target, const Unit& caster, const Cues& cues) {
    UnitEngine& engine = target.engine();
    const float way = -target.facing();
    const Handle<Image> arrow =
        engine.art().image(engine.topLayer(), skillFrame(kArrow),
                           {.at = caster.position(), .scale = {kSeedScale * way, kSeedScale}});
    // Here finish comes before strike, so the release is already scheduled when the damage is
    // dealt.
    const auto arrive = [&target, arrow, cues] {
        target.boom(Boom::Embers);
        arrow->remove();
        cues.finish();
        cues.strike();
    };
    // arrow->x is read while the timeline is being built, when the arrow still stands at the
    // caster. The target's position, by contrast, is read when the flight begins.
    Timeline(engine.scope())
        .tween(arrow,
               {.xScale = way, .yScale = 1, .time = engine.scaled(100), .ease = Ease::OutElastic})
        .tween(arrow, {.x = arrow->x + kArrowDraw * caster.facing(),
                       .xScale = 3 * way,
                       .yScale = 3,
                       .time = engine.scaled(500)})
        .then([&engine, &target, arrow, way, arrive] {
            // Aims past the target, so that the arrow does not stop on it: a target at x = 700 and
            // a way of 1 give an end at 900. The cues wait for that end.
            engine.fly(*arrow, target.position() + Point{kArrowOvershoot * way, 0}, kArrowPace,
                       arrive);
        })
        .play();
}

void presentHit(Unit& target, const Landing& landing, const Cues& cues) {
    UnitEngine& engine = target.engine();
    const int number = landing.skill.s_skill;
    const Reel reel = hitReel(landing.skill);
    const float way = -target.facing();
    if (kHeals.has(number)) {
        // The strike is made at once, while finish waits for the end of the rising look.
        target.hillUp(cues.finish);
        cues.strike();
    } else if (number == kArrow) {
        shootArrow(target, landing.attacker, cues);
    } else if (number == kBlaze && !reel.frames.empty()) {
        // This look grows the reel with a tween instead of playing its frames, so the strike has
        // no frame to wait for. An empty reel is left to playReel() below, which raises both cues.
        cues.strike();
        engine.play(addReel(target, reel, {.blend = Blend::Add}), {.xScale = kReelScale * way,
                                                                   .yScale = kReelScale,
                                                                   .time = engine.scaled(300),
                                                                   .onComplete = cues.finish});
    } else {
        const Look look{.at = {0, kFromAbove.has(number) ? -kReelLift : 0},
                        .scale = {kReelScale * way, kReelScale},
                        .blend = Blend::Add};
        playReel(target, reel, look, cues);
    }
}

void stampOverFlash(Unit& target, std::string_view picture, Action onEnd) {
    UnitEngine& engine = target.engine();
    const Millis time = engine.scaled(kStampTime);
    engine.play(
        engine.art().frame(target.view(), kCommonEffectSheet, "attack", {.at = kHead, .scale = 3}),
        {.rotation = 50, .time = time});
    // onEnd goes with the stamp and not with the flash, which plays over the same time.
    showStamp(engine, target.view(), picture, time, std::move(onEnd));
}

void springTrap(Unit& target, const Cues& cues) {
    UnitEngine& engine = target.engine();
    const Handle<Image> jaws = engine.art().image(target.view(), skillFrame(kTrapImage, 2),
                                                  {.at = kHead, .scale = kSeedScale});
    cues.strike();
    engine.spring(jaws, {.scale = 1.3F, .time = engine.scaled(200), .onComplete = cues.finish});
}

void dropRock(Unit& target, Action onArrival) {
    UnitEngine& engine = target.engine();
    // Starts 600 pixels above the target: with the target at y = 420 the rock sets off from -180.
    const Look look{.at = target.position() - Point{0, kRockHeight}, .scale = 1.5};
    engine.play(engine.art().image(engine.topLayer(), skillFrame(kRockImage), look),
                {.y = target.position().y,
                 .rotation = static_cast<float>(engine.random().between(60, 180)),
                 .time = engine.scaled(400),
                 .onComplete = std::move(onArrival)});
}

void presentBuff(Unit& target, const Skill& skill, const Cues& cues) {
    const int image = skill.s_skill_img;
    if (kStamped.has(image) || image == kShieldImage) {
        cues.strike();
        stampOverFlash(target, skillFrame(image, image == kShieldImage ? 2 : 1), cues.finish);
    } else if (image == kTrapImage) {
        // The stamp plays first and the trap starts when it ends; both cues are raised by the
        // trap.
        stampOverFlash(target, skillFrame(image), [&target, cues] { springTrap(target, cues); });
    } else if (image == kRockImage) {
        // The rock is given no finish cue, because the strike of buff() ends the action by itself.
        dropRock(target, cues.strike);
    } else if (image == kMeteorImage) {
        // The meteors have already fallen during the cast, so there is no look left to wait for.
        cues.strike();
        cues.finish();
    } else {
        playReel(target, buffReel(skill), {.scale = kReelScale}, cues);
    }
}

}  // namespace

void goSkill(Unit& target, const Landing& landing) {
    if (evades(target, landing)) {
        return;
    }
    Unit& caster = landing.attacker;
    // The skill is copied, because the callback may run long after the landing passed in has gone.
    // The units are captured by reference.
    const auto strike = [&target, &caster, skill = landing.skill] {
        if (kSparking.has(skill.s_skill)) {
            target.boom(Boom::Sparks);
        }
        // The hits fall in one go: with s_num at 3 three amounts are dealt and three numbers rise,
        // each higher than the one before, as hit() counts up attacknum.
        for (int hits = 0; hits < skill.s_num; ++hits) {
            hitOnce(target, caster, skill);
        }
    };
    // Settled now, since finish runs later without the landing. With three targets and an edition
    // in which not every target tidies, the third alone loses its gauge.
    const bool staggers = landing.skill.s_skill == combat::skill_number::kStagger &&
                          tidiesUp(target.engine().edition(), landing.finish);
    const auto finish = [&target, &caster, staggers, isLast = landing.finish] {
        if (staggers) {
            target.data.s_acp.gauge = 0;
            target.updateStat();
        }
        finishCast(caster, isLast);
    };
    presentHit(target, landing, {strike, finish});
}

void buff(Unit& target, const Landing& landing) {
    if (evades(target, landing)) {
        return;
    }
    UnitEngine& engine = target.engine();
    Unit& caster = landing.attacker;
    // The effect is on the target from this moment, before its look has begun; strike adds the
    // lasting visual to the same effect later.
    const EffectId effect = target.afflict(effectOf(landing.skill, caster, engine.chance()));
    const auto finish = [&caster, isLast = landing.finish] { finishCast(caster, isLast); };
    // It has a finish step of its own, so the action may end while the look still plays.
    const auto strike = [&target, &caster, skill = landing.skill, effect, finish] {
        if (skill.s_skill == kIceFog) {
            target.boom(Boom::Ice);
        } else if (skill.s_skill == combat::skill_number::kRockslide) {
            target.boom(Boom::Stones);
        }
        // One hit is dealt here, whatever s_num says.
        if (skill.s_dmg > 0) {
            hitOnce(target, caster, skill);
        }
        // isStun holds if the skill's stat codes are exactly the stun, and not if it is one among
        // others.
        target.addVisual(effect, {.s_skill = skill.s_skill,
                                  .s_skill_img = skill.s_skill_img,
                                  .isStun = skill.s_stat_idx.isExactly(StatCode::Stun)});
        finish();
    };
    // Sounds as the look begins, and with skillSounds off not at all, so that a skill on several
    // targets is not heard once for each.
    if (engine.skillSounds) {
        engine.ePlay(buffSound(landing.skill.s_skill));
    }
    presentBuff(target, landing.skill, {strike, finish});
}

void finishCast(Unit& caster, bool isLastTarget) {
    UnitEngine& engine = caster.engine();
    const Edition& edition = engine.edition();
    // The walk home and the release are decided separately. With three targets and both edition
    // flags off, the first two calls do nothing and the third does both.
    if (tidiesUp(edition, isLastTarget)) {
        caster.stepHome();
    }
    if (isLastTarget || edition.everyTargetReleases) {
        // The release is delayed by a time that follows the battle speed, so the lock is still
        // held when this returns.
        engine.releaseAfter(Lock::Skill, engine.scaled(edition.releaseDelay));
    }
}

}  // namespace brimhold::legacy::battle
