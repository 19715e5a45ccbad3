// Whelps. Their outline tells their rank: a hatchling still sits in its shell, and the wings, the
// collar and the armour grow from there. Each has a face of its own.
#include "tools/content/figures/parts/dragon_parts.h"

namespace brimhold::content::figures {
namespace {

// What a rank adds to the body. The flags are off by default, so a row in the table names only
// what that rank has; the wings are a scale and have no default.
struct Age {
    double wings;
    bool shell = false;
    bool collar = false;
    bool armour = false;
};

const std::map<std::string, Age> kAges{
    {"hatchling", {.wings = 0.3, .shell = true}},
    {"young", {.wings = 0.47}},
    {"fledged", {.wings = 0.62, .collar = true}},
    {"champion", {.wings = 0.74, .collar = true, .armour = true}},
};

// All that follows lies around the centre of the head.
struct Muzzle {
    // An outline in path notation, looking to the right, so the face lies at positive x.
    std::string_view head;
    double tip;  // how far forward it ends
    bool beak = false;
};

// The tip places the snout and the start of the breath. For the beak it serves only the breath,
// because drawSnout returns before it reads the value.
const std::map<std::string, Muzzle> kMuzzles{
    {"round", {"M-31 0Q-31-28 0-28Q24-28 29-7Q43-4 42 10Q40 26 6 26Q-30 26-31 0Z", 42}},
    {"flat", {"M-32 2Q-33-29 1-29Q33-29 35 2Q37 27 3 27Q-31 27-32 2Z", 34}},
    {"long", {"M-29 0Q-30-26-2-26Q18-26 24-9Q44-10 51 2Q55 22 8 24Q-28 25-29 0Z", 51}},
    {"beak", {"M-31 0Q-31-28 0-28Q28-28 31-2Q32 25 2 26Q-30 26-31 0Z", 36, true}},
};

// These lie at negative x, at the back of the head, and are drawn after the face, so they overlap
// its edge.
const Styles kEars{
    {"fin",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-20 0L-44-14L-39-2L-49 4L-38 9L-42 20L-20 12Z", figure.main);
         ink.line("M-22 4L-42-11M-22 6L-46 4M-22 9L-40 17", 1.2, kInk, 0.35);
     }},
    {"droop",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-20-16Q-42-14-42 14Q-40 30-30 26Q-20 12-20-16Z", figure.main);
     }},
    {"pointed",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M-20-6Q-32-20-50-20Q-44 6-21 10Z", figure.skin);
         ink.flat("M-24-2Q-32-12-43-15Q-38 1-24 5Z", figure.main);
     }},
};

// Painted straight onto the head, before the snout and the eyes, so a mask or a pale muzzle stays
// beneath the features.
const Styles kMarks{
    {"spots",
     [](Ink& ink, const Figure& figure) {
         ink.flat(ovalPath(-15, -16, 5, 4) + ovalPath(-3, -21, 3.4, 2.6) + ovalPath(10, -19, 4, 3),
                  figure.main);
     }},
    {"stripes",
     [](Ink& ink, const Figure& figure) {
         ink.flat("M-19-21L-12-11L-12-24ZM-7-26L-2-14L1-27ZM7-26L9-15L14-24Z",
                  shaded(figure.skin, 0.5));
     }},
    {"mask",
     [](Ink& ink, const Figure& figure) {
         ink.flat("M-24-10Q0-22 16-9Q18 8 4 12Q-12 12-24-10Z", figure.main, 0.85);
     }},
    {"muzzle",
     [](Ink& ink, const Figure& figure) {
         ink.flat("M-22 15Q0 8 14 6Q28 0 32 8Q32 23 4 24Q-14 24-22 15Z", figure.trim);
     }},
    {"gem",
     [](Ink& ink, const Figure& figure) {
         ink.shape("M16-24L22-16L16-8L10-16Z", figure.accent, Finish::Metal);
     }},
};

// Several words lead to moods that other figures may share. The sleepy gaze is stored as plain
// calm, and drawGaze tells the two apart by looking at the style again.
const std::map<std::string, Mood> kGazes{
    {"merry", Mood::Happy}, {"wide", Mood::Surprised}, {"sleepy", Mood::Calm}};

