// Faces and hair of people and of the monsters that walk on two legs.
#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// The head outline shared by the human, shade and mummy faces. Hair and hats are drawn to fit
// around it, so a change of shape affects them too.
constexpr std::string_view kSkull =
    "M-32-4Q-33-32 0-32Q33-32 33-4Q34 14 25 23Q16 31 5 30Q-30 28-32-4Z";
const Colour kBlush = "#f0606a";
const Colour kYellowEye = "#f2b52a";

// Used for fringe, back hair, brows and beards, so that they agree even when the figure names no
// hair colour.
Colour hairColour(const Figure& figure) {
    return figure.colourOf("hair", kLeather);
}

// Calls `draw` twice with the origin moved to the middle of an eye, passing 1 for the near eye and
// -1 for the far one. The far eye is narrowed to 0.85 because the head is turned partly away. The
// near placement has to end before the far one begins, or the second would be added to the first.
template <class Draw>
void forBothEyes(Ink& ink, Draw draw) {
    {
        const auto near = ink.at({.x = -4, .y = 6});
        draw(1);
    }
    const auto far = ink.at({.x = 21, .y = 6, .stretchX = 0.85});
    draw(-1);
}

// Surprise is tested before shouting, but drawHumanFace turns the mood to Angry for a shout, so a
// surprised figure that shouts gets the wide open mouth. With the mouth closed, anger bends the
// line into a frown and the remaining moods get a slight smile.
void drawMouth(Ink& ink, Mood mood, bool shouting) {
    if (mood == Mood::Surprised) {
        ink.dot(10, 22, 3.4, 4.2, kMaw);
    } else if (shouting || mood == Mood::Happy) {
        ink.flat("M4 18Q10 19 16 18Q15 27 10 27Q5 27 4 18Z", kMaw);
        ink.dot(10, 24.5, 3.2, 2, kBlush);
    } else {
        ink.line(mood == Mood::Angry ? "M6 22Q10 19 14 22" : "M5 20Q10 24 14 20", 1.6, kMaw);
    }
}

void drawPointedEar(Ink& ink, const Figure& figure, double size) {
    // The origin is the root of the ear, so a larger size makes it reach further back without
    // coming off the head. At 1.45 the tip is at about x = -58.
    const auto ear = ink.at({.x = -26, .y = 8, .scale = size});
    ink.shape("M2-7Q-8-12-22-15Q-16 6 1 7Z", figure.skin, Finish::Soft);
    ink.flat("M-2-3L-15-9Q-11 2-2 3Z", kMaw, 0.3);
}

// The beard follows the jaw and leaves the cheeks, the nose and the lips bare.
void drawBeardAndMouth(Ink& ink, const Figure& figure, Mood mood, bool shouting) {
    const Colour hair = hairColour(figure);
    ink.shape(
        "M-29 8L-22 9Q-20 25-6 27Q2 34 10 32Q19 33 24 25Q30 22 32 13Q37 28 29 38L26 35Q25 46 17 50"
        "L15 46Q13 55 7 57Q2 52 1 47L-4 51Q-10 45-11 40L-16 42Q-31 30-29 8Z",
        hair);
    ink.line("M-18 29Q-16 34-13 36M-5 35Q-4 41-2 44M8 38Q9 44 7 49M19 36Q20 40 18 43", 1.3,
             shaded(hair, 0.45), 0.7);
    {
        // Moves the mouth down into the beard: the open one spans y = 18 to 27 and ends up at 23
        // to 32. The moustache is then painted over its upper edge, and the nose over the
        // moustache.
        const auto lowered = ink.at({.y = 5});
        drawMouth(ink, mood, shouting);
    }
    ink.shape(
        "M10 18Q2 15-2 21Q-5 25-10 24Q-3 30 4 25Q8 24 10 21Q12 24 16 25Q22 29 27 23"
        "Q23 24 21 20Q17 15 10 18Z",
        hair);
    ink.oval(10, 15, 4.6, 4, mix(figure.skin, kBlush, 0.25), Finish::Soft);
}

