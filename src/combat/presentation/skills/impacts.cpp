#include "combat/presentation/skills/impacts.h"

#include <fmt/core.h>

#include "combat/presentation/skills/skill_looks.h"
#include "combat/presentation/skills/skill_sounds.h"
#include "combat/presentation/spray.h"
#include "combat/presentation/sprites.h"
#include "engine/time/timeline.h"

namespace brimhold::combat {
namespace {

// Pet skills that borrow the image of another skill.
constexpr std::pair<int, int> kBorrowedImages[] = {{1001, 23}, {1005, 10}, {1006, 5},
                                                   {1007, 3},  {1008, 11}, {1010, 201}};

constexpr Shake kLightShake{.s = 4};
constexpr Shake kHeavyShake{.s = 8};

// A stamp is a picture that slams down on the target.
struct Stamp {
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
constexpr Stamp kWheelStamp{.at = {}, .spin = 1440};
constexpr Stamp kOpenTrapStamp{.ease = Ease::OutElastic};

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
constexpr Color kDarkLight{0.1, 0.1, 0.1};
constexpr Color kRedLight{1, 0.1, 0.1};

// The shows of all images. Each one calls `start` and `fc` once, in an order of its own.
class Show {
public:
    Show(SkillStage& stage, Impact impact, int image)
        : stage_(stage),
          target_(impact.target),
          image_(image),
          from_(impact.from),
          heals_(impact.skill.category == category::kHeal),
          start_(std::move(impact.start)),
          fc_(std::move(impact.fc)) {}

    void unseen() {
        start_();
        fc_();
    }

    void unseenEndFirst() {
        fc_();
        start_();
    }

    void faint() { steps().then(start_).wait(scaled(100)).then(fc_).play(); }

    template <const Stamp& Row>
    void stamp() {
        stamped(Row).then(fc_).then(start_).play();
    }

    void transcend() {
        stamped(kTranscendStamp)
            .then([&stage = stage_, &target = target_] {
                playRun(stage, target.view(), kTranscendRun, {.speed = stage.getSpeed()});
            })
            .then(fc_)
            .play();
        start_();
    }

    void trap() {
        const Handle<Image> jaws = stage_.art().frame(target_.view(), kSkillEffectSheet, "s_21_02",
                                                      {.at = kOpenTrapStamp.at, .scale = 0.1});
        jaws->visible = false;
        stamped(kOpenTrapStamp)
            .then([jaws] { jaws->visible = true; })
            .then(start_)
            .then(shaking(kLightShake))
            .tween(
                jaws,
                {.scale = 1.3F, .time = scaled(200), .ease = Ease::OutElastic, .removeAtEnd = true})
            .then(fc_)
            .play();
    }

    void flameWheel() {
        stamped(kWheelStamp)
            .wait(kWheelFuse)
            .then(start_)
            .then([&stage = stage_] { stage.ePlay("Hand_firebomb"); })
            .then(shaking(kHeavyShake))
            .then(spraying(kFireSparks))
            .await(flaring())
            .then(fc_)
            .play();
    }

    void fireBurst() {
        steps()
            .then(start_)
            .then(shaking(kLightShake))
            .await(flaring())
            .then(fc_)
            .then(spraying(kFireSparks))
            .play();
    }

    // A heal brings its own glitter, so it shows no run of frames.
    void frames() {
        if (heals_) {
            unseen();
        } else {
            playFrames(kRunLook, fc_);
            start_();
        }
    }

    void unseenFrames() {
        if (heals_) {
            unseen();
        } else {
            steps().then(start_).wait(scaled(kRuns->run.time)).then(fc_).play();
        }
    }

    void swampFrames() {
        if (heals_) {
            unseen();
        } else {
            playRun(stage_, target_.view(), kSwampRun, {kRunLook, stage_.getSpeed(), fc_});
            start_();
        }
    }

