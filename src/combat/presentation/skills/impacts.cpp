/*
 * Plays what is seen and heard when a skill reaches one target, and tells the battle through
 * `start` and `fc` when to apply the skill and when to go on. playImpact settles the sound and the
 * image number, finds the image's row in kImpacts and runs the Show method named there; images
 * without a row play a run of frames from kRuns. Most shows chain their steps on a Timeline in the
 * stage's scope and place the two callbacks among them, so moving a step can change when the
 * battle proceeds.
 */
#include <fmt/core.h>

#include "combat/presentation/presentation.h"
#include "combat/presentation/skills/skill_looks.h"
#include "combat/presentation/spray.h"
#include "combat/presentation/sprites.h"
#include "combat/rules/pets/pet_skill.h"
#include "engine/time/timeline.h"

namespace brimhold::combat {
namespace {

constexpr Shake kLightShake{.s = 4};
constexpr Shake kHeavyShake{.s = 8};

// A stamp is a picture that slams down on the target.
struct Stamp {
    // If both names are given, the file wins. For image 9 the plain stamp uses the frame "s_9_01".
    std::string_view file{};   // Or else a frame of the skill sheet:
    std::string_view frame{};  // by default the first of the image's own.
    Point at{0, -100};
    float from = 4;  // Scales.
    float to = 1;
    float hue = 0;
    float spin = 0;
    Ease ease = Ease::OutExpo;
};
constexpr Millis kStampTime = 500;

constexpr Stamp kPlainStamp{};
constexpr Stamp kCrossStamp{.file = picture::kCross, .at = {}, .to = 2, .hue = 150};
constexpr Stamp kArmourStamp{.file = picture::kMirrorArmour, .at = {0, -70}, .to = 0.5};
constexpr Stamp kShieldStamp{.file = picture::kShield, .at = {}, .from = 1, .to = 0.5};
constexpr Stamp kVeilStamp{.file = picture::kFairyVeil};
constexpr Stamp kTranscendStamp{.frame = "s_22_01", .hue = 160};
// 1440 degrees make four full turns while the stamp comes down.
constexpr Stamp kWheelStamp{.at = {}, .spin = 1440};
constexpr Stamp kOpenTrapStamp{.ease = Ease::OutElastic};

// Looks up the stamp's frame as it stands. The name made from the image number exists only in
// stamped, so a stamp from the sheet that has a hue must name its frame.
const SheetRef& turnedStamp(CombatArt& art, const Stamp& stamp) {
    const int frame = art.sheet(kSkillEffectSheet)->getFrameIndex(stamp.frame);
    return art.turnedFrames(kSkillEffectSheet, frame, 1, stamp.hue);
}

struct RunRow {
    Numbers numbers;  // Images.
    FrameRun run;
};

// The first row also serves every image that has none of its own.
constexpr RunRow kRuns[] = {
    {{2}, {kSkillEffectSheet, 65, 12}},
    {{3}, {kSkillEffectSheet, 82, 8}},
    {{5, 47}, {kSkillEffectSheet, 94, 8}},
    {{7, 44}, {kSkillEffectSheet, 103, 13}},
    {{11}, {kSkillEffectSheet, 2, 9}},
    {{12, 35}, {kSkillEffectSheet, 11, 4, 300}},
    {{351}, kForkRun},
    {{13}, {kSkillEffectSheet, 15, 8, 200}},
    {{18, 57}, {kSkillEffectSheet, 25, 7}},
    {{19}, {kSkillEffectSheet, 32, 11}},
    {{24}, {kSkillEffectSheet, 52, 9}},
    {{58}, {kSkillEffectSheet, 15, 8}},
};
constexpr Look kRunLook{.scale = 1.5, .blend = Blend::Add};
constexpr Look kLightningLook{.scale = 2, .blend = Blend::Add, .anchor = {0.5, 0.75}};
constexpr Millis kLightningAfterglow = 600;
constexpr FrameRun kShotRun{kCommonEffectSheet, 30, 4, 400};
constexpr FrameRun kTranscendRun{kCommonEffectSheet, 42, 10};
// Frames 65 to 76, the same as in the first row of kRuns, but with their hue turned.
constexpr FrameRun kSwampRun{.sheet = kSkillEffectSheet, .start = 65, .count = 12, .hue = 60};

constexpr Spray kFireSparks{
    .picture = picture::kSpark, .count = 20, .scale = {0, 0.8}, .pw = {20, 25.9}, .live = {10, 70}};
constexpr Spray kManaSparks{.picture = picture::kBlueSpark,
                            .count = 15,
                            .scale = {0, 0.8},
                            .pw = {0, 2.9},
                            .live = {40, 100}};

constexpr Millis kWheelFuse = 300;  // At every battle speed.
constexpr Millis kFlareTime = 100;
constexpr int kTwisterDiscs = 5;
constexpr int kPillarPuffs = 40;
constexpr Millis kPillarTick = 10;
constexpr Point kColumnFoot{0, 70};

struct Light {
    Color tint{};
    Blend blend = Blend::Add;
};
constexpr Light kHolyLight{};
// A tint this dark would hardly show if it were added to the background, so this light is blended
// normally.
constexpr Light kDarkLight{{0.1, 0.1, 0.1}, Blend::Normal};
constexpr Light kRedLight{{1, 0.1, 0.1}};

// The shows of all images. Each one calls `start` and `fc` once, in an order of its own.
struct Show : Impact {
    // A show is a local of playImpact and is gone when that returns, while its timelines run on.
    // What runs later therefore captures the stage and the target themselves, or a copy of the
    // show, but not `this`.
    SkillStage& stage;
    int image;

