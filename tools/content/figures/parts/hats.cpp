// Helmets, hats and whatever else sits on a head.
#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// The metal cap and gold band shared by the plain and the horned helmet. Both paint it over parts
// that should look tucked beneath it.
void drawDome(Ink& ink, const Figure& figure) {
    ink.shape("M-36-8Q-37-42 0-42Q36-42 36-10Z", figure.trim, Finish::Metal);
    ink.shape("M-38-14Q0-21 38-15V-7Q0-13-38-5Z", kGold, Finish::Metal);
    // The three rivets are joined into one path and filled in a single call.
    ink.flat(ovalPath(-24, -11.5, 1.5, 1.5) + ovalPath(-8, -13, 1.5, 1.5) +
                 ovalPath(24, -12.5, 1.5, 1.5),
             kLeather);
}

void drawPlume(Ink& ink, const Colour& colour) {
    ink.shape("M6-38Q8-58-14-57Q-40-56-52-26Q-42-32-36-30Q-30-40-20-40Q-10-44-4-38Z", colour);
}

void drawHelm(Ink& ink, const Figure& figure) {
    // The plume and then the cheek guard go down before the dome, whose band covers where they are
    // attached. The gold ornament has to follow the dome to show on its front.
    drawPlume(ink, figure.accent);
    ink.shape("M-37-10L-18-10L-17 14L-25 22Q-40 14-37-10Z", figure.trim, Finish::Metal);
    drawDome(ink, figure);
    ink.shape("M6-24L10-30L14-24L13 3L10 7L7 3Z", kGold, Finish::Metal);
}

void drawHornedHelm(Ink& ink, const Figure& figure) {
    // The far horn is painted before the dome and the near horn after it, so one rises from behind
    // the helmet and the other stands in front.
    ink.shape("M26-32Q40-34 40-56Q56-30 34-18Z", kIvory);
    drawDome(ink, figure);
    ink.shape("M-22-32Q-42-32-42-58Q-62-26-28-17Q-20-22-22-32Z", kIvory);
}

void drawGreatHelm(Ink& ink, const Figure& figure) {
    drawPlume(ink, figure.accent);
    // The shell reaches down to y = 34, below the chin of the human face, so the visor opening and
    // the two glows in it stand in for the hidden eyes.
    ink.shape("M-34-8Q-34-39 2-39Q36-39 36-8L37 20L12 34L-32 24Z", figure.trim, Finish::Metal);
    ink.flat("M-16-3L12 2L35-3V7L16 11V26H8V11L-16 7Z", kInk);
    ink.line("M12-37V-2", 2.5, lit(figure.trim, 0.5));
    ink.glow(-2, 4, 11, figure.accent);
    ink.glow(25, 4, 10, figure.accent);
}

void drawWizardHat(Ink& ink, const Figure& figure) {
    // The tilt lasts for the whole function, so brim, cone, band, gem and sparkle lean as one. The
    // band comes after the cone to cover its seam with the brim.
    const auto tilted = ink.at({.y = -1, .turn = -7});
    ink.shape("M-54-14Q-30-32 4-31Q38-30 54-14Q30-10 2-14Q-28-6-54-14Z", shaded(figure.main, 0.1));
    ink.shape("M-27-24Q-20-42-16-50Q-28-50-40-42Q-30-68-4-65Q16-58 28-24Q0-17-27-24Z", figure.main);
    ink.shape("M-27-24L-24-32Q0-26 25-32L28-24Q0-17-27-24Z", figure.trim, Finish::Metal);
    ink.oval(9, -25, 5, 5, figure.accent, Finish::Metal);
    ink.sparkle(0, -46, 6, figure.trim);
}

void drawHood(Ink& ink, const Figure& figure) {
    // The edge around the face, used twice: as the start of the hood's outline and, alone, as an
    // open stroke, so that the trim does not run round the outside. The text added to it begins
    // with a curve and relies on the pen being at (30, 27), where this ends.
    constexpr std::string_view kHem = "M-14 33Q-27 14-20-6Q-10-16 12-21Q30-14 34 0Q36 14 30 27";
    ink.shape(std::string(kHem) + "Q44 14 40-12Q34-38 6-42Q-34-42-39-6Q-42 26-14 33Z", figure.main);
    ink.line(kHem, 3, figure.trim);
}

void drawCirclet(Ink& ink, const Figure& figure) {
    ink.limb("M-34-16Q-10-22 10-17Q24-22 34-18", 4.5, kGold);
    ink.shape("M10-27L16-18L10-10L4-18Z", figure.accent, Finish::Metal);
}

void drawMitre(Ink& ink, const Figure& figure) {
    ink.shape("M-30-16Q-38-44 2-64Q38-44 31-18Z", figure.main);
    ink.shape("M-32-23Q0-28 33-24L32-14Q0-19-32-12Z", figure.trim, Finish::Metal);
    ink.line("M5-59L7-27", 5, figure.trim);
    ink.shape("M6-50L13-41L6-32L-1-41Z", figure.accent, Finish::Metal);
}

void drawCap(Ink& ink, const Figure& figure) {
    ink.shape("M-12-30Q-22-56-48-58Q-42-34-16-26Z", figure.accent);
    ink.shape("M-36-14Q-30-40-6-46Q20-44 30-26L46-17Q6-24-36-14Z", figure.main);
    ink.shape("M-39-11L-34-29Q0-22 46-17Q4-14-39-11Z", shaded(figure.main, 0.18));
}

