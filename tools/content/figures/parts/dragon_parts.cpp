/*
 * Draws the necks, tails, wings, legs, horns and breath that dragon figures are put together from,
 * in y-down coordinates around whatever placement the ink has at the time. The curve work sits in
 * Spine: centre finds a point, heading its direction, edge steps sideways from it, and band joins
 * edge points into a closed outline. drawSpine paints from those, and drawDragonTail puts a barb
 * at the tip before calling it. Later shapes cover earlier ones, so the order of the calls decides
 * which joints are hidden.
 */
#include "tools/content/figures/parts/dragon_parts.h"

#include <fmt/format.h>

#include <cmath>
#include <numbers>

namespace brimhold::content::figures {
namespace {

const Styles kHorns{
    {"nubs",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-16-12Q-24-24-20-33Q-8-28-4-17ZM0-18Q-2-30 4-35Q12-26 11-15Z", figure.trim);
     }},
    {"swept",
     [](Ink& ink, const Figure& figure) {
         // The far horn is painted first and darker, so that the near one overlaps it. The antlers
         // below follow the same order.
         ink.shape("M-4-16Q-12-32-32-42Q-4-40 10-15Z", shaded(figure.trim, 0.2));
         ink.shape("M-17-7Q-28-24-52-29Q-22-38-3-16Z", figure.trim);
     }},
    {"ram",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M2-16Q-6-40-28-35Q-46-28-42-8Q-38 6-24 8Q-34-2-31-14Q-26-26-12-10Z",
                   figure.trim);
         ink.line("M-12-32L-17-21M-27-33L-25-22M-39-23L-31-17", 1.4, kInk, 0.4);
     }},
    {"single",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M2-16Q8-34 18-44Q20-28 17-13Z", figure.trim);
         ink.line("M7-25L18-22M11-33L18-31", 1.2, kInk, 0.4);
     }},
    {"antlers",
     [](Ink& ink, const Figure& figure) {
         ink.limb("M4-16Q6-30 2-42M5-28L14-36", 4.5, shaded(figure.trim, 0.2));
         ink.limb("M-12-14Q-18-28-30-38M-17-24L-14-39M-23-31L-35-28", 5, figure.trim);
     }},
    {"crest",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M8-16L2-40Q-6-30-12-30L-26-42Q-24-28-28-24L-46-24Q-36-14-36-8L-46 4L-16 8Z",
                   figure.main);
         ink.line("M-6-10L2-38M-8-8L-25-40M-10-6L-44-23M-12-2L-43 3", 1.6,
                  shaded(figure.skin, 0.2));
     }},
};

}  // namespace

Spot Spine::centre(double t) const {
    const double u = 1 - t;
    // These cubic Bernstein weights add up to 1, so t = 0 gives points[0] and t = 1 gives
    // points[3]. At t = 0.5 they are 0.125, 0.375, 0.375 and 0.125.
    const double weights[]{u * u * u, 3 * u * u * t, 3 * u * t * t, t * t * t};
    Spot spot{};
    for (int i = 0; i < 4; ++i) {
        spot.x += weights[i] * points[i].x;
        spot.y += weights[i] * points[i].y;
    }
    return spot;
}

double Spine::heading(double t) const {
    // The direction comes from two samples 0.02 apart. At t = 0 or t = 1 one of them lies just
    // past the end of the curve, which works because centre does not clamp t.
    const Spot before = centre(t - 0.01);
    const Spot after = centre(t + 0.01);
    return std::atan2(after.y - before.y, after.x - before.x);
}

Spot Spine::edge(double t, double side) const {
    const double reach = side * std::lerp(rootWidth, tipWidth, t);
    const Spot spot = centre(t);
    // The step is along (-sin, cos), a quarter turn from the heading. With y pointing down, side 1
    // is below a curve that runs right but above one that runs left.
    return {spot.x - std::sin(heading(t)) * reach, spot.y + std::cos(heading(t)) * reach};
}

std::string Spine::band(double from, double to) const {
    constexpr int kSteps = 16;
    std::string path;
    // Steps 0 to 16 go out along `from`, and steps 17 to 33 come back along `to`. Steps 16 and 17
    // both have t = 1, which makes the blunt end. Both arguments are sides as edge takes them, not
    // positions along the curve.
    for (int i = 0; i <= 2 * kSteps + 1; ++i) {
        const bool back = i > kSteps;
        const Spot spot = edge((back ? 2.0 * kSteps + 1 - i : i) / kSteps, back ? to : from);
        path += fmt::format("{}{:.1f} {:.1f}", i == 0 ? 'M' : 'L', spot.x, spot.y);
    }
    return path + "Z";
}

void drawSpine(Ink& ink, const Figure& figure, const Spine& spine, double belly) {
    constexpr double kDegrees = 180 / std::numbers::pi;
    if (figure.has("spikes")) {
        for (const double t : {0.25, 0.42, 0.59, 0.76}) {
            // Spikes stand opposite the plates, rooted at 0.85 of the half width so that the skin
            // painted next covers their feet. A belly of -1 also flips them through stretchY, so
            // they still point outwards.
            const Spot root = spine.edge(t, -0.85 * belly);
            const auto spike = ink.at(
                {.x = root.x, .y = root.y, .turn = spine.heading(t) * kDegrees, .stretchY = belly});
            ink.shape("M-6 1L-3-11L6 1Z", figure.main);
        }
    }
    ink.shape(spine.band(-1, 1), figure.skin);
    // The plates stop at 0.92 of the half width, which leaves a thin rim of skin outside them.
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
        // The barb goes under the spine, whose end hides its base. Its placement has to end before
        // drawSpine, since the spine's points are in the caller's coordinates.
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

void drawClawedLeg(Ink& ink, const Colour& hide, const Place& hip) {
    const auto leg = ink.at(hip);
    // The claws come first because the foot, which ends at x = 14, covers their roots and leaves
    // the tips out to x = 23 showing.
    ink.shape("M12 33L23 39H10ZM4 33L15 40H2Z", kIvory);
    ink.shape("M-15-6Q-8-20 8-15Q22-6 14 10L4 22L5 30Q14 30 14 39H-8L-10 22Q-20 8-15-6Z", hide);
}

void drawDragonWing(Ink& ink, const Figure& figure, const Place& shoulder, double shade) {
    const auto wing = ink.at(shoulder);
    drawBatWing(ink, shaded(figure.skin, shade), shaded(figure.main, shade));
}

void drawDragonHorns(Ink& ink, const Figure& figure) {
    drawPart(ink, figure, "horns", kHorns);
}

}  // namespace brimhold::content::figures