    void unseen() {
        start();
        fc();
    }

    void unseenEndFirst() {
        fc();
        start();
    }

    void faint() { steps().then(start).wait(scaled(100)).then(fc).play(); }

    template <const Stamp& Row>
    void stamp() {
        // Both callbacks wait until the stamp is down, and the end is reported before the skill is
        // applied.
        stamped(Row).then(fc).then(start).play();
    }

    void transcend() {
        // The skill is applied within this call, while the stamp is still coming down. fc waits
        // for the stamp, but not for the run of frames that the stamp sets off.
        stamped(kTranscendStamp)
            .then([&stage = stage, &target = target] {
                playRun(stage, target.view(), kTranscendRun, {.speed = stage.getSpeed()});
            })
            .then(fc)
            .play();
        start();
    }

    void trap() {
        // The closed jaws are made beforehand because the tween below needs their handle when the
        // timeline is built. They stay hidden until the open trap has been removed, or both would
        // be seen at once.
        const Handle<Image> jaws = stage.art().frame(target.view(), kSkillEffectSheet, "s_21_02",
                                                     {.at = kOpenTrapStamp.at, .scale = 0.1});
        jaws->visible = false;
        stamped(kOpenTrapStamp)
            .then([jaws] { jaws->visible = true; })
            .then(start)
            .then(shaking(kLightShake))
            .tween(
                jaws,
                {.scale = 1.3F, .time = scaled(200), .ease = Ease::OutElastic, .removeAtEnd = true})
            .then(fc)
            .play();
    }

    void flameWheel() {
        // Before scaling, the stamp takes 500 ms and the fuse 300, so the skill is applied at 800
        // ms and fc follows at 900, when the fire has swollen. The fuse is not scaled, so a faster
        // battle shortens only the rest.
        stamped(kWheelStamp)
            .wait(kWheelFuse)
            .then(start)
            .then([&stage = stage] { stage.ePlay("Hand_firebomb"); })
            .then(shaking(kHeavyShake))
            .then(spraying(kFireSparks))
            .await(flaring())
            .then(fc)
            .play();
    }

    void fireBurst() {
        // fc comes before the sparks, so nothing waits for them.
        steps()
            .then(start)
            .then(shaking(kLightShake))
            .await(flaring())
            .then(fc)
            .then(spraying(kFireSparks))
            .play();
    }

    void frames() {
        // The skill is applied at once, and fc comes with the end of the run.
        playFrames(kRunLook, fc);
        start();
    }

    // Draws nothing but keeps the rhythm of a run: kRuns->run is the first row, whose time is the
    // wait between the two callbacks.
    void unseenFrames() { steps().then(start).wait(scaled(kRuns->run.time)).then(fc).play(); }

