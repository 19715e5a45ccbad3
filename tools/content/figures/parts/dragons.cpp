// Dragons: the grown one on its feet, and the great one in flight.
#include <fmt/format.h>

#include "tools/content/figures/parts/dragon_parts.h"

namespace brimhold::content::figures {
namespace {

void drawDragonHead(Ink& ink, const Figure& figure, const Motion& motion) {
    drawDragonHorns(ink, figure);
    // This one number drives both the jaw and the gap behind it: 4 with shout at 0, which leaves
    // the mouth slightly ajar, and 30 with shout at 1.
    const double open = 4 + 26 * motion.shout();
    // The dark wedge is drawn outside the jaw's placement, so its lower corner has to follow the
    // jaw by arithmetic. At open = 30 it is near (26, 24), still behind the tip of the turned jaw.
    ink.flat(fmt::format("M-4 2L34 4L{:.0f} {:.0f}L-4 12Z", 34 - open / 4, 6 + open * 0.6), kMaw);
    {
        // The jaw turns by `open` degrees about its hinge at (-6, 7). The lower teeth go in before
        // the jaw so that it covers their roots, and the skull painted afterwards hides the hinge.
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
    if (figure.has("elder")) {
        const auto brow = ink.at({.x = 3, .y = -19, .turn = 6, .scale = 0.6});
        drawCrown(ink, kGold, figure.accent);
    }
    // The mouth is given in head coordinates, so glow and flame follow the head as it moves and
    // turns.
    drawBreath(ink, figure, motion, {44, 13});
}

void drawScales(Ink& ink, const Figure& figure) {
    ink.line("M-22-12q4 5 8 0M-12-16q4 5 8 0M-14-6q4 5 8 0M-4-9q4 5 8 0M-2-19q4 5 8 0", 1.2,
             shaded(figure.skin, 0.5), 0.6);
}

void drawNeckAndHead(Ink& ink, const Figure& figure, const Motion& motion, Spot root,
                     const Place& head) {
    // The inner points make the neck leave the body forwards and up, and reach the head from
    // behind. For a root of (16, -6) and a head at (48, -66) the points are (16, -6), (42, -20),
    // (18, -58) and (44, -64). The last one lies within the skull, which is painted over it. The
    // head's turn and scale do not affect the neck.
    const Spine neck{
        {root, {root.x + 26, root.y - 14}, {head.x - 30, head.y + 8}, {head.x - 4, head.y + 2}},
        18,
        10};
    drawSpine(ink, figure, neck, 1);
    const auto skull = ink.at(head);
    drawDragonHead(ink, figure, motion);
}

}  // namespace

// Paints from the far side to the near side: far wing, tail, darkened far legs, trunk, neck and
// head, then the near legs and wing. A part moved within this order changes what it covers.
void drawDragon(Ink& ink, const Figure& figure, const Motion& motion) {
    drawAura(ink, figure.accent, motion);
    const double beat = 9 * motion.wave() + motion.blend({0, 12, -14, 16, -16});
    // The aura is already drawn, so this shift does not move it. There is no wave in the height
    // here, which keeps the feet from bobbing.
    const auto body = ink.at({.x = motion.blend({-6, -12, 2, -6, 0}), .y = -44});
    drawDragonWing(ink, figure, {.x = 10, .y = -20, .turn = 36 + beat * 0.7, .scale = 0.9}, 0.3);
    const double swish = 6 * motion.wave(0.3);
    // Only the tip of the tail takes the swish; the other three points stay put, so the root
    // remains fixed to the body.
    drawDragonTail(ink, figure, {{{-22, 4}, {-62, 36}, {-96, 34}, {-94 + swish, -8}}, 16, 2.5});
    drawClawedLeg(ink, shaded(figure.skin), {.x = -8, .y = 3});
    drawClawedLeg(ink, shaded(figure.skin),
                  {.x = 34, .y = 8, .turn = motion.blend({-6, -50, -24, -60, -40}), .scale = 0.85});
    {
        // The bob and the lean apply to the trunk alone. The block ends them before the neck and
        // near legs, which are placed in body coordinates.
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
    // The sole of a leg is 39 below its hip, so this one reaches 3 + 39 * 1.05 = 43.95 and cancels
    // the body's -44, which puts the foot at y = 0. Change hip height and scale together.
    drawClawedLeg(ink, figure.skin, {.x = -22, .y = 3, .scale = 1.05});
    drawClawedLeg(ink, figure.skin,
                  {.x = 18, .y = 10, .turn = motion.blend({0, -34, -10, -44, 24}), .scale = 0.86});
    drawDragonWing(ink, figure, {.x = -2, .y = -16, .turn = beat, .scale = 1.02}, 0);
}

void drawWyvern(Ink& ink, const Figure& figure, const Motion& motion) {
    const double beat = motion.wave();
    // It lunges to where its breath starts.
    const auto body = ink.at({.x = motion.blend({0, -8, 44}), .y = -70 + 3 * beat});
    // An elder gets a third wing, behind the others. Its beat is subtracted where theirs is added,
    // so it turns against them.
    if (figure.has("elder")) {
        ink.glow(60, -34, 62, figure.accent, 0.55);
        drawDragonWing(ink, figure, {.x = -26, .y = -4, .turn = -30 - 10 * beat, .scale = 0.95},
                       0.2);
    }
    drawDragonWing(
        ink, figure,
        {.x = 12, .y = -12, .turn = 26 + 14 * beat, .scale = 0.9, .stretchY = 0.85 + 0.15 * beat},
        0.3);
    // The last two points move in opposite directions, which makes the tail whip: their heights
    // are -14 and 30 at beat 1, but 2 and 14 at beat -1.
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
    // In the air there is no ground to meet, so the legs rise and fall with the body and the hind
    // one also swings with the beat.
    drawClawedLeg(ink, figure.skin, {.x = -22, .y = 12, .turn = 44 + 4 * beat, .scale = 0.9});
    drawClawedLeg(ink, figure.skin, {.x = 16, .y = 14, .turn = -6, .scale = 0.62});
    drawDragonWing(
        ink, figure,
        {.x = 2, .y = -10, .turn = 16 * beat - 8, .scale = 1.2, .stretchY = 0.75 + 0.2 * beat}, 0);
}

}  // namespace brimhold::content::figures
