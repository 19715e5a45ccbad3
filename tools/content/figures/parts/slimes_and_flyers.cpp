// The round monsters: slimes that hop, and bats, birds and eyes that fly.
#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// Builds round creatures out of a body, a face and swappable extras. Slimes squash and stretch
// around the ground and take an ornament from a table, while flyers hover, flap a mirrored pair of
// wings and take their body from another table. The motion is blended once into a place for the
// whole body, and what is drawn later inherits it, so faces, crowns and ornaments follow without
// sums of their own. Eyes and mouths are shared between the two kinds, and the shout opens mouths
// and beaks.
void drawEyePair(Ink& ink, const Colour& iris, Mood mood) {
    for (const double side : {1.0, -1.0}) {
        const auto eye = ink.at({.x = -13 * side});
        drawEye(ink, iris, mood, side);
    }
}

void drawFangedMouth(Ink& ink, double open) {
    // The stretch starts at the upper lip, which lies at y 0, so the mouth opens downwards. It
    // never shuts fully: the depth of 11 becomes 6.05 when silent and 17.05 at a full shout, and
    // the fangs lengthen with it.
    const auto mouth = ink.at({.stretchY = 0.55 + open});
    ink.flat("M-9 0Q0 2 9 0Q8 11 0 11Q-8 11-9 0Z", kMaw);
    ink.flat("M-7 0L-4.5 6L-2 1ZM2 1L4.5 6L7 0Z", kPaper);
}

// Around the top of a slime.
const Styles kSlimeTops{
    {"sprout",
     [](Ink& ink, const Figure& figure) {
         ink.limb("M0 2Q-2-8 2-14", 4.5, figure.main);
         ink.shape("M2-13Q6-30 26-25Q20-8 2-13ZM0-11Q-16-6-21-21Q-6-26 0-11Z", figure.main);
     }},
    {"mushroom",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-54 18Q-52-30 0-32Q52-30 54 14Q30 26 0 22Q-34 30-54 18Z", figure.main);
         // Four ovals joined into one path, so the spots are painted in a single call.
         ink.flat(ovalPath(-28, -2, 10, 8) + ovalPath(6, -16, 11, 7) + ovalPath(34, 4, 8, 7) +
                      ovalPath(2, 9, 6, 4),
                  figure.trim);
     }},
    {"horns",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-28 16Q-42 0-34-16Q-28 0-16 6ZM18 7Q30 0 34-14Q42 2 29 17Z", figure.trim);
     }},
    {"flower",
     [](Ink& ink, const Figure& figure) {
         // From the outer petals inwards, so that the upright one lies on top; the gold centre
         // then covers where they meet.
         for (const double turn : {-80.0, 80.0, -40.0, 40.0, 0.0}) {
             const auto petal = ink.at({.turn = turn});
             ink.shape("M0 0Q-13-14 0-28Q13-14 0 0Z", figure.accent);
         }
         ink.oval(0, -1, 7, 6, kGold);
     }},
    {"flame",
     [](Ink& ink, const Figure& figure) {
         const auto flame = ink.at({.y = -2, .scale = 1.4});
         drawFlame(ink, figure.accent);
     }},
    {"crystal",
     [](Ink& ink, const Figure& figure) {
         for (const double side : {-1.0, 1.0, 0.0}) {
             // Squaring the side tells the middle from the outer two: these get y 4 and scale 0.9,
             // the middle y -3 and scale 1.2. The middle comes last and overlaps its neighbours.
             const auto crystal = ink.at({.x = side * 18,
                                          .y = side * side * 7 - 3,
                                          .turn = side * 30,
                                          .scale = 1.2 - side * side * 0.3});
             drawCrystal(ink, figure.accent);
         }
     }},
    {"crown",
     [](Ink& ink, const Figure& figure) {
         const auto askew = ink.at({.x = -3, .y = 5, .turn = -8});
         drawCrown(ink, kGold, figure.main);
     }},
};

