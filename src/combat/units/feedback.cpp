/*
 * Turns battle events into short-lived pictures, texts and sounds around a unit. Each visual
 * function takes the engine from the unit or its caller, creates an image, a canvas or particles,
 * and hands the motion to a tween or a timeline that removes the picture at its end, so callers
 * keep no handle. Callbacks passed in are moved into those tweens and let the battle go on when a
 * motion is over. Pictures put on the unit's view move with it, while those on a shared layer
 * start from the position the unit had at the call.
 */
#include "combat/units/feedback.h"

#include "combat/combat_engine.h"
#include "combat/presentation/spray.h"
#include "engine/time/timeline.h"
#include "shell/toolkit/sheets.h"
#include "texts/battle.h"

namespace brimhold::combat {
namespace {

constexpr float kBoostedNumberGrowth = 0.5F;
constexpr float kCriticalNumberGrowth = 1;
constexpr Millis kNumberStagger = 100;
constexpr Millis kNumberRiseTime = 500;
constexpr Millis kNumberFadeTime = 1000;
constexpr double kNumberScatter = 35;
constexpr float kNumberPitch = 30;
constexpr float kNumberRise = 80;
constexpr float kNumberDrift = 40;

constexpr float kBubbleRise = 130;
constexpr float kBubblePitch = 50;
constexpr Millis kBubbleTime = 600;
constexpr float kBubbleTextSize = 20;
constexpr float kBubbleTextWidth = 150;
constexpr float kBannerScale = 0.7F;
constexpr Fill kGold{{1, 1, 0}, {0.94, 0.6, 0}, Direction::Up};

constexpr Point kMissStart{-20, 0};
constexpr float kMissEndY = -160;
constexpr Millis kMissTime = 500;

constexpr Point kColumnPlace{0, 20};
constexpr Scale kColumnScale{20, 3};
constexpr float kColumnStretch = 20;
constexpr Millis kColumnTime = 600;
constexpr Color kSpoiledHealTint{0.1, 0.1, 0.1};
constexpr int kGlitterCount = 40;
// The crosses of a cleanse are large, and would bury the unit in white at their full strength.
constexpr Color kCrossTint{0.16, 0.4, 0.2};

constexpr float kPoisonStartY = 50;
constexpr float kPoisonRise = 30;
constexpr Millis kPoisonTime = 1000;

constexpr Millis kTurnFlashTime = 300;

// Plate and text are children of one canvas, so a single tween lifts both and its end removes
// both. `plateScale` shrinks the plate and the width allowed to the text, but not the text size:
// at 0.7 the limit is 150 * 0.7 = 105.
void raiseBubble(CombatEngine& engine, const Canvas& bubble, TextId text, float plateScale,
                 float rise) {
    engine.art().image(*bubble, "images/icon/text_skill_bg.png", {.scale = plateScale});
    bubble.text(text, {},
                {.size = kBubbleTextSize,
                 .bold = true,
                 .fill = kGold,
                 .maxWidth = kBubbleTextWidth * plateScale});
    engine.scope().tween(bubble, {.y = bubble->y - rise,
                                  .time = engine.scaled(kBubbleTime),
                                  .ease = Ease::OutElastic,
                                  .removeAtEnd = true});
}

void showLightColumn(Unit& unit, Sparkle kind) {
    CombatEngine& engine = unit.engine();
    Look look{.at = kColumnPlace, .scale = kColumnScale, .anchor = {0.5, 0.6}};
    // Additive blending with a nearly black tint would add almost no light, so a spoiled heal
    // keeps the default blend to be seen as a dark column.
    if (unit.now.reverseHeal || unit.now.removeHeal) {
        look.tint = kSpoiledHealTint;
    } else {
        look.blend = Blend::Add;
        look.alpha = 0.3;
    }
    // Cleanse and Plain take the blue column too; only Hp has the other one.
    const std::string_view path =
        kind == Sparkle::Hp ? "images/effect/spark2.png" : "images/effect/spark2_blue.png";
    engine.scope().tween(engine.art().image(unit.view(), path, look),
                         {.yScale = kColumnStretch,
                          .alpha = 0,
                          .time = engine.scaled(kColumnTime),
                          .removeAtEnd = true});
}

// The picture of every third particle, and that of the others.
std::pair<Picture, Picture> glitterOf(CombatArt& art, Sparkle kind) {
    // The order of the pair matters, as hillUp() takes the first as the rare picture. Hp and Plain
    // share the yellow glow.
    if (kind == Sparkle::Cleanse) {
        return {art.picture("images/effect/light.png"), art.picture("images/effect/cross_02.png")};
    }
    return {art.picture(kCommonEffectSheet, "twinkle"),
            art.picture(kind == Sparkle::Mp ? "images/effect/glow1_blue.png"
                                            : "images/effect/glow1_yellow.png")};
}

}  // namespace

void showNumber(Unit& unit, StatChange change) {
    CombatEngine& engine = unit.engine();
    const bool isMana = change.type == Vital::Mp;
    // `p` counts losses as positive, so the sign is turned for display: a loss of 50 is passed on
    // as -50, and a gain comes out positive.
    const Canvas number = num(engine.layers().effects, -change.p, unit.position(), isMana);
    // The two growths add up: 1 for a plain hit, 1.5 when boosted, 2 when critical and 2.5 when
    // both.
    number->setScale(1 + (change.plus ? kBoostedNumberGrowth : 0) +
                     (change.cri ? kCriticalNumberGrowth : 0));

    // Lost MP sinks; all else rises.
    const float direction = isMana && change.p > 0 ? 1 : -1;
    // Negative y is up. With `attacknum` 1 an HP number ends 80 + 30 = 110 above the unit, and
    // with 3 it ends 80 + 90 = 170 above, so the numbers of one series don't cover each other.
    const Point to =
        unit.position() + Point{engine.random().real(-kNumberScatter, kNumberScatter),
                                direction * kNumberRise - kNumberPitch * unit.attacknum};
    // The first hit starts at once and the third after two staggers. `fc` belongs to the first
    // tween, so it runs when the number has risen and before it fades. The fade time is not
    // scaled, and stays the same at every battle speed.
    Timeline(engine.scope())
        .tween(number, {.x = to.x,
                        .y = to.y,
                        .time = engine.scaled(kNumberRiseTime),
                        .delay = engine.scaled(kNumberStagger) * (unit.attacknum - 1),
                        .ease = Ease::OutElastic,
                        .onComplete = std::move(change.fc)})
        .tween(number, {.y = to.y + direction * kNumberDrift,
                        .alpha = kFaintAlpha,
                        .time = kNumberFadeTime,
                        .removeAtEnd = true})
        .play();
}

// A `count` of 0 rises 130, 1 rises 180 and 2 rises 230. The bubble hangs in the top layer, so it
// stays put if the unit moves away.
void speechBubble(Unit& unit, TextId text, int count) {
    raiseBubble(unit.engine(), unit.engine().layers().top.group(unit.position()), text, 1,
                kBubbleRise + kBubblePitch * static_cast<float>(count));
}

// Unlike a speech bubble, the banner is a child of the unit's view and goes along with it.
void showCounterBanner(Unit& unit) {
    raiseBubble(unit.engine(), Canvas(unit.engine().game(), unit.view().addGroup()),
                text::battle::kCounterattack, kBannerScale, kBubbleRise);
}

void showMiss(Unit& unit, Action onRisen) {
    CombatEngine& engine = unit.engine();
    engine.scope().tween(
        engine.art().image(unit.view(), "images/icon/text_miss.png", {.at = kMissStart}),
        {.y = kMissEndY,
         .time = engine.scaled(kMissTime),
         .ease = Ease::OutElastic,
         .onComplete = std::move(onRisen),
         .removeAtEnd = true});
    // Called as soon as the tween is set up, without waiting for `onRisen`.
    unit.view().springBack();
}

// Other kinds of resistance draw nothing. Only the bubble needs `bubbleCount`, since the word for
// a miss has one fixed end height.
void showResistance(Unit& unit, Resistance resistance, int bubbleCount) {
    if (resistance == Resistance::Boss) {
        speechBubble(unit, text::battle::kResisted, bubbleCount);
    } else if (resistance == Resistance::Dodged) {
        showMiss(unit);
    }
}

void hillUp(Unit& unit, Sparkle kind) {
    showLightColumn(unit, kind);
    Random& random = unit.engine().random();
    const auto [rare, usual] = glitterOf(unit.engine().art(), kind);
    for (int i = 0; i < kGlitterCount; ++i) {
        // The picture is drawn by lot for each particle, so about 13 of the 40 are rare ones, not
        // exactly every third. Places are counted from the unit's position because the particles
        // go into a group of their own and not into its view. The wide range of `live` keeps the
        // glitter from going out all at once.
        unit.hitEffectGroup().emit(
            {.picture = random.between(1, 3) == 1 ? rare : usual,
             .look = {.at = unit.position() + Point{random.real(-50, 50), random.real(-10, 90)},
                      .scale = random.real(1, 1.7),
                      .tint = kind == Sparkle::Cleanse ? kCrossTint : kWhite,
                      .blend = Blend::Add},
             .angle = 270,
             .pw = random.real(0, 3),
             .live = random.real(10, 70),
             .rt = random.real(10, 15)});
    }
}

void showPoisonPuff(Unit& unit) {
    CombatEngine& engine = unit.engine();
    const Handle<Image> puff =
        engine.art().image(unit.view(), "images/effect/puff_green.png",
                           {.at = {0, kPoisonStartY}, .alpha = kFaintAlpha, .blend = Blend::Add});
    // One scaled time serves both halves. The puff climbs from y = 50 to 20 while it swells and
    // brightens, then to -10 while it fades at the size it has reached.
    const Millis time = engine.scaled(kPoisonTime);
    Timeline(engine.scope())
        .tween(puff, {.y = kPoisonStartY - kPoisonRise, .scale = 3, .alpha = 0.7F, .time = time})
        .tween(puff, {.y = kPoisonStartY - 2 * kPoisonRise,
                      .alpha = kFaintAlpha,
                      .time = time,
                      .removeAtEnd = true})
        .play();
}

void playVoice(Unit& unit, Cry cry) {
    // Takes are numbered from 1, and a new one is drawn for each cry.
    const int take = unit.engine().random().between(1, kVoiceTakes);
    unit.engine().ePlay(voiceOf(unit.data.s_sex, unit.data.s_job, cry, take));
}

// InQuint holds the growth back: halfway through the time only 1/32 of it is done, a scale of
// about 0.14, and the ring then bursts open to 1.5. `onEnd` runs after that.
void showTurnFlash(CombatEngine& engine, Group& fighter, Point at, Action onEnd) {
    const Look look{.at = at, .scale = 0.1, .alpha = 0.5, .blend = Blend::Add};
    engine.scope().tween(engine.art().image(fighter, "images/effect/effect_me_turn.png", look),
                         {.scale = 1.5F,
                          .alpha = kFaintAlpha,
                          .time = engine.scaled(kTurnFlashTime),
                          .ease = Ease::InQuint,
                          .onComplete = std::move(onEnd),
                          .removeAtEnd = true});
}

}  // namespace brimhold::combat
