/*
 * Drops a volley of bombs on the enemy side as soon as the widget is made. Each bomb runs through
 * the same chain by callbacks: launch() sends it to a random target, explode() plays the fire
 * where it lands, and strike() takes the HP once the fire has burnt out. The listener hears of
 * every blast, and once of the end, which hangs on the bomb with the highest number.
 */
#include "battle/raid/bomb_attack.h"

#include "battle/rules/raid_rules.h"
#include "combat/combat_engine.h"
#include "combat/presentation/sprites.h"
#include "combat/units/unit.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::battle {
namespace {

constexpr Box kTargetArea{200, 300, 350, 500};
constexpr Point kLaunchPoint{2000, -1000};
constexpr Millis kMarkerTime = 1000;
constexpr Millis kMarkerStagger = 10;
constexpr Millis kShortestFlight = 1000;
constexpr Millis kLongestFlight = 1500;
constexpr int kLeastSpin = 360;  // Degrees.
constexpr int kMostSpin = 720;
constexpr float kBombScale = 0.5F;
constexpr float kFigureRise = 200;
constexpr Millis kFigureTime = 500;
constexpr double kShakeStrength = 20;
constexpr Millis kPauseAfterLast = 1500;

}  // namespace

BombAttack::BombAttack(Game& game, combat::CombatEngine& engine, Canvas ground,
                       double bossMaximumHp, Listener listener)
    : Widget(game),
      engine_(engine),
      ground_(std::move(ground)),
      bossMaximumHp_(bossMaximumHp),
      listener_(std::move(listener)) {
    name = "bombs";
    for (int number = 1; number <= kBombCount; ++number) {
        launch(number);
    }
    engine_.ePlay("Boss_bomb_1");
    engine_.ePlay("Boss_bomb_2");
}

void BombAttack::launch(int number) {
    Random& random = engine_.random();
    const Point target{random.real(kTargetArea.left, kTargetArea.right),
                       random.real(kTargetArea.top, kTargetArea.bottom)};
    // The marker ends at half height, so that it seems to lie flat on the ground. Bomb 1's is gone
    // after 1010 ms, about when the fastest bombs land.
    scope().tween(ground_.image("images/icon/target.png", target, {.scale = 0.1F}),
                  {.xScale = 1,
                   .yScale = 0.5F,
                   .time = kMarkerTime,
                   .delay = kMarkerStagger * number,
                   .ease = Ease::OutElastic,
                   .removeAtEnd = true});

    const auto bomb = canvas().image("images/icon/Boob.png", kLaunchPoint, {.scale = kBombScale});
    scope().tween(bomb,
                  {.x = target.x,
                   .y = target.y,
                   .rotation = random.between(kLeastSpin, kMostSpin),
                   .time = random.real(kShortestFlight, kLongestFlight),
                   .onComplete = [this, bomb, number] { explode(bomb, number == kBombCount); }});
}

void BombAttack::explode(const Handle<Node>& bomb, bool isLast) {
    const auto burntOut = [this, bomb, isLast] {
        // The position has to be read before the bomb is removed. The damage falls here, at the
        // end of the fire, and not at the landing.
        strike(bomb->position());
        bomb->remove();
        if (isLast) {
            scope().after(kPauseAfterLast, listener_.onOver);
        }
    };
    combat::playRun(
        engine_, *this, combat::kFireballRun,
        {.look = {.at = bomb->position(), .blend = Blend::Add}, .onEnd = scope().guard(burntOut)});
    engine_.ePlay("Boss_bomb_3");
}

void BombAttack::strike(Point at) {
    // One roll, based on the maximum HP given at the start, serves the whole blast: every living
    // enemy loses the same amount.
    const int damage = rollBombDamage(bossMaximumHp_, engine_.chance());
    // The listener is told before any HP is taken, and once per bomb however many enemies stand.
    listener_.onBlast(damage);
    scope().tween(num(canvas(), -damage, at), {.y = at.y - kFigureRise,
                                               .time = kFigureTime,
                                               .ease = Ease::OutElastic,
                                               .removeAtEnd = true});
    for (combat::Unit* boss : engine_.living(combat::Side::Enemy)) {
        boss->data.s_hp.current -= damage;
        boss->updateStat();
        // The trail is set to the new ratio at once, after updateStat().
        boss->view().statusBar().setTrail(boss->hpRatio());
    }
    engine_.scene().shake({.t = combat::Side::Enemy, .s = kShakeStrength});
}

}  // namespace brimhold::battle
