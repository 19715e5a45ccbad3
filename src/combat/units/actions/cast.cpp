/*
 * Starts a unit's skill and leads it to its targets. A cast that cannot go, or finds nobody, ends
 * its action at once; one that can is paid for and becomes a shared object, kept alive by the
 * callbacks of its own animations. It goes from the icon to the casting pose and then to the
 * presentation, which reports the targets one by one. Each report is handed to the landing code,
 * which ends the action after the last target. A few skills also drive the scene's golem effect
 * alongside these steps.
 */
#include "combat/units/actions/cast.h"

#include "combat/combat_engine.h"
#include "combat/presentation/golem_skill.h"
#include "combat/rules/choices/targets.h"
#include "combat/rules/formulas.h"
#include "combat/units/actions/hits.h"
#include "combat/units/actions/skill_landing.h"
#include "combat/units/feedback.h"
#include "engine/time/timeline.h"

namespace brimhold::combat {
namespace {

// Just past full, so that the caster's next turn is due and no second combo can start.
constexpr double kComboGauge = 181;

constexpr Point kIconPlace{0, -100};
constexpr Millis kIconTime = 300;
constexpr float kComboTextRise = 50;
constexpr Millis kComboTextFadeTime = 500;

constexpr Point kSwampPlace{0, 65};
constexpr Size kSwampSize{200, 100};
constexpr Millis kSwampTime = 1500;
constexpr Millis kSwampFadeTime = 500;
constexpr int kSwampRings = 3;
constexpr Millis kSwampRingTime = 300;

struct GolemRow {
    int s_skill;
    double release;   // Frames at speed 1, as is the charge.
    bool soundsOnce;  // Else it sounds at every target, as other skills do.
};
constexpr double kGolemCharge = 100;
constexpr GolemRow kGolemSkills[] = {
    {skill_number::kMudWave, 60, true},
    {skill_number::kLightningStorm, 10, false},
    {skill_number::kSoulBurn, 50, true},
    {skill_number::kMagneticBlast, 30, true},
};

// Gives a pointer into the constant table, so it stays valid for as long as a cast may hold it.
// Null means that the skill has no golem effect.
const GolemRow* golemRowOf(const SkillSpec& skill) {
    const auto row = std::ranges::find(kGolemSkills, skill.s_skill, &GolemRow::s_skill);
    return row == std::end(kGolemSkills) ? nullptr : row;
}

// Must run before the cast is announced, because announce() and the landing code read the combo
// flag. A unit already in a combo cannot start another.
void tryCombo(Unit& caster) {
    if (caster.combo || caster.isAuto || !inComboWindow(caster)) {
        return;
    }
    CombatEngine& engine = caster.engine();
    caster.data.s_acp.gauge = kComboGauge;
    // In a scene on auto the gauge still jumps and the icon still shows, but the flag stays down
    // and no combo follows.
    caster.combo = !engine.scene().isAuto;

    const Look look{.scale = 6, .alpha = 0.6, .blend = Blend::Add};
    engine.scope().tween(engine.art().image(caster.view(), "images/icon/icon_spirit.png", look),
                         {.yScale = 20, .alpha = 0.1F, .time = kIconTime, .removeAtEnd = true});
}

void showSwamp(Unit& target) {
    CombatEngine& engine = target.engine();
    Group& ground = *engine.layers().characterBackGroup;
    const Point at = target.position() + kSwampPlace;

    const Handle<Image> cloud =
        engine.art().image(ground, "images/effect/puff_green.png", {.at = at});
    cloud->setSize(kSwampSize);
    // The cloud lies still for 1500 and then fades for 500, both scaled to the battle's speed.
    engine.scope().tween(cloud, {.alpha = 0,
                                 .time = engine.scaled(kSwampFadeTime),
                                 .delay = engine.scaled(kSwampTime),
                                 .removeAtEnd = true});
    for (int k = 1; k <= kSwampRings; ++k) {
        const Handle<Image> ring =
            engine.art().image(ground, "images/effect/hit_effect_2.png",
                               {.at = at, .scale = 0.1, .alpha = 0, .blend = Blend::Add});
        ring->setSize(kSwampSize);
        // The rings start together but open at different rates. Before scaling, each half takes
        // 300, 600 or 900, so the rings are gone after 600, 1200 and 1800.
        const Millis time = engine.scaled(kSwampRingTime * k);
        Timeline(engine.scope())
            .tween(ring, {.scale = 0.7F, .alpha = 1, .time = time})
            .tween(ring, {.scale = 1.3F, .alpha = 0, .time = time, .removeAtEnd = true})
            .play();
    }
}

// The steps of one cast, in their order. The animations that lead from one to the next keep it.
class Cast : public std::enable_shared_from_this<Cast> {
public:
    // The caster and the skill are kept by reference and must outlive the cast. The targets are
    // the cast's own list.
    Cast(Unit& caster, const BattleSkill& skill, std::vector<Unit*> targets, ActionId action)
        : engine_(caster.engine()),
          caster_(caster),
          skill_(skill),
          golem_(golemRowOf(skill)),
          targets_(std::move(targets)),
          action_(action) {}

