/*
 * Runs one pet through a battle: its clocks ask the shared turn queue for turns, and a turn that
 * comes due becomes a basic attack or a cast. update() drives this once a frame, first taking up a
 * due turn, then advancing the clocks, then asking for new turns. An action runs on through
 * callbacks of the flash, the icon tween and the figure until endAction() gives it back to the
 * queue. The purpose of a turn is kept in the clocks, and action_ holds the id of the action under
 * way.
 */
#include "combat/pets/pet_fighter.h"

#include <algorithm>
#include <utility>

#include "combat/combat_engine.h"
#include "combat/pets/pet_strikes.h"
#include "combat/units/feedback.h"
#include "common/heroes/pet_skill_text.h"
#include "data/player_data.h"
#include "data/specs/specs.h"
#include "data/stats/pet_stats.h"
#include "engine/screen.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

// These stand for the pets in the turn queue, which knows its waiting members by number.
constexpr int kPlayerPetNum = 10000;
constexpr int kEnemyPetNum = 10001;
constexpr int kPassiveSkillType = 4;

constexpr float kFigureScale = 0.6F;
// A dragon hovers high above its spot.
constexpr Point kDragonFigure{-60, -351};
constexpr Point kDragonSign{0, -400};
constexpr Point kTurnFlash{0, -50};
constexpr Point kSkillIcon{0, -100};
constexpr Millis kSkillIconTime = 300;

constexpr Point kButtonPlace{75, -50};
constexpr float kButtonScale = 1.2F;
constexpr float kCoverSize = 50;
constexpr float kCoverMaskScale = 0.72F;

constexpr float kOffStage = 1000;
constexpr Millis kEntranceTime = 500;

const PetSkillSpec* skillRowOf(const PetOptions& options, const Specs& specs) {
    return specs.getPetSkill(options.pet.pet_lv, options.petspec.skill1);
}

// The pet's skill in the form of a hero's, which is how the rules, the scene and the presentation
// take it. Its image number stands for the skill number too.
std::optional<SkillSpec> skillOf(const PetOptions& options, const Specs& specs) {
    // Without a row there is no skill, and the button stays hidden.
    const PetSkillSpec* plain = skillRowOf(options, specs);
    if (!plain) {
        return std::nullopt;
    }
    const int upgrade = options.pet.upgrade;
    const PetSkillSpec row = enhancedPetSkill(*plain, upgrade, specs.getPetEnhanceEffect());
    // The numbers come from the enhanced row, but the text is built from the plain row together
    // with the upgrade.
    SkillSpec skill{.s_skill_lv = row.skill_level,
                    .s_name = row.skill_name,
                    .s_content = string_change(*plain, specs.getPetEnhanceEffect(), upgrade),
                    .s_skill_img = row.skill_img,
                    .s_cate1 = row.cate1,
                    .s_cate2 = row.cate2,
                    .s_first_unit = row.first_unit,
                    .s_targetnum = row.targetnum,
                    .s_num = row.num,
                    .s_dmg = row.dmg,
                    .s_fixed_dmg = row.fixed_dmg,
                    .s_stat_idx = row.stat_idx,
                    .s_stat_per = row.stat_per,
                    .s_dot = row.dot,
                    .s_dot_per = row.dot_per,
                    .s_con = row.con,
                    .s_acp = row.acp,
                    .s_delay = row.delay};
    // Has to come last, since imageOf() reads the fields filled in above.
    skill.s_skill = imageOf(skill);
    return skill;
}

// A passive skill still fills skill_ and so shows its icon, but askForTurns() asks for no cast of
// it.
bool hasActiveSkill(const PetOptions& options, const Specs& specs) {
    const PetSkillSpec* row = skillRowOf(options, specs);
    return row && row->skill_type != kPassiveSkillType;
}

}  // namespace

// The order of the members in the class matters here: num is worked out from side, damage_ from
// data and mypetdata, and the delay in clocks_ from skill_. The gauge starts at random between
// half and full, so that pets do not all strike at the same moment.
PetFighter::PetFighter(CombatEngine& engine, const PetOptions& options)
    : data(options.petspec),
      mypetdata(options.pet),
      side(options.side),
      num(side == Side::Player ? kPlayerPetNum : kEnemyPetNum),
      engine_(engine),
      skill_(skillOf(options, engine.game().data.specs)),
      skillEnabled_(hasActiveSkill(options, engine.game().data.specs)),
      damage_(dmgfcn(data, mypetdata.pet_lv, mypetdata.upgrade)),
      clocks_(engine.chance().between(PetClocks::kFullGauge / 2, PetClocks::kFullGauge),
              skill_ ? skill_->s_delay : 0),
      home_(options.home),
      isAuto_(options.isAuto || side == Side::Enemy),
      myturn_(engine.turns.turn()) {
    if (side == Side::Enemy) {
        // Mirrors the spot: on content 900 wide, 200 becomes 700.
        home_.x = kContentSize.width - home_.x;
    }
    view_ = engine.layers().pets->addGroup(home_, side == Side::Player ? "pet" : "enemy_pet");
    addFigure();
    addButton();
}

