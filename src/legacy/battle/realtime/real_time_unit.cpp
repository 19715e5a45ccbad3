/*
 * Runs one fighter of the real-time battle from frame to frame. update() ages its effects, fills
 * its gauge, finds a target and then either walks or starts a swing; the swing's animation calls
 * attack(), which calls hit() on the target. attacking means the target has been reached, isStop
 * holds the unit in place, and isMotion marks a swing under way. Health changes pass through
 * updateStat(), which also notices death. Units refer to each other by plain pointers, which hold
 * because the engine keeps even dead units.
 */
#include "legacy/battle/realtime/real_time_unit.h"

#include <algorithm>
#include <cmath>

#include "legacy/battle/rules/edition.h"
#include "legacy/battle/rules/skills.h"
#include "legacy/battle/view/signs.h"

namespace brimhold::legacy::battle {
namespace {

constexpr double kFullGauge = 300;
constexpr int kUpdatesPerManaGain = 20;
constexpr int kAutoAttackPercent = 10;
constexpr double kTicksPerBreathRadian = 30;

constexpr float kOrdinaryScale = 0.9F;
constexpr float kGiantScale = 1.5F;
constexpr float kContactRadius = 40;
constexpr float kCircleAlpha = 0.01F;
// It has no shadow, so its status visuals take the width of a usual one.
constexpr float kVisualWidth = 3;
constexpr Point kHpBar{-30, -108};
constexpr Point kMpBar{-30, -102};
constexpr float kAbovePlate = 27;  // How far they lie above the lower edge of a plate.
constexpr DebrisStyle kDebris{.life = 90,
                              .sizeBias = 0,
                              .dropScale = 1.0 / 8,
                              .lastDropAngle = 30,
                              .sparkBlend = Blend::Normal,
                              .hasStones = false};
constexpr int kDeathBloodMultiplier = 9;
constexpr Millis kTintTime = 100;

// Art of any other number of poses has a long attack.
constexpr int kShortArtPoses = 5;
constexpr int kLongAttackPoses = 16;
constexpr Millis kLongAttackTime = 1000;
constexpr double kBoltScale = 0.3;
constexpr Millis kBoltTime = 300;

float rangeOf(Job job) {
    switch (job) {
        case Job::Magician:
            return 450;
        case Job::Thief:
            return 200;
        case Job::Cleric:
            return 350;
        default:
            return 140;
    }
}

// Builds the timing of a swing, whose callback lands the blow. Long art is laid out over 16 equal
// shares of kLongAttackTime.
PlayOptions attackPoses(int poses, Action fc) {
    if (poses == kShortArtPoses) {
        return strikePoses(kAttackTimes, std::move(fc));
    }
    // Art with fewer poses holds its last one.
    const int last = std::clamp(poses, 1, kLongAttackPoses);
    std::vector<double> times(last, kLongAttackTime / kLongAttackPoses);
    // With 10 poses the first nine take one share each and the last takes 16 - 10 + 1 = 7, so the
    // swing still lasts 16 shares. With all 16 the factor is 1.
    times.back() *= kLongAttackPoses - last + 1;
    return {.endFrame = last,
            .speedFrame = std::move(times),
            .endImgFrame = kRestPose,
            .fcFrame = std::min(last, kLongAttackPoses - 1),
            .fc = std::move(fc)};
}

}  // namespace

RealTimeUnit::RealTimeUnit(RealTimeEngine& engine, UnitData record, Side side, int num,
                           UnitType unitType)
    : Combatant(engine, std::move(record), side, num), unitType(unitType), engine_(engine) {
    body().y -= body().figure().height() / 10;
    // The two circles are nearly invisible and serve as measures: reachesTarget() reads their
    // radii.
    range_ = trunk().circle({}, rangeOf(data.s_job), kWhite, {.alpha = kCircleAlpha});
    contact_ = trunk().circle({}, kContactRadius, kWhite, {.alpha = kCircleAlpha});
    addVisualLayer();

    const Point fitting = body().barFitting();
    // Without a fitting the bars stay at the trunk's origin. A fitting at y -50 puts the group at
    // -23.
    const float barsY = fitting == Point{} ? 0 : fitting.y + kAbovePlate;
    const Canvas bars = trunk().group({0, barsY}, "bars");
    // A giant's bars are hidden but still made, because updateStat() writes to them for every
    // living unit.
    bars->visible = unitType != UnitType::Giant;
    hpBar_.emplace(bars, Bar::Kind::Hp, kHpBar);
    mpBar_.emplace(bars, Bar::Kind::Mp, kMpBar);
    addIconLayer({}, std::nullopt);
    debris_.emplace(engine, *trunk(), kDebris);
    view().setScale(unitType == UnitType::Ordinary ? kOrdinaryScale : kGiantScale);
}

float RealTimeUnit::imageWidth() const {
    return kVisualWidth;
}

// What stands before the first check of live goes on after death, so that visuals and debris can
// play out. The rest is for the living.
void RealTimeUnit::update() {
    breath_ += engine_.getSpeed();
    stepVisuals();
    debris_->step();
    body().breathe(breath_ / kTicksPerBreathRadian);
    if (++gi_ % kUpdatesPerManaGain == 0) {
        data.s_mp.current += engine_.getSpeed();
        updateStat();
    }
    if (!live) {
        return;
    }

    // The order counts: the condition is reset, the effects in force are applied anew, and then
    // stepGauge() reads the resulting gauge rate.
    resetCondition();
    stepCooldowns(engine_.getSpeed());
    stepEffects();
    // Checked again, as an effect may have killed the unit in this very update.
    if (!live) {
        return;
    }
    const bool isReady = stepGauge();
    if (skillWait) {
        useSkill(*skillWait);
    }
    // motion() drops a dead target, and the next update releases the unit here so that
    // findTarget() can look for another.
    if (!target) {
        attacking = false;
        isStop = false;
    }
    findTarget();
    // findTarget() may have set attacking just now, so a unit that arrives with a full gauge
    // strikes in the same update.
    if (attacking && isReady) {
        motion();
    }
    if (target && !isStop) {
        moveUnit();
    }
}

// The newest acts first.
void RealTimeUnit::stepEffects() {
    // The test sees the index before it is lowered, so two effects are visited as 1 and 0 and the
    // unsigned wrap is not used. Going backwards also means that taking one out would shift only
    // effects already visited.
    for (std::size_t index = ab.size(); index-- > 0;) {
        if (ab[index].inForce()) {
            apply(index);
            tickIfDue(index);
            age(index);
        } else {
            expire(index);
        }
    }
}

// The gauge runs on past full, and for as long as it does the unit regenerates at every update.
bool RealTimeUnit::stepGauge() {
    // A rate of 100 at speed 2 adds 2 per update, so an empty gauge is full after 150. At exactly
    // 300 the unit is ready but does not regenerate yet. attack() sets the gauge back to 0.
    data.s_acp.gauge += now.gaugeRate / 100 * engine_.getSpeed();
    if (data.s_acp.gauge > kFullGauge) {
        regenerate();
    }
    return data.s_acp.gauge >= kFullGauge;
}

void RealTimeUnit::findTarget() {
    if (attacking) {
        return;
    }
    if (!target) {
        const std::vector<RealTimeUnit*> enemies = engine_.scene().findUnit(unitType);
        if (enemies.empty()) {
            return;
        }
        // Takes the enemy furthest to the left. The minimum of an empty range is undefined, hence
        // the return above.
        target = std::ranges::min(enemies, {}, [](const auto* unit) { return unit->position().x; });
    }
    // Repeated at each update until the target is in reach, since both units may move.
    run();
}

void RealTimeUnit::run() {
    if (reachesTarget()) {
        attacking = true;
        isStop = true;
        body().hold(kRestPose);
        engine_.scene().unitSort();
    } else {
        body().hold(kWalkPose);
        faceTarget();
    }
}

void RealTimeUnit::moveUnit() {
    const auto speed = static_cast<float>(engine_.getSpeed());
    const Point way = target->position() - position();
    const float distance = way.length();
    // At speed 2 a distance of 2.5 is shortened by 2, while one of 1.9 is covered whole, so the
    // unit does not overshoot. The same test keeps a distance of zero out of the division.
    view().moveBy(std::floor(distance) < speed ? way : way * (speed / distance));
}

// Called at every update while the gauge is full, so isMotion keeps a running swing from being
// started again.
void RealTimeUnit::motion() {
    if (!reachesTarget()) {
        // Clearing isStop lets moveUnit() follow the target in this same update.
        isStop = false;
        isMotion = false;
    } else if (!target->live) {
        target = nullptr;
        // The blow that would clear this never falls, and the unit would not strike again.
        isMotion = false;
    } else if (!isMotion) {
        faceTarget();
        isMotion = true;
        body().figure().play(attackPoses(data.s_image_num, [this] { attack(); }));
    }
}

void RealTimeUnit::attack() {
    // The target may have been dropped between the start of the swing and this call.
    if (!target) {
        return;
    }
    // The damage is rolled now and the struck unit is remembered, so a bolt in flight hits that
    // unit even if the attacker has turned to another. It is negative because hit() adds it to the
    // health.
    const auto land = [this, struck = target, dmg = -rollDamage(engine_.chance())] {
        struck->hit(dmg, *this);
    };
    if (isRanged(data.s_job)) {
        // The bolt flies to where the target stands now and does not follow it, yet the blow lands
        // when the flight ends.
        const Point to = target->position();
        engine_.play(
            engine_.art().image(engine_.topLayer(), kBolt, {.at = position(), .scale = kBoltScale}),
            {.x = to.x, .y = to.y, .time = kBoltTime, .onComplete = land});
    } else {
        land();
    }
    isMotion = false;
    data.s_acp.gauge = 0;
}

// Needs a target. An ordinary unit with range 140 reaches 140 * 0.9 = 126, a giant's contact
// circle adds 40 * 1.5 = 60, so the centres must be less than 186 apart. faceTarget() mirrors the
// body and not the view, which keeps the scale here positive.
bool RealTimeUnit::reachesTarget() const {
    const float reach =
        range_->radius() * view().xScale + target->contact_->radius() * target->view().xScale;
    return (target->position() - position()).length() < reach;
}

// Nothing turns a unit back to the left.
void RealTimeUnit::faceTarget() {
    if (target->position().x > position().x) {
        body().xScale = -1;
    }
}

void RealTimeUnit::hit(double dmg, const RealTimeUnit& attacker, BlowKind kind) {
    // The outcome is settled before the signs are shown and the health changes, as both use its
    // total.
    const Outcome outcome = resolveRealTimeHit(*this, attacker, dmg, engine_.chance());
    if (outcome.faints) {
        faint();
    }
    showBlow(engine_, *this, attacker, kind, outcome);

    data.s_hp.current += outcome.total;
    debris_->blood(side, {}, data.s_hp.current <= 0 ? kDeathBloodMultiplier : 1);
    wave();
    updateStat();
}

void RealTimeUnit::wave() {
    const auto [red, green, blue] = kUnitLib.hurtTint;
    body().figure().tint = {red, green, blue};
    engine_.scope().after(kTintTime, [this] { body().figure().tint = kWhite; });
}

void RealTimeUnit::updateStat() {
    // Keeps a dead unit from dying a second time when late blows or mana gains arrive.
    if (!live) {
        return;
    }
    if (data.s_hp.current <= 0) {
        unitDead();
    }
    // Clamping follows the test for death, so the bars show the clamped values and the test sees
    // the raw ones.
    clampVitals();
    hpBar_->show(hpRatio());
    mpBar_->show(mpRatio());
}

void RealTimeUnit::unitDead() {
    live = false;
    removeVisuals();
    // The view is hidden after the blinking, not destroyed, so others may still hold a pointer to
    // this unit.
    body().blinkOut({}, [this] { view().visible = false; });
}

void RealTimeUnit::checkSkill() {
    // getTarget() gives the units opposed to the side it is passed, so the opposite side yields
    // this unit's own.
    const std::vector<RealTimeUnit*> allies = engine_.scene().getTarget(opposite(side));
    if (const Skill* skill = pickSkill(*this, Fighters(allies.begin(), allies.end()),
                                       kAutoAttackPercent, engine_.chance())) {
        skillWait = *skill;
    }
}

std::vector<RealTimeUnit*> RealTimeUnit::useSkill(const Skill& skill) {
    // A skill finds targets only during a swing of a living unit; otherwise the list is empty.
    if (!live || !isMotion) {
        return {};
    }
    const Aim aim = aimOf(skill);
    if (aim == Aim::Caster) {
        return {this};
    }
    return engine_.scene().getTarget(aim == Aim::Opponents ? side : opposite(side));
}

}  // namespace brimhold::legacy::battle
