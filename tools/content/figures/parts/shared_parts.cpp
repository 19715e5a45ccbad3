// Eyes, wings, tails and bits of magic that several body plans share.
#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {

// Draws small parts in their own local frame, so that a caller first sets a place with ink.at and
// then calls one. Each part is layered from back to front, with glows and broad shapes under the
// details. Eyes take a side that mirrors them, tails are picked by the figure's style from a
// table, and the flame serves both as a part of its own and as the tip of a tail. The aura alone
// depends on the motion, and it draws nothing while the cast is weak.
void drawEye(Ink& ink, const Colour& iris, Mood mood, double side) {
    const auto mirrored = ink.at({.stretchX = side});
    if (mood == Mood::Happy) {
        ink.line("M-6 2Q0-6 6 2", 2.6, kInk);
        return;
    }
    if (mood == Mood::Angry) {
        // The upper edge falls from -6 to -1 towards positive x, the side of the nose, and
        // mirroring makes both eyes of a pair slant inwards.
        ink.flat("M-7-6L7-1Q7 7 0 7Q-8 7-7-6Z", kPaper);
        ink.flat("M-4-5L5-2Q6 7 0 7Q-5 7-4-5Z", iris);
        ink.dot(0.5, 1, 2, 3.6, kInk);
        ink.dot(-1.5, -1, 1.4, 1.4, kPaper);
        ink.line("M-8-6.5L7.5-1", 2.8, kInk);
        return;
    }
    // Shrinks the iris and the highlights along with the pupil, which leaves more white around
    // them.
    const double pupil = mood == Mood::Surprised ? 0.65 : 1;
    ink.dot(0, 0, 6.6, 8, kPaper);
    // Undoes the mirroring, since side times side is 1. Both eyes thus look 1 unit to the right
    // and carry their highlights on the same side; without it a pair would squint.
    const auto gaze = ink.at({.x = side, .y = 0.4, .scale = pupil, .stretchX = side});
    ink.dot(0, 0, 5.2, 7.4, shaded(iris, 0.45));
    ink.dot(0, 3, 4, 4, lit(iris, 0.15));
    ink.dot(0, -0.6, 2.6, 4, kInk);
    ink.dot(1.8, -3.2, 2.1, 2.3, kPaper);
    ink.dot(-2, 3.6, 1, 1, kPaper, 0.8);
    // Still inside the shrunken gaze, so the scale is reversed here: 0.65 times 1 / 0.65 is 1, and
    // the lid keeps its width and thickness.
    const auto lid = ink.at({.scale = 1 / pupil});
    ink.line("M-8-3Q-6-8.5 0-8.5Q4-8.5 6-4.5", 2.4, kInk);
}

void drawGlowingEye(Ink& ink, const Colour& colour, double side) {
    const auto mirrored = ink.at({.stretchX = side});
    ink.glow(0, 0, 11, colour, 0.8);
    ink.flat("M-5-4L5-1Q4 4 0 4Q-5 4-5-4Z", lit(colour, 0.65));
}

// The arm bone comes last, as it covers the upper edge of the membrane and the ends of the struts.
void drawBatWing(Ink& ink, const Colour& bone, const Colour& membrane) {
    ink.shape("M0 0Q-6-34-26-58Q-66-70-102-48Q-80-44-82-18Q-62-26-54-2Q-38-14-26 10Q-14 2 0 8Z",
              membrane);
    ink.flat("M-26-58Q-60-44-82-18Q-62-26-54-2Q-44-34-26-58Z", kInk, 0.13);
    ink.line("M-26-58Q-60-44-82-18M-26-58Q-44-34-54-2M-26-58Q-28-24-26 10", 2.2, shaded(bone, 0.3));
    ink.shape("M-30-59Q-28-70-18-73Q-22-66-22-58Z", kIvory);
    ink.shape("M4 2Q-2-38-24-62Q-68-75-104-48Q-66-64-29-54Q-12-32-5 4Z", bone);
}

void drawFeatherWing(Ink& ink, const Colour& coverts, const Colour& quills) {
    constexpr int kQuills = 6;
    // Counts down so that the longest feather lands on top. It runs from i = 5, turned -43 and at
    // 0.55 of its length, to i = 0, turned 22 at full length. The coverts then hide the roots.
    for (int i = kQuills - 1; i >= 0; --i) {
        const auto quill = ink.at({.x = -30.0 + i * 5,
                                   .y = -46.0 + i * 8,
                                   .turn = 22.0 - i * 13,
                                   .stretchX = 1 - i * 0.09});
        ink.shape("M0-7Q-44-14-70 0Q-44 12 0 8Z", quills);
    }
    ink.shape(
        "M4 "
        "4Q2-40-26-56Q-42-62-58-58Q-52-50-46-48Q-54-42-54-36Q-44-34-38-34Q-44-26-41-20Q-32-22-27-20"
        "Q-30-10-25-6Q-18-10-14-6Q-12 6 4 4Z",
        coverts);
}