// Must run before anything asks isDragon(), which reads the type from the figure. A pet whose
// action group is not in the specs gets an empty one.
void PetFighter::addFigure() {
    const ActionGroup* motions = engine_.game().data.specs.actionGroup(data.action_grp);
    figure_ =
        view_->add<PetFigure>(engine_, data, motions ? *motions : ActionGroup{}, kFigureScale);
    if (isDragon()) {
        figure_->setPosition(kDragonFigure);
        // It hovers behind the units, or it would hide the bars of the back row.
        engine_.layers().characterBackGroup->insert(*view_);
    }
    if (side == Side::Enemy) {
        // Turning the picture does not move it, so the offset is mirrored as well: a dragon's -60
        // becomes 60.
        figure_->x = -figure_->x;
        figure_->xScale = -1;
        figure_->setApposite();
    }
    figure_->idle();
}

// The enemy's pet and a pet without a skill get a button too, only hidden, so that the turn code
// can use button_ without asking whose pet it is.
void PetFighter::addButton() {
    button_ = view_->add<CooldownButton>(
        engine_, CooldownButtonOptions{.button = skill_ ? skillIconName(imageOf(*skill_)) : "",
                                       .func = [this] { return onPush(); },
                                       .frame = "images/icon/frame_yellow_skill.png",
                                       .size = kCoverSize,
                                       .maskscale = kCoverMaskScale,
                                       .pet_lv = mypetdata.pet_lv});
    button_->setPosition(kButtonPlace);
    button_->setScale(kButtonScale);
    button_->visible = side == Side::Player && skill_.has_value();
    button_->setAttackGaugeRate(clocks_.gaugeRatio());
}

// The order counts. The figure breathes even while the clocks stand still, so it is updated before
// that check. A due turn is taken up before the clocks advance, and new turns are asked for last,
// even in a frozen frame. Once dismiss() has emptied the view there is no figure, and the step
// does nothing.
void PetFighter::update() {
    if (!figure_) {
        return;
    }
    TurnQueue& turns = engine_.turns;
    const double speed = engine_.getSpeed();

    // Even the enemy's pet goes by the player's side: without it the battle is decided.
    isActive_ = std::ranges::any_of(engine_.fighters(), [](const Fighter* fighter) {
        return fighter->live && fighter->side == Side::Player;
    });
    // Takes back a turn that was asked for while the player's side still had somebody alive.
    if (!isActive_) {
        turns.removeWait(num);
    }
    breath_ += speed;
    figure_->update(speed, breathingScale(breath_));
    if (engine_.getGstop()) {
        return;
    }

    // myturn_ is the turn seen at the end of the previous step, and isFrozen() judges by it. It is
    // therefore renewed only at the end of this method.
    if (!turns.isFrozen(myturn_)) {
        startTurn();
        clocks_.step(speed);
    }
    askForTurns();
    // The button wants the part still covered: a charge ratio of 0.25 gives 75.
    button_->update(100 - clocks_.chargeRatio() * 100);
    button_->setAttackGaugeRate(clocks_.gaugeRatio());
    myturn_ = turns.turn();
}

// A turn that comes at the wrong moment is lost, and the charge with it.
void PetFighter::startTurn() {
    TurnQueue& turns = engine_.turns;
    if (!isActive_ || !turns.isDue(num)) {
        return;
    }
    // Leaves the queue before the checks below, so that a turn which is then dropped does not stay
    // in it.
    turns.removeWait(num);
    // A turn asked for during the pet's last action has lost its purpose when that action ended.
    if (engine_.living(Side::Enemy).empty() || clocks_.pending() == PetClocks::Pending::Nothing) {
        return;
    }
    // The id is kept because endAction() has to hand the same one back.
    action_ = turns.beginAction(num);
    useSkill();
}

