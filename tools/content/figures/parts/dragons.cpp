// Dragons: the round whelp, the grown one on its feet, and the great one in flight.
#include <fmt/format.h>

#include <cmath>
#include <numbers>

#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// Around the centre of the head.
const Styles kHorns{
    {"nubs",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-16-12Q-24-24-20-33Q-8-28-4-17ZM0-18Q-2-30 4-35Q12-26 11-15Z", figure.trim);
     }},
    {"swept",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-4-16Q-12-32-32-42Q-4-40 10-15Z", shaded(figure.trim, 0.2));
         ink.shape("M-17-7Q-28-24-52-29Q-22-38-3-16Z", figure.trim);
     }},
    {"ram",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M2-16Q-6-40-28-35Q-46-28-42-8Q-38 6-24 8Q-34-2-31-14Q-26-26-12-10Z",
                   figure.trim);
         ink.line("M-12-32L-17-21M-27-33L-25-22M-39-23L-31-17", 1.4, kInk, 0.4);
     }},
    {"crest",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M8-16L2-40Q-6-30-12-30L-26-42Q-24-28-28-24L-46-24Q-36-14-36-8L-46 4L-16 8Z",
                   figure.main);
         ink.line("M-6-10L2-38M-8-8L-25-40M-10-6L-44-23M-12-2L-43 3", 1.6,
                  shaded(figure.skin, 0.2));
     }},
};

struct Spot {
    double x;
    double y;
};

// A neck or a tail: a cubic curve that tapers from one half width to another.
struct Spine {
    Spot points[4];
    double rootWidth;
    double tipWidth;

    Spot centre(double t) const {
        const double u = 1 - t;
        const double weights[]{u * u * u, 3 * u * u * t, 3 * u * t * t, t * t * t};
        Spot spot{};
        for (int i = 0; i < 4; ++i) {
            spot.x += weights[i] * points[i].x;
            spot.y += weights[i] * points[i].y;
        }
        return spot;
    }

    // In radians.
    double heading(double t) const {
        const Spot before = centre(t - 0.01);
        const Spot after = centre(t + 0.01);
        return std::atan2(after.y - before.y, after.x - before.x);
    }

    // `side` runs from -1 on the left edge, seen from the root, to 1 on the right.
    Spot edge(double t, double side) const {
        const double reach = side * std::lerp(rootWidth, tipWidth, t);
        const Spot spot = centre(t);
        return {spot.x - std::sin(heading(t)) * reach, spot.y + std::cos(heading(t)) * reach};
    }

    std::string band(double from, double to) const {
        constexpr int kSteps = 16;
        std::string path;
        for (int i = 0; i <= 2 * kSteps + 1; ++i) {
            const bool back = i > kSteps;
            const Spot spot = edge((back ? 2.0 * kSteps + 1 - i : i) / kSteps, back ? to : from);
            path += fmt::format("{}{:.1f} {:.1f}", i == 0 ? 'M' : 'L', spot.x, spot.y);
        }
        return path + "Z";
    }
};

// `belly` is the side of the spine that the pale plates are on.
void drawSpine(Ink& ink, const Figure& figure, const Spine& spine, double belly) {
    constexpr double kDegrees = 180 / std::numbers::pi;
    if (figure.has("spikes")) {
        for (const double t : {0.25, 0.42, 0.59, 0.76}) {
            const Spot root = spine.edge(t, -0.85 * belly);
            const auto spike = ink.at(
                {.x = root.x, .y = root.y, .turn = spine.heading(t) * kDegrees, .stretchY = belly});
            ink.shape("M-6 1L-3-11L6 1Z", figure.main);
        }
    }
    ink.shape(spine.band(-1, 1), figure.skin);
    ink.flat(spine.band(0.25 * belly, 0.92 * belly), figure.trim);
    for (int plate = 1; plate < 8; ++plate) {
        const Spot inner = spine.edge(plate / 8.0, 0.25 * belly);
        const Spot outer = spine.edge(plate / 8.0, 0.92 * belly);
        ink.line(fmt::format("M{:.1f} {:.1f}L{:.1f} {:.1f}", inner.x, inner.y, outer.x, outer.y), 1,
                 kInk, 0.3);
    }
}

void drawDragonTail(Ink& ink, const Figure& figure, const Spine& spine) {
    {
        const Spot tip = spine.points[3];
        const auto barb =
            ink.at({.x = tip.x, .y = tip.y, .turn = spine.heading(1) * 180 / std::numbers::pi});
        ink.shape("M-3 0L-6-9Q8-7 17 0Q8 7-6 9Z", figure.main);
    }
    drawSpine(ink, figure, spine, -1);
}

void drawBreath(Ink& ink, const Figure& figure, const Motion& motion, Spot mouth) {
    ink.glow(mouth.x, mouth.y, 20, figure.accent, motion.wind * 0.7 + motion.cast);
    if (motion.hitting()) {
        const auto jet = ink.at(
            {.x = mouth.x + 6, .y = mouth.y + 2, .turn = 102, .scale = 0.9 + 0.1 * motion.wave()});
        drawFlame(ink, figure.accent);
    }
}