    void framesThenBlow() {
        playFrames(kRunLook, [show = *this]() mutable { show.unseen(); });
    }

    void lightning() {
        stage_.shake(kHeavyShake);
        playFrames(kLightningLook, fc_, kLightningAfterglow);
        start_();
    }

    void shot() {
        const Handle<Image> sprite =
            playRun(stage_, target_.view(), kShotRun,
                    {.look = {.scale = 2.5, .rotation = 45}, .speed = stage_.getSpeed()});
        sprite->x = 1.25F * sprite->width();
        unseenEndFirst();
    }

    void lineFlash() {
        steps()
            .then(start_)
            .tween(inTarget("images/effect/effect_line.png", {.scale = {15, 0.1}, .rotation = 90}),
                   {.xScale = 0.1F,
                    .yScale = 2.6F,
                    .time = scaled(180),
                    .ease = curves().lineFlash,
                    .removeAtEnd = true})
            .then(fc_)
            .play();
    }

    template <const Spray& Row>
    void sparks() {
        spraying(Row)();
        unseen();
    }

    void firePillar() { pillar({picture::kFirePuff}); }
    void manaPillar() { pillar(stage_.looks().manaBlast); }

    void dustCloud() { dustFrom(1); }
    void faintDustCloud() { dustFrom(0); }

    void twisterColumn() {
        const Handle<Group> column = stage_.topLayer().addGroup(from_);
        column->yScale = 0.5F;
        const Millis time = scaled(700);
        for (int j = 1; j <= kTwisterDiscs; ++j) {
            const Look look{.at = {0, -100 + 40 * j}, .scale = 4.5 / (j + 2), .alpha = 0.7};
            const double turnPerFrame = 10 * j * stage_.getSpeed();
            stage_.scope().tween(stage_.art().image(*column, picture::kTwister, look),
                                 {.rotation = turnPerFrame * time / kStepTime, .time = time});
        }
        steps()
            .tween(column, {.x = target_.position().x,
                            .y = target_.position().y,
                            .time = time,
                            .ease = curves().twisterColumn,
                            .removeAtEnd = true})
            .then(fc_)
            .then(start_)
            .play();
    }

    void holyColumn() { lightColumn(kWhite, Blend::Add); }
    void darkColumn() { lightColumn(kDarkLight, Blend::Normal); }
    void redColumn() { lightColumn(kRedLight, Blend::Add); }

private:
    Timeline steps() const { return Timeline(stage_.scope()); }
    Millis scaled(Millis time) const { return stage_.scaled(time); }
    const SkillCurves& curves() const { return stage_.looks().curves; }

    Handle<Image> inTarget(std::string_view path, const Look& look) const {
        return stage_.art().image(target_.view(), path, look);
    }

    Action shaking(Shake shake) const {
        return [&stage = stage_, shake] { stage.shake(shake); };
    }

    Action spraying(const Spray& row) const {
        return [&stage = stage_, &target = target_, &row] {
            spray(stage, row, target.hitEffectGroup(), target.position());
        };
    }

    // A show that begins with the stamp.
    Timeline stamped(const Stamp& row) const {
        const Look look{.at = row.at, .scale = row.from};
        const std::string frame =
            row.frame.empty() ? fmt::format("s_{}_01", image_) : std::string(row.frame);
        const Handle<Image> image =
            row.file.empty() ? stage_.art().frame(target_.view(), kSkillEffectSheet, frame, look)
                             : inTarget(row.file, look);
        if (row.file.empty() && row.hue != 0) {
            image->setFrame(turnedStamp(stage_.art(), row), 1);
        } else {
            image->setHueRotation(row.hue);
        }
        return steps().tween(image, {.scale = row.to,
                                     .rotation = row.spin,
                                     .time = scaled(kStampTime),
                                     .ease = row.ease,
                                     .removeAtEnd = true});
    }

