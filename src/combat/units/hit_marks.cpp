/*
 * Draws the marks of a blow on the unit that takes it. Bursts of sparks come from a table: each
 * row names a picture, a count and a function that shapes one particle, and hitAddEffect() moves
 * the result to the unit and emits it. The other marks are images that a tween or timeline
 * enlarges, moves or fades and then removes. Weapon marks go through fadeMark() and puffs through
 * showPuff(), which treat battle speed differently, so check which of them expects a scaled time
 * before adding a caller.
 */
#include "combat/units/hit_marks.h"

#include <fmt/core.h>

#include "combat/combat_engine.h"
#include "combat/presentation/spray.h"
#include "engine/time/timeline.h"

namespace brimhold::combat {
namespace {

constexpr std::string_view kStar = "images/effect/sf_sg10.png";

// Each of these shapes particle number n of a burst, from 1. Its place counts from the unit.
// Blows come from the middle of the field, so sparks fly towards the unit's own edge.
struct Shaping {
    // A reference to the engine's own generator, so a Shaping is only for use during the call that
    // shapes a particle.
    Random& random;
    bool onRight;
    int n;

    // Each call draws anew, so two uses in one expression are independent of each other.
    double r() const { return random.unit(); }
};

Particle comboLanding(const Shaping& s) {
    // The particle starts on a ring of radius 2n and flies on along the same angle, so the burst
    // opens outwards. The 20 particles start from 2 to 40 away from the unit.
    const double angle = s.random.between(1, 360);
    return {.look = {.at = polar(angle, 2 * s.n), .scale = 1 + 2 * s.r(), .blend = Blend::Add},
            .angle = angle,
            .pw = 0.6,
            .live = 45 + 80 * s.r()};
}

Particle gunshot(const Shaping& s) {
    // On the right the angle lies within 25 degrees of straight right, on the left within 45
    // degrees of straight left. The starting points spread over 100 in height, so the sparks don't
    // all come from one point.
    const double angle = s.onRight ? 50 * s.r() - 25 : s.random.between(135, 225);
    return {.look = {.at = polar(angle, 1) + Point{s.r(), 100 * s.r() - 50},
                     .scale = 0.2 + 0.4 * s.r()},
            .angle = angle,
            .pw = 8 + 7 * s.r(),
            .live = 30 + 30 * s.r(),
            .rt = 5 + 5 * s.r()};
}

Particle comboStrike(const Shaping& s) {
    // The directions are the reverse of a gunshot's: a unit on the right sends these to the left.
    // They start 50 to that same side, and the scatter grows with n, up to 3 for the first
    // particle and up to 60 for the twentieth.
    const double angle = s.onRight ? s.random.between(160, 200) : 40 * s.r() - 20;
    return {.look = {.at = {(s.onRight ? -50 : 50) + 3 * s.n * s.r(), 3 * s.n * s.r()},
                     .scale = 2.7 + 2.7 * s.r(),
                     .blend = Blend::Add},
            .angle = angle,
            .pw = 0.6 + 0.6 * s.r(),
            .live = 10 + 30 * s.r()};
}

Particle damage(const Shaping& s) {
    // The flight leans upwards to the unit's own side. Particle n starts 6n along its own line, so
    // the ten begin between 6 and 60 out. The scale is up to 1.9 long but at most 0.4 thick, which
    // makes streaks that hitAddEffect() turns into the line of flight.
    const double angle = s.onRight ? -45 + 45 * s.r() : s.random.between(180, 235);
    return {.look = {.at = Point{0, 20} + polar(angle, 6 * s.n),
                     .scale = {1.9 * s.r(), 0.4 * s.r()},
                     .blend = Blend::Add},
            .angle = angle,
            .pw = 5 + 5 * s.r(),
            .live = 5 + 20 * s.r()};
}

// These glance off the shield, back towards the attacker.
Particle block(const Shaping& s) {
    // The base direction is the opposite of the one for damage, with up to 70 degrees to either
    // side. All start 30 from the unit's centre, and this is the only shape that sets `gr`.
    const double angle = (s.onRight ? 180 : 0) + s.random.real(-70, 70);
    return {.look = {.at = polar(angle, 30), .scale = {0.5 + s.r(), 0.3}, .blend = Blend::Add},
            .angle = angle,
            .pw = 3 + 6 * s.r(),
            .live = 15 + 20 * s.r(),
            .gr = 0.15};
}

struct BurstRow {
    std::string_view picture;
    int count;
    Particle (*shape)(const Shaping&);
};

// In the order of Burst.
constexpr BurstRow kBursts[] = {
    {kStar, 20, comboLanding},     {picture::kSpark, 10, gunshot}, {kStar, 20, comboStrike},
    {picture::kSpark, 10, damage}, {picture::kSpark, 20, block},
};

struct Ray {
    double scale;
    double offset;  // Degrees.
};
// The first two rays are alike and differ only by their random turn and growth; the shorter third
// one points well away from them.
constexpr Ray kRays[] = {{0.7, 0}, {0.7, 0}, {0.5, 140}};

constexpr Millis kMarkTime = 600;
constexpr Millis kThrustTime = 180;
constexpr float kSlashReach = 40;

constexpr Millis kPuffTime = 200;
// Faint enough for the target to show through, also when two puffs meet.
constexpr double kPuffAlpha = 0.45;
constexpr Millis kReflectionTime = 300;
constexpr Point kFeet{0, 100};
constexpr Millis kDustTime = 800;

constexpr float kShieldScale = 0.7F;
constexpr float kShieldSwell = 0.85F;
constexpr Millis kShieldSwellTime = 100;
constexpr Millis kShieldSettleTime = 700;

// Plays `tween` on a mark at the battle's speed, and removes the mark.
void fadeMark(CombatEngine& engine, const Handle<Image>& mark, Tween tween) {
    // Set here for each mark, so the looks that callers pass need no blend of their own.
    mark->blend = Blend::Add;
    // Callers give the plain time; one that is already scaled would be scaled twice.
    tween.time = engine.scaled(tween.time);
    tween.removeAtEnd = true;
    engine.scope().tween(mark, std::move(tween));
}

// Swells in one beat, and bursts in the next.
void showPuff(Unit& target, std::string_view path, float size, Millis time) {
    // `time` is the length of one beat and is used as it comes, so scaling is up to the caller.
    // The puff lasts two beats: a `size` of 3 is reached after the first, and 6 at the end of the
    // second.
    CombatEngine& engine = target.engine();
    const Handle<Image> puff =
        engine.art().image(target.view(), path, {.alpha = kPuffAlpha, .blend = Blend::Add});
    Timeline(engine.scope())
        .tween(puff, {.scale = size, .time = time})
        .tween(puff, {.scale = 2 * size, .alpha = kFaintAlpha, .time = time, .removeAtEnd = true})
        .play();
}

}  // namespace

void hitAddEffect(Unit& unit, Burst kind) {
    CombatEngine& engine = unit.engine();
    // The enum value is the row number, with no check, so each new Burst needs its row at the same
    // place in kBursts.
    const BurstRow& row = kBursts[static_cast<std::size_t>(kind)];
    const Picture& picture = engine.art().picture(row.picture);
    for (int n = 1; n <= row.count; ++n) {
        // A player's unit counts as standing on the right. Numbering starts at 1, as the shapes
        // multiply by n and a 0 would put a particle right at the centre.
        Particle particle = row.shape({engine.random(), unit.side == Side::Player, n});
        particle.picture = picture;
        // Shapes give places relative to the unit, but the particles are emitted into a separate
        // group, so the unit's position is added here.
        particle.look.at = particle.look.at + unit.position();
        particle.look.rotation = particle.angle;
        unit.hitEffectGroup().emit(std::move(particle));
    }
}

void commonHitFx(Unit& target, Job attackerJob) {
    CombatEngine& engine = target.engine();
    Random& random = engine.random();
    // Relies on Warrior to Cleric being a run in the Job enum. A job outside it borrows the
    // warrior's picture, so the path always names a job in that run.
    const bool hasJob = attackerJob >= Job::Warrior && attackerJob <= Job::Cleric;
    const std::string path =
        fmt::format("images/effect/hitFx{}.png", codeOf(hasJob ? attackerJob : Job::Warrior));
    for (const Ray& ray : kRays) {
        // For a player's unit the first two rays fall between 71 and 151 degrees, and for an enemy
        // between -61 and 19. The offset of 140 is subtracted on one side and added on the other,
        // which takes the third ray to -69 to 11, or to 79 to 159.
        const double rotation = target.side == Side::Player
                                    ? 135 + 80 * (random.unit() - 0.8) - ray.offset
                                    : -45 + 80 * (random.unit() - 0.2) + ray.offset;
        // The anchor puts one corner of the picture on the unit's origin, so the ray turns about
        // that corner and grows away from it.
        const Look look{
            .scale = ray.scale, .rotation = rotation, .blend = Blend::Add, .anchor = {1, 1}};
        // Growth and time are drawn for each ray, so the three don't move in step. Only the 360
        // follows the battle speed; the random part is added after scaling.
        engine.scope().tween(engine.art().image(target.view(), path, look),
                             {.scale = ray.scale * random.real(1.3, 1.8),
                              .alpha = 0.2F,
                              .time = engine.scaled(360) + random.real(0, 150),
                              .ease = Ease::InCubic,
                              .removeAtEnd = true});
    }
}

void showWeaponMark(Unit& target, AttackType type) {
    CombatEngine& engine = target.engine();
    CombatArt& art = engine.art();
    Group& on = target.view();
    const float facing = target.facing();
    switch (type) {
        case AttackType::Slash:
            // `facing` is a factor in the place, the width and the turn, so a change of its sign
            // mirrors the whole mark.
            fadeMark(engine,
                     art.image(on, "images/effect/slash.png",
                               {.at = {-facing * kSlashReach, 0}, .scale = {1.5 * facing, 1.5}}),
                     {.rotation = 10 * facing, .alpha = kFaintAlpha, .time = kMarkTime});
            break;
        case AttackType::Spell:
            fadeMark(engine, art.frame(on, kCommonEffectSheet, "blue_03", {.scale = 5}),
                     {.scale = 12, .alpha = kFaintAlpha, .time = kMarkTime});
            break;
        case AttackType::Blunt:
            // Both axes grow by the same 1.3, to 1.95 and 3.25, so the ring keeps its oval form;
            // one common scale would make it round.
            fadeMark(engine,
                     art.frame(on, kCommonEffectSheet, "circle_05",
                               {.scale = {1.5, 2.5}, .rotation = engine.random().real(10, 80)}),
                     {.xScale = 1.5F * 1.3F,
                      .yScale = 2.5F * 1.3F,
                      .alpha = kFaintAlpha,
                      .time = kMarkTime});
            break;
        case AttackType::Gun:
            // The only weapon mark that comes with a burst of sparks.
            hitAddEffect(target, Burst::Gunshot);
            fadeMark(engine, art.image(on, "images/effect/gun.png", {.scale = 2}),
                     {.scale = 3, .alpha = kFaintAlpha, .time = kMarkTime});
            break;
        default:
            // Takes every type without a case of its own. The line shrinks from 15 to 0.1 along
            // one axis while it widens from 0.1 to 2.6 along the other. It is given no alpha, so
            // it ends by collapsing rather than by fading.
            fadeMark(engine,
                     art.image(on, "images/effect/effect_line.png",
                               {.scale = {15, 0.1}, .rotation = 90}),
                     {.xScale = 0.1F, .yScale = 2.6F, .time = kThrustTime, .ease = Ease::OutQuad});
            break;
    }
}

void showComboPuff(Unit& target) {
    // The beat goes in unscaled, so this puff takes 400 ms at every battle speed.
    showPuff(target, "images/effect/puff_blue.png", 3, kPuffTime);
}

void showBoostPuff(Unit& target) {
    // Here the beat is scaled first, so this puff follows the battle speed.
    showPuff(target, picture::kWhitePuff, 2, target.engine().scaled(kPuffTime));
}

void showGroundDust(Unit& target) {
    CombatEngine& engine = target.engine();
    // Anchored at its bottom on the feet, the dust grows upwards and stays on the ground.
    const Look look{.at = kFeet, .scale = 0.2, .anchor = anchor::kBottom};
    engine.scope().tween(engine.art().image(target.view(), "images/effect/dust.png", look),
                         {.scale = 1.4F,
                          .alpha = 0,
                          .time = engine.scaled(kDustTime),
                          .ease = Ease::OutQuad,
                          .removeAtEnd = true});
}

void showReflection(Unit& target, Unit& attacker) {
    CombatEngine& engine = target.engine();
    const Handle<Image> shard = engine.art().image(
        *engine.layers().top, "images/effect/skill/s_9_2.png", {.at = target.position()});
    // The attacker's position is read once, so the shard flies to where the attacker stands now,
    // even if it moves meanwhile.
    engine.scope().tween(shard, {.x = attacker.position().x,
                                 .y = attacker.position().y,
                                 .time = engine.scaled(kReflectionTime),
                                 .removeAtEnd = true});
}

void showShield(Unit& target, Action onEnd) {
    CombatEngine& engine = target.engine();
    CombatArt& art = engine.art();
    // Everything belongs to this one group, so the timeline scales all of it together, and
    // removing the group at the end takes the gleam along.
    const Handle<Group> shield = target.view().addGroup();
    shield->setScale(kShieldScale);
    const float width = art.image(*shield, "images/effect/effect_shield.png")->width();

    // The gleam sweeps across, under a mask that stays with the shield.
    const Handle<Group> face = shield->addGroup();
    // The mask sits on an inner group so that it cuts only the gleam; on `shield` it would cut the
    // shield picture as well.
    face->setMask({.texture = art.texture("images/effect/effect_shield_mask.png")});
    // Starts one full width to the left and ends one to the right, so the gleam is out of sight at
    // both ends of its sweep.
    const Handle<Image> gleam = art.image(*face, "images/effect/effect_shield_reflection.png",
                                          {.at = {-width, 0}, .blend = Blend::Add});

    const Millis settleTime = engine.scaled(kShieldSettleTime);
    // The gleam is started alongside the settling and shares its time, so both finish together.
    // `onEnd` hangs on the last tween, and so runs 100 + 700 = 800 ms after the start, before
    // scaling.
    Timeline(engine.scope())
        .tween(shield, {.scale = kShieldSwell, .time = engine.scaled(kShieldSwellTime)})
        .start(gleam, {.x = width, .time = settleTime})
        .tween(shield, {.scale = kShieldScale,
                        .time = settleTime,
                        .ease = Ease::OutQuad,
                        .onComplete = std::move(onEnd),
                        .removeAtEnd = true})
        .play();
    // Sound and sparks start at once with the swelling, without waiting for the timeline.
    engine.ePlay("shieldblock_edit");
    hitAddEffect(target, Burst::Block);
}

}  // namespace brimhold::combat