void drawDragonHead(Ink& ink, const Figure& figure, const Motion& motion) {
    drawPart(ink, figure, "horns", kHorns);
    const double open = 4 + 26 * motion.shout();
    ink.flat(fmt::format("M-4 2L34 4L{:.0f} {:.0f}L-4 12Z", 34 - open / 4, 6 + open * 0.6), kMaw);
    {
        const auto jaw = ink.at({.x = -6, .y = 7, .turn = open});
        ink.flat("M20 1L23-5L26 1ZM29 1L32-5L35 1ZM37 1L40-6L42 1Z", kPaper);
        ink.shape("M-10-3L43 0Q42 8 24 10L14 16L12 11L2 16Q-10 10-10-3Z",
                  mix(figure.trim, figure.skin, 0.45));
    }
    ink.shape(
        "M-20-2Q-18-20 2-20Q14-19 20-11L34-9L38-15L42-7Q48-2 45 6L10 6Q2 7-2 12L-26 16L-19 8L-30 "
        "4Z",
        figure.skin);
    ink.flat("M14 6L17 12L20 6ZM24 6L27 12L30 6ZM35 6L38 15L42 6Z", kPaper);
    ink.line("M36-3L39-2", 2, kInk);
    ink.line("M-8-16Q4-19 14-13", 2, lit(figure.skin, 0.5), 0.7);
    {
        const auto eye = ink.at({.x = 7, .y = -6, .scale = 0.8, .stretchY = 0.85});
        drawEye(ink, figure.accent, Mood::Angry, 1);
    }
    drawBreath(ink, figure, motion, {44, 13});
}

void drawClawedLeg(Ink& ink, const Colour& hide, const Place& hip) {
    const auto leg = ink.at(hip);
    ink.shape("M12 33L23 39H10ZM4 33L15 40H2Z", kIvory);
    ink.shape("M-15-6Q-8-20 8-15Q22-6 14 10L4 22L5 30Q14 30 14 39H-8L-10 22Q-20 8-15-6Z", hide);
}

void drawWing(Ink& ink, const Figure& figure, const Place& shoulder, double shade) {
    const auto wing = ink.at(shoulder);
    drawBatWing(ink, shaded(figure.skin, shade), shaded(figure.main, shade));
}

void drawScales(Ink& ink, const Figure& figure) {
    ink.line("M-22-12q4 5 8 0M-12-16q4 5 8 0M-14-6q4 5 8 0M-4-9q4 5 8 0M-2-19q4 5 8 0", 1.2,
             shaded(figure.skin, 0.5), 0.6);
}

void drawNeckAndHead(Ink& ink, const Figure& figure, const Motion& motion, Spot root,
                     const Place& head) {
    const Spine neck{
        {root, {root.x + 26, root.y - 14}, {head.x - 30, head.y + 8}, {head.x - 4, head.y + 2}},
        18,
        10};
    drawSpine(ink, figure, neck, 1);
    const auto skull = ink.at(head);
    drawDragonHead(ink, figure, motion);
}

}  // namespace

void drawDragon(Ink& ink, const Figure& figure, const Motion& motion) {
    drawAura(ink, figure.accent, motion);
    const double beat = 9 * motion.wave() + motion.blend({0, 12, -14, 16, -16});
    const auto body = ink.at({.x = motion.blend({-6, -12, 2, -6, 0}), .y = -44});
    drawWing(ink, figure, {.x = 10, .y = -20, .turn = 36 + beat * 0.7, .scale = 0.9}, 0.3);
    const double swish = 6 * motion.wave(0.3);
    drawDragonTail(ink, figure, {{{-22, 4}, {-62, 36}, {-96, 34}, {-94 + swish, -8}}, 16, 2.5});
    drawClawedLeg(ink, shaded(figure.skin), {.x = -8, .y = 3});
    drawClawedLeg(ink, shaded(figure.skin),
                  {.x = 34, .y = 8, .turn = motion.blend({-6, -50, -24, -60, -40}), .scale = 0.85});
    {
        const auto trunk =
            ink.at({.y = motion.wave(), .turn = motion.blend({-12, -20, -4, -24, -4})});
        ink.oval(0, 0, 40, 27, figure.skin);
        ink.flat("M-20 21Q20 20 38-6Q40 22 2 26Q-10 26-20 21Z", figure.trim);
        drawScales(ink, figure);
    }
    drawNeckAndHead(ink, figure, motion, {16, -6},
                    {.x = motion.blend({48, 28, 62, 38, 62}),
                     .y = motion.blend({-66, -76, -42, -80, -48}) + 3 * motion.wave(0.15),
                     .turn = motion.blend({6, -16, 4, -38, 6})});
    drawClawedLeg(ink, figure.skin, {.x = -22, .y = 3, .scale = 1.05});
    drawClawedLeg(ink, figure.skin,
                  {.x = 18, .y = 10, .turn = motion.blend({0, -34, -10, -44, 24}), .scale = 0.86});
    drawWing(ink, figure, {.x = -2, .y = -16, .turn = beat, .scale = 1.02}, 0);
}

