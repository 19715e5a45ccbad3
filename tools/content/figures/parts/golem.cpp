// Golems: boulders held together by glowing runes.
#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

void drawRune(Ink& ink, std::string_view path, const Colour& colour) {
    // A wide, faint stroke under a thin, lighter one on the same path makes the rune look lit.
    ink.line(path, 6, colour, 0.3);
    ink.line(path, 2.2, lit(colour, 0.4));
}

void drawArm(Ink& ink, const Figure& figure, const Colour& stone, const Place& shoulder) {
    {
        const auto arm = ink.at(shoulder);
        ink.shape("M-11 6H11L13 34H-12Z", figure.main);
        ink.shape("M-16 30L2 25L18 31L23 58L14 74H-12L-21 60Z", stone);
        ink.flat("M2 26L17 32L22 57L10 52Z", kPaper, 0.16);
        ink.line("M-7 62V73M3 62V73M12 61V72", 1.6, kInk, 0.55);
        drawRune(ink, "M-8 38L1 44L-6 51", figure.accent);
    }
    // The boulder takes only 15% of the arm's turn, so an arm at -150 tips it by just -22.5. It is
    // painted after the arm and covers the top of it.
    const auto boulder = ink.at({.x = shoulder.x, .y = shoulder.y, .turn = shoulder.turn * 0.15});
    if (figure.has("crystals")) {
        for (const double x : {-11.0, 6.0}) {
            // The turn comes from x, so the crystals lean apart: -22 at x = -11 and 12 at x = 6.
            // They precede the boulder, which hides their feet.
            const auto crystal = ink.at({.x = x, .y = -19, .turn = x * 2, .scale = 0.95});
            drawCrystal(ink, figure.trim);
        }
    }
    ink.shape("M-22-6L-12-20L10-21L22-8L19 12L0 18L-19 11Z", stone);
    ink.flat("M-11-19L10-20L20-8L2-7Z", kPaper, 0.2);
    if (figure.has("moss")) {
        ink.shape("M-23-6L-12-22L10-23L21-10Q14-4 9-10Q4 2-3-7Q-12 2-15-6Z", figure.trim);
    }
}

void drawGolemHead(Ink& ink, const Figure& figure, const Motion& motion) {
    if (figure.has("horns")) {
        ink.shape("M-14-10L-28-20L-25-38L-19-24L-6-18ZM10-18L22-24L28-37L30-18L18-9Z", figure.trim);
    }
    ink.shape("M-19-10L-9-21H13L22-10L20 13L11 20H-9L-18 12Z", lit(figure.skin, 0.08));
    ink.flat("M-13-7L4-3L20-7L19 4H-11Z", kInk);
    for (const double side : {1.0, -1.0}) {
        // The eyes sit at x = -4 and x = 12, evenly about x = 4, inside the dark slot painted just
        // before.
        const auto eye = ink.at({.x = 4 - 8 * side, .y = -0.5, .scale = 0.85});
        drawGlowingEye(ink, figure.accent, side);
    }
    // The mouth thickens from 2 to 7 as shout goes from 0 to 1. It lights up only above 0.5, so at
    // exactly 0.5 it is still dark.
    ink.line("M-4 12H12", 2 + 5 * motion.shout(), motion.shout() > 0.5 ? figure.accent : kInk);
}

}  // namespace

void drawGolem(Ink& ink, const Figure& figure, const Motion& motion) {
    drawAura(ink, figure.accent, motion);
    for (const double side : {1.0, -1.0}) {
        const double stride = motion.blend({0, 4, 12, 4, 18});
        // The opposite signs spread the feet outwards, by about 13 each at a stride of 18. The
        // legs end 42 below the hip, which puts the soles at y = 0, and they stay outside the
        // trunk's placement so that its lean does not drag them along.
        const auto leg = ink.at({.x = 19 * side, .y = -42, .turn = -side * stride});
        ink.shape("M-12-4H12L13 20H-13Z", figure.main);
        ink.shape("M-15 16L13 14L17 30L22 42H-17Z", figure.skin);
    }
    // This placement lasts to the end of the function, so arms, head and impact all lean with the
    // trunk.
    const auto trunk = ink.at({.y = motion.blend({-42, -44, -36, -44, -42}) + 1.5 * motion.wave(),
                               .turn = motion.blend({2, -12, 20, -6, 14})});
    // Added to the far arm and subtracted from the near one, so that the two swing against each
    // other.
    const double swing = 3 * motion.wave(0.2);
    drawArm(ink, figure, shaded(figure.skin, 0.14),
            {.x = 42, .y = -60, .turn = motion.blend({-10, -150, -72, -125, -40}) + swing});
    ink.shape("M-25-18H25L21 6L0 11L-22 6Z", figure.main);
    ink.shape("M-42-66L-20-82H22L44-66L39-34L22-12H-22L-38-34Z", figure.skin);
    ink.flat("M-20-81H22L42-66L14-58L-24-62Z", kPaper, 0.14);
    ink.line("M-30-38L-20-34L-17-22M34-50L27-44L30-34", 1.6, kInk, 0.5);
    drawRune(ink, "M6-26V-16M-6-39H-16L-22-48M18-39H24", figure.accent);
    // The glow has to come before the gem, which would otherwise be washed over.
    ink.glow(6, -39, 24 + 14 * motion.cast + 2 * motion.wave(), figure.accent);
    ink.shape("M6-51L16-39L6-27L-4-39Z", figure.accent, Finish::Metal);
    {
        const auto head = ink.at({.x = 9, .y = -79 + motion.wave(0.15)});
        drawGolemHead(ink, figure, motion);
    }
    drawArm(ink, figure, figure.skin,
            {.x = -42, .y = -58, .turn = motion.blend({8, 40, -50, 125, 36}) - swing});
    if (motion.hitting()) {
        // The impact is in trunk coordinates: with the trunk at y = -36 and turned by 20, (104,
        // -38) lands at about (111, -36) in the figure.
        ink.glow(104, -38, 26, figure.accent);
        ink.sparkle(104, -38, 24, figure.accent);
    }
}

}  // namespace brimhold::content::figures
