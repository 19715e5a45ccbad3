// An orb that gathers lightning above the field, and then sends it crackling over the ground.
#include <cmath>

#include "combat/combat_engine.h"
#include "combat/presentation/golem_skill.h"
#include "combat/presentation/spray.h"
#include "engine/screen.h"

namespace brimhold::combat {
namespace {

// Relative to this node, whose x is the middle of the content.
constexpr Point kOrbPlace{0, 300};
constexpr float kOrbScale = 1.2F;
constexpr Color kOrbTint{0.6, 0.6, 0};
constexpr float kSparkHue = 180;

constexpr std::string_view kMote = "images/effect/glow3_white.png";
constexpr std::string_view kForks[] = {"s_35_03", "s_35_04"};
constexpr std::size_t kBoltPool = 10;
// Dots live up to 60 time units and come at least 3 apart, so about 20 fly at once. Streaks come
// at least 2 apart, which makes about 30. Both fit into the pool.
constexpr std::size_t kMotePool = 50;
constexpr double kDotGap = 3;
constexpr double kStreakGap = 2;
// How far from the middle they appear, in widths of the orb.
constexpr double kMoteReach = 0.6;
constexpr double kBoltReach = 0.7;

constexpr float kFloorGlowY = 420;
constexpr Color kFloorGlowTint{0.9, 0.9, 0.3};
// Both the size of the pool and the number of sparks in a wave, so an empty pool takes a whole
// wave.
constexpr int kFloorSparks = 50;
constexpr Range kFloorX{0, 900};
constexpr Range kFloorY{280, 580};

// The orb grows with the charge, shrinks with the release and, once gone, sets off a wave of
// sparks on the floor. The base class reports the phases through the overrides, which only set
// sizes and the glow. Particles are made in crackle() and lightWave(), and stepParts() moves them.
// The floor parts exist only after setfloorgroup(), so each use of them checks first.
class LightningStorm : public GolemSkill {
public:
    explicit LightningStorm(CombatEngine& engine)
        : GolemSkill(engine), random_(engine.random()), orb_(addGroup(kOrbPlace)) {
        x = kContentCenter.x;
        // The bolts and motes set no blend of their own and take over that of the group they are
        // drawn in.
        orb_->blend = Blend::Add;
        circle_ = engine.art().image(*orb_, "images/effect/hit_circle.png", {.tint = kOrbTint});
        for (Handle<Image>& spark : sparks_) {
            spark = engine.art().image(*orb_, "images/effect/spark_10.png");
            spark->setHueRotation(kSparkHue);
        }
        // Each group draws from its own fork of the engine's source for looks.
        bolts_ = orb_->add<ParticleGroup>(random_.fork(), kBoltPool);
        dots_ = orb_->add<ParticleGroup>(random_.fork(), kMotePool);
        streaks_ = orb_->add<ParticleGroup>(random_.fork(), kMotePool);
        // Hides the orb until the charge begins. It needs circle_, so it comes after the images.
        setSizeFactor(0);
    }

    void setfloorgroup(Group& floor) override {
        floorGlow_ = engine_.art().image(
            floor, "images/effect/hit_effect_2.png",
            {.at = {x, kFloorGlowY}, .alpha = 0, .tint = kFloorGlowTint, .blend = Blend::Add});
        floorSparks_ = floor.add<ParticleGroup>(random_.fork(), kFloorSparks);
    }

private:
    void beginCharge(double /*length*/) override { setSizeFactor(1); }

    void showCharge(float progress) override {
        // The random part makes the orb flicker: at progress 0.5 the factor lies between 0.5 and
        // 0.7, and the circle's scale between 0.6 and 0.84.
        setSizeFactor(progress + random_.real(0, 0.2));
        if (floorGlow_) {
            // The mean of progress and chance: at 0.5 the alpha lies between 0.25 and 0.75. The
            // width follows it, and half of that as height makes the glow lie flat on the ground.
            floorGlow_->alpha = (progress + static_cast<float>(random_.unit())) / 2;
            floorGlow_->xScale = (progress + floorGlow_->alpha) / 2;
            floorGlow_->yScale = floorGlow_->xScale / 2;
        }
    }

    void beginRelease(double /*length*/) override {
        if (floorGlow_) {
            floorGlow_->alpha = 0;
        }
    }

    void showRelease(float progress) override { setSizeFactor(1 - progress); }

    void endRelease() override {
        // Hides the orb, which stops crackle() from making more, before the wave starts on the
        // floor.
        setSizeFactor(0);
        lightWave();
    }