void drawHumanFace(Ink& ink, const Figure& figure, bool shouting) {
    // A shout overrides the figure's own mood, so brows, eyes and mouth all turn angry together.
    const Mood mood = shouting ? Mood::Angry : figure.mood;
    ink.shape(kSkull, figure.skin, Finish::Soft);
    ink.dot(-12, 17, 6, 3.4, kBlush, 0.32);
    ink.dot(25, 17, 4, 3, kBlush, 0.32);
    forBothEyes(ink, [&](double side) {
        drawEye(ink, figure.colourOf("eyes", "#4a78b8"), mood, side);
        // drawEye is handed the side itself, so the flip begins only after it and applies to brow
        // or lash. An angry brow falls from (-7, -11) to (6, -6) on the near eye; mirrored on the
        // far one, it falls towards the nose as well.
        const auto mirrored = ink.at({.stretchX = side});
        if (figure.has("lashes")) {
            ink.line("M-6-4L-10.5-6", 2, kInk);
        } else {
            ink.line(mood == Mood::Angry ? "M-7-11L6-6" : "M-7-12L5-11", 2.6,
                     shaded(hairColour(figure), 0.5));
        }
    });
    if (figure.has("beard")) {
        drawBeardAndMouth(ink, figure, mood, shouting);
    } else {
        drawMouth(ink, mood, shouting);
    }
}

void drawGoblinFace(Ink& ink, const Figure& figure, bool shouting) {
    // The far ear, painted before the head so that its root is hidden. The near ear comes later,
    // from drawHead.
    ink.shape("M26-6Q38-14 52-14Q46 8 30 10Z", figure.skin);
    ink.shape("M-33 0Q-32-29 0-29Q33-29 34 0Q35 28 4 29Q-32 29-33 0Z", figure.skin);
    {
        const auto raised = ink.at({.y = -4});
        forBothEyes(ink, [&](double side) { drawEye(ink, kYellowEye, Mood::Angry, side); });
    }
    ink.flat(
        shouting ? "M-8 15Q10 20 26 14Q22 28 9 27Q-4 27-8 15Z" : "M-8 16Q10 22 26 15Q12 29-8 16Z",
        kMaw);
    ink.flat("M-3 17L0 23L3 18ZM16 18L19 23L22 16Z", kIvory);
    ink.shape("M9 4Q22 6 25 12Q16 16 8 12", lit(figure.skin, 0.1), Finish::Soft);
}

void drawOrcFace(Ink& ink, const Figure& figure, bool shouting) {
    ink.shape("M-30-4Q-31-31 0-31Q31-31 31-4Q38 10 34 22Q28 32 4 31Q-30 31-30-4Z", figure.skin);
    if (figure.has("beard")) {
        ink.shape(
            "M-29 12L-17 27Q8 36 32 25L32 36L26 35L20 46L11 40L2 49L-5 40L-16 42L-18 34L-28 31Z",
            hairColour(figure));
    }
    {
        // Shrinks the spacing as well as the eyes: their centres move from x = -4 and 21 to about
        // -1.4 and 19.9, under the heavy brow.
        const auto small = ink.at({.x = 2, .y = -3, .scale = 0.85});
        forBothEyes(ink, [&](double side) { drawEye(ink, figure.accent, Mood::Angry, side); });
    }
    ink.line("M-11-8L6-2M15-2L28-8", 4, shaded(figure.skin, 0.55));
    ink.line("M8 11L9 10M15 10L16 11", 2.4, shaded(figure.skin, 0.6));
    ink.flat(shouting ? "M-6 16H28Q26 29 11 29Q-4 29-6 16Z" : "M-6 21Q11 15 28 21Q11 23-6 21Z",
             kMaw);
    // The tusks come after the mouth so that they stand in front of it, open or shut.
    ink.shape("M-6 23Q-8 14-3 9Q-2 17 2 22ZM22 22Q26 17 27 9Q32 15 29 23Z", kIvory);
}

void drawSkullFace(Ink& ink, const Figure& figure, bool shouting) {
    {
        // The jaw drops by 5 for a shout and takes its teeth lines with it. Its top is then at y =
        // 21, still behind the upper skull, which reaches down to 24, so no gap opens between
        // them.
        const auto jaw = ink.at({.y = shouting ? 5.0 : 0.0});
        ink.shape("M-10 16H26V27Q24 33 8 33Q-9 33-10 26Z", figure.skin);
        ink.line("M-2 24V29M5 24V30M12 24V30M19 24V29", 1.4, kInk, 0.7);
    }
    ink.shape("M-30-4Q-31-31 1-31Q33-31 33-4Q34 12 26 16L25 24H-9L-11 18Q-30 16-30-4Z",
              figure.skin);
    ink.line("M-2 19V24M5 19V24M12 19V24M19 19V24M-12-30L-9-21L-14-16", 1.4, kInk, 0.7);
    ink.flat("M10 9L14 16H6Z", kInk);
    const auto raised = ink.at({.y = -4});
    forBothEyes(ink, [&](double side) {
        // Each socket is painted inside the callback, just ahead of its own glow, so that it
        // shares the eye's position and narrowing.
        ink.dot(0, 0, 9, 9, kInk);
        drawGlowingEye(ink, figure.accent, side);
    });
}

