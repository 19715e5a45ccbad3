/*
 * Shows a skill's flight to one target: the stage's art makes the images, tweens on the stage's
 * scope move them, and `arrived` hangs on the step at which the skill counts as landed. The send
 * functions only set this going and return; the rest runs in later callbacks, some of which hold
 * the stage or the units by reference, so these must outlive whatever is pending. Where several
 * images fly at one target, just one of them carries `arrived`. Times pass through stage.scaled(),
 * except those of the swords and of the arrow's pulse.
 */
#include "combat/presentation/skills/projectiles.h"

#include <cmath>

#include "combat/presentation/look_stage.h"
#include "combat/presentation/skills/skill_looks.h"
#include "combat/presentation/spray.h"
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
// Each shard waits one gap longer than the one before. Before scaling, the first lands at 20 + 400
// = 420 ms and the twentieth at 400 + 400 = 800 ms.
constexpr Millis kShardGap = 20;
constexpr Millis kShardTime = 400;
constexpr Millis kFrostTime = 300;

constexpr Millis kArrowAim = 800;
constexpr Millis kArrowTime = 50;
// How much the arrow's y scale changes in one kStepTime; sendArrow works out the length of a pulse
// from it.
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

float drawn(Range range, SkillStage& stage) {
    return static_cast<float>(range.draw(stage.random()));
}

// The puff swells for one kFrostTime and fades for another. Only the second tween removes the
// image, since the first must leave it there for the second to work on.
void showFrost(SkillStage& stage, Point at) {
    const Handle<Image> puff = stage.art().image(stage.effectLayer(), picture::kWhitePuff,
                                                 {.at = at, .blend = Blend::Add});
    const Millis time = stage.scaled(kFrostTime);
    Timeline(stage.scope())
        .tween(puff, {.xScale = drawn({2, 5}, stage), .yScale = 2, .time = time})
        .tween(puff, {.yScale = drawn({2, 3.9}, stage),
                      .alpha = kFaintAlpha,
                      .time = time,
                      .removeAtEnd = true})
        .play();
}

// It comes out of the sky on the far side of the field.
Handle<Image> dropOn(SkillStage& stage, Actor& target, Group& layer, std::string_view path,
                     Millis time, Action arrived) {
    // A target on the player's side is struck from x = 100, an enemy from x = 800.
    const Handle<Image> body = stage.art().image(
        layer, path, {.at = target.team() == Side::Player ? kSkyOverEnemy : kSkyOverPlayer});
    stage.scope().tween(body, {.x = target.position().x,
                               .y = target.position().y,
                               .rotation = drawn(kTumble, stage),
                               .time = stage.scaled(time),
                               .onComplete = std::move(arrived),
                               .removeAtEnd = true});
    // Handed back so that the caller can follow the falling body, as the meteor's trail does.
    return body;
}

// The puff stays where it was dropped, apart from a rise of 10 while it fades, so successive puffs
// mark the path already flown.
void showTrailPuff(SkillStage& stage, Point at) {
    const Handle<Image> puff =
        stage.art().image(stage.topLayer(), picture::kFirePuff,
                          {.at = at, .scale = 3, .alpha = 0.9, .blend = Blend::Add});
    Timeline(stage.scope())
        .tween(puff, {.scale = drawn({1, 4.9}, stage),
                      .time = stage.scaled(100),
                      .ease = stage.looks().curves.meteorTrail})
        .tween(puff, {.y = at.y - 10,
                      .scale = 1.8F,
                      .alpha = kFaintAlpha,
                      .time = stage.scaled(500),
                      .removeAtEnd = true})
        .play();
}

// It flies through the target, point first, and as far again.
void throwSword(SkillStage& stage, Actor& caster, Actor& target, Action arrived) {
    const Point from{offStageBehind(stage, caster, kSwordMargin), drawn(kSwordY, stage)};
    // This makes the target the midpoint of the flight: from x = -300 through a target at x = 500,
    // the sword ends at 2 * 500 + 300 = 1300. `arrived` runs at that far end, not at the midpoint.
    const Point to = target.position() * 2 - from;
    // The angle is taken from the end back to the start, so a level flight to the left gives 0 and
    // one to the right gives 180. The half turn would leave the picture upside down, hence the
    // negative y scale when the target is on the player's side.
    const Handle<Image> sword =
        stage.art().image(stage.topLayer(), "images/effect/skill/s_40_1.png",
                          {.at = from,
                           .scale = {1, target.team() == Side::Player ? -1 : 1},
                           .rotation = degrees(std::atan2(from.y - to.y, from.x - to.x))});
    if (stage.game().build.shaderOn()) {
        sword->setHorizontalBlur(kSwordBlur);
    }
    stage.scope().tween(sword, {.x = to.x,
                                .y = to.y,
                                .time = kSwordTime,
                                .onComplete = std::move(arrived),
                                .removeAtEnd = true});
}

}  // namespace

// The player's side is the right one. With a margin of 300, an enemy gives x = -300 and a player's
// unit gives smw + 300.
float offStageBehind(const SkillStage& stage, const Actor& unit, float margin) {
    return unit.team() == Side::Player ? stage.game().screen.smw + margin : -margin;
}