    void swampFrames() {
        playRun(stage, target.view(), kSwampRun, {kRunLook, stage.getSpeed(), fc});
        start();
    }

    void framesThenBlow() {
        // Both callbacks are due only when the run ends, so the lambda takes a copy of the whole
        // show. It is mutable because unseen is not const.
        playFrames(kRunLook, [show = *this]() mutable { show.unseen(); });
    }

    void lightning() {
        stage.shake(kHeavyShake);
        playFrames(kLightningLook, fc, kLightningAfterglow);
        start();
    }

    void shot() {
        // The battle does not wait for this run: both callbacks are made before shot returns.
        const Handle<Image> sprite =
            playRun(stage, target.view(), kShotRun,
                    {.look = {.scale = 2.5, .rotation = 45}, .speed = stage.getSpeed()});
        sprite->x = 1.25F * sprite->width();
        unseenEndFirst();
    }

    void lineFlash() {
        // The line starts at a scale of 15 by 0.1 and ends at 0.1 by 2.6, so it shrinks along one
        // axis while it shoots out along the other.
        steps()
            .then(start)
            .tween(inTarget("images/effect/effect_line.png", {.scale = {15, 0.1}, .rotation = 90}),
                   {.xScale = 0.1F,
                    .yScale = 2.6F,
                    .time = scaled(180),
                    .ease = curves().lineFlash,
                    .removeAtEnd = true})
            .then(fc)
            .play();
    }

    template <const Spray& Row>
    void sparks() {
        spraying(Row)();
        unseen();
    }

    void firePillar() { pillar({picture::kFirePuff}); }
    void manaPillar() { pillar(stage.looks().manaBlast); }

    // Alpha is the opacity at the start. With 0 the puff stays unseen while it swells to 3, yet
    // the callbacks keep their times: start at once, and fc after 100 + 300 ms before scaling.
    template <int Alpha>
    void dustCloud() {
        const Handle<Image> puff =
            inTarget(picture::kBrownPuff, {.scale = 0.3, .alpha = Alpha, .blend = Blend::Add});
        steps()
            .then(start)
            .tween(puff, {.scale = 3, .time = scaled(100)})
            .tween(puff,
                   {.scale = 5, .alpha = kFaintAlpha, .time = scaled(300), .removeAtEnd = true})
            .then(fc)
            .play();
    }

    void twisterColumn() {
        // The column travels from the caster's side to the target, so it hangs in the top layer
        // and not in the target's view. The target's position is read once, when the tween is set
        // up.
        const Handle<Group> column = stage.topLayer().addGroup(from);
        column->yScale = 0.5F;
        const Millis time = scaled(700);
        for (int j = 1; j <= kTwisterDiscs; ++j) {
            // The first disc lies at y -60 with scale 1.5, the fifth at y 100 with scale 0.64,
            // which makes a funnel that is wide at the top. Each lower disc also spins faster, and
            // its whole rotation is the turn per frame times the number of frames in the journey.
            const Look look{.at = {0, -100 + 40 * j}, .scale = 4.5 / (j + 2), .alpha = 0.7};
            const double turnPerFrame = 10 * j * stage.getSpeed();
            stage.scope().tween(stage.art().image(*column, picture::kTwister, look),
                                {.rotation = turnPerFrame * time / kStepTime, .time = time});
        }
        steps()
            .tween(column, {.x = target.position().x,
                            .y = target.position().y,
                            .time = time,
                            .ease = curves().twisterColumn,
                            .removeAtEnd = true})
            .then(fc)
            .then(start)
            .play();
    }

