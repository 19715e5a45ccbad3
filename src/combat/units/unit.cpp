/*
 * Steps one combatant through a frame and carries its HP, MP, effects and death. A turn that has
 * come due takes up the whole frame; otherwise the looks are stepped, and the clocks after them if
 * nothing holds the unit still. A full gauge enters the unit in the engine's turn queue, and a
 * later frame finds it due there and picks a target. Skills go another way: a tap or the automatic
 * choice leaves a pick in the side's slot, and fullStep() fires it. Changes to HP and MP pass
 * through setStat() to updateStat(), which clamps them, redraws the bars and starts the death.
 */
#include "combat/units/unit.h"

#include <algorithm>
#include <utility>

#include "combat/combat_engine.h"
#include "combat/rules/choices/targets.h"
#include "combat/rules/effects.h"
#include "combat/rules/formulas.h"
#include "combat/units/actions/basic_attack.h"
#include "combat/units/actions/cast.h"
#include "combat/units/coins.h"
#include "combat/units/feedback.h"
#include "data/player_data.h"
#include "data/specs/specs.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

// One breath lasts 2π × 15, about 94, in units of breath_, so starting phases up to 80 spread
// units over most of the cycle and they seldom breathe in step.
constexpr int kLatestBreathPhase = 80;

// Each special has a copy of its skill's row. One that the game data lacks never fires, but keeps
// its place among those that are tried.
AccessorySpecial specialAt(int place, const Specs& specs) {
    const std::vector<ItemSpecialSpec>& rows = specs.getItemSpecial();
    // Places count from 1, so place 1 reads rows[0], and with five rows both 0 and 6 give an empty
    // special. std::cmp_greater compares the signed place with the unsigned size without
    // converting it.
    if (place < 1 || std::cmp_greater(place, rows.size())) {
        return {};
    }
    const ItemSpecialSpec& row = rows[place - 1];
    const SkillSpec* skill = specs.skillInfo(row.skill_index, row.skill_lv);
    return skill ? AccessorySpecial{*skill, row.effect_type, row.effect_per} : AccessorySpecial{};
}

SkillOwner ownerOn(Side side) {
    return side == Side::Player ? SkillOwner::Hero : SkillOwner::Enemy;
}

}  // namespace

// options.data is moved into the base class first, so everything below has to read the member
// `data` instead.
Unit::Unit(CombatEngine& engine, UnitOptions options)
    : Fighter(std::move(options.data), options.side, options.num, options.statType),
      home(options.home),
      engine_(engine),
      dropGold_(options.drop_gold),
      breath_(engine.random().between(1, kLatestBreathPhase)) {
    isAuto = options.isAuto;
    // Replaces whatever gauge came with the options, so that units do not all become ready at
    // once.
    data.s_acp.gauge = engine.chance().real(0, kFullGauge);
    for (const int place : data.special) {
        specialAttack.push_back(specialAt(place, engine.game().data.specs));
    }

    view_ = engine.layers().units->add<UnitView>(engine, *this, options.hp);
    view_->setPosition(home);
    view_->setScale(options.scale);
    // Both groups lie in the effects layer and not in the view, so hiding the view does not hide
    // them; dismiss() has to handle them itself.
    goldGroup_ = engine.layers().effects->add<Coins>(engine);
    hitEffectGroup_ = engine.layers().effects->add<ParticleGroup>(engine.random().fork());
}

void Unit::update() {
    if (isAuto || engine_.scene().isAuto) {
        combo = false;
    }
    breath_ += engine_.getSpeed();
    if (startTurn()) {
        return;
    }
    stepLooks();
    // `live` is read after stepLooks(), which can itself end the unit's life through updateStat().
    // myturn_ still holds the turn of the last full step here, and that is what isFrozen() is
    // asked about.
    if (!engine_.getGstop() && live && !engine_.turns.isFrozen(myturn_)) {
        fullStep();
    }
}

// A phase without clocks does not hold a turn back, and neither does a stun that came while the
// unit waited.
bool Unit::startTurn() {
    TurnQueue& turns = engine_.turns;
    if (!turns.isDue(num)) {
        return false;
    }
    // The entry goes before the check for life, so that a dead unit does not keep its place in the
    // queue.
    turns.removeWait(num);
    if (!live) {
        return false;
    }
    data.s_acp.gauge = kSpentGauge;
    Fighter* target =
        chooseAttackTarget(*this, engine_.fighters(), engine_.battleType, engine_.chance());
    chooseTarget(*this, target ? &of(*target) : nullptr, turns.beginAction(num));
    return true;
}