void drawLizardFace(Ink& ink, const Figure& figure, bool shouting) {
    ink.shape("M12-24L4-44L-4-30L-20-42L-20-24L-40-28L-30-10L-46-4L-28 8Z", figure.accent);
    {
        // The jaw turns about its back end, which the upper head painted next covers. The upper
        // teeth follow the head so that they hang over the jaw.
        const auto jaw = ink.at({.x = -8, .y = 14, .turn = shouting ? 18.0 : 0.0});
        ink.shape("M-8-4H50Q50 12 20 15Q-6 16-8-4Z", lit(figure.skin, 0.45));
    }
    ink.shape("M-29 0Q-30-28-2-28Q18-28 25-11Q46-10 49 4Q50 16 38 16H4Q-4 26-14 24Q-29 18-29 0Z",
              figure.skin);
    ink.flat("M14 16L17 22L20 16ZM25 16L28 22L31 16ZM35 16L38 21L41 15Z", kIvory);
    ink.dot(40, 1, 2, 1.5, kInk);
    ink.flat(ovalPath(-18, -6, 3, 3) + ovalPath(-13, 4, 2, 2) + ovalPath(-12, -15, 2.4, 2), kInk,
             0.2);
    const auto eye = ink.at({.x = 8, .y = -6, .scale = 1.15});
    drawEye(ink, kYellowEye, Mood::Angry, 1);
}

// A shade has no mouth to open, but it takes the flag all the same, to fit the function pointer in
// Face.
void drawShadeFace(Ink& ink, const Figure& figure, bool /*shouting*/) {
    ink.shape(kSkull, shaded(kInk, 0.4));
    forBothEyes(ink, [&](double side) { drawGlowingEye(ink, figure.accent, side); });
}

void drawMummyFace(Ink& ink, const Figure& figure, bool shouting) {
    ink.shape(kSkull, figure.skin);
    ink.line("M-28-18L28-20M-31-6L22-27M-31-9L32-7M-27 14L27 20M-20 23L31 13", 1.5,
             shaded(figure.skin, 0.55));
    // The dark slit lies over the wrappings, and the glowing eyes have to come after it to be
    // seen.
    ink.flat("M-18 0L32-2L32 11L-14 13Z", kInk);
    if (shouting) {
        ink.dot(10, 23, 7, 4, kInk);
    }
    forBothEyes(ink, [&](double side) { drawGlowingEye(ink, figure.accent, side); });
}

struct Face {
    void (*draw)(Ink&, const Figure&, bool shouting);
    // The size of a pointed ear; 0 for none.
    double ear = 0;
};

// There is no entry for a plain human: drawHead falls back to that face when nothing matches. An
// elf is the human face with ears of size 1.
const std::map<std::string, Face> kFaces{
    {"elf", {drawHumanFace, 1}}, {"goblin", {drawGoblinFace, 1.45}}, {"orc", {drawOrcFace, 0.8}},
    {"skull", {drawSkullFace}},  {"lizard", {drawLizardFace}},       {"shade", {drawShadeFace}},
    {"mummy", {drawMummyFace}},
};

// `front` is painted over the face and `back` separately by drawBackHair; an empty `back` means
// nothing hangs behind. The views do not own their text, so they need string literals or something
// else that lives as long as the table.
struct Hair {
    std::string_view front;
    std::string_view back = {};
};

// Shared by "long" and "pony", which differ only in the back piece; the straight fringe below does
// the same for "bob" and "twin".
constexpr std::string_view kPartedFringe =
    "M-28 24Q-40 8-36-12Q-30-38 2-37Q34-37 37-8Q38 6 33 16Q32 0 26-9Q18-10 "
    "13-20Q6-6-6-3L-4-11Q-12-3-19-1"
    "Q-20 14-28 24Z";
