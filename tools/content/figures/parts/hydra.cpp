// The world boss: three crowned heads on a body of black glass, with a burning heart.
#include <fmt/format.h>

#include "tools/content/figures/parts/dragon_parts.h"

namespace brimhold::content::figures {
namespace {

// It stands this far back in its picture, so that a blow ends at its target and not over it.
constexpr double kSetBack = -56;

// The jaw and throat go under the upper skull, which hides the hinge. The shade is applied to
// hide, bone and main here, so the caller passes the figure with its own colours.
void drawSkull(Ink& ink, const Figure& figure, const Motion& motion, double shade) {
    const Colour hide = shaded(figure.skin, shade);
    const Colour bone = shaded(kIvory, 0.12 + shade);
    ink.shape("M-14-8Q-40-10-46-34Q-30-22-10-20Z", bone);
    ink.shape("M-20 2L-44 4L-28 10L-38 20L-16 14Z", shaded(figure.main, shade));
    // Degrees of jaw turn, from 8 when silent to 32 at a full shout. The throat's lower corner
    // follows: it moves from (32, 12) to (26, 26), back and down with the jaw.
    const double open = 8 + 24 * motion.shout();
    ink.flat(fmt::format("M-4 2L34 5L{:.0f} {:.0f}L-4 13Z", 34 - open / 4, 7 + open * 0.6),
             lit(figure.accent, 0.2));
    {
        const auto jaw = ink.at({.x = -6, .y = 8, .turn = open});
        ink.flat("M16 1L19-6L22 1ZM25 1L28-6L31 1ZM33 1L38-9L39 1Z", kPaper);
        ink.shape("M-12-4L40 0L36 9L30 20L24 11L14 18L9 11L-10 12Z", shaded(hide, 0.15));
    }
    ink.shape("M-22-4L-14-20L8-21L20-12L36-8Q47-2 44 14L37 6L8 7L-2 13L-22 12Z", hide);
    ink.flat("M12 7L15 14L18 7ZM22 7L25 14L28 7Z", kPaper);
    ink.shape("M-14-16Q-24-34-16-50Q-12-34-2-23Q-2-36 6-44Q6-30 11-22L24-26L21-11L4-13Z", bone);
    ink.shape("M27-9L36-22L37-7Z", bone);
    const auto eye = ink.at({.x = 8, .y = -4, .scale = 1.25});
    ink.flat("M-9-6L8-2L5 5L-5 5Z", kInk);
    drawGlowingEye(ink, figure.accent, 1);
}

struct Neck {
    Spot root;
    // Where the head goes, in the body's frame: rest, wind-up, strike and cast.
    Keys x;
    Keys y;
    Keys turn;
    // Scales the skull and the neck's thickness together, so that they still fit each other.
    double size;
    double shade;
    double lag;  // of the sway, in cycles
};

// Smallest and darkest of the three, and painted first, which sets it behind the others.
constexpr Neck kFarNeck{
    {-6, -84}, {-14, -30, 22, -24}, {-166, -168, -160, -172}, {-4, -18, 8, -40}, 0.78, 0.3, 0.6};
constexpr Neck kHighNeck{
    {14, -78}, {52, 30, 86, 40}, {-156, -164, -128, -168}, {8, -14, 18, -34}, 1.05, 0, 0.15};
constexpr Neck kLowNeck{
    {26, -56}, {88, 62, 62, 90}, {-88, -102, -78, -104}, {10, -8, 8, -22}, 0.86, 0.08, 0.4};

void drawNeck(Ink& ink, const Figure& figure, const Motion& motion, const Neck& neck) {
    const Spot head{motion.blend(neck.x), motion.blend(neck.y) + 4 * motion.wave(neck.lag)};
    // A copy, as only the neck takes these darkened colours. The skull gets the original figure
    // and darkens it itself; passing the copy would shade its skin twice.
    Figure inShade = figure;
    inShade.skin = shaded(figure.skin, neck.shade);
    inShade.trim = shaded(figure.trim, neck.shade);
    // The first two points stay with the body and the last two follow the head, so the neck bends
    // as the head moves. The third lies behind the head by 44 times the size, 34.32 for the far
    // neck. The end stops 8 short of the head's centre, where the skull covers it.
    const Spine spine{{neck.root,
                       {neck.root.x + 24, neck.root.y - 22},
                       {head.x - 44 * neck.size, head.y + 14},
                       {head.x - 8, head.y + 2}},
                      19 * neck.size,
                      11 * neck.size};
    drawSpine(ink, inShade, spine, 1);
    const auto skull =
        ink.at({.x = head.x, .y = head.y, .turn = motion.blend(neck.turn), .scale = neck.size});
    drawSkull(ink, figure, motion, neck.shade);
    // Still in the skull's place, so the glow stays at the mouth as the head turns and scales. It
    // grows through the wind-up and the cast.
    ink.glow(42, 16, 20, figure.accent, motion.wind * 0.7 + motion.cast);
}

// Comes after the necks because it hides their roots, which lie inside its outline. The shards go
// first for the same reason: the body covers their lower ends.
void drawTrunk(Ink& ink, const Figure& figure) {
    for (const Place& shard :
         {Place{-58, -62, -58, 1.2}, Place{-44, -82, -38, 1.6}, Place{-24, -96, -20, 1.3}}) {
        const auto placed = ink.at(shard);
        drawCrystal(ink, figure.main);
    }
    ink.shape("M-66-34Q-66-78-22-94Q24-104 44-72Q56-40 30-20Q-4-8-44-14Q-64-18-66-34Z",
              figure.skin);
    ink.line("M-50-56L-38-60L-32-72L-18-70M-38-60L-30-48L-14-52L-6-64M-14-52L-8-38", 2.2,
             figure.accent, 0.9);
}

void drawHeart(Ink& ink, const Figure& figure, const Motion& motion) {
    // A dark socket, then the glow, then the bright core; the glow would be hidden if the socket
    // came later.
    ink.shape("M-2-76L20-84L42-70L42-44L22-22L2-40Z", shaded(figure.skin, 0.35), Finish::Metal);
    ink.glow(22, -56, 30 + 4 * motion.wave(), figure.accent);
    ink.shape("M22-74L33-57L22-36L11-57Z", lit(figure.accent, 0.45), Finish::Soft);
}

}  // namespace

void drawHydra(Ink& ink, const Figure& figure, const Motion& motion) {
    // Holds for the whole drawing: the body draws back to -60 in the wind-up and lunges to -48 in
    // the strike.
    const auto body = ink.at({.x = kSetBack + motion.blend({0, -4, 8, 0})});
    drawAura(ink, figure.accent, motion);
    drawDragonTail(
        ink, figure,
        {{{-50, -32}, {-104, -8}, {-118, -50}, {-96 + 5 * motion.wave(0.3), -104}}, 17, 3});
    // The two far legs are shaded and go behind the trunk; the near pair follows it in the plain
    // skin colour.
    drawClawedLeg(ink, shaded(figure.skin), {.x = -22, .y = -44, .scale = 1.1});
    drawClawedLeg(ink, shaded(figure.skin), {.x = 44, .y = -44, .turn = -8, .scale = 1.15});
    drawNeck(ink, figure, motion, kFarNeck);
    drawNeck(ink, figure, motion, kHighNeck);
    drawNeck(ink, figure, motion, kLowNeck);
    drawTrunk(ink, figure);
    drawClawedLeg(ink, figure.skin, {.x = -48, .y = -47, .scale = 1.25});
    drawClawedLeg(ink, figure.skin, {.x = -2, .y = -42, .scale = 1.12});
    const auto chest = ink.at({.x = 8});
    drawHeart(ink, figure, motion);
}

}  // namespace brimhold::content::figures
