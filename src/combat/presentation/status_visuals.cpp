/*
 * Animates the pictures and particles that mark a status effect on a unit. The effect's image
 * number picks a row of a constant table, and the row names the pictures and the one move that an
 * aura runs; a taunt may replace the row, and a stun may add stars. Building an aura already runs
 * its first step, and each step runs the move, the stars and the particles before it advances the
 * counters that time them. Loose particles go into the aura's own group, except for the ring
 * sparks, which go to the stage's floor.
 */
#include "combat/presentation/status_visuals.h"

#include <fmt/core.h>

#include <cmath>
#include <numbers>

#include "combat/presentation/look_stage.h"
#include "combat/presentation/look_table.h"
#include "combat/presentation/spray.h"

namespace brimhold::combat {
namespace {

// All times here are frames: the battle speed does not matter to these looks.

constexpr Point kGround{0, 70};
constexpr float kGroundFlattening = 0.4F;
constexpr float kTauntHue = 240;

constexpr std::string_view kStar = "images/effect/skill/s_10_1.png";
constexpr Look kStarLook{.scale = 0.5};
constexpr Look kGlowing{.blend = Blend::Add};

constexpr int kRingSparks = 6;
constexpr double kRingSparkSize = 30;
constexpr double kRingSparkLife = 150;
constexpr Color kRingSparkColor{0.5, 0, 0.5};

constexpr Size kBeamSize{30, 120};
constexpr int kBeamGap = 20;
constexpr Color kRedBeam{1, 0, 0};

constexpr int kDriftGap = 20;
constexpr std::string_view kRainbowSparks[] = {picture::kBlueSpark, "images/effect/spark_cyan.png",
                                               "images/effect/spark_green.png",
                                               "images/effect/spark_purple.png", picture::kSpark};

// Up is 270 degrees, so the angles from 190 to 320 all head upwards, some of them well to the
// side.
constexpr Spray bubble(std::string_view picture) {
    return {.picture = picture,
            .scale = {0.3, 1},
            .angle = {190, 320},
            .x = {-49, 50},
            .y = {-9, 90},
            .pw = {0.3, 0.8},
            .live = {90, 170},
            .angleC = Drift::Wobble};
}
constexpr Spray kGreenBubble = bubble("images/effect/poison.png");
constexpr Spray kPurpleBubble = bubble("images/effect/poison2.png");
constexpr Spray kHealingSpark{.picture = picture::kYellowSparkle,
                              .scale = {0, 0.9},
                              .angle = kUpwards,
                              .x = {-50, 50},
                              .y = {0, 100},
                              .pw = {0, 1.9},
                              .live = {90, 170},
                              .angleC = Drift::Wobble};
constexpr Spray kRainbowSpark{.picture = picture::kSpark,
                              .scale = {0.5, 1.4},
                              .angle = kUpwards,
                              .x = {-150, 150},
                              .y = {10, 80},
                              .pw = {0.5, 1.4},
                              .live = {100, 180},
                              .angleC = Drift::Wobble};

constexpr int kMistGap = 30;
constexpr double kMistLife = 140;
constexpr int kFlameGap = 20;
constexpr double kFlameFadeIn = 12;
constexpr int kSignGap = 120;
constexpr double kSignLife = 60;
constexpr double kSignSwing = 11;  // Degrees to either side, at one a frame.

double ageOf(const Particle& particle) {
    return particle.maxlive - particle.live;
}

// It swells while it fades in, and keeps its size while it fades out.
void riseAsMist(Particle& puff) {
    puff.live -= 1;
    // With a life of 140 the swelling stops at 70. At that moment the scale is 1 + 0.02 * 70 = 2.4
    // and the alpha 0.1 + 0.01 * 70 = 0.8; with 35 frames left the alpha is down to 0.45.
    const double swelling = std::min(ageOf(puff), kMistLife / 2);
    puff.look.at.y -= static_cast<float>(puff.pw);
    puff.look.scale = 1 + 0.02 * swelling;
    puff.look.alpha = kFaintAlpha + 0.01 * std::min(swelling, puff.live);
}

// A flame starts at alpha 0.02 and gains 0.05 in each of its first 12 frames, which makes about
// 0.62. It then loses 0.01 a frame, down to the faint alpha at the lowest: one that lives 60
// frames ends near 0.14, one that lives 80 reaches 0.1 before its end.
void riseAsFlame(Particle& puff) {
    puff.live -= 1;
    puff.look.at.y -= static_cast<float>(puff.pw);
    puff.look.alpha = ageOf(puff) <= kFlameFadeIn
                          ? puff.look.alpha + 0.05
                          : std::max<double>(puff.look.alpha - 0.01, kFaintAlpha);
}

void rock(Particle& sign) {
    sign.look.rotation += sign.rt;
    if (std::abs(sign.look.rotation) >= kSignSwing) {
        sign.rt = -sign.rt;
    }
    sign.live -= 1;
}

// It stands still once the unit is dead.
void shimmer(Particle& beam, const Bearer& bearer) {
    if (bearer.isAlive()) {
        // Half a sine wave over the beam's life: alpha is 0 at both ends and 1 when half of the
        // life is left.
        beam.look.alpha = std::sin(beam.lifeLeft() * std::numbers::pi);
        beam.live -= 1;
    }
}

class Aura;

struct AuraRow {
    Numbers numbers;  // Images.
    // The motion for each frame. `circle` and `spin` use both pictures without a check, and
    // `tremble`, `bob` and `gutter` use the first, so a row with such a move has to name them.
    void (Aura::*move)();
    // The pictures that stay. "{}" stands for the image's number.
    std::string_view first{};
    std::string_view second{};
    Look look = kGlowing;
    float hue = 0;
    bool onGround = false;
    // The taunt shows its sign instead of the looks that are not marked so.
    bool beatsTaunt = false;
};

// Runs one row's move for as long as the caller steps it. It holds the stage, its random source
// and the bearer by reference, so they have to outlive the aura.
class Aura : public StatusVisual {
public:
    // Without a row it is only the stars of a stun.
    Aura(LookStage& stage, const Bearer& bearer, const AuraRow* row, int image, bool withStars)
        : stage_(stage), random_(stage_.random()), bearer_(bearer) {
        touchable = false;
        if (row) {
            move_ = row->move;
            first_ = addPicture(row->first, *row, image);
            second_ = addPicture(row->second, *row, image);
        }
        if (withStars) {
            stars_ = {stage_.art().image(*this, kStar, kStarLook),
                      stage_.art().image(*this, kStar, kStarLook)};
        }
        particles_ = add<ParticleGroup>(random_.fork());
        // Nothing may show for a frame at a place where it does not belong.
        Aura::stepFrame();
    }