void drawGaze(Ink& ink, const Figure& figure, Mood mood, double side) {
    drawEye(ink, shaded(figure.main, 0.1), mood, side);
    // Both tests are needed: a calm whelp without the sleepy style has open eyes, and a sleepy one
    // loses its heavy lid when a hit makes the mood angry.
    if (mood == Mood::Calm && figure.style("gaze") == "sleepy") {
        ink.flat("M-9 0Q-9-11 0-11Q9-11 9 0Z", shaded(figure.skin, 0.12));
        ink.line("M-8 0H7", 2.2, kInk);
    }
}

// Picks the mood in order of weight: anger during a hit, then the gaze from the style, then the
// mood of the figure itself.
void drawEyes(Ink& ink, const Figure& figure, const Motion& motion) {
    const Mood* gaze = figure.choose("gaze", kGazes);
    const Mood atRest = gaze != nullptr ? *gaze : figure.mood;
    const Mood mood = motion.hitting() ? Mood::Angry : atRest;
    // The flat muzzle is seen from the front, so it gets a second eye. The near eye moves from x 1
    // to -5 to make room, and the far one is narrowed to 0.8 of its width.
    const bool facesUs = figure.style("muzzle") == "flat";
    {
        // The inner block ends this placement before the far eye is placed; otherwise the second
        // would be nested in the first.
        const auto near = ink.at({.x = facesUs ? -5.0 : 1.0, .y = -1, .scale = 1.25});
        drawGaze(ink, figure, mood, 1);
    }
    if (facesUs) {
        const auto far = ink.at({.x = 24, .y = -1, .scale = 1.2, .stretchX = 0.8});
        drawGaze(ink, figure, mood, -1);
    }
}

void drawSnout(Ink& ink, const Figure& figure, const Motion& motion, const Muzzle& muzzle) {
    // A merry whelp keeps its mouth open even when it is not shouting.
    const bool open = motion.shout() > 0.3 || figure.style("gaze") == "merry";
    if (muzzle.beak) {
        const double gape = open ? 14 : 0;
        {
            // Puts the origin at the hinge, so the jaw swings around it by 14 degrees when open.
            // The upper beak is drawn afterwards and covers the joint.
            const auto jaw = ink.at({.x = 17, .y = 12, .turn = gape});
            ink.shape("M0 0H23Q16 11 3 9Z", shaded(kGold, 0.2));
        }
        ink.shape("M15 11Q18-5 31-5Q47-2 46 19Q38 10 15 11Z", kGold);
        return;
    }
    // The shapes below are drawn for the round muzzle, whose tip is at 42, and are shifted for the
    // others. The long one gives 51 - 42 = 9; the flat one gives 34 - 42 - 6 = -14, with the extra
    // 6 only for tips below 40.
    const auto snout = ink.at({.x = muzzle.tip - 42 - (muzzle.tip < 40 ? 6 : 0)});
    ink.flat(ovalPath(25, 6, 1.4, 1.8) + ovalPath(32, 5, 1.2, 1.6), kInk, 0.7);
    if (open) {
        ink.flat("M12 13Q26 14 38 11Q36 23 25 23Q16 22 12 13Z", kMaw);
    } else {
        ink.line("M12 14Q24 20 37 14", 1.6, kInk);
    }
    ink.flat("M17 15L20 21L23 16Z", kPaper);
}

// Builds the head from back to front: horns, skull, mark, cheek, snout, eyes, ears and breath. A
// figure without a chosen muzzle gets the round one.
void drawWhelpHead(Ink& ink, const Figure& figure, const Motion& motion) {
    const Muzzle* chosen = figure.choose("muzzle", kMuzzles);
    const Muzzle& muzzle = chosen != nullptr ? *chosen : kMuzzles.at("round");
    {
        const auto horns = ink.at({.x = -3, .y = -9, .scale = 1.05});
        drawDragonHorns(ink, figure);
    }
    ink.shape(muzzle.head, figure.skin, Finish::Soft);
    drawPart(ink, figure, "mark", kMarks);
    ink.dot(-14, 13, 6, 3.6, "#ff6a7a", 0.4);
    drawSnout(ink, figure, motion, muzzle);
    drawEyes(ink, figure, motion);
    drawPart(ink, figure, "ears", kEars);
    // Starts the breath two units ahead of the muzzle, at the height of the mouth.
    drawBreath(ink, figure, motion, {muzzle.tip + 2, 17});
}

