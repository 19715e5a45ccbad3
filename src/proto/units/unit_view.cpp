/*
 * Draws one fighter at its place and plays the feedback of combat on it. The constructor stacks
 * the parts in the order in which they lie, and the flash, tint and mark methods only start
 * something, which then runs as `updateFlashes` and `updateFigure` are given their steps. The bars
 * are read straight from the fighter on each `updateFigure`, while effects have to be announced
 * through `addEffect` and `removeEffect`. `guiIndex` ties an effect to both its visual and its
 * icon.
 */
#include "proto/units/unit_view.h"

#include "combat/rules/formulas.h"
#include "combat/units/placement.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/toolkit/character_position.h"

namespace brimhold::proto {
namespace {

constexpr float kStatusBarY = -100;
constexpr Point kPositionLabel{0, -100};
constexpr float kPositionLabelSize = 10;

// Shared by the slash, the hit flash, the sparks and the weapon's tint, so that they start
// together. Changing it for one of them pulls the strike apart.
constexpr Millis kWeaponDownAfter = 300;
constexpr Millis kSlashTime = 150;
constexpr int kLeastBluntTurn = 10;
constexpr int kMostBluntTurn = 80;

constexpr Millis kTintTime = 300;
constexpr Millis kSpellTintAfter = 50;
constexpr Color kSpellTint{0, 0, 1};
constexpr Color kWeaponTint{1, 0, 0};

constexpr Millis kMarkTime = 700;
constexpr Point kMarkDrift{0, -20};
constexpr Millis kYellTime = 600;

// A figure whose motions the game data lacks keeps to its first frame.
ActionGroup actionsOf(const Game& game, int action_grp) {
    const ActionGroup* actions = game.data.specs.actionGroup(action_grp);
    return actions ? *actions : ActionGroup{};
}

}  // namespace

UnitView::UnitView(Workshop& workshop, const Fighter& fighter, const UnitData& data)
    : Widget(workshop.game), workshop_(workshop), fighter_(fighter) {
    const CombatStats& stats = data.stats;
    // The back layer is made before the sprite and the front one after it, so a buff can lie on
    // both sides of the figure.
    buffLayers_.back = addGroup();
    sprite_ = add<UnitSprite>(workshop, stats.s_img, stats.s_image_num,
                              actionsOf(game_, stats.action_grp));
    buffLayers_.front = addGroup();
    statusBar_ = add<StatusBar>(workshop, stats.s_job, stats.u_lev);
    const Point fitting =
        combat::barFitting(stats.s_img, combat::StatType::Ordinary, game_.data.specs.getShadows());
    // The three heights add up: with a `statbar_y` of 5 and a fitting of -12 the bar lies at -100
    // + 5 - 12 = -107. The skill pops below are given this height, so it has to be settled before
    // they are made.
    statusBar_->y = kStatusBarY + getCharacterPosition(stats.s_img).statbar_y + fitting.y;
    barsFit_ = fitting != Point{};
    addPositionLabels(data);
    positionLabels_->y += fitting.y;

    speechBubble_ = add<SpeechBalloon>(game_);
    hitText_ = addMissMark(canvas());
    spellFlash_.emplace(workshop, *this);
    slash_.emplace(workshop, *this, fighter.attack_type);
    for (const Skill& skill : fighter.skilldata) {
        skillPops_.emplace_back(workshop, *this, skill.skill_img, statusBar_->y);
    }
    turnFlash_.emplace(workshop, *this);
    hitFlash_.emplace(workshop, *this);
    sparks_.emplace(workshop, *this);
}

void UnitView::addPositionLabels(const UnitData& data) {
    positionLabels_ = canvas().group(kPositionLabel, "position");
    // A missing `num` becomes 0, and 0 gets no label. Both numbers go to the same spot, `num`
    // after `s_num`.
    for (const int number : {data.stats.s_num, data.num.value_or(0)}) {
        if (number != 0) {
            positionLabels_.text(number, {},
                                 {.size = kPositionLabelSize, .bold = true, .outline = 1});
        }
    }
}

void UnitView::setCharacterScale(float scale) const {
    sprite_->setScale(scale);
    // Heights are multiplied where they stand: -100 at a scale of 1.5 becomes -150, and another
    // call would start from that. Bars without a fitting keep their height.
    if (barsFit_) {
        statusBar_->y *= scale;
        positionLabels_->y *= scale;
    }
}

void UnitView::flip() const {
    sprite_->xScale = -1;
    slash_->image().xScale = -1;
    // The x is negated rather than set, so this is to be called once: a second call would move the
    // slash back while its xScale stayed at -1.
    slash_->image().x = -slash_->image().x;
}

void UnitView::fadeAway() const {
    sprite_->dead();
    statusBar_->hide(0);
    positionLabels_->visible = false;
}

void UnitView::flashWeapon() {
    slash_->play(kSlashTime, kWeaponDownAfter);
    if (fighter_.attack_type == AttackType::Blunt) {
        slash_->image().rotation =
            static_cast<float>(workshop_.random.between(kLeastBluntTurn, kMostBluntTurn));
    }
}

void UnitView::flashHit() {
    hitFlash_->play(kWeaponDownAfter);
}

void UnitView::hitFx(const Fighter& attacker, Point normal) {
    sparks_->play(attacker.job_type, normal, kWeaponDownAfter);
    const bool bySpell = attacker.attack_type == AttackType::Spell;
    tintColor_ = bySpell ? kSpellTint : kWeaponTint;
    // A spell tints blue after 50 ms, any other attack red after 300 ms, when the weapon is down.
    // There is one tint at a time, so a new hit takes over the colour of the last.
    tintTime_.play(kTintTime, bySpell ? kSpellTintAfter : kWeaponDownAfter);
    if (bySpell) {
        spellFlash_->play(workshop_.random);
    }
}

void UnitView::showMiss() const {
    hitText_->show(kMarkTime, kMarkDrift);
}

void UnitView::shout(const Words& words) const {
    speechBubble_->show(kMarkTime, kMarkDrift, words.in(game_.texts));
}

void UnitView::yell(const Yell& yell) {
    const Canvas label = canvas().group({0, yell.offset}, "yell");
    addShout(label, yell.text);
    // A higher speed shortens the rise: 2 gives 600 / 2 = 300 ms. Speed must not be 0. Each yell
    // has a label of its own, which goes when its tween ends, so yells can overlap.
    scope().tween(label, {.y = yell.move,
                          .time = kYellTime / yell.speed,
                          .ease = Ease::OutElastic,
                          .removeAtEnd = true});
}

void UnitView::addEffect(const Effect& effect) {
    const Skill& skill = *effect.skilldata;
    buffs_[effect.guiIndex] = getBuff(workshop_, buffImageOf(skill), buffLayers_,
                                      buffVisualPreset(skill.particle_effect));
    statusBar_->addEffectIcon(skill.skill_img, effect.guiIndex);
}

void UnitView::removeEffect(const Effect& effect) {
    statusBar_->removeEffectIcon(effect.guiIndex);
    // The effect must have been added before, as there is no node to take `mapped()` from
    // otherwise. The extracted node keeps the visual alive until `remove()` has returned.
    buffs_.extract(effect.guiIndex).mapped()->remove();
}

void UnitView::updateFlashes(Step step) {
    sparks_->update(step.ms);
    slash_->update(step.ms);
    // Written on each step, so the figure returns to white by itself once the fade has run down to
    // 0.
    sprite_->getIdleFrame().tint = tintTime_.step(step.ms) > 0 ? tintColor_ : kWhite;
    spellFlash_->update(step);
    turnFlash_->update(step.ms);
    hitFlash_->update(step.ms);
}

void UnitView::updateFigure(Step step) {
    statusBar_->setRatio(combat::ratio(fighter_.cur_hp, fighter_.max_hp),
                         combat::ratio(fighter_.cur_mp, fighter_.max_mp),
                         fighter_.cur_acp / combat::kFullGauge);
    for (const Effect& effect : fighter_.effects) {
        // `at` throws for an effect that was not passed to `addEffect`, so the view has to be told
        // of an effect before the next update.
        buffs_.at(effect.guiIndex)->update(step.frames);
        // The icon's share falls from 1 at a runtime of 0 to 0 when the runtime reaches `maxcon`.
        statusBar_->updateEffectIcon(effect.guiIndex, 1 - effect.runtime / effect.maxcon);
    }
    statusBar_->update(step.frames);
    sprite_->update(step);
    speechBubble_->update(step.ms);
    hitText_->update(step.ms);
    for (SkillPop& pop : skillPops_) {
        pop.update(step.ms);
    }
}

}  // namespace brimhold::proto
