/*
 * Carries a skill from the request to cast it up to its landing on the chosen targets. useSkill()
 * takes the skill lock, gathers and chooses targets, charges the caster and springs an icon; when
 * that ends, a copied Cast goes on through begin() and apply(). From there buff() or goSkill()
 * takes over for each target that has not dodged, and the release of the lock passes to them. The
 * target flagged as last matters, because some editions end the action with that one alone.
 */
#include "combat/presentation/sprites.h"
#include "legacy/battle/rules/blows.h"
#include "legacy/battle/rules/reels.h"
#include "legacy/battle/rules/skills.h"
#include "legacy/battle/turns/actions.h"
#include "legacy/battle/turns/unit.h"

namespace brimhold::legacy::battle {
namespace {

constexpr Millis kIconTime = 300;

constexpr int kMeteors = 25;
// Must lie between 1 and kMeteors, or the skill would not be applied at all. Meteor 20 sets off
// after 400 ms and, with a flight of 400 ms, lands at 800, while the last of the 25 lands at 900.
constexpr int kApplyingMeteor = 20;
constexpr Millis kMeteorGap = 20;  // Whatever the speed.
constexpr Millis kMeteorTime = 400;
constexpr combat::FrameRun kMeteorSparkRun{kCommonEffectSheet, 2, 3, 200};

// Meteors fall on the far half of the screen, wherever the targets stand.
struct Shower {
    std::pair<int, int> fromX;
    std::pair<int, int> toX;
    double rotation;
};
constexpr Shower kPlayersShower{{600, 900}, {50, 400}, 45};
constexpr Shower kEnemysShower{{100, 400}, {500, 850}, -45};

void dropMeteor(Unit& caster, int number, Action onArrival) {
    UnitEngine& engine = caster.engine();
    // The look draws from random(), while the choice of targets and the dodges are given chance(),
    // so the two kinds of draw stay apart.
    Random& random = engine.random();
    const Shower& shower = caster.side == Side::Player ? kPlayersShower : kEnemysShower;
    const Point from{random.between(shower.fromX.first, shower.fromX.second),
                     -random.between(200, 300)};
    const Point to{random.between(shower.toX.first, shower.toX.second), random.between(300, 500)};
    // The scale runs from 1.02 for a draw of 5 to 2.02 for a draw of 10. The start has a negative
    // y, which puts it above the screen.
    const Look look{.at = from,
                    .scale = (random.between(5, 10) + 0.1) / 5,
                    .rotation = shower.rotation,
                    .blend = Blend::Add};
    const Look spark{
        .at = to, .scale = {2 * caster.facing(), 2}, .alpha = 0.5, .blend = Blend::Add};
    const auto arrive = [&engine, spark, onArrival = std::move(onArrival)] {
        playRun(engine, engine.effectLayer(), kMeteorSparkRun, {.look = spark});
        if (onArrival) {
            onArrival();
        }
    };
    const std::string picture = skillFrame(kMeteorImage, random.between(1, 2));
    engine.play(engine.art().image(engine.topLayer(), picture, look),
                {.x = to.x,
                 .y = to.y,
                 .time = engine.scaled(kMeteorTime),
                 .delay = kMeteorGap * number,
                 .onComplete = arrive});
}

// Holds its own copy of the skill, because apply() clears the queue while looks that it started
// may still be playing. The caster is a reference and must outlive the cast.
struct Cast {
    Unit& caster;
    Skill skill;
    Fighters sTarget;

    void begin() const {
        if (skill.s_skill_img == kMeteorImage) {
            rainMeteors();
        } else {
            caster.body().strike(kCastTimes, caster.engine().getSpeed(),
                                 [cast = *this] { cast.apply(); });
        }
    }

    void rainMeteors() const {
        const Action land = [cast = *this] {
            // In these editions the lock is released before the skill is applied, without waiting
            // for finishCast().
            if (UnitEngine& engine = cast.caster.engine(); engine.edition().meteorReleases) {
                engine.release(Lock::Skill);
            }
            cast.apply();
        };
        for (int number = 1; number <= kMeteors; ++number) {
            dropMeteor(caster, number, number == kApplyingMeteor ? land : nullptr);
        }
    }

    void apply() const {
        // The cast down to Unit holds because candidatesOf() gathers nothing but units. With an
        // empty list the loop body, and with it back(), is not reached.
        for (Fighter* target : sTarget) {
            serve(static_cast<Unit&>(*target), target == sTarget.back());
        }
        // Nothing lands that could end the action.
        if (sTarget.empty() || (!skill.s_con.applies && skill.s_dmg <= 0)) {
            finishCast(caster, true);
        }
        caster.engine().skillQueue(caster.side).reset();
    }

    void serve(Unit& target, bool isLast) const {
        UnitEngine& engine = caster.engine();
        // The roll is made here or in evades(), depending on the edition, but not in both. After a
        // dodge neither buff() nor goSkill() runs, so the callback of the miss has to release the
        // lock and send the caster home itself.
        if (engine.edition().dodgesAtCast && skill.category.isHarmful() &&
            dodges(target, caster, engine.chance())) {
            target.showMiss({}, [&engine, &dodged = caster] {
                engine.release(Lock::Skill);
                dodged.stepHome();
            });
            return;
        }
        // An engine-wide flag, read when a sound is about to play. A strike made at once sees the
        // value for this target; one that waits for an animation sees whatever was written last.
        engine.skillSounds = isLast;
        const Landing landing{.skill = skill, .attacker = caster, .finish = isLast};
        // The effect is tested first, so a skill with both an effect and damage goes to buff(),
        // which deals the hit itself.
        if (skill.s_con.applies) {
            buff(target, landing);
        } else if (skill.s_dmg > 0) {
            goSkill(target, landing);
        }
    }
};

// A refused skill stays queued.
bool isRefused(Unit& caster) {
    UnitEngine& engine = caster.engine();
    if (engine.isStopped() || !caster.live || caster.isFainted()) {
        return true;
    }
    return engine.edition().waitsForOpponents && engine.scene().getTarget(caster.side).empty();
}

Fighters candidatesOf(const Skill& skill, Unit& caster) {
    const Aim aim = aimOf(skill);
    if (aim == Aim::Caster) {
        return {&caster};
    }
    // getTarget() returns the opponents of the side it is given, so the caster's own side is found
    // by asking for the opposite one.
    const std::vector<Unit*> units = caster.engine().scene().getTarget(
        aim == Aim::Opponents ? caster.side : opposite(caster.side));
    return {units.begin(), units.end()};
}

}  // namespace

void useSkill(Unit& caster, Skill& skill) {
    UnitEngine& engine = caster.engine();
    if (isRefused(caster)) {
        return;
    }
    engine.scene().set_delay(caster.side);
    engine.take(Lock::Skill);
    engine.scene().skillInfo(skill);
    Fighters candidates = candidatesOf(skill, caster);
    // The lock is already taken at this point, so this way out must give it back. Nothing has been
    // paid yet.
    if (candidates.empty()) {
        engine.release(Lock::Skill);
        return;
    }

    Fighters targets = chooseSkillTargets(skill, std::move(candidates), engine.chance());
    payForCast(skill, caster);
    caster.updateStat();
    const Cast cast{caster, skill, std::move(targets)};
    engine.spring(
        engine.art().serverImage(caster.view(), combat::skillIconName(skill.s_skill_img),
                                 {.scale = kSeedScale}),
        {.y = kHead.y, .scale = 1, .time = engine.scaled(kIconTime), .onComplete = [cast] {
             cast.begin();
         }});
}

}  // namespace brimhold::legacy::battle