void drawBat(Ink& ink, const Figure& figure, const Motion& motion) {
    ink.limb("M-8 22L-11 34M8 22L9 34", 5, figure.main);
    ink.shape("M-24-10Q-32-30-24-46Q-8-36-4-22ZM6-22Q14-38 27-44Q33-28 24-10Z", figure.skin);
    ink.flat("M-21-18L-22-37L-11-23ZM13-23L25-36L22-18Z", figure.main);
    // Covers the roots of the legs and ears, which is why they are drawn earlier.
    ink.oval(0, 0, 28, 26, figure.skin);
    const auto face = ink.at({.x = 6, .y = -3, .scale = 0.9});
    // Stays angry whatever mood the figure has.
    drawEyePair(ink, figure.accent, Mood::Angry);
    const auto mouth = ink.at({.y = 12});
    drawFangedMouth(ink, motion.shout());
}

void drawBird(Ink& ink, const Figure& figure, const Motion& motion) {
    ink.shape("M-14 8L-50 22L-40 26L-46 38L-32 36L-30 48L-4 22Z", figure.main);
    ink.limb("M0 24L4 38L-2 43M4 38L11 42M13 22L19 35L26 38M19 35L15 41", 4.5, kGold);
    ink.oval(0, 6, 24, 25, figure.skin);
    ink.dot(9, 11, 12, 16, figure.trim, 0.85);
    const auto head = ink.at({.x = 12, .y = -20});
    ink.shape("M-10-12L-32-20L-22-7L-34-2L-18 4Z", figure.main);
    {
        // The lower beak turns by up to 30 degrees on its own, and this block ends before the
        // upper beak, which stays still and covers the hinge.
        const auto beak = ink.at({.x = 14, .y = 5, .turn = 30 * motion.shout()});
        ink.shape("M0-2H17Q12 8 0 7Z", shaded(kGold, 0.15));
    }
    ink.shape("M-19 0Q-20-19 1-19Q21-18 21 2L16 20L8 15L1 22L-6 15L-16 18Z", figure.trim);
    ink.shape("M15-7Q38-8 35 13Q28 4 15 6Z", kGold);
    const auto eye = ink.at({.x = 5, .y = -4, .scale = 0.85});
    drawEye(ink, figure.accent, Mood::Angry, 1);
}

void drawWatcher(Ink& ink, const Figure& figure, const Motion& motion) {
    for (const double x : {-16.0, 0.0, 16.0}) {
        // Subtracting x fans the feelers outwards: the one at -16 turns by 16, to the left. The
        // lag of x / 50, or 0.32 of a cycle at the sides, keeps them from swinging in step.
        const auto feeler = ink.at({.x = x, .y = 22, .turn = -x + 12 * motion.wave(x / 50)});
        ink.shape("M-6 0Q-8 14 0 20Q3 25-2 32Q12 26 7 14L6 0Z", figure.main);
    }
    ink.oval(0, 0, 32, 31, figure.skin);
    ink.oval(6, 1, 21, 19, figure.trim, Finish::Soft);
    ink.dot(10, 2, 12, 13, shaded(figure.accent, 0.25));
    ink.dot(10, 5, 9, 8, figure.accent);
    // The shout widens the pupil sideways from 3 to 6 while its height stays at 10.
    ink.dot(11, 2, 3 + 3 * motion.shout(), 10, kInk);
    ink.dot(15, -3, 3, 3, kPaper);
    // The lid goes over the eyeball and pupil, so it must come last.
    ink.shape("M-17-6Q-10-24 8-22Q26-20 29-3Q8-14-17-6Z", figure.skin);
}

}  // namespace