    void stepFrame() override {
        if (move_) {
            (this->*move_)();
        }
        if (stars_.front()) {
            circleHead(*stars_.front(), age_);
            circleHead(*stars_.back(), age_ + 10);
        }
        particles_->step();
        ++age_;
        ++count_;
    }

    // A clock that runs 15 frames ahead puts the second picture 15 / 6 = 2.5 radians, or about 143
    // degrees, further round.
    void circle() {
        circleBody(*first_, age_);
        circleBody(*second_, age_ + 15);
    }

    void tremble() { first_->setPosition({std::cos(age_ / 6), std::sin(age_ / 7)}); }
    void bob() { first_->y = static_cast<float>(10 * std::cos(age_ / 12) - 90); }

    void gutter() {
        if (bearer_.isAlive()) {
            first_->alpha = static_cast<float>(random_.real(0.8, 1));
        }
    }

    void spin() {
        if (isDue(5)) {
            first_->rotation += 3;
            second_->rotation -= 6;
            first_->alpha = static_cast<float>(random_.real(0.5, 1));
            second_->alpha = static_cast<float>(random_.real(0.5, 1));
        }
    }

    // The sum gains between -1 and 5 a frame, so rings come at irregular moments but at least two
    // frames apart: after a ring it stands at 1, at the next test it is at most 5, and at the one
    // after that at most 10.
    void seethe() {
        if (!bearer_.isAlive()) {
            return;
        }
        timestack_ += random_.real(-2, 4);
        if (timestack_ > 7) {
            timestack_ = 0;
            for (int i = 1; i <= kRingSparks; ++i) {
                emitRingSpark(360.0 / kRingSparks * i + 0.3 * age_);
            }
        }
        timestack_ += 1;
    }

    // The tint is a template argument so that each colour gives a member function without
    // parameters, which is what a row's `move` can hold.
    template <const Color& Tint>
    void beams() {
        // While the unit is dead the counter is not asked and goes on growing, so a unit that came
        // back would get a beam at once. One less than the gap gives a beam every 20 frames, since
        // `isDue` answers on the frame after its gap.
        if (!bearer_.isAlive() || !isDue(kBeamGap - 1)) {
            return;
        }
        const float width = bearer_.imageWidth();
        const Point onRim = polar(random_.real(0, 180), width);
        const Point top = Point{10 * onRim.x, 1.5 * onRim.y} +
                          Point{random_.between(-20, 20), -random_.between(50, 80)};
        Particle beam{
            .picture = stage_.art().picture("images/effect/beam.png"),
            .look = {.at = top + Point{0, kBeamSize.height / 2}, .tint = Tint, .blend = Blend::Add},
            .live = random_.real(75, 125),
            .update = [&bearer = bearer_](Particle& beam) { shimmer(beam, bearer); }};
        beam.resize(kBeamSize);
        particles_->emit(std::move(beam));
    }