constexpr std::string_view kStraightFringe =
    "M-24 26Q-40 16-37-10Q-32-38 2-37Q35-37 37-8Q38 8 33 "
    "18L30-5L22-4L19-13L15-4L4-4L1-14L-4-3L-17-2Q-17 14-24 26Z";

const std::map<std::string, Hair> kHair{
    {"spiky",
     {"M-27 14L-39 "
      "6L-35-2L-47-10L-36-17L-43-32L-26-31L-25-46L-10-38L1-51L9-38L26-45L26-32L42-28L34-18"
      "L40-4L29-9L24-2L17-14L9-2L3-14L-7-3L-11-11L-20 0L-21 10Z"}},
    {"short",
     {"M-27 14Q-38 4-35-14Q-28-38 2-37Q32-37 "
      "35-12L33-4L27-14L20-10L14-18L4-10L0-17L-12-9L-14-13L-21-2V11Z"}},
    {"long",
     {kPartedFringe,
      "M-32-16Q-46 10-42 34Q-42 48-50 58Q-38 60-32 52Q-28 62-16 62L-14 54L24 46Q38 36 34-10Z"}},
    {"bob", {kStraightFringe, "M-34-14Q-46 16-34 31Q0 38 32 29Q42 14 34-14Z"}},
    {"pony",
     {kPartedFringe, "M-22-28Q-40-50-55-32Q-63-18-58 2Q-56 16-66 28Q-48 30-41 12Q-36-2-36-14Z"}},
    {"twin",
     {kStraightFringe,
      "M-30-8Q-52-2-50 22Q-48 36-54 48Q-34 44-30 20ZM30-8Q46 0 44 20Q42 32 46 42Q30 38 28 18Z"}},
};

}  // namespace

// Draws what hangs behind the head, apart from drawHead because it has to be on the canvas before
// the head and whatever else should cover it.
void drawBackHair(Ink& ink, const Figure& figure, const Motion& motion) {
    // A hood replaces the back hair with its own cloth, in a darker shade of the colour drawHood
    // uses, so hair does not poke out behind it.
    if (figure.style("hat") == "hood") {
        ink.shape("M-30-26Q-44-20-54-2Q-44-4-40-2Q-44 26-24 36H26Q42 20 36-12Z",
                  shaded(figure.main, 0.2));
        return;
    }
    const Hair* hair = figure.choose("hair", kHair);
    if (hair != nullptr && !hair->back.empty()) {
        // The hair swings about the head's origin by the pose's amount, with a small wave on top.
        // Only the back piece moves; the fringe stays fixed to the face.
        const double sway = motion.blend({.wind = -5, .strike = 10, .cast = 9, .run = 14});
        const auto swaying = ink.at({.turn = sway + 2 * motion.wave(0.25)});
        ink.shape(hair->back, shaded(hairColour(figure), 0.12));
    }
}

// Works from the skin outwards: face, fringe, near ear, hat. The ear therefore lies over the hair,
// and the hat covers the top of both.
void drawHead(Ink& ink, const Figure& figure, const Motion& motion) {
    const Face* chosen = figure.choose("face", kFaces);
    const Face face = chosen != nullptr ? *chosen : Face{drawHumanFace};
    // Faces get a yes or no instead of the amount, so mouths snap open once shout passes 0.5; at
    // exactly 0.5 they are still shut.
    face.draw(ink, figure, motion.shout() > 0.5);
    if (const Hair* hair = figure.choose("hair", kHair)) {
        // A monster's hair sits higher, clear of its heavy brow.
        const auto hairline = ink.at({.y = face.draw == drawHumanFace ? 0.0 : -6.0});
        ink.shape(hair->front, hairColour(figure));
        ink.line("M-20-23Q-12-29-4-29M3-29Q8-29 11-28M17-27L21-25", 3, lit(hairColour(figure), 0.6),
                 0.7);
    }
    // The raised hairline has ended by now, so ear and hat sit at the same height on monsters as
    // on people. Goblins, orcs and elves lose this ear under a hood.
    if (face.ear > 0 && figure.style("hat") != "hood") {
        drawPointedEar(ink, figure, face.ear);
    }
    drawHat(ink, figure);
}

}  // namespace brimhold::content::figures