    Handle<Image> playFrames(const Look& look, Action onEnd, Millis afterglow = 0) const {
        const RunRow* row = rowFor(kRuns, image_);
        return playRun(stage_, target_.view(), (row ? row : kRuns)->run,
                       {look, stage_.getSpeed(), std::move(onEnd), afterglow});
    }

    // The show goes on when the fire has swollen, while it still flies apart.
    Timeline::Step flaring() const {
        return [&stage = stage_, &target = target_](Action done) {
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
        stage_.ePlay("All_firing");
        const auto raise = [&stage = stage_, &target = target_, puff] {
            raisePuff(stage, target, puff);
        };
        stage_.scope().every(scaled(kPillarTick), raise, kPillarPuffs);
        unseen();
    }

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

    void dustFrom(double alpha) {
        const Handle<Image> puff =
            inTarget(picture::kBrownPuff, {.scale = 0.3, .alpha = alpha, .blend = Blend::Add});
        steps()
            .then(start_)
            .tween(puff, {.scale = 3, .time = scaled(100)})
            .tween(puff,
                   {.scale = 5, .alpha = kFaintAlpha, .time = scaled(300), .removeAtEnd = true})
            .then(fc_)
            .play();
    }

    void lightColumn(Color tint, Blend blend) {
        if (heals_) {
            unseen();
            return;
        }
        const Handle<Group> light = target_.view().addGroup(kColumnFoot);
        light->tint = tint;
        light->blend = blend;
        CombatArt& art = stage_.art();
        const Handle<Image> glow =
            art.image(*light, "images/effect/effect_light_01.png", {.alpha = 0});
        const Handle<Image> column = art.image(*light, "images/effect/effect_light_04.png",
                                               {.scale = {1, 0.1}, .anchor = {0.5, 0.9}});
        steps()
            .then(start_)
            .tween(glow, {.alpha = 1, .time = scaled(200)})
            .tween(column, {.yScale = 5, .time = scaled(200), .ease = curves().lightColumn})
            .then(fc_)
            .tween(column, {.xScale = 0.1F, .alpha = kFaintAlpha, .time = scaled(500)})
            .tween(glow, {.alpha = 0, .time = scaled(200)})
            .then([light] { light->remove(); })
            .play();
    }

    SkillStage& stage_;
    Actor& target_;
    int image_;
    Point from_;
    bool heals_;
    Action start_;
    Action fc_;
};

struct ImpactRow {
    Numbers numbers;  // Images.
    void (Show::*play)();
};

// Every other image plays a run of frames.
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
    {{51}, &Show::swampFrames},
    {{32}, &Show::unseenFrames},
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
    {{39, 480000}, &Show::dustCloud},
    {{48000, 570000, 580000}, &Show::faintDustCloud},
    {{61}, &Show::holyColumn},
    {{59}, &Show::darkColumn},
    {{62}, &Show::redColumn},
};

int effectiveImage(const SkillLook& skill) {
    for (const auto& [s_skill, image] : kBorrowedImages) {
        if (s_skill == skill.s_skill) {
            return image;
        }
    }
    return skill.s_skill_img;
}

}  // namespace

std::vector<SheetRef> impactSheets(CombatArt& art) {
    return {art.sheet(kSkillEffectSheet), art.sheet(kCommonEffectSheet),
            turnedStamp(art, kTranscendStamp),
            art.turnedFrames(kSwampRun.sheet, kSwampRun.start, kSwampRun.count, kSwampRun.hue)};
}

void playImpact(SkillStage& stage, Impact impact) {
    if (!stage.looks().soundOnce.has(impact.skill.s_skill)) {
        playSkillSound(stage, impact.skill.s_skill);
    }
    const int image = effectiveImage(impact.skill);
    const ImpactRow* row = rowFor(kImpacts, image);
    Show show(stage, std::move(impact), image);
    (show.*(row ? row->play : &Show::frames))();
}

}  // namespace brimhold::combat