    // It does not ask whether the unit lives, so a dead one goes on giving off particles for as
    // long as the caller steps the aura.
    template <const Spray& Row>
    void drift() {
        if (isDue(kDriftGap)) {
            spray(stage_, Row, *particles_);
        }
    }

    void driftInColours() {
        if (isDue(kDriftGap)) {
            Spray spark = kRainbowSpark;
            spark.picture = random_.pick(kRainbowSparks);
            spray(stage_, spark, *particles_);
        }
    }

    void mist() {
        if (isDue(kMistGap)) {
            particles_->emit({.picture = stage_.art().picture(picture::kWhitePuff),
                              .look = {.at = puffPlace(), .blend = Blend::Add},
                              .pw = random_.unit(),
                              .live = kMistLife,
                              .update = riseAsMist});
        }
    }

    void burn() {
        if (isDue(kFlameGap)) {
            particles_->emit({.picture = stage_.art().picture(picture::kFirePuff),
                              .look = {.at = puffPlace(),
                                       .scale = random_.real(1, 2),
                                       .alpha = 0.02,
                                       .blend = Blend::Add},
                              .pw = random_.real(0.5, 1.5),
                              .live = random_.real(60, 80),
                              .update = riseAsFlame});
        }
    }

    void hush() {
        if (isDue(kSignGap)) {
            particles_->emit({.picture = stage_.art().picture("images/effect/skill/s_36_1.png"),
                              .look = {.at = {random_.real(-25, 25), -50}},
                              .live = kSignLife,
                              .rt = 1,
                              .update = rock});
        }
    }

private:
    // `image` fills the "{}" of the pattern; a pattern without one gives the same picture for
    // every image number. An empty pattern gives no picture, and rows made only of particles rely
    // on that.
    Handle<Image> addPicture(std::string_view pattern, const AuraRow& row, int image) {
        if (pattern.empty()) {
            return nullptr;
        }
        const Handle<Image> picture =
            stage_.art().image(*this, fmt::format(fmt::runtime(pattern), image), row.look);
        picture->setHueRotation(row.hue);
        return picture;
    }

    // True once in gap + 1 steps. With a gap of 5 the counter fails at 1 to 5 and passes at 6; it
    // is set to 0, and the end of the step makes it 1 again. The aura has a single counter, so a
    // second question in the same move would find it already reset.
    bool isDue(int gap) {
        if (count_ <= gap) {
            return false;
        }
        count_ = 0;
        return true;
    }

    // It grows as it passes in front of the unit.
    static void circleBody(Node& icon, double clock) {
        const double nearness = std::sin(clock / 6);
        icon.setPosition({60 * std::cos(clock / 6), 20 * nearness});
        // The scale runs from 0.01 at the far side to 0.51 at the near one; the small addend keeps
        // it above zero.
        icon.setScale(static_cast<float>((nearness + 1) / 4 + 0.01));
    }

    static void circleHead(Node& star, double clock) {
        star.setPosition({40 * std::cos(clock / 5), 20 * std::sin(clock / 5) - 100});
    }

    Point puffPlace() { return {random_.between(-20, 10), 31}; }

    // It lies on the field, so it outlives the effect.
    void emitRingSpark(double angle) {
        const float width = bearer_.imageWidth();
        // The floor's particles do not share the aura's origin, so the bearer's position is added.
        // It is read once: a spark does not follow a unit that moves.
        const Point from = bearer_.position() + polar(angle, 5 * width);
        const Point way = polar(angle, 35 * width);
        // The update captures two points by value and nothing of the aura, which may be gone by
        // then. Halfway through its life a spark is 5 + 35 / 2 = 22.5 widths out, with alpha 0.5
        // and size 15.
        stage_.floorParticles().emit({.picture = stage_.art().picture("images/effect/cloud-19.png"),
                                      .look = {.at = from, .alpha = 0},
                                      .live = kRingSparkLife,
                                      .update = [from, way](Particle& spark) {
                                          const auto gone =
                                              static_cast<float>(1 - spark.lifeLeft());
                                          spark.look.at = from + way * gone;
                                          spark.look.alpha = spark.lifeLeft();
                                          spark.look.tint = mix(kBlack, kRingSparkColor, gone);
                                          spark.resize(kRingSparkSize * spark.lifeLeft());
                                          spark.live -= 1;
                                      }});
    }

