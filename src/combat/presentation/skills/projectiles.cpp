#include "combat/presentation/skills/projectiles.h"

#include <cmath>

#include "combat/combat_engine.h"
#include "combat/presentation/spray.h"
#include "combat/units/unit.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/build.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

constexpr Spray kEmbers{.picture = picture::kSpark,
                        .count = 20,
                        .scale = {0, 0.5},
                        .angle = kUpwards,
                        .x = {-50, 50},
                        .y = {90, 110},
                        .pw = {0.3, 0.6},
                        .live = {10, 40}};
constexpr Millis kEmberTime = 300;

constexpr int kShardCount = 20;
constexpr Range kShardScale{0.3, 0.7};
constexpr Range kPlayerShardX{600, 900};
constexpr Range kEnemyShardX{100, 400};
constexpr Range kShardY{-300, -200};
constexpr double kShardTilt = 45;
constexpr Range kShardScatter{-100, 100};
constexpr float kShardGround = 60;
constexpr Millis kShardGap = 20;
constexpr Millis kShardTime = 400;
constexpr Millis kFrostTime = 300;

constexpr Millis kArrowAim = 800;
constexpr Millis kArrowTime = 50;
constexpr float kArrowPulse = 0.05F;
constexpr float kThinnestArrow = 0.2F;

constexpr float kTwisterBackswing = 100;
constexpr float kTwisterGround = 50;
constexpr float kTwisterRise = 100;

constexpr Point kSkyOverEnemy{100, -300};
constexpr Point kSkyOverPlayer{800, -300};
constexpr Range kTumble{360, 720};
constexpr Millis kStoneTime = 600;
constexpr Millis kMeteorTime = 800;

constexpr int kSwordCount = 3;
constexpr Millis kSwordGap = 100;
constexpr Millis kSwordTime = 400;
constexpr float kSwordMargin = 300;
constexpr Range kSwordY{0, 600};
constexpr float kSwordBlur = 12;

float drawn(Range range, CombatEngine& engine) {
    return static_cast<float>(range.draw(engine.random()));
}

void showFrost(CombatEngine& engine, Point at) {
    const Handle<Image> puff = engine.art().image(*engine.layers().effects, picture::kWhitePuff,
                                                  {.at = at, .blend = Blend::Add});
    const Millis time = engine.scaled(kFrostTime);
    Timeline(engine.scope())
        .tween(puff, {.xScale = drawn({2, 5}, engine), .yScale = 2, .time = time})
        .tween(puff, {.yScale = drawn({2, 3.9}, engine),
                      .alpha = kFaintAlpha,
                      .time = time,
                      .removeAtEnd = true})
        .play();
}

// It comes out of the sky on the far side of the field.
Handle<Image> dropOn(Unit& target, Group& layer, std::string_view path, Millis time,
                     Action arrived) {
    CombatEngine& engine = target.engine();
    const Handle<Image> body = engine.art().image(
        layer, path, {.at = target.side == Side::Player ? kSkyOverEnemy : kSkyOverPlayer});
    engine.scope().tween(body, {.x = target.position().x,
                                .y = target.position().y,
                                .rotation = drawn(kTumble, engine),
                                .time = engine.scaled(time),
                                .onComplete = std::move(arrived),
                                .removeAtEnd = true});
    return body;
}

void showTrailPuff(CombatEngine& engine, Point at) {
    const Handle<Image> puff =
        engine.art().image(*engine.layers().top, picture::kFirePuff,
                           {.at = at, .scale = 3, .alpha = 0.9, .blend = Blend::Add});
    Timeline(engine.scope())
        .tween(puff, {.scale = drawn({1, 4.9}, engine), .time = engine.scaled(100)})
        .tween(puff, {.y = at.y - 10,
                      .scale = 1.8F,
                      .alpha = kFaintAlpha,
                      .time = engine.scaled(500),
                      .removeAtEnd = true})
        .play();
}

// It flies through the target, point first, and as far again.
void throwSword(Unit& caster, Unit& target, Action arrived) {
    CombatEngine& engine = caster.engine();
    const Point from{offStageBehind(caster, kSwordMargin), drawn(kSwordY, engine)};
    const Point to = target.position() * 2 - from;
    const Handle<Image> sword =
        engine.art().image(*engine.layers().top, "images/effect/skill/s_40_1.png",
                           {.at = from,
                            .scale = {1, target.side == Side::Player ? -1 : 1},
                            .rotation = degrees(std::atan2(from.y - to.y, from.x - to.x))});
    if (engine.game().build.shaderOn()) {
        sword->setHorizontalBlur(kSwordBlur);
    }
    engine.scope().tween(sword, {.x = to.x,
                                 .y = to.y,
                                 .time = kSwordTime,
                                 .onComplete = std::move(arrived),
                                 .removeAtEnd = true});
}

}  // namespace