    template <const Light& Row>
    void lightColumn() {
        // Both pictures hang in one group, so tint and blend are set once and one remove clears
        // them. Before scaling, fc comes after 400 ms, and the light takes 700 more to fade
        // without holding up the battle.
        const Handle<Group> light = target.view().addGroup(kColumnFoot);
        light->tint = Row.tint;
        light->blend = Row.blend;
        CombatArt& art = stage.art();
        const Handle<Image> glow =
            art.image(*light, "images/effect/effect_light_01.png", {.alpha = 0});
        const Handle<Image> column = art.image(*light, "images/effect/effect_light_04.png",
                                               {.scale = {1, 0.1}, .anchor = {0.5, 0.9}});
        steps()
            .then(start)
            .tween(glow, {.alpha = 1, .time = scaled(200)})
            .tween(column, {.yScale = 5, .time = scaled(200), .ease = curves().lightColumn})
            .then(fc)
            .tween(column, {.xScale = 0.1F, .alpha = kFaintAlpha, .time = scaled(500)})
            .tween(glow, {.alpha = 0, .time = scaled(200)})
            .then([light] { light->remove(); })
            .play();
    }

private:
    Timeline steps() const { return Timeline(stage.scope()); }
    Millis scaled(Millis time) const { return stage.scaled(time); }
    const SkillCurves& curves() const { return stage.looks().curves; }

    Handle<Image> inTarget(std::string_view path, const Look& look) const {
        return stage.art().image(target.view(), path, look);
    }

    Action shaking(Shake shake) const {
        return [&stage = stage, shake] { stage.shake(shake); };
    }

    // Keeps a reference to the row, which must therefore be a constant at namespace scope, as
    // those passed here are; a local Spray would be gone when the action runs.
    Action spraying(const Spray& row) const {
        return [&stage = stage, &target = target, &row] {
            spray(stage, row, target.hitEffectGroup(), target.position());
        };
    }

    // A show that begins with the stamp.
    Timeline stamped(const Stamp& row) const {
        const Look look{.at = row.at, .scale = row.from};
        const std::string frame =
            row.frame.empty() ? fmt::format("s_{}_01", image) : std::string(row.frame);
        const Handle<Image> print =
            row.file.empty() ? stage.art().frame(target.view(), kSkillEffectSheet, frame, look)
                             : inTarget(row.file, look);
        // Frames of the sheet take a hue from sheets turned beforehand, which impactSheets can
        // prepare. A stamp with its own file, such as the cross, has its hue set on the image
        // instead.
        if (row.file.empty() && row.hue != 0) {
            print->setFrame(turnedStamp(stage.art(), row), 1);
        } else {
            print->setHueRotation(row.hue);
        }
        // The stamp is only the first step: the caller adds its own and has to call play.
        return steps().tween(print, {.scale = row.to,
                                     .rotation = row.spin,
                                     .time = scaled(kStampTime),
                                     .ease = row.ease,
                                     .removeAtEnd = true});
    }

    Handle<Image> playFrames(const Look& look, Action onEnd, Millis afterglow = 0) const {
        // Image 7 gets frames 103 to 115; image 32, which has no row, would get 65 to 76 from the
        // first one.
        const RunRow* row = rowFor(kRuns, image);
        return playRun(stage, target.view(), (row ? row : kRuns)->run,
                       {look, stage.getSpeed(), std::move(onEnd), afterglow});
    }

    // The show goes on when the fire has swollen, while it still flies apart.
    Timeline::Step flaring() const {
        // As an awaited step it has to call `done`, or the steps after it, fc among them, would
        // not come. It does so after the first tween, at scale 6, and its own timeline then blows
        // the fire up to 20 and removes it.
        return [&stage = stage, &target = target](Action done) {
            const Handle<Image> fire =
                stage.art().image(target.view(), picture::kFirePuff, {.blend = Blend::Add});
            const Millis time = stage.scaled(kFlareTime);
            Timeline(stage.scope())
                .tween(fire, {.scale = 6, .time = time})
                .then(std::move(done))
                .tween(fire, {.scale = 20, .alpha = kFaintAlpha, .time = time, .removeAtEnd = true})
                .play();
        };
    }

    void pillar(Puff puff) {
        stage.ePlay("All_firing");
        // The 40 puffs are spread over about 400 ms before scaling, but unseen makes both
        // callbacks right away. The puff is copied into the action, while the target is used by
        // reference at each tick.
        const auto raise = [&stage = stage, &target = target, puff] {
            raisePuff(stage, target, puff);
        };
        stage.scope().every(scaled(kPillarTick), raise, kPillarPuffs);
        unseen();
    }