void drawBandana(Ink& ink, const Figure& figure) {
    ink.shape("M-34-14Q-48-22-60-14Q-50-8-42-10Q-52-2-52 10Q-38 4-33-8Z", figure.accent);
    ink.shape("M-36-19Q0-28 35-20L36-11Q0-18-36-8Z", figure.accent);
}

void drawTricorn(Ink& ink, const Figure& figure) {
    // As with the hood, the same open curve begins the filled brim and then carries the gold
    // edging, so the two cannot drift apart.
    constexpr std::string_view kBrim = "M-50-20Q-36-40-16-34Q0-30 12-44Q24-30 48-28";
    ink.shape("M-14-36Q-26-60-50-52Q-42-36-22-30Z", kIvory);
    ink.shape("M-28-24Q-24-48 0-48Q24-48 28-24Z", figure.trim);
    ink.shape(std::string(kBrim) + "Q38-14 12-12Q-20-18-50-20Z", figure.trim);
    ink.line(kBrim, 2.6, kGold);
    ink.oval(11, -25, 4, 4, figure.accent, Finish::Metal);
}

void drawHalo(Ink& ink, const Figure& figure) {
    // The glow, a thick ring and a thin pale ring on the same oval build up a bright core with a
    // coloured rim.
    ink.glow(0, -44, 22, figure.trim, 0.5);
    ink.line(ovalPath(0, -47, 24, 6), 6, figure.trim);
    ink.line(ovalPath(0, -47, 24, 6), 2.5, kPaper);
}

void drawHorns(Ink& ink, const Figure& figure) {
    const Colour horn = mix(kIvory, figure.trim, 0.35);
    ink.shape("M16-27Q30-36 26-56Q46-38 29-19Z", horn);
    ink.shape("M-10-27Q-28-36-22-60Q-48-38-23-17Q-13-18-10-27Z", horn);
}

void drawAntlers(Ink& ink, const Figure& figure) {
    // One path holds four strokes: two beams, each with a tine that starts partway up it.
    ink.limb("M-18-28Q-30-40-28-56M-26-41L-41-47M18-29Q28-40 25-55M25-41L37-48", 5.5,
             mix(kIvory, kWood, 0.4));
    // The flowers cover the lower ends of the beams, which start near (-18, -28) and (18, -29).
    for (const double x : {-22.0, 20.0}) {
        ink.oval(x, -27, 6, 6, figure.accent);
        ink.dot(x, -27, 2.2, 2.2, kGold);
    }
}

void drawCatEars(Ink& ink, const Figure& figure) {
    ink.shape("M-32-20Q-38-40-32-53Q-16-46-8-34ZM10-35Q20-48 32-51Q37-36 31-21Z",
              figure.colourOf("hair", figure.main));
    ink.flat("M-28-28L-29-45L-16-34ZM18-34L29-44L28-28Z", "#f0a0b0");
}

void drawWingedTiara(Ink& ink, const Figure& figure) {
    // The wing is painted over the circlet, and the gold stud then covers its root.
    drawCirclet(ink, figure);
    ink.shape("M-26-10Q-24-34-50-48Q-50-38-45-33L-54-34Q-51-24-43-21L-50-18Q-40-8-26-10Z", kPaper);
    ink.oval(-28, -14, 5, 5, kGold, Finish::Metal);
}

void drawRoyalCrown(Ink& ink, const Figure& figure) {
    // drawCrown works around a point just above the crown's lower edge, so it has to be lifted
    // onto the head here.
    const auto onTop = ink.at({.y = -26, .turn = -5});
    drawCrown(ink, figure.trim, figure.accent);
}

// The keys are the values a figure can give for its hat. heads.cpp also tests for "hood" by name,
// to leave out ears and back hair, so that key has to change in both places.
const Styles kHats{
    {"helm", drawHelm},        {"horned", drawHornedHelm}, {"greathelm", drawGreatHelm},
    {"wizard", drawWizardHat}, {"hood", drawHood},         {"circlet", drawCirclet},
    {"mitre", drawMitre},      {"cap", drawCap},           {"bandana", drawBandana},
    {"tricorn", drawTricorn},  {"halo", drawHalo},         {"horns", drawHorns},
    {"antlers", drawAntlers},  {"ears", drawCatEars},      {"winged", drawWingedTiara},
    {"crown", drawRoyalCrown},
};

}  // namespace

// Centred on x = 0, with its base near y = 1 and its middle point at y = -28, so that callers can
// place and scale it freely. The dragon's head uses it at 0.6.
void drawCrown(Ink& ink, const Colour& metal, const Colour& gem) {
    ink.shape("M-22 1L-27-21L-13-11L0-28L13-11L27-21L22 1Q0 5-22 1Z", metal, Finish::Metal);
    ink.oval(0, -6, 4, 5, gem, Finish::Metal);
    ink.flat(ovalPath(-15, -3, 2, 2) + ovalPath(15, -3, 2, 2), gem);
}

void drawHat(Ink& ink, const Figure& figure) {
    drawPart(ink, figure, "hat", kHats);
}

}  // namespace brimhold::content::figures