    LookStage& stage_;
    Random& random_;
    const Bearer& bearer_;
    void (Aura::*move_)() = nullptr;
    Handle<Image> first_;
    Handle<Image> second_;
    std::array<Handle<Image>, 2> stars_;
    Handle<ParticleGroup> particles_;
    double age_ = 1;
    int count_ = 1;  // Since something was last due.
    double timestack_ = 0;
};

// Both places get the same picture, since `circle` moves two. These looks hold their place against
// a taunt.
constexpr AuraRow circling(Numbers images, std::string_view picture, float hue = 0) {
    return {images, &Aura::circle, picture, picture, kGlowing, hue, false, true};
}

constexpr AuraRow magicCircles(Numbers images, std::string_view outer, std::string_view inner,
                               Look look = kGlowing) {
    return {images, &Aura::spin, outer, inner, look, 0, true};
}

constexpr std::string_view kOuterCircle = "images/effect/magic_wall01.png";
constexpr std::string_view kTauntSign = "images/effect/skill/s_1004_1.png";
constexpr AuraRow kTaunt{.numbers = {}, .move = &Aura::bob, .first = kTauntSign, .hue = kTauntHue};

constexpr AuraRow kAuras[] = {
    circling({1, 9, 15, 17, 22, 23, 26, 28, 41, 44, 45, 1011}, "images/effect/skill/s_{}_1.png"),
    circling({53}, picture::kFairyVeil),
    circling({56}, "images/effect/skill/s_22_1.png", 160),
    circling({49}, picture::kMirrorArmour),
    {.numbers = {50},
     .move = &Aura::tremble,
     .first = picture::kShield,
     .look = {.scale = 0.3, .blend = Blend::Add},
     .beatsTaunt = true},
    {.numbers = {60},
     .move = &Aura::gutter,
     .first = picture::kCross,
     .look = {.scale = 2},
     .hue = 150,
     .beatsTaunt = true},
    {.numbers = {32}, .move = &Aura::seethe, .beatsTaunt = true},
    {.numbers = {61}, .move = &Aura::beams<kWhite>, .beatsTaunt = true},
    {.numbers = {62}, .move = &Aura::beams<kRedBeam>, .beatsTaunt = true},
    {{skill_image::kPetTaunt}, &Aura::bob, kTauntSign},
    magicCircles({11, 24}, kOuterCircle, picture::kInnerCircle),
    magicCircles({59}, kOuterCircle, picture::kInnerCircle, {.tint = {0.1, 0.1, 0.1}}),
    magicCircles({43}, "images/effect/magic_wall01_p.png", "images/effect/magic_wall02_p.png"),
    {{5, 101, 109, 129}, &Aura::drift<kGreenBubble>},
    {{47}, &Aura::drift<kPurpleBubble>},
    {{30, 38, 46}, &Aura::drift<kHealingSpark>},
    {{3, 20}, &Aura::mist},
    {{203}, &Aura::driftInColours},
    {{201, 1000}, &Aura::burn},
    {{36, 51}, &Aura::hush},
};

// A taunt takes the sign unless the row of its image stands up to it: with image 11 the circles
// give way, with image 50 the shield stays. A taunt whose image has no row gets the sign as well.
const AuraRow* auraOf(const StatusLook& look) {
    const AuraRow* row = rowFor(kAuras, look.s_skill_img);
    return look.s_skill == skill_image::kTaunt && !(row && row->beatsTaunt) ? &kTaunt : row;
}

}  // namespace

Handle<StatusVisual> addStatusVisual(LookStage& stage, const StatusLook& look, const Bearer& bearer,
                                     Group& into) {
    const AuraRow* row = auraOf(look);
    // Stars go with loose particles, but give way to every other look.
    const bool withStars = look.isStun && (!row || (row->first.empty() && !row->beatsTaunt));
    // A stun with image 5 gets bubbles and stars, with 61 the beams alone, and with an image that
    // has no row the stars alone.
    if (!row && !withStars) {
        return nullptr;
    }
    const Handle<Aura> aura = into.add<Aura>(stage, bearer, row, look.s_skill_img, withStars);
    // The moves place the pictures inside the aura and not the aura itself, so they leave this
    // position and flattening as they are.
    if (liesOnGround(look)) {
        aura->setPosition(kGround);
        aura->yScale = kGroundFlattening;
    }
    return aura;
}

// It asks `auraOf` too, so the answer matches the look that is shown: circles replaced by a taunt
// do not count as lying on the ground.
bool liesOnGround(const StatusLook& look) {
    const AuraRow* row = auraOf(look);
    return row && row->onGround;
}

}  // namespace brimhold::combat