    // Static because it runs after the show is gone. It reads the target's position anew for each
    // puff, so the pillar follows a target that moves, and each puff gives a small shake of its
    // own.
    static void raisePuff(SkillStage& stage, Actor& target, Puff puff) {
        Random& random = stage.random();
        const Look look{.at = target.position() + Point{random.real(-25, 25), 50},
                        .scale = random.real(1, 4),
                        .blend = Blend::Add};
        const Handle<Image> image = stage.art().image(stage.topLayer(), puff.picture, look);
        image->setHueRotation(puff.hue);
        stage.scope().tween(image, {.y = look.at.y - random.real(250, 500),
                                    .scale = 3 * look.scale.x,
                                    .alpha = kFaintAlpha,
                                    .time = stage.scaled(300),
                                    .removeAtEnd = true});
        stage.shake({.t = target.team(), .s = 3});
    }
};

struct ImpactRow {
    Numbers numbers;  // Images.
    void (Show::*play)();
    // A heal brings its own glitter instead of some shows.
    bool hiddenByHeal = false;
};

// Image 7 has no row in kImpacts, so it comes here and plays its frames from kRuns. If its skill
// is a heal, playImpact picks unseen instead, and both callbacks run at once.
constexpr ImpactRow kFrames{.numbers = {}, .play = &Show::frames, .hiddenByHeal = true};

// Every other image has those frames.
constexpr ImpactRow kImpacts[] = {
    {{1, 9, 15, 17, 22, 23, 28, 36, 41, 43, 45}, &Show::stamp<kPlainStamp>},
    {{60}, &Show::stamp<kCrossStamp>},
    {{49}, &Show::stamp<kArmourStamp>},
    {{50}, &Show::stamp<kShieldStamp>},
    {{53, 1011}, &Show::stamp<kVeilStamp>},
    {{56}, &Show::transcend},
    {{21}, &Show::trap},
    {{26}, &Show::flameWheel},
    {{25}, &Show::fireBurst},
    {{57, 58}, &Show::framesThenBlow},
    {{51}, &Show::swampFrames, true},
    {{32}, &Show::unseenFrames, true},
    {{12, 35}, &Show::lightning},
    {{136}, &Show::shot},
    {{135}, &Show::unseenEndFirst},
    {{29, 203}, &Show::unseen},
    {{10}, &Show::faint},
    {{52}, &Show::twisterColumn},
    {{14}, &Show::lineFlash},
    {{19}, &Show::firePillar},
    {{54}, &Show::manaPillar},
    {{34}, &Show::sparks<kManaSparks>},
    {{42}, &Show::sparks<kSparkleRing>},
    {{39, 480000}, &Show::dustCloud<1>},
    {{48000, 570000, 580000}, &Show::dustCloud<0>},
    {{61}, &Show::lightColumn<kHolyLight>, true},
    {{59}, &Show::lightColumn<kDarkLight>, true},
    {{62}, &Show::lightColumn<kRedLight>, true},
};

}  // namespace

// The turned frames have to be asked for with the same sheet, frames and hue as the shows use. A
// new stamp from the sheet or a new run with a hue needs its entry here, or it is left to be
// turned during the battle.
std::vector<SheetRef> impactSheets(CombatArt& art) {
    return {art.sheet(kSkillEffectSheet), art.sheet(kCommonEffectSheet),
            turnedStamp(art, kTranscendStamp),
            art.turnedFrames(kSwampRun.sheet, kSwampRun.start, kSwampRun.count, kSwampRun.hue)};
}

void playImpact(SkillStage& stage, Impact impact) {
    // This runs for each target that a skill reaches, so a skill listed in soundOnce is left
    // silent here; otherwise its sound would be repeated with every target.
    if (!stage.looks().soundOnce.has(impact.skill.s_skill)) {
        playSkillSound(stage, impact.skill.s_skill);
    }
    const int image = borrowedImage(impact.skill.s_skill, impact.skill.s_skill_img);
    const ImpactRow* found = rowFor(kImpacts, image);
    const ImpactRow& row = found ? *found : kFrames;
    // Read before the impact is moved into the show below, as the image number is; afterwards
    // `impact` should no longer be used.
    const bool heals = impact.skill.category == category::kHeal;
    Show show{std::move(impact), stage, image};
    (show.*(heals && row.hiddenByHeal ? &Show::unseen : row.play))();
}

}  // namespace brimhold::combat