    // Needs a shared pointer to own the object already, or shared_from_this() would throw. The
    // icon's end leads to windUp().
    void announce() {
        const Millis time = engine_.scaled(kIconTime);
        const Handle<Image> icon = engine_.art().serverImage(
            caster_.view(), skillIconName(imageOf(skill_)), {.at = kIconPlace, .scale = 1.5});
        if (caster_.combo) {
            // Unlike the icon, the text is not removed when its tween ends. It stays over the
            // caster until dismissComboText() runs at the last target.
            comboText_ = engine_.art().image(caster_.view(), "images/effect/text_skill_combo.png",
                                             {.at = kIconPlace, .scale = 2});
            engine_.scope().tween(comboText_, {.scale = 1, .time = time, .ease = Ease::InExpo});
        }
        engine_.scope().tween(icon, {.scale = 1,
                                     .time = time,
                                     .ease = Ease::InExpo,
                                     .onComplete = [self = shared_from_this()] { self->windUp(); },
                                     .removeAtEnd = true});
    }

private:
    void windUp() {
        if (skill_.s_skill == skill_number::kSwamp) {
            for (Unit* target : targets_) {
                showSwamp(*target);
            }
        }
        // The pose and the golem's charge run side by side. The end of the pose starts release(),
        // however far the charge has got.
        caster_.view().ani(Pose::Skill, [self = shared_from_this()] { self->release(); });

        if (golem_ && golem_->soundsOnce) {
            playSkillSound(engine_, skill_.s_skill);
        }
        if (GolemSkill* effect = golemEffect()) {
            // The effect gets its targets before it is launched. The charge is 100 frames at speed
            // 1 and 50 at speed 2.
            effect->setTarget(targets_);
            effect->launch(kGolemCharge / engine_.getSpeed());
        }
    }

    void release() {
        engine_.presentation.skillDirection(
            engine_,
            {.skill = lookOf(skill_),
             .caster = caster_,
             .targets = {targets_.begin(), targets_.end()},
             .fc = [self = shared_from_this()](int k, bool isLast) { self->reach(k, isLast); }});
        if (GolemSkill* effect = golemEffect()) {
            // golemEffect() gives null for a skill without a row, so golem_ can be read here
            // without a check of its own.
            effect->explode(golem_->release / engine_.getSpeed());
        }
    }

    // Targets are counted from 1, so k = 1 reads element 0. A k outside the list throws.
    void reach(int k, bool isLast) {
        const Landing landing{.skill = &skill_,
                              .attacker = &caster_,
                              .target = targets_.at(k - 1),
                              .n = k,
                              .finish = isLast,
                              .action = action_};
        // A skill with s_copy_con above 0 goes the way of lasting effects, and the rest go the way
        // of direct hits. Either way the landing's finish flag decides when the action ends.
        if (skill_.s_copy_con > 0) {
            buff(landing);
        } else {
            goSkill(landing);
        }
        if (isLast) {
            dismissComboText();
        }
    }

    void dismissComboText() {
        // The handle is empty when the cast was no combo. Otherwise the text rises from -100 to
        // -150 while it fades.
        if (comboText_) {
            engine_.scope().tween(comboText_, {.y = kIconPlace.y - kComboTextRise,
                                               .alpha = 0,
                                               .time = kComboTextFadeTime,
                                               .removeAtEnd = true});
        }
    }

    GolemSkill* golemEffect() const { return golem_ ? engine_.scene().getGolemSkill() : nullptr; }

    CombatEngine& engine_;
    Unit& caster_;
    const BattleSkill& skill_;
    const GolemRow* golem_;  // Null for all other skills.
    std::vector<Unit*> targets_;
    ActionId action_;
    Handle<Image> comboText_;
};

}  // namespace

// The skill is read after the queue has been emptied and all through the cast, so it must not be
// owned by the queue.
void useSkill(Unit& caster, BattleSkill& skill, ActionId action) {
    CombatEngine& engine = caster.engine();
    if (engine.getGstop() || !caster.canCast()) {
        // A caster that is held up loses its pick, unlike one that merely finds no target below.
        engine.skillQueue(caster.side).reset();
        engine.turns.endAction(action);
        return;
    }
    tryCombo(caster);

    std::vector<Unit*> targets;
    for (Fighter* target :
         chooseSkillTargets(skill, caster, engine.fighters(), engine.battleType, engine.chance())) {
        // The rules choose among fighters; here each one is turned back into the unit that can be
        // shown.
        targets.push_back(&Unit::of(*target));
    }
    if (targets.empty()) {
        // The pick stays queued, and fires again when there is somebody.
        engine.turns.endAction(action);
        return;
    }

    // What is picked from now on is the next cast.
    engine.skillQueue(caster.side).reset();
    engine.scene().set_delay(caster.side);
    engine.scene().skillInfo(skill);
    playVoice(caster, Cry::Cast);
    // Paid only once targets are known, so a cast that finds nobody costs nothing. The stats are
    // refreshed after the price is taken.
    payForCast(skill, caster);
    caster.updateStat();
    // Nobody here keeps the pointer. The callback that announce() hands to the icon's tween takes
    // over the ownership.
    std::make_shared<Cast>(caster, skill, std::move(targets), action)->announce();
}

}  // namespace brimhold::combat
