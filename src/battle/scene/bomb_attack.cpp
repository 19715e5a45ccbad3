/*
 * Rains a volley of bombs on an area, asks the caller what each one hits, and calls back after the
 * last. addBombAttack() puts a BombAttack on the engine's top layer, and its constructor launches
 * every bomb at once. From there each bomb goes its own way from launch() to explode() to
 * strike(), led on by the ends of its flight and of its fireball. The widget deals no damage
 * itself: options_.strike does that and returns the figures to draw.
 */
#include "battle/scene/bomb_attack.h"

#include "battle/rules/raid_rules.h"
#include "combat/combat_engine.h"
#include "combat/presentation/sprites.h"
#include "combat/units/unit.h"
#include "shell/toolkit/sheets.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {
namespace {

constexpr Millis kMarkerTime = 1000;
// Multiplied by the bomb's number, so the marker of bomb 5 waits 50 ms and the markers spring up
// in a ripple.
constexpr Millis kMarkerStagger = 10;
constexpr Millis kShortestFlight = 1000;
constexpr Millis kLongestFlight = 1500;
constexpr int kLeastSpin = 360;  // Degrees.
constexpr int kMostSpin = 720;
constexpr float kBombScale = 0.5F;
constexpr float kFigureRise = 200;
constexpr Millis kFigureTime = 500;
constexpr float kFigureScale = 0.65F;  // Up to four rise from each of twenty bombs.
constexpr double kShakeStrength = 20;
constexpr Millis kPauseAfterLast = 1500;

class BombAttack : public Widget {
public:
    BombAttack(combat::CombatEngine& engine, BombOptions options);

private:
    void launch(int number);
    void explode(const Handle<Node>& bomb, bool isLast);
    void strike(Point at);

    combat::CombatEngine& engine_;
    BombOptions options_;
};

BombAttack::BombAttack(combat::CombatEngine& engine, BombOptions options)
    : Widget(engine.game()), engine_(engine), options_(std::move(options)) {
    name = "bombs";
    for (int number = 1; number <= kBombCount; ++number) {
        launch(number);
    }
    engine_.ePlay("Boss_bomb_1");
    engine_.ePlay("Boss_bomb_2");
}

void BombAttack::launch(int number) {
    Random& random = engine_.random();
    const Box& area = options_.targetArea;
    const Point target{random.real(area.left, area.right), random.real(area.top, area.bottom)};
    const Canvas& ground = engine_.layers().characterBackGroup;
    // The marker ends at full width but half height, so that it looks flat on the ground.
    scope().tween(ground.image("images/icon/target.png", target, {.scale = 0.1F}),
                  {.xScale = 1,
                   .yScale = 0.5F,
                   .time = kMarkerTime,
                   .delay = kMarkerStagger * number,
                   .ease = Ease::OutElastic,
                   .removeAtEnd = true});

    const auto bomb =
        canvas().image("images/icon/Boob.png", options_.launchPoint, {.scale = kBombScale});
    // Flight times are random, so bombs do not land in the order of their numbers. The one
    // numbered kBombCount may land up to 500 ms before another, which kPauseAfterLast more than
    // covers before onOver runs.
    scope().tween(bomb,
                  {.x = target.x,
                   .y = target.y,
                   .rotation = random.between(kLeastSpin, kMostSpin),
                   .time = random.real(kShortestFlight, kLongestFlight),
                   .onComplete = [this, bomb, number] { explode(bomb, number == kBombCount); }});
}

void BombAttack::explode(const Handle<Node>& bomb, bool isLast) {
    scope().tween(bomb, {.alpha = 0, .time = combat::kFireballRun.time});
    // The bomb is only faded out until the fireball ends, because its position is still read here.
    // It may be removed only after strike().
    const auto burntOut = [this, bomb, isLast] {
        strike(bomb->position());
        bomb->remove();
        if (isLast) {
            scope().after(kPauseAfterLast, options_.onOver);
        }
    };
    combat::playRun(
        engine_, *this, combat::kFireballRun,
        {.look = {.at = bomb->position(), .blend = Blend::Add}, .onEnd = scope().guard(burntOut)});
    engine_.ePlay("Boss_bomb_3");
}

void BombAttack::strike(Point at) {
    // Behind the fighters, whose faces and bars they would hide.
    const Canvas& behind = engine_.layers().characterBackGroup;
    // Damage is negated for display: 300 is passed to num() as -300. Figures start at their own
    // places but rise to one height, 200 above the blast, so a blast at y 350 sends them all to
    // 150.
    for (const BombHit& hit : options_.strike(at)) {
        const Canvas figure = num(behind, -hit.damage, hit.from);
        figure->setScale(kFigureScale);
        scope().tween(figure, {.alpha = 0, .time = kFigureTime});
        scope().tween(figure, {.y = at.y - kFigureRise,
                               .time = kFigureTime,
                               .ease = Ease::OutElastic,
                               .removeAtEnd = true});
    }
    // The field shakes for every bomb, even one that hit nobody.
    engine_.scene().shake({.t = options_.struck, .s = kShakeStrength});
}

}  // namespace

// The widget keeps a reference to the engine, so the engine has to outlive it.
void addBombAttack(combat::CombatEngine& engine, BombOptions options) {
    engine.layers().top->add<BombAttack>(engine, std::move(options));
}

// The loss is not clamped here: 100 hit points less 150 leave -50. The subtraction comes first
// because the calls after it work from the new value.
void takeBombDamage(combat::Unit& unit, int damage) {
    unit.data.s_hp.current -= damage;
    unit.updateStat();
    unit.view().statusBar().setTrail(unit.hpRatio());
}

}  // namespace brimhold::battle