    void stepParts() override {
        if (orb_->visible) {
            crackle();
        }
        // The groups step even when the orb is hidden, or the floor sparks, which start just then,
        // would stand still and stay.
        for (const Handle<ParticleGroup>& group : {dots_, streaks_, bolts_, floorSparks_}) {
            if (group) {
                group->step();
            }
        }
    }

    void setSizeFactor(double factor) {
        orb_->visible = factor > 0;
        circle_->setScale(kOrbScale * static_cast<float>(factor));
    }

    void crackle() {
        circle_->alpha = static_cast<float>(random_.unit());
        sparks_.front()->rotation = static_cast<float>(36 * random_.between(0, 10));
        sparks_.back()->rotation = static_cast<float>(50 * random_.between(0, 7));
        // One fork a frame. With speed 0 it stays where it appears, and a full pool drops the new
        // one.
        bolts_->emit(inward(fork(), kBoltReach, random_.real(0.1, 0.5), 0, {5, 10}));

        const Picture& mote = engine_.art().picture(kMote);
        if (isDue(dotClock_, kDotGap)) {
            dots_->emit(inward(mote, kMoteReach, random_.real(0.5, 1), 1, {30, 60}));
        }
        if (isDue(streakClock_, kStreakGap)) {
            Particle streak = inward(mote, kMoteReach, 1, {1, 3}, {30, 60});
            // Replaces the scale of 1 given above: 3 to 4 pixels wide, and 1.5 to 9 times as long
            // as the mote is high.
            streak.resize({random_.real(3, 4), 1.5 * mote->height() * random_.real(1, 6)});
            streaks_->emit(std::move(streak));
        }
    }

    // Fires at most once a call and drops what went beyond the gap. With a gap of 3 and a dt() of
    // 1.4 the clock reads 1.4, 2.8 and 4.2, so it fires on the third call.
    bool isDue(double& clock, double gap) const {
        clock += dt();
        if (clock < gap) {
            return false;
        }
        clock = 0;
        return true;
    }

    const Picture& fork() { return engine_.art().picture(kSkillEffectSheet, random_.pick(kForks)); }

    // A particle somewhere about the orb, whose upright picture lies along its way to the middle.
    Particle inward(const Picture& picture, double reach, double scale, Range speed, Range life) {
        const double far = reach * circle_->bounds().width();
        const Point at{random_.real(-far, far), random_.real(-far, far)};
        // The direction from the particle back to the origin, which is the orb's middle. From {0,
        // -100}, straight above, it is 90, which is down, and the picture is turned by 180.
        const double angle = degrees(std::atan2(-at.y, -at.x));
        return {.picture = picture,
                .look = {.at = at, .scale = scale, .rotation = angle + 90},
                .angle = angle,
                .pw = speed.draw(random_),
                .live = life.draw(random_),
                .update = [this](Particle& part) {
                    // Replaces the group's own step, so that flight and life go by dt() and not by
                    // frames.
                    part.look.at = part.look.at + polar(part.angle, part.pw * dt());
                    part.look.alpha = part.lifeLeft();
                    part.live -= dt();
                }};
    }

    void lightWave() {
        // Without a floor group the loop ends before its first round.
        for (int i = 0; floorSparks_ && i < kFloorSparks; ++i) {
            floorSparks_->emit({.picture = fork(),
                                .look = {.at = {kFloorX.draw(random_), kFloorY.draw(random_)},
                                         .rotation = 90,
                                         .blend = Blend::Add},
                                .live = random_.real(20, 30),
                                .update = [this](Particle& spark) {
                                    // The sparks lie still and only flicker. The cosine takes the
                                    // remaining life as radians, so alpha swings between 0 and
                                    // 0.4, about three to five times in a life of 20 to 30.
                                    spark.look.alpha = 0.2 + 0.2 * std::cos(spark.live);
                                    spark.live -= dt();
                                }});
        }
    }

    // Shared with the engine, so each draw here moves the engine's sequence on.
    Random& random_;
    Handle<Group> orb_;
    Handle<Image> circle_;
    std::array<Handle<Image>, 2> sparks_;
    Handle<ParticleGroup> bolts_;
    Handle<ParticleGroup> dots_;
    Handle<ParticleGroup> streaks_;
    Handle<Image> floorGlow_;
    Handle<ParticleGroup> floorSparks_;
    // Time units since the last dot and the last streak. They stand still while the orb is hidden.
    double dotClock_ = 0;
    double streakClock_ = 0;
};

}  // namespace

Handle<GolemSkill> getLightning(CombatEngine& engine, Group& parent) {
    return parent.add<LightningStorm>(engine);
}

}  // namespace brimhold::combat