float offStageBehind(const Unit& unit, float margin) {
    return unit.side == Side::Player ? unit.engine().game().screen.smw + margin : -margin;
}

void sendEmbers(Unit& caster, Unit& target, Action arrived) {
    CombatEngine& engine = caster.engine();
    spray(engine, kEmbers, caster.hitEffectGroup(), target.position());
    engine.scope().after(engine.scaled(kEmberTime), std::move(arrived));
}

void sendSleet(Unit& caster, Unit& target, Action arrived) {
    CombatEngine& engine = caster.engine();
    engine.ePlay("Hadrin_sleet1");
    const Range sky = caster.side == Side::Player ? kPlayerShardX : kEnemyShardX;
    for (int j = 1; j <= kShardCount; ++j) {
        const Handle<Image> shard =
            engine.art().image(*engine.layers().top, "images/effect/effect_sleet4.png",
                               {.at = {drawn(sky, engine), drawn(kShardY, engine)},
                                .scale = drawn(kShardScale, engine),
                                .rotation = kShardTilt * caster.facing()});
        const Point to = target.position() + Point{drawn(kShardScatter, engine), kShardGround};
        Timeline(engine.scope())
            .tween(shard, {.x = to.x,
                           .y = to.y,
                           .time = engine.scaled(kShardTime),
                           .delay = engine.scaled(kShardGap * j),
                           .removeAtEnd = true})
            .then([&engine, to] { showFrost(engine, to); })
            .then(j == 1 ? arrived : nullptr)
            .play();
    }
}

void sendArrow(Unit& caster, Unit& target, Action arrived) {
    CombatEngine& engine = caster.engine();
    const Handle<Image> arrow =
        engine.art().image(*engine.layers().top, "images/effect/effect_arrow.png",
                           {.at = caster.position(), .scale = {caster.facing(), 1}});
    engine.scope().tween(arrow, {.yScale = kThinnestArrow,
                                 .time = kStepTime * (1 - kThinnestArrow) / kArrowPulse,
                                 .iterations = kEndless,
                                 .yoyo = true});
    engine.scope().tween(arrow, {.x = target.position().x,
                                 .y = target.position().y,
                                 .time = engine.scaled(kArrowTime),
                                 .delay = engine.scaled(kArrowAim),
                                 .onComplete = std::move(arrived),
                                 .removeAtEnd = true});
}

void sendTwister(Unit& caster, Unit& target, Action arrived) {
    CombatEngine& engine = caster.engine();
    const Handle<Image> twister =
        engine.art().image(*engine.layers().top, picture::kTwister,
                           {.at = caster.position(), .scale = 0.1, .blend = Blend::Add});
    const Point to = target.position() + Point{0, kTwisterGround};
    Timeline(engine.scope())
        .tween(twister, {.x = caster.position().x + caster.facing() * kTwisterBackswing,
                         .scale = 0.5F,
                         .rotation = 720,
                         .time = engine.scaled(500)})
        .tween(twister, {.x = to.x, .y = to.y, .scale = 1, .time = engine.scaled(100)})
        .then(std::move(arrived))
        .tween(twister, {.y = to.y - kTwisterRise,
                         .rotation = 360,
                         .time = engine.scaled(200),
                         .removeAtEnd = true})
        .play();
}

void sendStone(Unit& caster, Unit& target, Action arrived) {
    dropOn(target, *caster.engine().layers().effects, picture::kRock, kStoneTime,
           std::move(arrived));
}

void sendMeteor(Unit& caster, Unit& target, Action arrived) {
    CombatEngine& engine = caster.engine();
    engine.ePlay("wb_meteo1");
    const Handle<Image> meteor =
        dropOn(target, *engine.layers().top, picture::kMeteor, kMeteorTime, std::move(arrived));
    const auto trail = [&engine, meteor, frame = 0](float) mutable {
        if (++frame % 2 == 1) {
            showTrailPuff(engine, meteor->position());
        }
    };
    engine.scope().animate(meteor, {.iterations = kEndless, .onValue = trail});
}

// Swords keep their pace at every battle speed.
void sendSwords(Unit& caster, Unit& target, Action arrived) {
    for (int j = 1; j <= kSwordCount; ++j) {
        caster.engine().scope().after(
            kSwordGap * j, [&caster, &target, last = j == kSwordCount ? arrived : nullptr] {
                throwSword(caster, target, last);
            });
    }
}

}  // namespace brimhold::combat
