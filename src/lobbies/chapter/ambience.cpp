/*
 * Looks up the particle emitters that belong to a chapter number and starts them on the canvas it
 * is given. ambienceOf builds a list of plain Flow and Beam records from the number and the
 * current screen, and setupBgFX walks it in order, letting std::visit choose the start overload
 * for each record. Both overloads translate the record into emitter options, and the picture and
 * values they share go through particles. Nothing is kept here between calls.
 */
#include "lobbies/chapter/ambience.h"

#include <fmt/core.h>

#include <variant>
#include <vector>

#include "engine/screen.h"
#include "shell/game.h"
#include "shell/particles/particles.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::lobbies {
namespace {

// Particles wander by up to `turn` degrees a frame, or fan out and spin.
struct Wander {
    float turn = 0;
};
struct Fan {
    float spread = 0;
    float spin = 0;
};

// The doubles are narrowed to float in particles and start. alphaVelocity is read for a Flow
// alone; the start of a Beam does not pass it on.
struct Look {
    Point scale;
    double scaleVar = 0;
    double maxAlpha = 1;
    Blend blend = Blend::Add;
    double alphaVelocity = 0.2;
};

// Yes is given only to flows whose range is taken from the screen's size, though not to each of
// those.
enum class Clip : bool { No, Yes };

// The table below fills this by position, so a field moved or inserted here shifts the values of
// its entries. Fields left off at the end keep the defaults.
struct Flow {
    std::string_view image;
    Point center;
    Size range;
    float angle = 0;
    float offsetAngle = 0;
    // One of the two motions applies at a time: start sets either the turn range or the spread and
    // spin, and leaves the other options alone.
    std::variant<Wander, Fan> course;
    Point velocity;  // The least, and what chance may add.
    float life = 0;
    double amount = 0;
    Look look;
    Clip clip = Clip::No;
};

struct Beam {
    Point center;
    Size range;
    std::array<float, 2> angles;
    float rotateSpeed = 0.04F;
    float life = 50;
    double amount = 0.3;
    // Stands in for entries that stop before it. An entry with a look of its own, as in chapter
    // 14, replaces it as a whole, so what that look omits comes from the defaults of Look and not
    // from here.
    Look look{{0.5, 1}, 0.3, 0.2};
};

// From the back to the front.
using Ambience = std::vector<std::variant<Flow, Beam>>;

// Callers choose place, range, direction and turn; the rest is fixed here. The speed is 1.8 plus
// up to 0.4 by chance, so between 1.8 and 2.2.
Flow sparks(Point center, Size range, float angle, float turn) {
    return {"spark2",     center,     range, angle, 90,
            Wander{turn}, {1.8, 0.4}, 60,    0.2,   {{0.2, 0.2}, 0.2, 0.5}};
}

// velocity is the least speed and chance adds up to 1, so 0.3 gives clouds between 0.3 and 1.3.
// Wander{0} keeps their course straight.
Flow clouds(const Screen& s, double velocity, double amount) {
    return {"cloud-19", s.center(),    s.size(), 0,      0,
            Wander{0},  {velocity, 1}, 300,      amount, {{5, 3}, 0.1, 0.15, Blend::Normal, 0.04},
            Clip::Yes};
}

// Fixes the greatest opacity at 0.2 and the alpha velocity at 0.02, a tenth of the default in
// Look.
Look smoke(Point scale, double scaleVar, Blend blend = Blend::Add) {
    return {scale, scaleVar, 0.2, blend, 0.02};
}

Flow fireflies(const Screen& s) {
    return {"glow2_yellow",  {275, 500}, {s.sw + 300, 300}, 0, 0, Wander{20}, {1, 0.5}, 40, 0.2,
            {{1, 1}, 8, 0.5}};
}

// clang-format off
Ambience ambienceOf(int chapter, const Screen& s) {
    // The centre moves down by 100 and the height shrinks by 200, which leaves out the top of the
    // screen. With a height of 640 and a middle of 320, a range centred on its point runs from 200
    // to 640.
    const Point low{s.scx, s.scy + 100};
    const Size lowRange{s.smw, s.smh - 200};
    // Bare coordinates stay the same on any screen, while those built from s follow its edges,
    // centre or size. A number without a case, such as 8 or 10, gets the empty list, so nothing is
    // started for it.
    switch (chapter) {
        case 1: return {
            Flow{"glow2_yellow", {210, 113}, {10, 30}, -90, 0, Wander{50}, {0.5, 0.2}, 30, 0.05,
                 {{0.3, 0.3}, 0.2, 1}},
            Flow{"ash", {s.scx / 2, s.scy}, {s.smw / 2, s.smh}, -20, 90, Wander{15}, {5, 3}, 60,
                 0.1, {{0.4, 0.4}, 0.7, 0.8}, Clip::Yes},
            Flow{"puff_white", {s.sx + 100, s.sh - 20}, {200, 50}, -30, 0, Fan{20, 0.3F}, {1, 0.5},
                 180, 0.05, smoke({5, 5}, 1)}};
        case 2: return {
            sparks({710, 330}, {100, 100}, 160, 5),
            Beam{{770, 300}, {10, 100}, {230, 250}}};
        case 3:
        case 19: return {
            Flow{"dirt_blur1", {s.scx, s.sy}, {s.smw, 10}, 80, 90, Wander{4}, {25, 0}, 10, 0.8,
                 {{0.2, 6}, 0.5, 0.2}, Clip::Yes}};
        case 4: return {
            clouds(s, 0.3, 0.03),
            Flow{"puff_blue", {925, 395}, {10, 10}, -90, 0, Fan{20, 0.5F}, {0.4, 0.5}, 180, 0.07,
                 smoke({2, 2}, 0.1)}};
        case 5: return {
            Flow{"glow2_yellow", {275, 167}, {70, 0}, -90, 0, Wander{15}, {1, 0.5}, 20, 0.7,
                 {{0.5, 0.5}, 0.2, 0.3}},
            Flow{"poison", low, lowRange, -90, 0, Wander{15}, {1, 3}, 20, 0.1,
                 {{0.2, 0.2}, 0.9, 1}},
            Flow{"puff_green", low, lowRange, -90, 0, Fan{20, 0.2F}, {0.4, 0.5}, 180, 0.02,
                 smoke({6, 6}, 0.1, Blend::Normal), Clip::Yes}};
        case 6: return {
            clouds(s, 0.3, 0.1)};
        case 7: return {
            clouds(s, 0.4, 0.01),
            Flow{"puff_white", {860 + s.sx, 220}, {15, 5}, -86, 0, Fan{20, 0.5F}, {0.3, 0.5}, 120,
                 0.4, smoke({0.5, 0.5}, 0.1)}};
        case 9: return {
            Beam{{820, 20}, {80, 50}, {150, 160}},
            Beam{{520, 100}, {10, 400}, {150, 160}},
            Beam{{320, 0}, {100, 100}, {150, 160}},
            Beam{{320, 0}, {100, 100}, {150, 160}},
            Flow{"puff_white", {820 - s.sx, s.sh - 410}, {1, 50}, 90, 0, Fan{}, {2, 0}, 120, 0.1,
                 smoke({0.5, 5}, 0)}};
        case 11: return {
            Flow{"puff_fire", {760, 230}, {10, 5}, 240, 0, Fan{20, 0.5F}, {0.3, 0.5}, 180, 0.1,
                 smoke({2, 2}, 0.1)}};
        case 12:
        case 22: return {
            Flow{"sf_sg9", {s.scx - 50, s.scy - 50}, s.size(), 60, 0, Wander{15}, {10, 2}, 60, 1,
                 {{2, 0.3}, 1, 0.5, Blend::Normal}, Clip::Yes}};
        case 13: return {
            Flow{"sf_sg9", s.center(), {800, 600}, 90, 0, Wander{15}, {0.5, 0.5}, 20, 0.7,
                 {{0.5, 0.5}, 0.2, 0.3}}};
        case 14: return {
            Beam{{930, 300}, {100, 100}, {230, 250}, 0.1F},
            Beam{{530, 420}, {100, 50}, {80, 100}, 0, 70, 0.1, {{0.5, 0.5}, 0.1, 0.3}}};
        case 15: return {
            Beam{{430, 200}, {200, 100}, {170, 190}},
            fireflies(s),
            Flow{"puff_white", {s.sx + 100, s.scy + 200}, {200, 50}, -10, 0, Fan{20, 0.8F},
                 {2, 0.8}, 450, 0.01, smoke({5, 5}, 1)}};
        case 16: return {
            sparks({780, 380}, {100, 100}, 270, 10),
            sparks({680, 340}, {100, 100}, 270, 10),
            sparks({480, 540}, {100, 400}, 270, 10)};
        case 17: return {
            Beam{{950, 250}, {100, 100}, {230, 250}},
            fireflies(s)};
        case 18: return {
            sparks({700, 100}, {200, 200}, 90, 10),
            Beam{{700, 50}, {100, 100}, {170, 190}}};
        default: return {};
    }
}
// clang-format on

Particles particles(Game& game, std::string_view image, const Look& look, double amount) {
    // Table entries give the bare picture name; the folder and the ending are added here.
    return {.imageSheet = wholePicture(game, fmt::format("images/effect/{}.png", image)),
            .scale = look.scale,
            .scaleVar = static_cast<float>(look.scaleVar),
            .maxAlpha = static_cast<float>(look.maxAlpha),
            .blendMode = look.blend,
            .amount = amount};
}

void start(const Canvas& parent, const Flow& flow) {
    FlowOptions options{.look = particles(parent.game(), flow.image, flow.look, flow.amount),
                        .range = flow.range,
                        .angle = flow.angle,
                        .offsetAngle = flow.offsetAngle,
                        .velocity = flow.velocity.x,
                        .randomVelocity = flow.velocity.y,
                        .life = flow.life,
                        .alphaVelocity = static_cast<float>(flow.look.alphaVelocity),
                        .screenClip = flow.clip == Clip::Yes};
    // The else branch relies on there being just two courses. With a third alternative in the
    // variant, std::get would throw for it.
    if (const auto* fan = std::get_if<Fan>(&flow.course)) {
        options.spreadAngle = fan->spread;
        options.rotateVelocity = fan->spin;
    } else {
        options.randomTurnRange = std::get<Wander>(flow.course).turn;
    }
    newFlow(parent, flow.center, std::move(options));
}

void start(const Canvas& parent, const Beam& beam) {
    newBeam(parent, beam.center,
            {.look = particles(parent.game(), "beam", beam.look, beam.amount),
             .range = beam.range,
             .rotateSpeed = beam.rotateSpeed,
             .angleRange = beam.angles,
             .anchor = anchor::kBottomLeft,
             .life = beam.life});
}

}  // namespace

void setupBgFX(const Canvas& background, int chapter) {
    for (const auto& emitter : ambienceOf(chapter, background.game().screen)) {
        // Another kind of emitter in Ambience needs its own start overload, or this call does not
        // compile.
        std::visit([&](const auto& kind) { start(background, kind); }, emitter);
    }
}

}  // namespace brimhold::lobbies
