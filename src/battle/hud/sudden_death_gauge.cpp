/*
 * Runs sudden death and draws its progress. start() creates the gauge only for a table that can
 * run, and the constructor then sets the stack in the battle scene to 0. From there on the gauge
 * only reads the stack: each frame step() passes it to the phases, applies a phase that falls due
 * to the living fighters of both sides, and fills the bar. The first phase also opens the
 * explanation and lights the sparks, which then stay lit.
 */
#include "battle/hud/sudden_death_gauge.h"

#include "combat/combat_engine.h"
#include "combat/units/unit.h"
#include "core/numbers.h"
#include "data/player_data.h"
#include "engine/screen.h"

namespace brimhold::battle {
namespace {

constexpr float kRise = 0.4F;  // Above the middle of the screen, as a share of its height.

// From the middle of the boss button.
constexpr float kButtonSize = 76;
constexpr float kBarY = 48;
constexpr float kBarScale = 0.7F;
constexpr float kCutX = 58;
constexpr float kDefenceY = -17;
constexpr float kHealY = 17;
constexpr float kCutLabelX = 100;
constexpr Size kCutIconSize{0.4 * kButtonSize, 0.4 * kButtonSize};
constexpr Size kCutPlateSize{54, 24};
constexpr float kUnusedCutAlpha = 0.4F;
constexpr Point kExplanation{270, 0};
constexpr float kSparkX = 0.1F * kButtonSize;

constexpr Millis kPopupTime = 5200;
constexpr Millis kPopupFadeTime = 800;

constexpr Millis kEmberInterval = 66;
constexpr Point kEmberVelocity{0.6, 0.4};
constexpr Point kWind{0, -1};
constexpr float kWindForce = 0.1F;
constexpr int kShortestLife = 500;
constexpr int kLongestLife = 700;
constexpr int kLifeOfAFrame = 16;

// It rises from the skull's eye and cools from yellow to red.
class Ember : public Widget {
public:
    Ember(Game& game, Point at, Point velocity, int life)
        : Widget(game, at), velocity_(velocity), life_(life), fullLife_(life) {
        canvas().image("images/effect/glow1_white.png");
        tint = {1, 1, 0};
        scope().eachFrame([this] { step(); });
    }

private:
    void step() {
        // The share of life left serves as opacity and as the green part of the tint, so the ember
        // fades as it turns from yellow to red.
        alpha = static_cast<float>(life_) / static_cast<float>(fullLife_);
        tint.g = alpha;
        // Each frame keeps nine tenths of the velocity and adds a tenth of the wind. The downward
        // speed goes from 0.4 to 0.26 to 0.134 and then turns upwards, while the sideways speed
        // dies away.
        velocity_ = velocity_ * (1 - kWindForce) + kWind * kWindForce;
        moveBy(velocity_);
        // Life is counted in frames, not in measured time: 500 lasts 32 frames and 700 lasts 44.
        life_ -= kLifeOfAFrame;
        if (life_ <= 0) {
            remove();
        }
    }

