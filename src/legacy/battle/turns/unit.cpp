/*
 * Steps a unit once a frame. Breathing, visuals, debris and bars move in every frame, but clocks,
 * effects, skills and the gauge only while the unit lives and no action plays. Skills pass through
 * one queue place per side: a tap or auto-play fills it, and a later update() of a unit on that
 * side casts from it. Changed HP takes effect in updateStat(), which may kill the unit and empty
 * its effect list, so code that goes on after it has to look at `live` again.
 */
#include "legacy/battle/turns/unit.h"

#include <algorithm>
#include <cmath>

#include "combat/rules/formulas.h"
#include "common/heroes/hero_tile.h"
#include "legacy/battle/rules/shadows.h"
#include "legacy/battle/rules/skills.h"
#include "legacy/battle/turns/actions.h"

namespace brimhold::legacy::battle {
namespace {

using combat::kFullGauge;

// The clocks count engine speed, not frames: after a reset, 60 ticks take 60 frames at speed 1, 38
// at speed 1.6 and 3 at speed 20.
constexpr double kManaTicks = 60;
constexpr double kManaGain = 3;
constexpr double kRegenerationTicks = 180;
constexpr int kAutoAttackPercent = 50;
constexpr double kTicksPerBreathRadian = 15;

constexpr double kShadowAlpha = 0.7;
constexpr Point kIcons{-50, -175};
constexpr Point kJobSymbol{112, 18};
constexpr float kJobSymbolScale = 0.7F;
constexpr DebrisStyle kDebris{.life = 50,
                              .sizeBias = 0.1,
                              .dropScale = 1.0 / 4,
                              .lastDropAngle = 12,
                              .sparkBlend = Blend::Add,
                              .hasStones = true};

constexpr int kTremorFrames = 14;
constexpr float kTremorStep = 6;
constexpr Point kWordStart{-20, 0};
constexpr float kWordTop = -160;
constexpr Millis kWordTime = 500;
constexpr float kFlinchScale = 0.9F;

// By s_sex.
constexpr std::array<std::string_view, 4> kDeathSounds{"", "Death_male", "Death_Female",
                                                       "Death_Monster.R"};

// A code of 4 or more gives an empty name instead of a read past the table. So does a negative
// one, which becomes huge in the cast.
std::string_view deathSound(Sex sex) {
    const auto code = static_cast<std::size_t>(sex);
    return code < kDeathSounds.size() ? kDeathSounds[code] : "";
}

}  // namespace

// The trunk gets its layers in the order of these calls: the plate from the initializer list, then
// icons, status visuals and the auto layer. Moving a call changes what covers what.
Unit::Unit(UnitEngine& engine, UnitData record, Side side, int num)
    : Combatant(engine, std::move(record), side, num),
      engine_(engine),
      plate_(trunk(), body(), data.u_lev),
      debris_(engine, engine.effectLayer(), kDebris) {
    addShadow();
    // Only the figure is mirrored, so the level and the icons stay readable on both sides.
    body().figure().xScale = facing();
    plate_.layer.image(jobSymbol(data.s_job), kJobSymbol, {.scale = kJobSymbolScale});
    addIconLayer(kIcons + body().barFitting(), kSeedScale);
    addVisualLayer();
    autoLayer_ = trunk().group();
}

void Unit::addShadow() {
    const Shadow shadow = shadowOf(data.s_img);
    const Look look{
        .at = {shadow.x, shadow.y}, .scale = {shadow.x2 + 1, shadow.y2}, .alpha = kShadowAlpha};
    engine_.art().image(body().ground(), "images/icon/shadow_2.png", look);
    // This is a scale and not a width in pixels: an x2 of 0.2 makes imageWidth() return 1.2.
    shadowWidth_ = look.scale.x;
}

void Unit::placeAt(Point place) {
    home_ = place;
    view().setPosition(place);
}

void Unit::update() {
    if (isAuto) {
        autoLayer_->removeChildren();
    }
    breath_ += engine_.getSpeed();
    stepVisuals();
    debris_.step();
    body().breathe(breath_ / kTicksPerBreathRadian);
    engine_.scene().skillBar(*this);
    // Comes before the test of `live`, so that a unit whose HP was used up by someone else's hit
    // dies here at the latest.
    updateStat();
    if (!live || !engine_.checkStop()) {
        return;
    }

    stepClocks();
    // The effects in force are applied anew in each of these frames, on top of a reset condition.
    // The reset has to stay before stepEffects(), and the skill and gauge steps that read `now`
    // have to stay after it.
    resetCondition();
    attacknum = 1;
    stepCooldowns(engine_.getSpeed());
    stepEffects();
    if (!live) {
        return;
    }
    fireQueuedSkill();
    // As this follows fireQueuedSkill(), a skill picked here waits for a later update() on this
    // side.
    if (isAuto && engine_.scene().getDelay(side).ratio() > engine_.edition().autoPlayFill) {
        checkSkill();
    }
    stepGauge();
}

void Unit::stepClocks() {
    gi_ += engine_.getSpeed();
    gi2_ += engine_.getSpeed();
    if (gi_ >= kManaTicks) {
        // What goes beyond the limit is dropped. The MP gained may exceed the maximum until the
        // next updateStat().
        gi_ = 0;
        data.s_mp.current += kManaGain;
    }
    if (gi2_ >= kRegenerationTicks) {
        gi2_ = 0;
        regenerate();
    }
}

// The newest acts first.
void Unit::stepEffects() {
    // Counting down lets expire() erase an entry without moving those still to be visited. The
    // tick comes before the inForce() test, so an effect that has run out still deals a tick that
    // is due. If it kills, the list is empty and `index` no longer valid, hence the return.
    for (std::size_t index = ab.size(); index-- > 0;) {
        tickIfDue(index);
        if (!live) {
            return;
        }
        if (ab[index].inForce()) {
            apply(index);
            age(index);
        } else {
            expire(index);
        }
    }
}

// It is this unit that has to be able, which need not be the caster.
void Unit::fireQueuedSkill() {
    // A copy, so the caster stays known whatever happens to the queue place during the cast.
    const std::optional<QueuedSkill> queued = engine_.skillQueue(side);
    const bool isHeld = engine_.edition().marksStun && now.headBing;
    if (!queued || !engine_.scene().getDelay(side).ready() || isHeld) {
        return;
    }
    // The scene may have changed what the unit has learnt.
    std::vector<Skill>& learnt = queued->attacker->data.skillU;
    // The queue keeps the skill's number and not its address, because a changed list may have
    // moved its entries.
    const auto skill = std::ranges::find(learnt, queued->s_skill, &Skill::s_skill);
    if (skill != learnt.end()) {
        useSkill(*queued->attacker, *skill);
    } else {
        // A skill that is no longer learnt gives up its place, or later updates would keep looking
        // for it in vain.
        engine_.skillQueue(side).reset();
    }
}

void Unit::stepGauge() {
    // Uses the rate in `now`, which active effects can alter, and not the unit's basic speed. A
    // rate of 80 at engine speed 1.6 adds 1.28.
    data.s_acp.gauge += now.gaugeRate / 100 * engine_.getSpeed();
    const double fill = data.s_acp.gauge / kFullGauge;
    if (fill >= 1) {
        // Taken before the target is chosen, so that units updated later in this frame already
        // find checkStop() false.
        engine_.take(Lock::Attack);
        const std::vector<Unit*> opponents = engine_.scene().getTarget(side);
        chooseTarget(*this, opponents.empty() ? nullptr : opponents.front());
        data.s_acp.gauge = combat::kSpentGauge;
    }
    // `fill` dates from before the gauge was spent, so the bar shows full in the frame of the
    // attack. Without the cap a fill of 1.2 is drawn wider than the groove until updateStat()
    // redraws it.
    plate_.gauge.show(engine_.edition().capsGaugeBar ? std::min(fill, 1.0) : fill);
}

void Unit::updateStat() {
    if (data.s_hp.current <= 0) {
        data.s_hp.current = 0;
        // A dead unit comes through here every frame, and this test keeps its death from being
        // repeated.
        if (live) {
            unitDead();
        }
    }
    // Runs in the same call as the death, and again if a dead unit is given another effect.
    if (!live && !ab.empty()) {
        ab.clear();
        removeVisuals();
        buffCheck();
    }
    clampVitals();
    plate_.hp.show(hpRatio());
    plate_.mp.show(mpRatio());
    plate_.gauge.show(std::min(1.0, data.s_acp.gauge / kFullGauge));
}

void Unit::unitDead() {
    // Set first, so that checkBattle() already counts this unit as dead.
    live = false;
    body().blinkOut([this] { engine_.ePlay(deathSound(data.s_sex)); },
                    [this] { view().visible = false; });
    if (!engine_.isStopped()) {
        engine_.scene().checkBattle();
    }
    engine_.scene().dropItem(*this);
}

void Unit::clickSkill(Skill& skill) {
    if (!isStunned()) {
        queue(skill);
    }
}

void Unit::checkSkill() {
    // The opponents of the opposite side are this unit's own side.
    const std::vector<Unit*> allies = engine_.scene().getTarget(opposite(side));
    if (Skill* skill = pickSkill(*this, Fighters(allies.begin(), allies.end()), kAutoAttackPercent,
                                 engine_.chance())) {
        queue(*skill);
    }
}

void Unit::queue(Skill& skill) {
    engine_.skillQueue(side) = QueuedSkill{skill.s_skill, this};
    engine_.scene().skillWaitView(skill, side);
}

void Unit::hillUp(Action done, Crosses crosses) {
    showSparkles(engine_, view(), crosses, std::move(done));
}

// Only the trunk shakes, so that a tremor cannot drag a walking unit back to where it was struck.
void Unit::wave() {
    const auto [red, green, blue] = engine_.edition().hurtTint;
    body().figure().tint = {red, green, blue};
    // A new wound during a tremor starts again from the middle, or the offsets of both would add
    // up.
    trunk()->x = 0;
    tremor_.cancel();
    tremor_ = engine_.scope().eachFrame([this, frame = 0]() mutable {
        // The steps swing to and fro: about 3.2 in the first frame and -2.5 in the second. After
        // 14 they add up to about 2.9 and not to nothing, so x is set back to 0 at the end.
        trunk()->x += kTremorStep * std::cos(static_cast<float>(++frame));
        if (frame == kTremorFrames) {
            trunk()->x = 0;
            body().figure().tint = kWhite;
            tremor_.cancel();
        }
    });
}

void Unit::showMiss(Action onWord, Action onRecovered) {
    raiseWord("images/icon/text_miss.png", std::move(onWord));
    // The word hangs on view(), so it keeps its size while the trunk shrinks to 0.9 and grows
    // back.
    trunk()->setScale(kFlinchScale);
    engine_.scope().tween(
        trunk(),
        {.scale = 1, .time = engine_.scaled(kWordTime), .onComplete = std::move(onRecovered)});
}

void Unit::showCounterWord(Action onGone) {
    raiseWord("images/icon/text_counterattack.png", std::move(onGone));
}

void Unit::raiseWord(std::string_view path, Action onGone) {
    engine_.spring(
        engine_.art().image(view(), path, {.at = kWordStart}),
        {.y = kWordTop, .time = engine_.scaled(kWordTime), .onComplete = std::move(onGone)});
}

}  // namespace brimhold::legacy::battle