void drawSlime(Ink& ink, const Figure& figure, const Motion& motion) {
    drawAura(ink, figure.accent, motion);
    // Above 1 is stretched and below 1 squashed. The width takes the inverse, which keeps the
    // area: the wind-up's 0.74 gives a width of about 1.35. The keys must stay well above zero, as
    // this is a divisor.
    const double height = motion.blend({1, 0.74, 1.08, 1.2, 1.1}) + 0.05 * motion.wave();
    const auto body = ink.at({.x = motion.blend({0, -10, 18, 0, 0}),
                              .y = motion.blend({0, 0, -16, -8, -14}),
                              .turn = motion.blend({0, -4, 18, 0, 12}),
                              .stretchX = 1 / height,
                              .stretchY = height});
    // Drawn before the body, so that just the tips stick out from behind it.
    if (figure.has("thorns")) {
        ink.shape(
            "M-40-18L-56-26L-40-32L-48-52L-30-50L-30-70L-14-62H16L32-68L31-50L48-50L40-32L55-24L40-"
            "18Z",
            figure.trim);
    }
    ink.shape("M-38 1Q-50-2-45-22Q-38-66 0-70Q38-66 45-22Q50-2 38 1Q0 7-38 1Z", figure.skin,
              Finish::Soft);
    ink.flat("M-43-14Q0 6 44-14Q46-3 37 0Q0 6-37 0Q-45-3-43-14Z", figure.main, 0.5);
    ink.line("M18-58Q29-52 33-41", 5, kPaper, 0.7);
    ink.flat(ovalPath(-27, -24, 4, 4) + ovalPath(-21, -42, 2.5, 2.5), kPaper, 0.35);
    {
        const auto face = ink.at({.x = 11, .y = -30});
        // A shout above half strength overrides the figure's own mood.
        drawEyePair(ink, shaded(figure.main, 0.1),
                    motion.shout() > 0.5 ? Mood::Angry : figure.mood);
        const auto mouth = ink.at({.y = 11, .scale = 0.8});
        drawFangedMouth(ink, motion.shout());
    }
    // Sits 2 below the crest at -70 so that the ornament's foot sinks in. It is still inside the
    // body's place and is squashed along with it.
    const auto top = ink.at({.y = -68, .turn = 4 * motion.wave(0.2)});
    drawPart(ink, figure, "top", kSlimeTops);
}

void drawFlyer(Ink& ink, const Figure& figure, const Motion& motion) {
    static const std::map<std::string, void (*)(Ink&, const Figure&, const Motion&)> kBodies{
        {"bat", drawBat}, {"bird", drawBird}, {"eye", drawWatcher}};
    drawAura(ink, figure.accent, motion);
    // The origin is the ground, so the negative y is the flying height; a strike dives from 72 to
    // 58.
    const auto body = ink.at({.x = motion.blend({0, -12, 18, 0, 4}),
                              .y = motion.blend({-72, -80, -58, -78, -68}) + 4 * motion.wave(),
                              .turn = motion.blend({0, -14, 20, -4, 16})});
    // The mirroring encloses the turn, so both wings beat up and down together. They come before
    // the body, which hides their roots, and the one on the right is smaller, at 0.68.
    for (const double side : {-1.0, 1.0}) {
        const auto mirrored = ink.at({.stretchX = side});
        const auto wing = ink.at(
            {.x = -16, .y = 4, .turn = 24 * motion.wave() - 14, .scale = side > 0 ? 0.78 : 0.68});
        if (figure.style("head") == "bird") {
            drawFeatherWing(ink, figure.skin, figure.main);
        } else {
            drawBatWing(ink, figure.skin, figure.main);
        }
    }
    // Without a matching body this step is skipped, and the wings and other extras are still
    // drawn.
    if (const auto* draw = figure.choose("head", kBodies)) {
        (*draw)(ink, figure, motion);
    }
    if (figure.has("crown")) {
        const bool bird = figure.style("head") == "bird";
        // The bird's head sits forward at (12, -20) and needs its own spot for the crown; the
        // other bodies are centred on the origin.
        const auto crown =
            ink.at({.x = bird ? 11.0 : 0.0, .y = bird ? -37.0 : -28.0, .scale = 0.62});
        drawCrown(ink, kGold, figure.accent);
    }
    if (motion.hitting()) {
        const auto marks = ink.at({.x = 56, .y = 10});
        drawClawMarks(ink, figure.accent);
    }
}

}  // namespace brimhold::content::figures