// Runs for dead units and during getGstop() too, so falling coins and hit effects play on. The
// closing updateStat() picks up HP that was changed without setStat().
void Unit::stepLooks() {
    for (const LinkedVisual& linked : visuals_) {
        linked.visual->stepFrame();
    }
    goldGroup_->step();
    hitEffectGroup_->step();
    view_->breathe(breath_);
    engine_.scene().skillBar(*this);
    updateStat();
}

void Unit::fullStep() {
    const double speed = engine_.getSpeed();
    TurnQueue& turns = engine_.turns;

    enrageWhenDue();
    resetCondition();
    attacknum = 1;
    // The heal flags are clear until the effects set them, so regeneration always gets through.
    regenerate();
    stepCooldowns(*this, speed);
    stepActiveEffects();
    // headBing stops only the gauge; cooldowns and effects have already moved on above. A
    // gaugeGain of 200 at speed 2 adds 4.
    if (!now.headBing) {
        data.s_acp.gauge += now.gaugeGain / 100 * speed;
    }
    myturn_ = turns.turn();

    // Firing ends the step early. A full gauge is not lost by this, since it is tested again at
    // the next full step.
    if (fireQueuedSkill()) {
        return;
    }
    // The effects stepped above may have killed the unit, hence the second look at `live`.
    if (data.s_acp.gauge >= kFullGauge && live) {
        turns.insertWait(num);
    }
    if (isAuto && canCast() && engine_.scene().getDelay(side).ready()) {
        checkSkill();
    }
    view_->statusBar().redraw(*this);
    // Every unit that gets this far adds to the same counter, so four units at speed 1 add 4 in a
    // frame.
    if (std::optional<double>& stack = engine_.scene().suddendeath_stack) {
        *stack += speed;
    }
}

// Happens once in a battle, because crazyMode belongs to the engine and is set here. The effect
// has to be added before its visual, which showStatusVisual() refuses without it.
void Unit::enrageWhenDue() {
    if (side != Side::Enemy || engine_.battleType != BattleType::WorldBoss ||
        engine_.crazyTime > 0 || engine_.crazyMode) {
        return;
    }
    engine_.crazyMode = true;
    const EffectId effect = addEffect(enrageEffect(*this));
    buffCheck();
    view_->enrage();
    showStatusVisual(effect, {skill_image::kEnrageVisual, skill_image::kEnrageVisual});
}

void Unit::regenerate() {
    if (!stepRegeneration(*this, engine_.getSpeed())) {
        return;
    }
    // Gains are passed as negative losses: a t_hp of 30 becomes a p of -30. Zero is kept out
    // because setStat() treats a change of 0 as a loss of one point.
    if (data.t_hp > 0) {
        setStat({.type = Vital::Hp, .p = -data.t_hp});
        hillUp(*this, Sparkle::Hp);
    }
    if (data.t_mp > 0) {
        setStat({.type = Vital::Mp, .p = -data.t_mp});
        hillUp(*this, Sparkle::Mp);
    }
}

void Unit::stepActiveEffects() {
    const std::size_t before = ab.size();
    stepEffects(*this, engine_.getSpeed(), [this](Vital vital, double loss, int image) {
        setStat({.type = vital, .p = loss});
        if (vital == Vital::Mp) {
            hillUp(*this, Sparkle::Mp);
        } else if (loss < 0) {
            hillUp(*this, Sparkle::Hp);
        } else if (image == skill_image::kPoison) {
            showPoisonPuff(*this);
        }
    });
    // Icons are addressed by their index in `ab`, so they must be rebuilt before the loop below
    // writes the times left.
    if (ab.size() != before) {
        buffCheck();
    }
    for (std::size_t i = 0; i < ab.size(); ++i) {
        view_->effectIcons().showTimeLeft(i, ab[i].left, ab[i].duration);
    }
}

