#include "combat/presentation/skills/travels.h"

#include "combat/combat_engine.h"
#include "combat/presentation/look_table.h"
#include "combat/presentation/skills/projectiles.h"
#include "combat/presentation/spray.h"
#include "combat/units/unit.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

using Cast = std::shared_ptr<const Travel>;
using Projectile = void (*)(Unit& caster, Unit& target, Action arrived);

constexpr Millis kTargetGap = 100;
constexpr Shake kHeavyShake{.s = 8};

constexpr float kDashDistance = 100;
constexpr Point kDustPlace{0, 100};
constexpr Millis kDashWindUp = 800;
constexpr Millis kDashTime = 100;
constexpr Millis kDashLanding = 200;

constexpr int kSandPuffs = 10;
constexpr float kSandStartMargin = 300;
constexpr float kSandEndMargin = 400;
constexpr Range kSandY{0, 600};
constexpr Range kSandGrowth{40, 60};
constexpr Range kSandTime{500, 1000};
constexpr Millis kSandGap = 50;

constexpr int kEarthquakeSkill = 125;
constexpr int kShowerTicks = 40;
constexpr Millis kQuakeTick = 16;
constexpr Shake kQuakeShake{.s = 6};
constexpr float kQuakeMargin = 100;
constexpr Spray kQuakeStone{.picture = picture::kRock,
                            .scale = {0, 0.3},
                            .angle = kDownwards,
                            .y = -100,
                            .pw = {7, 13},
                            .live = {30, 60},
                            .rt = {0, 20},
                            .alphaNc = true,
                            .blend = Blend::Normal};

constexpr Millis kInhaleTime = 1000;
constexpr Millis kBreathTick = 10;
constexpr Shake kBreathShake{.s = 4};
// Ahead of the caster, and below its middle.
constexpr Point kInhalePlace{40, 50};
constexpr Point kFlamePlace{50, 50};
constexpr Point kCinderPlace{200, 0};
constexpr Range kFlameSpread{-350, 50};
constexpr Spray kInhaledSparks{.picture = picture::kSpark,
                               .count = 20,
                               .scale = {0.4, 0.8},
                               .angle = 0,
                               .fan = 15,
                               .spacing = 2,
                               .pw = {-0.6, 0},
                               .live = {120, 150},
                               .angleC = Drift::Turn};
constexpr Range kLeftwards{170, 210};
constexpr Range kRightwards{-20, 20};
constexpr Spray kCinder{.picture = picture::kSpark,
                        .scale = {0.4, 0.8},
                        .y = {-50, 50},
                        .pw = {0, 10},
                        .live = {50, 80},
                        .angleC = Drift::Wobble};

Point aheadOf(const Unit& unit, Point offset) {
    return unit.position() + Point{-unit.facing() * offset.x, offset.y};
}

void reach(const Cast& cast, int k) {
    cast->fc(k, k == std::ssize(cast->targets));
}

// Sends one projectile to each target from the k-th on, at short intervals.
void visitTargets(const Cast& cast, Projectile send, int k = 1) {
    CombatEngine& engine = cast->caster.engine();
    send(cast->caster, *cast->targets.at(k - 1), [cast, k] { reach(cast, k); });
    if (k < std::ssize(cast->targets)) {
        engine.scope().after(engine.scaled(kTargetGap),
                             [cast, send, k] { visitTargets(cast, send, k + 1); });
    }
}

template <Projectile Send>
void oneByOne(const Cast& cast) {
    visitTargets(cast, Send);
}

// The last tick of a shower reaches all targets at once.
void shower(const Cast& cast, Millis interval, void (*tick)(Unit& caster)) {
    const auto onTick = [cast, tick, left = kShowerTicks]() mutable {
        tick(cast->caster);
        if (--left > 0) {
            return;
        }
        for (int k = 1; k <= std::ssize(cast->targets); ++k) {
            reach(cast, k);
        }
    };
    cast->caster.engine().scope().every(interval, onTick, kShowerTicks);
}

void atOnce(Unit& /*caster*/, Unit& /*target*/, Action arrived) {
    arrived();
}

void withShake(Unit& caster, Unit& /*target*/, Action arrived) {
    caster.engine().scene().shake(kHeavyShake);
    arrived();
}

void swords(const Cast& cast) {
    cast->caster.engine().ePlay("Father_protection");
    visitTargets(cast, sendSwords);
}

Timeline::Step raisingDust(Unit& caster, Millis time, Ease ease) {
    return [&caster, time, ease](Action done) {
        CombatEngine& engine = caster.engine();
        const Look look{
            .at = kDustPlace, .scale = 0.2, .blend = Blend::Add, .anchor = anchor::kBottom};
        engine.scope().tween(engine.art().image(caster.view(), "images/effect/dust.png", look),
                             {.scale = 1.4F,
                              .alpha = kFaintAlpha,
                              .time = engine.scaled(time),
                              .ease = ease,
                              .onComplete = std::move(done),
                              .removeAtEnd = true});
    };
}