void drawTail(Ink& ink, const Figure& figure) {
    // Built on the first call and kept. The lambdas capture nothing and take the ink and figure as
    // arguments, so the table holds no state from one figure to the next.
    static const Styles kTails{
        {"fur",
         [](Ink& ink, const Figure& figure) {
             ink.shape(
                 "M2-4Q-16-4-22-20Q-28-36-46-38Q-42-30-45-22L-49-23Q-46-6-34 2L-36 6Q-14 14 2 5Z",
                 figure.colourOf("hair", figure.main));
             ink.flat("M-46-38Q-42-30-45-22L-38-24L-36-19L-33-26L-28-29Q-35-37-46-38Z",
                      lit(figure.trim, 0.5));
         }},
        {"scale",
         [](Ink& ink, const Figure& figure) {
             // The barb precedes the tail, which covers its base.
             ink.shape("M-44-14L-56-30L-36-24Z", figure.accent);
             ink.shape("M2-8Q-24 4-42-22Q-42 16 2 8Z", figure.skin);
         }},
        {"thin",
         [](Ink& ink, const Figure& figure) {
             ink.limb("M0 0Q-14 0-14-10Q-14-18-22-16", 5, figure.skin);
             ink.oval(-24, -16, 5, 4, figure.main);
         }},
        {"flame",
         [](Ink& ink, const Figure& figure) {
             ink.limb("M0 0Q-22 0-28-18", 7, figure.skin);
             const auto tip = ink.at({.x = -29, .y = -22, .turn = -20});
             drawFlame(ink, figure.main);
         }},
    };
    drawPart(ink, figure, "tail", kTails);
}

void drawFlame(Ink& ink, const Colour& colour) {
    ink.glow(0, -6, 26, colour, 0.6);
    ink.shape("M0 9Q-13 8-12-5Q-12-11-8-16Q-7-10-4-10Q-7-22 3-30Q2-20 8-14Q13-9 12-2Q11 9 0 9Z",
              colour, Finish::Soft);
    ink.flat("M0 7Q-7 6-6-1Q-5-6 1-13Q1-7 5-4Q8 6 0 7Z", lit(colour, 0.75));
}

void drawCrystal(Ink& ink, const Colour& colour) {
    ink.shape("M0-24L9-12L7 8L0 12L-7 8L-9-12Z", colour, Finish::Soft);
    ink.flat("M0-23L8-12L6 7L1 10L2-10Z", kPaper, 0.5);
    ink.flat("M-8-12L-2-9L-1 11L-6 7Z", shaded(colour, 0.5), 0.45);
}

void drawClawMarks(Ink& ink, const Colour& colour) {
    for (const double offset : {-11.0, 0.0, 11.0}) {
        // The y offset runs against x, 4.4 down on the left and 4.4 up on the right, so the row of
        // marks climbs.
        const auto mark = ink.at({.x = offset, .y = -offset * 0.4});
        ink.flat("M-8-28Q16-6 2 28Q8-4-8-28Z", lit(colour, 0.75), 0.9);
    }
}

void drawAura(Ink& ink, const Colour& colour, const Motion& motion) {
    // Charging holds a steady 0.6 whatever the cast is. Otherwise the cast counts, and below 0.25
    // nothing is drawn.
    const double power = motion.charging ? 0.6 : motion.cast;
    if (power < 0.25) {
        return;
    }
    ink.glow(0, -70, 72, colour, 0.5 * power);
    ink.dot(0, 0, 56, 13, colour, 0.3 * power);
    ink.line(ovalPath(0, 0, 56, 13) + ovalPath(0, 0, 44, 9), 2, lit(colour, 0.5), power);
    constexpr int kSparks = 7;
    for (int i = 0; i < kSparks; ++i) {
        // The remainders 0, 47, 94, 41, 88, 35 and 82 scatter the sparks without random numbers,
        // so the same motion gives the same picture. At power 0.6 the highest stands at 20 + 94 *
        // 0.6 = 76.4.
        const double height = 20 + (i * 47 % 100) * power;
        ink.sparkle(-60 + i * 20, -height, 4 + i % 3 * 2, colour);
    }
}

}  // namespace brimhold::content::figures