// Nothing crosses the field here: the sparks start around the target itself, and `arrived` follows
// after a fixed time, however long the sparks live.
void sendEmbers(SkillStage& stage, Actor& caster, Actor& target, Action arrived) {
    spray(stage, kEmbers, caster.hitEffectGroup(), target.position());
    stage.scope().after(stage.scaled(kEmberTime), std::move(arrived));
}

void sendSleet(SkillStage& stage, Actor& caster, Actor& target, Action arrived) {
    stage.ePlay("Hadrin_sleet1");
    // The shards start above the caster's side and slant across to the target, so the range
    // follows the caster's team.
    const Range sky = caster.team() == Side::Player ? kPlayerShardX : kEnemyShardX;
    for (int j = 1; j <= kShardCount; ++j) {
        const Handle<Image> shard =
            stage.art().image(stage.topLayer(), "images/effect/effect_sleet4.png",
                              {.at = {drawn(sky, stage), drawn(kShardY, stage)},
                               .scale = drawn(kShardScale, stage),
                               .rotation = kShardTilt * caster.facing()});
        // Drawn once and kept for each shard, so that the frost appears exactly where that shard
        // comes down.
        const Point to = target.position() + Point{drawn(kShardScatter, stage), kShardGround};
        // The first shard reports the arrival while later ones are still falling; the others get
        // an empty step. `arrived` is copied, not moved, because the loop goes on using its name.
        Timeline(stage.scope())
            .tween(shard, {.x = to.x,
                           .y = to.y,
                           .time = stage.scaled(kShardTime),
                           .delay = stage.scaled(kShardGap * j),
                           .removeAtEnd = true})
            .then([&stage, to] { showFrost(stage, to); })
            .then(j == 1 ? arrived : nullptr)
            .play();
    }
}

void sendArrow(SkillStage& stage, Actor& caster, Actor& target, Action arrived) {
    const Handle<Image> arrow =
        stage.art().image(stage.topLayer(), "images/effect/effect_arrow.png",
                          {.at = caster.position(), .scale = {caster.facing(), 1}});
    // Going from 1 to 0.2 at 0.05 a step takes 0.8 / 0.05 = 16 steps each way. This tween touches
    // only the y scale, so it can run beside the flight below, which touches only the position.
    stage.scope().tween(arrow, {.yScale = kThinnestArrow,
                                .time = kStepTime * (1 - kThinnestArrow) / kArrowPulse,
                                .iterations = kEndless,
                                .yoyo = true});
    // The arrow hangs at the caster for 800 ms and then flies for 50, so it arrives after 850 ms
    // before scaling.
    stage.scope().tween(arrow, {.x = target.position().x,
                                .y = target.position().y,
                                .time = stage.scaled(kArrowTime),
                                .delay = stage.scaled(kArrowAim),
                                .onComplete = std::move(arrived),
                                .removeAtEnd = true});
}

void sendTwister(SkillStage& stage, Actor& caster, Actor& target, Action arrived) {
    const Handle<Image> twister =
        stage.art().image(stage.topLayer(), picture::kTwister,
                          {.at = caster.position(), .scale = 0.1, .blend = Blend::Add});
    const Point to = target.position() + Point{0, kTwisterGround};
    // Adding facing() steps backwards, so the twister first draws away from the target and then
    // darts at it. `arrived` comes after 500 + 100 ms before scaling; the rise that follows does
    // not delay it.
    Timeline(stage.scope())
        .tween(twister, {.x = caster.position().x + caster.facing() * kTwisterBackswing,
                         .scale = 0.5F,
                         .rotation = 720,
                         .time = stage.scaled(500)})
        .tween(twister, {.x = to.x, .y = to.y, .scale = 1, .time = stage.scaled(100)})
        .then(std::move(arrived))
        .tween(twister, {.y = to.y - kTwisterRise,
                         .rotation = 360,
                         .time = stage.scaled(200),
                         .removeAtEnd = true})
        .play();
}

// The caster is not needed, but the parameter stays because visitTargets in travels.cpp calls all
// send functions through one pointer type.
void sendStone(SkillStage& stage, Actor& /*caster*/, Actor& target, Action arrived) {
    dropOn(stage, target, stage.effectLayer(), picture::kRock, kStoneTime, std::move(arrived));
}

void sendMeteor(SkillStage& stage, Actor& /*caster*/, Actor& target, Action arrived) {
    stage.ePlay("wb_meteo1");
    const Handle<Image> meteor =
        dropOn(stage, target, stage.topLayer(), picture::kMeteor, kMeteorTime, std::move(arrived));
    // The count lives inside the lambda, hence `mutable`. Calls 1, 3, 5 and so on drop a puff,
    // each at the place the meteor has reached by then.
    const auto trail = [&stage, meteor, frame = 0](float) mutable {
        if (++frame % 2 == 1) {
            showTrailPuff(stage, meteor->position());
        }
    };
    stage.scope().animate(meteor, {.iterations = kEndless, .onValue = trail});
}

// Swords keep their pace at every battle speed.
void sendSwords(SkillStage& stage, Actor& caster, Actor& target, Action arrived) {
    // The swords leave at 100, 200 and 300 ms. Only the third carries `arrived`, which therefore
    // runs at 300 + 400 = 700 ms.
    for (int j = 1; j <= kSwordCount; ++j) {
        stage.scope().after(
            kSwordGap * j, [&stage, &caster, &target, last = j == kSwordCount ? arrived : nullptr] {
                throwSword(stage, caster, target, last);
            });
    }
}

}  // namespace brimhold::combat