void PetFighter::askForTurns() {
    if (!isActive_) {
        return;
    }
    // The queue learns that the pet waits, the clocks learn what for. startTurn() needs both.
    if (clocks_.attackIsDue()) {
        engine_.turns.insertWait(num);
        clocks_.askForAttack();
    }
    // Past this check skill_ has a value, on which wantsToCast() relies: skillEnabled_ is true
    // only if the skill's row exists.
    if (!skillEnabled_ || !clocks_.skillIsReady()) {
        return;
    }
    // An automatic pet holds back while a pet is acting. Whenever it does not cast, the ready
    // skill is offered on the button instead.
    const bool casts = isAuto_ && !engine_.isPetActing() && wantsToCast();
    button_->setActive(!casts);
    if (casts) {
        engine_.turns.insertWait(num);
        clocks_.askForSkill();
    }
}

// A heal waits for a living ally below half its HP who can take heals; exactly half is not enough.
// Skills of other categories go as soon as the clocks have warmed up.
bool PetFighter::wantsToCast() const {
    const auto needsHealing = [this](const Fighter* fighter) {
        return fighter->live && fighter->side == side && fighter->hpRatio() < 0.5 &&
               fighter->takesHeals();
    };
    return clocks_.isWarmedUp() && (categoryOf(*skill_) != category::kHeal ||
                                    std::ranges::any_of(engine_.fighters(), needsHealing));
}

// The button stays active until the action starts, and so through a basic attack that is due.
bool PetFighter::onPush() {
    // A basic attack already asked for keeps its turn, and the press is refused instead of
    // changing that turn's purpose.
    if (engine_.getGstop() || clocks_.pending() == PetClocks::Pending::BasicAttack) {
        return false;
    }
    engine_.turns.insertWait(num);
    clocks_.askForSkill();
    return true;
}

// startTurn() has ruled out Nothing, so what is not a basic attack is the skill.
void PetFighter::useSkill() {
    button_->setActive(false);
    if (clocks_.pending() == PetClocks::Pending::BasicAttack) {
        beginBasicAttack();
    } else {
        beginCast();
    }
}

// The flash comes first, and its callback starts the attack. The blow lands at onHit, while the
// action stays open until onEnd.
void PetFighter::beginBasicAttack() {
    showTurnFlash(engine_, *view_, isDragon() ? kDragonSign : kTurnFlash, [this] {
        figure_->attack({.onHit = [this] { landBasicHit(*this); },
                         .onEnd = [this] { endAction(); },
                         .basic = true});
    });
}

// The icon shrinks from 1.5 to 0.1 and is removed. Only then does the figure attack, so the skill
// lands some time after it was announced to the scene.
void PetFighter::beginCast() {
    BattleScene& scene = engine_.scene();
    scene.skillWaitView(*skill_, side == Side::Player ? SkillOwner::Pet : SkillOwner::EnemyPet);
    scene.skillInfo(*skill_);

    const auto cast = [this] {
        figure_->attack(
            {.onHit = [this] { landPetSkill(*this, *skill_); }, .onEnd = [this] { endAction(); }});
    };
    const Look look{.at = isDragon() ? kDragonSign : kSkillIcon, .scale = 1.5};
    engine_.scope().tween(engine_.art().serverImage(*view_, skillIconName(imageOf(*skill_)), look),
                          {.scale = 0.1F,
                           .time = engine_.scaled(kSkillIconTime),
                           .ease = Ease::InExpo,
                           .onComplete = cast,
                           .removeAtEnd = true});
}

// action_ is cleared while its old value is handed over, so a later dismiss() finds None and does
// not end the action twice.
void PetFighter::endAction() {
    engine_.turns.endAction(std::exchange(action_, ActionId::None));
    clocks_.finishAction();
}

void PetFighter::moveToStage() {
    // The player's pet comes in from the right, the enemy's from the left. The slide takes 500 ms
    // at any battle speed.
    view_->x = home_.x + (side == Side::Player ? kOffStage : -kOffStage);
    engine_.scope().tween(view_, {.x = home_.x, .time = kEntranceTime, .ease = Ease::OutExpo});
}

void PetFighter::setPetLvText(int level) {
    if (button_) {
        button_->setPetLv(level);
    }
}

// The view itself stays, empty, for hits that are still on their way.
void PetFighter::dismiss() {
    // The turn is given back before the children go, because the figure that would report onEnd is
    // one of them. An action left open would keep checkStop() false.
    engine_.turns.removeWait(num);
    if (action_ != ActionId::None) {
        endAction();
    }
    view_->removeChildren();
}

}  // namespace brimhold::combat