void drawWyvern(Ink& ink, const Figure& figure, const Motion& motion) {
    const double beat = motion.wave();
    const auto body = ink.at({.y = -70 + 3 * beat});
    drawWing(
        ink, figure,
        {.x = 12, .y = -12, .turn = 26 + 14 * beat, .scale = 0.9, .stretchY = 0.85 + 0.15 * beat},
        0.3);
    drawDragonTail(ink, figure,
                   {{{-26, 6}, {-66, 40}, {-92, -6 - 8 * beat}, {-124, 22 + 8 * beat}}, 15, 2.5});
    drawClawedLeg(ink, shaded(figure.skin), {.x = -10, .y = 14, .turn = 34, .scale = 0.85});
    drawClawedLeg(ink, shaded(figure.skin), {.x = 28, .y = 12, .turn = -24, .scale = 0.6});
    {
        const auto trunk = ink.at({.turn = -10});
        ink.oval(0, 0, 40, 22, figure.skin);
        ink.flat("M-22 16Q20 16 38-4Q38 18 2 21Q-10 21-22 16Z", figure.trim);
        drawScales(ink, figure);
    }
    drawNeckAndHead(ink, figure, motion, {18, -2},
                    {.x = motion.blend({70, 52, 74}),
                     .y = motion.blend({-26, -42, -20}),
                     .turn = motion.blend({10, -18, 20}),
                     .scale = 0.9});
    drawClawedLeg(ink, figure.skin, {.x = -22, .y = 12, .turn = 44 + 4 * beat, .scale = 0.9});
    drawClawedLeg(ink, figure.skin, {.x = 16, .y = 14, .turn = -6, .scale = 0.62});
    drawWing(ink, figure,
             {.x = 2, .y = -10, .turn = 16 * beat - 8, .scale = 1.2, .stretchY = 0.75 + 0.2 * beat},
             0);
}

void drawWhelp(Ink& ink, const Figure& figure, const Motion& motion) {
    const auto body = ink.at({.x = motion.blend({0, -6, 2}),
                              .y = motion.blend({-30, -36, -34}),
                              .turn = motion.blend({0, -10, 9})});
    const double beat = 22 * motion.wave();
    drawWing(ink, figure, {.x = -6, .y = -16, .turn = 12 + beat, .scale = 0.5}, 0.3);
    drawDragonTail(ink, figure, {{{-12, 12}, {-36, 28}, {-54, 22}, {-54, -2 + beat / 5}}, 11, 2.5});
    drawWing(ink, figure, {.x = -14, .y = -8, .turn = beat - 14, .scale = 0.58}, 0);
    ink.oval(16, 24, 11, 6, shaded(figure.skin));
    ink.oval(0, 0, 25, 27, figure.skin);
    ink.dot(9, 4, 14, 20, figure.trim);
    ink.line("M-3-2Q9 2 22-3M-3 7Q9 11 22 6M0 16Q9 19 18 15", 1, kInk, 0.25);
    ink.shape("M-22 10Q-14 0-4 10Q0 16-4 21Q6 22 5 30H-16Q-26 22-22 10Z", figure.skin);
    ink.limb("M-6-9Q-2 0 5-1M21-11L29-6", 8, figure.skin);
    const auto head = ink.at({.x = 7, .y = -44, .turn = motion.blend({0, -12, 0})});
    {
        const auto horns = ink.at({.x = -3, .y = -9, .scale = 1.05});
        drawPart(ink, figure, "horns", kHorns);
    }
    ink.shape("M-31 0Q-31-28 0-28Q24-28 29-7Q43-4 42 10Q40 26 6 26Q-30 26-31 0Z", figure.skin,
              Finish::Soft);
    ink.line("M2-22Q12-22 18-17", 3, kPaper, 0.5);
    ink.dot(-12, 13, 6, 3.6, "#ff6a7a", 0.4);
    ink.flat(ovalPath(30, 3, 1.4, 1.8) + ovalPath(37, 2, 1.2, 1.6), kInk, 0.7);
    if (motion.shout() > 0.3) {
        ink.flat("M12 13Q28 14 41 10Q38 24 26 24Q16 23 12 13Z", kMaw);
    } else {
        ink.line("M12 14Q24 20 38 14", 1.6, kInk);
    }
    ink.flat("M17 15L20 21L23 16Z", kPaper);
    const Colour iris = shaded(figure.main, 0.1);
    {
        const auto eye = ink.at({.x = 1, .y = -1, .scale = 1.25});
        drawEye(ink, iris, motion.hitting() ? Mood::Angry : figure.mood, 1);
    }
    drawBreath(ink, figure, motion, {44, 17});
}

}  // namespace brimhold::content::figures