void drawWhelpBody(Ink& ink, const Figure& figure, const Age& age) {
    if (!age.shell) {
        // The far foot goes under the body, while the near leg is drawn over it further down. In
        // the shell neither would show.
        ink.oval(16, 24, 11, 6, shaded(figure.skin));
    }
    ink.oval(0, 0, 25, 27, figure.skin);
    ink.dot(9, 4, 14, 20, figure.trim);
    ink.line("M-3-2Q9 2 22-3M-3 7Q9 11 22 6M0 16Q9 19 18 15", 1, kInk, 0.25);
    if (age.shell) {
        ink.shape("M-30-4L-21 5L-12-3L-3 7L7-1L16 7L24-1L30 2Q32 30 0 31Q-32 30-30-4Z", kIvory);
        ink.flat(ovalPath(-14, 17, 5, 4) + ovalPath(6, 22, 4, 3) + ovalPath(19, 14, 3.4, 3),
                 figure.main, 0.8);
    } else {
        ink.shape("M-22 10Q-14 0-4 10Q0 16-4 21Q6 22 5 30H-16Q-26 22-22 10Z", figure.skin);
    }
    if (age.armour) {
        ink.shape("M-4-18H24Q28 4 12 15Q-6 6-4-18Z", kGold, Finish::Metal);
    }
    // The arms follow the shell and the armour, so they rest on top of them.
    ink.limb("M-10-9Q-8 0-2 0M23-11L30-6", 8, figure.skin);
    if (age.collar) {
        // The collar matches the armour when both are worn: gold for a champion, the main colour
        // for a fledged whelp.
        ink.limb("M-16-19Q2-10 20-17", 6, age.armour ? kGold : figure.main);
        ink.shape("M11-15L17-7L11 1L5-7Z", figure.accent, Finish::Metal);
    }
}

}  // namespace

// Draws the far wing, the tail, the near wing, the body and the head, in that order, so nearer
// parts cover farther ones. An unset age counts as young.
void drawWhelp(Ink& ink, const Figure& figure, const Motion& motion) {
    const Age* chosen = figure.choose("age", kAges);
    const Age& age = chosen != nullptr ? *chosen : kAges.at("young");
    // Held until the function ends, so wings, tail and head all move with the body. The head's own
    // placement below is added to this one.
    const auto body = ink.at({.x = motion.blend({0, 2, 1}),
                              .y = motion.blend({-30, -36, -34}),
                              .turn = motion.blend({0, -10, 9})});
    // One beat drives both wings and, at a fifth of its strength, the tip of the tail, which keeps
    // them in step.
    const double beat = 14 * motion.wave();
    // The far wing is a tenth smaller and turned 18 degrees further than the near one, so that it
    // shows behind it. A champion's is scaled by 0.74 * 0.9 = 0.666.
    drawDragonWing(ink, figure, {.x = -4, .y = -16, .turn = 20 + beat, .scale = age.wings * 0.9},
                   0.3);
    if (!age.shell) {
        drawDragonTail(ink, figure,
                       {{{-12, 12}, {-36, 28}, {-54, 22}, {-54, -2 + beat / 5}}, 11, 2.5});
    }
    drawDragonWing(ink, figure, {.x = -12, .y = -8, .turn = beat + 2, .scale = age.wings}, 0);
    drawWhelpBody(ink, figure, age);
    const auto head = ink.at({.x = 7, .y = -44, .turn = motion.blend({0, -12, 0})});
    drawWhelpHead(ink, figure, motion);
}

}  // namespace brimhold::content::figures