    Point velocity_;
    int life_;
    int fullLife_;
};

}  // namespace

Handle<SuddenDeathGauge> SuddenDeathGauge::start(const Canvas& hud, combat::CombatEngine& engine) {
    const SuddenDeathRules rules = hud.game().data.progress.suddenDeath();
    // This is checked before the widget exists, because its constructor already sets the scene's
    // stack.
    if (!SuddenDeathPhases::canRun(rules.info)) {
        return {};
    }
    return hud->add<SuddenDeathGauge>(hud.game(), engine, rules);
}

SuddenDeathGauge::SuddenDeathGauge(Game& game, combat::CombatEngine& engine,
                                   const SuddenDeathRules& rules)
    : Widget(game, {game.screen.scx, game.screen.scy - kRise * game.screen.smh}),
      engine_(engine),
      phases_(rules.info),
      msg_(rules.msg) {
    name = "sudden_death";
    // The stack is optional, and step() does nothing while it is empty. Giving it a value is what
    // sets the gauge going.
    engine_.scene().suddendeath_stack = 0;

    canvas().imageButton("images/icon/button_boss.png", {}, [this] { showPopup(); },
                         {.sound = Click::Silent, .bounce = false});
    const Canvas bar = canvas().group({0, kBarY});
    bar->setScale(kBarScale);
    bar.image("images/icon/bar_hp_arena.png");
    fill_ = bar.image("images/icon/bar_hp_arena_02.png", {}, {.anchor = anchor::kLeft});
    // The full width has to be read before showTime() shrinks the bar, as every later width is a
    // share of it: a quarter of the way gives a quarter of this.
    fullWidth_ = fill_->width();
    // The bar is anchored at its left end, so this puts that end at the left of the frame and lets
    // it grow to the right.
    fill_->x = -fullWidth_ / 2;
    showTime(0);

    defence_ = addCut("images/icon/icon_shield.png", kDefenceY, "defence_cut");
    heal_ = addCut("images/icon/icon_heal.png", kHealY, "heal_cut");

    sparks_ = canvas().group({}, "sparks");
    sparks_->visible = false;
    // The second spark is the mirror image of the first, by its place and by its negative scale.
    for (const float side : {1.0F, -1.0F}) {
        const auto spark = sparks_.image("images/effect/spark.png", {side * kSparkX, 0});
        spark->xScale = side * 0.9F;
        spark->yScale = -0.7F;
        spark->blend = Blend::Add;
    }
    scope().eachFrame([this] { step(); });
}

SuddenDeathGauge::Cut SuddenDeathGauge::addCut(std::string_view icon, float y, std::string name) {
    return {
        .icon = canvas().image(icon, {kCutX, y}, {.size = kCutIconSize, .alpha = kUnusedCutAlpha}),
        .plate = canvas().image("images/layer/box_worldboss_cooltime.png", {kCutLabelX, y},
                                {.size = kCutPlateSize, .alpha = 0}),
        .label = canvas().text("", {kCutLabelX, y},
                               {.size = 16, .bold = true, .name = std::move(name)})};
}

void SuddenDeathGauge::Cut::show(double percent) const {
    // A phase without this cut leaves the icon and figure as they are, so they stay dim until the
    // first real cut and keep an earlier one afterwards.
    if (percent > 0) {
        label->setText(numberText(percent) + "%");
        icon->alpha = 1;
        plate->alpha = 1;
    }
}

void SuddenDeathGauge::step() {
    std::optional<double>& stack = engine_.scene().suddendeath_stack;
    if (!stack) {
        return;
    }
    // A null phase means that no cut is due in this frame, and only the bar moves.
    if (const SuddenDeathPhases::Phase* phase = phases_.advance(*stack)) {
        for (const combat::Side side : {combat::Side::Player, combat::Side::Enemy}) {
            for (combat::Unit* unit : engine_.living(side)) {
                unit->getSuddenDeathDamage({.defence = phase->defence, .heal = phase->heal});
            }
        }
        fireBreath(*phase);
    }
    showTime(phases_.progress(*stack));
}

void SuddenDeathGauge::showTime(double fraction) {
    fill_->setWidth(fullWidth_ * static_cast<float>(fraction));
}

void SuddenDeathGauge::showPopup() {
    // A tap while the explanation is open starts it afresh instead of laying a second one over it.
    explanation_.remove();
    explanation_ = canvas().group(kExplanation, "explanation");
    const Size box = explanation_.image("images/icon/box_explain.png")->size();
    const auto words = explanation_.text(
        msg_, {},
        {.size = 15, .fill = palette::kCream, .width = 0.9F * box.width, .fixedAlign = true});
    limitHeight(*words, 0.8F * box.height);
    // The fade waits 5200 ms and takes 800, so the explanation is gone after six seconds.
    scope().tween(explanation_,
                  {.alpha = 0, .time = kPopupFadeTime, .delay = kPopupTime, .removeAtEnd = true});
}

void SuddenDeathGauge::fireBreath(const SuddenDeathPhases::Phase& phase) {
    if (phases_.number() == 1) {
        showPopup();
    }
    defence_.show(phase.defence);
    heal_.show(phase.heal);
    // The visibility doubles as the sign that the timer is running. Without this check each
    // further phase would start another one and the embers would multiply.
    if (!sparks_->visible) {
        sparks_->visible = true;
        scope().every(kEmberInterval, [this] {
            releaseEmber(1);
            releaseEmber(-1);
        });
    }
}

void SuddenDeathGauge::releaseEmber(float side) {
    // The side, 1 or -1, mirrors both the starting point and the sideways speed, so the two
    // streams drift apart.
    sparks_->add<Ember>(game_, Point{side * kSparkX, 0},
                        Point{side * kEmberVelocity.x, kEmberVelocity.y},
                        engine_.random().between(kShortestLife, kLongestLife));
}

}  // namespace brimhold::battle