// The caster stays beside its first target; the engine sends it home.
void dash(const Cast& cast) {
    Unit& caster = cast->caster;
    CombatEngine& engine = caster.engine();
    const Point to = cast->targets.front()->position() + Point{kDashDistance * caster.facing(), 0};
    Timeline(engine.scope())
        .await(raisingDust(caster, kDashWindUp, Ease::OutQuad))
        .then([&caster] { caster.view().ani(Pose::Move); })
        .tween(caster.view(),
               {.x = to.x, .y = to.y, .time = engine.scaled(kDashTime), .ease = Ease::InQuad})
        .await(raisingDust(caster, kDashLanding, Ease::Linear))
        .then([cast] {
            visitTargets(cast, withShake);
            cast->caster.view().ani(Pose::Idle);
        })
        .play();
}

void sandstorm(const Cast& cast) {
    Unit& caster = cast->caster;
    CombatEngine& engine = caster.engine();
    Random& random = engine.random();
    const float farSide =
        caster.side == Side::Player ? -kSandEndMargin : engine.game().screen.smw + kSandEndMargin;
    const Action passed = [cast] { visitTargets(cast, atOnce); };
    for (int j = 1; j <= kSandPuffs; ++j) {
        engine.scene().shake(kHeavyShake);
        const Point from{offStageBehind(caster, kSandStartMargin), kSandY.draw(random)};
        engine.scope().tween(engine.art().image(*engine.layers().top, picture::kBrownPuff,
                                                {.at = from, .blend = Blend::Add}),
                             {.x = farSide,
                              .scale = kSandGrowth.draw(random),
                              .rotation = random.between(1, 720),
                              .alpha = kFaintAlpha,
                              .time = engine.scaled(kSandTime.draw(random)),
                              .delay = engine.scaled(kSandGap * j),
                              .onComplete = j == 1 ? passed : nullptr,
                              .removeAtEnd = true});
    }
}

void dropQuakeStone(Unit& caster) {
    CombatEngine& engine = caster.engine();
    Spray stone = kQuakeStone;
    stone.x = {kQuakeMargin, engine.game().screen.smw - kQuakeMargin};
    spray(engine, stone, caster.hitEffectGroup());
    engine.scene().shake(kQuakeShake);
}

void breatheFlame(Unit& caster) {
    CombatEngine& engine = caster.engine();
    Random& random = engine.random();
    const bool leftwards = caster.side == Side::Player;
    const Point from = aheadOf(caster, kFlamePlace);
    const Point to{leftwards ? 0 : kContentSize.width, from.y + kFlameSpread.draw(random)};
    const Handle<Image> puff =
        engine.art().image(*engine.layers().top, picture::kFirePuff,
                           {.at = from, .scale = random.real(2, 8), .blend = Blend::Add});
    Timeline(engine.scope())
        .tween(puff, {.x = to.x, .y = to.y, .scale = 6, .time = engine.scaled(400)})
        .tween(puff, {.y = to.y - random.real(0, 15),
                      .alpha = kFaintAlpha,
                      .time = 200,
                      .removeAtEnd = true})
        .play();
    engine.scene().shake(kBreathShake);

    Spray cinder = kCinder;
    cinder.angle = leftwards ? kLeftwards : kRightwards;
    spray(engine, cinder, caster.hitEffectGroup(), aheadOf(caster, kCinderPlace));
}

void fireBreath(const Cast& cast) {
    Unit& caster = cast->caster;
    CombatEngine& engine = caster.engine();
    spray(engine, kInhaledSparks, caster.hitEffectGroup(), aheadOf(caster, kInhalePlace));
    engine.ePlay("wb_breath");
    engine.scope().after(engine.scaled(kInhaleTime), [cast, &engine] {
        engine.ePlay("wb_meteo1");
        shower(cast, engine.scaled(kBreathTick), breatheFlame);
    });
}

struct TravelRow {
    Numbers numbers;  // Images.
    void (*play)(const Cast&);
    bool beatsEarthquake = false;  // The earthquake goes by its skill number, whatever its image.
};

constexpr TravelRow kTravels[] = {
    {{19}, oneByOne<sendEmbers>, true},
    {{20}, oneByOne<sendSleet>, true},
    {{4}, oneByOne<sendArrow>, true},
    {{31}, oneByOne<sendTwister>},
    {{201}, fireBreath},
    {{27}, oneByOne<sendStone>},
    {{39, 480000, 570000, 580000}, dash},
    {{202}, oneByOne<sendMeteor>},
    {{40}, swords},
    {{42}, sandstorm},
};

}  // namespace

void playTravel(Travel travel) {
    const Cast cast = std::make_shared<const Travel>(std::move(travel));
    const TravelRow* row = rowFor(kTravels, cast->skill.s_skill_img);
    if (cast->skill.s_skill == kEarthquakeSkill && !(row && row->beatsEarthquake)) {
        shower(cast, kQuakeTick, dropQuakeStone);
    } else if (row) {
        row->play(cast);
    } else {
        visitTargets(cast, atOnce);
    }
}

}  // namespace brimhold::combat