// Any unit that could cast fires its side's pick, whoever is to cast it.
bool Unit::fireQueuedSkill() {
    // A copy, because skillQueue() hands out the slot itself and the pick is still needed while
    // the skill starts.
    const std::optional<SkillPick> pick = engine_.skillQueue(side);
    if (!pick || !canCast() || engine_.turns.attacking() != 0 ||
        !engine_.scene().getDelay(side).ready()) {
        return false;
    }
    // The action is begun under the caster's number; this unit merely found the moment for it.
    Unit& caster = of(*pick->attacker);
    useSkill(caster, *pick->skill, engine_.turns.beginAction(caster.num));
    return true;
}

void Unit::checkSkill() {
    const auto choice = chooseAutoSkill(*this, engine_.fighters(), engine_.chance());
    if (!choice) {
        return;
    }
    // Replaces any pick in that slot. It is not fired here but by a later fireQueuedSkill() on
    // that side.
    engine_.skillQueue(choice->pick.attacker->side) = choice->pick;
    if (choice->shown) {
        engine_.scene().skillWaitView(*choice->pick.skill, ownerOn(side));
    }
}

// A running action or the side's delay does not refuse a tap; the pick waits in the slot until
// both are over.
bool Unit::clickSkill(BattleSkill& skill) {
    if (!live || carriesCode(StatCode::Stun) || carriesCode(StatCode::Silence)) {
        return false;
    }
    engine_.skillQueue(side) = SkillPick{&skill, this};
    engine_.scene().skillWaitView(skill, ownerOn(side));
    return true;
}

void Unit::setStat(StatChange change) {
    const std::optional<double> loss = applyLoss(*this, change.type, change.p);
    if (loss && side == Side::Enemy && change.type == Vital::Hp) {
        // Healing must not lower the total: a loss of 80 adds 80, one of -50 adds nothing.
        engine_.totalDmg += std::max(0.0, *loss);
    }
    if (!loss || !change.view) {
        // Without a number to wait for, `fc` runs now, so a caller that continues from it is not
        // left hanging. Bars and death are then left to the next updateStat().
        if (change.fc) {
            change.fc();
        }
        return;
    }
    change.p = *loss;
    showNumber(*this, std::move(change));
    view_->statusBar().trail(hpRatio());
    if (side == Side::Enemy) {
        engine_.scene().getDmg(engine_.totalDmg);
    }
    updateStat();
}

void Unit::updateStat() {
    clampVitals(*this);
    view_->statusBar().redraw(*this);
    // The test of `live` makes the death happen once, although this runs again in later frames
    // with HP still at 0.
    if (live && data.s_hp.current <= 0) {
        unitDead();
    }
}

void Unit::unitDead() {
    live = false;
    now.reverseHeal = false;
    now.removeHeal = false;
    engine_.turns.removeWait(num);
    view_->blinkOut([this] { playVoice(*this, Cry::Death); });
    if (!engine_.getGstop()) {
        engine_.scene().checkBattle();
    }
    goldGroup_->drop(position(), dropGold_);
    if (engine_.battleType != BattleType::HeroTower) {
        engine_.scene().dropItem(*this);
    }
}

void Unit::buffCheck() {
    view_->effectIcons().clear();
    for (const ActiveEffect& effect : ab) {
        view_->effectIcons().addIcon(effect.image, effect.left, effect.duration);
    }
    // Visuals are matched by effect id and not rebuilt like the icons, so those whose effect
    // remains play on without a restart.
    std::erase_if(visuals_, [this](const LinkedVisual& linked) {
        if (findEffect(linked.effect)) {
            return false;
        }
        linked.visual->remove();
        return true;
    });
}

void Unit::showStatusVisual(EffectId effect, const StatusLook& look) {
    if (!findEffect(effect)) {
        return;
    }
    Group& layer = liesOnGround(look) ? view_->backEffectGroup() : view_->statusVisualGroup();
    // An empty handle is not kept, since stepLooks() calls through every entry.
    if (const Handle<StatusVisual> visual = addStatusVisual(engine_, look, *this, layer)) {
        visuals_.push_back({effect, visual});
    }
}

// An action that the unit is in plays out unseen, and so ends as usual.
void Unit::dismiss() {
    // With `live` already false, updateStat() cannot start unitDead(), so there is no cry, no loot
    // and no checkBattle().
    live = false;
    engine_.turns.removeWait(num);
    view_->visible = false;
    hitEffectGroup_->visible = false;
    goldGroup_->dropFalling();
}

}  // namespace brimhold::combat
