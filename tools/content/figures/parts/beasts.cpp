// Wolves and boars on four legs, spiders and scorpions on many.
#include <fmt/format.h>

#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// The leg hangs from the origin, so the turn in the given place swings it about the shoulder. A
// positive turn carries the paw backwards, as beasts face right.
void drawPaw(Ink& ink, const Place& shoulder, const Colour& fur, const Colour& claws) {
    const auto leg = ink.at(shoulder);
    ink.shape("M-11-8Q0-16 11-6Q10 10 5 20L6 29Q15 30 14 38H-6Q-9 28-7 20Q-14 6-11-8Z", fur);
    ink.line("M5 35V38M10 35V38", 2, claws);
}

void drawJaw(Ink& ink, const Figure& figure, const Motion& motion) {
    // A full strike or roar drops the jaw by 28 degrees, and winding up parts it by 6.
    const auto jaw = ink.at({.x = 2, .y = 10, .turn = 28 * motion.shout() + 6 * motion.wind});
    ink.flat("M0-10L30-2L0 6Z", kMaw);
    // The tooth comes before the jaw, which hides its root.
    ink.shape("M22 1L25-7L29 1Z", kIvory);
    ink.shape("M-8-1H32Q31 9 12 12Q-4 13-8-1Z", mix(figure.trim, figure.skin, 0.4));
}

void drawWolfHead(Ink& ink, const Figure& figure) {
    // This ear goes under the skull and the other one over it, which sets them on the far and near
    // sides.
    ink.shape("M2-20L13-43Q23-30 20-14Z", figure.main);
    ink.shape(
        "M-22-12Q-8-28 10-23Q20-20 24-9L41-4Q44 8 34 11H8Q2 22-10 22L-14 17L-26 19L-23 10L-33 "
        "6L-25-2Z",
        figure.skin);
    ink.shape("M-20-12Q-22-32-12-45Q0-34 0-21Z", figure.skin);
    ink.flat("M-15-18L-12-36L-5-22Z", kMaw, 0.6);
    ink.flat("M-14 12Q0 0 14 3L40 3Q39 9 34 10H8Q2 21-9 21Z", figure.trim, 0.85);
    ink.flat("M16 10L19 18L22 10ZM28 10L31 17L34 10Z", kPaper);
    ink.dot(40, -2, 5, 4, kInk);
}

void drawBoarHead(Ink& ink, const Figure& figure) {
    ink.shape("M-26-6Q-18-28 6-25Q20-22 26-10L38-7V13H12Q2 25-12 22Q-28 16-26-6Z", figure.skin);
    ink.shape("M-14-16Q-26-26-24-40Q-8-36-2-22Z", figure.main);
    ink.oval(38, 3, 7, 11, mix(figure.skin, "#f09a9a", 0.6));
    // Both nostrils fit in one path, since each oval is closed and starts with its own absolute
    // move.
    ink.flat(ovalPath(36, 3, 1.5, 3) + ovalPath(41, 3, 1.3, 3), kInk);
    ink.shape("M12 17Q34 20 29-12Q25 6 13 7Z", kIvory);
}

void drawBeastHead(Ink& ink, const Figure& figure, const Motion& motion) {
    static const Styles kHeads{{"wolf", drawWolfHead}, {"boar", drawBoarHead}};
    // The mane comes first so that jaw and head cover its inner edge.
    if (figure.has("mane")) {
        ink.shape(
            "M4-26L-18-36L-20-28L-42-28L-36-16L-52-8L-40 0L-50 14L-34 16L-36 32L-20 27L-12 42L-2 "
            "28L8 34L12 14Z",
            figure.main);
    }
    // Drawn before the head, which then overlaps the hinge however far the jaw has turned.
    drawJaw(ink, figure, motion);
    drawPart(ink, figure, "head", kHeads);
    if (figure.has("horns")) {
        ink.shape("M2-20Q-2-38-24-46Q-12-34-10-17Z", figure.trim);
    }
    // Placed last, so that neither the head nor the horns can cover the eye.
    const auto eye = ink.at({.x = 10, .y = -8, .scale = 0.9});
    drawEye(ink, figure.accent, Mood::Angry, 1);
}

void drawSting(Ink& ink, const Figure& figure, const Motion& motion) {
    // Each joint hangs on the one before, so one angle curls the whole tail.
    const double curl = motion.blend({27, 21, 31, 23, 26}) + motion.wave();
    // A lambda cannot call itself by name, so it is passed to itself as an argument.
    const auto drawJoint = [&](const auto& self, int left) -> void {
        // This place stays open through the call below, so turns and scales add up along the tail.
        // At rest six turns of 27 degrees on a root of -74 point the sting at 88 degrees, nearly
        // straight ahead. In a strike, six of 31 on -48 give 138, tipping it down at the target.
        // The tip ends at about 0.78 of full size.
        const auto joint = ink.at({.y = -21, .turn = curl, .scale = 0.96});
        if (left == 0) {
            ink.shape("M-8 6Q-14-14 14-28Q4-14 9 0Q6 10-8 6Z", figure.main, Finish::Metal);
            ink.glow(12, -26, 10, figure.accent);
            return;
        }
        // The rest of the tail is drawn before this joint, so joints nearer the body overlap those
        // further out.
        self(self, left - 1);
        ink.oval(0, -4, 10, 14, figure.skin);
    };
    // Must stay alive during the call below, since the whole tail hangs from it.
    const auto root = ink.at({.x = -26, .y = 4, .turn = motion.blend({-74, -76, -48, -66, -74})});
    drawJoint(drawJoint, 5);
}

void drawPincer(Ink& ink, const Figure& figure, const Place& place) {
    const auto arm = ink.at(place);
    ink.limb("M0 0Q8 12 20 6", 8, figure.skin);
    // The claw follows the arm and covers its end.
    ink.shape("M16 4Q18-14 46-8L32-1L45 8Q24 20 16 4Z", figure.main, Finish::Metal);
}

void drawCrawlerLegs(Ink& ink, const Colour& colour, double shift, const Motion& motion) {
    // The sign gives the direction and the size gives the reach, so -1 is the rear leg with its
    // foot 56 units back and 0.95 is the front one.
    for (const double side : {-1.0, -0.4, 0.35, 0.95}) {
        // Only the front leg rears up. The knee gains half the height of the foot: 34 in the
        // wind-up lifts the foot from 34 to 0 and the knee from -6 to -23.
        const double raised = side > 0.9 ? motion.blend({0, 34, 16, 40, 0}) : 0;
        // Using the leg's own position as the lag puts the legs out of step with each other. Feet
        // slide up to 9 units in a run and just 1 at rest.
        const double step = motion.blend({1, 0, 0, 0, 9}) * motion.wave(side);
        ink.limb(
            fmt::format("M{:.0f} 4L{:.0f} {:.0f}L{:.0f} {:.0f}", side * 14 + shift,
                        side * 40 + shift, -6 - raised / 2, side * 56 + shift + step, 34 - raised),
            7, colour);
    }
}

}  // namespace

void drawBeast(Ink& ink, const Figure& figure, const Motion& motion) {
    // Drawn before the body's place is opened, so the aura does not lean or lunge with the beast.
    drawAura(ink, figure.accent, motion);
    // Lives to the end of the function, so all the parts below follow the body's lunge and tilt.
    const auto body = ink.at({.x = motion.blend({-22, -22, 14, -8, -6}),
                              .y = motion.blend({-38, -35, -46, -44, -42}),
                              .turn = motion.blend({0, 7, -9, -15, -2})});
    // Fore and hind legs swing against each other in a run. At cycle 0.25 they stand at 5 and -5
    // degrees, gathered under the body; at 0.75 they reach -55 and 55, at full stretch.
    const double fore = motion.blend({0, -28, -62, -34, -25 + 30 * motion.wave()});
    const double hind = motion.blend({0, -16, 46, 15, 25 - 30 * motion.wave()});
    {
        // The tail has its own scope, because the legs must not swing with it. It comes first so
        // that the trunk covers its root.
        const auto tail = ink.at(
            {.x = -40, .y = -18, .turn = motion.blend({0, 18, -18, 12, -22}) + 7 * motion.wave()});
        drawTail(ink, figure);
    }
    // The far pair is darker and turned 15 to 17 degrees away from the near pair, so that it shows
    // behind it.
    drawPaw(ink, {.x = 30, .y = -2, .turn = fore - 12}, shaded(figure.skin), figure.trim);
    drawPaw(ink, {.x = -20, .y = -2, .turn = hind - 12}, shaded(figure.skin), figure.trim);
    {
        // Breathing moves only the trunk and its spikes. The legs are outside this scope, so the
        // paws stay planted.
        const auto breath = ink.at({.y = motion.wave()});
        if (figure.has("spikes")) {
            // Drawn before the trunk, which hides the base of the spikes.
            ink.shape("M-42-22L-44-42L-30-34L-28-52L-15-39L-9-58L1-42L12-58L18-34Z", figure.main);
        }
        ink.shape("M-46-12Q-44-36-14-35Q20-46 38-26Q46-2 26 12Q0 14-18 8Q-46 12-46-12Z",
                  figure.skin);
        ink.line("M-24-28L-20-19M-13-30L-9-19", 3, figure.main, 0.7);
    }
    drawPaw(ink, {.x = -32, .turn = hind + 5}, figure.skin, figure.trim);
    drawPaw(ink, {.x = 17, .turn = fore + 3}, figure.skin, figure.trim);
    // Trails the trunk's breathing by 0.15 of a cycle, so the head seems to follow it.
    const auto head = ink.at({.x = 38,
                              .y = motion.blend({-32, -20, -28, -38, -24}) + 2 * motion.wave(0.15),
                              .turn = motion.blend({0, 8, 2, -26, 4})});
    drawBeastHead(ink, figure, motion);
    if (motion.hitting()) {
        // The head's place is still open, so the marks are measured from the head and land before
        // the muzzle.
        const auto bite = ink.at({.x = 56, .y = 10});
        drawClawMarks(ink, figure.accent);
    }
}

void drawCrawler(Ink& ink, const Figure& figure, const Motion& motion) {
    drawAura(ink, figure.accent, motion);
    // The height is the same in each key pose, because the legs are drawn to a fixed length below
    // the body.
    const auto body = ink.at(
        {.x = motion.blend({0, -10, 20, 0, 4}), .y = -37, .turn = motion.blend({0, -7, 4, -9, 2})});
    // The far legs go behind the body, darker and 9 units forward. The near ones follow after the
    // body, 4 units back.
    drawCrawlerLegs(ink, shaded(figure.skin), 9, motion);
    const bool scorpion = figure.has("sting");
    if (scorpion) {
        drawSting(ink, figure, motion);
        // This is the far pincer, behind the body. The near one waits until the head is done, so
        // that it passes in front.
        drawPincer(ink, figure,
                   {.x = 36, .y = -8, .turn = motion.blend({-14, -50, -10, -60, -10})});
        ink.oval(-10, -4, 32, 19, figure.skin);
        ink.line("M-26-19Q-32-4-26 11M-12-22Q-18-4-12 14", 2, figure.main);
    } else {
        const auto belly = ink.at({.x = -28, .y = -26 + 2 * motion.wave(), .turn = 22});
        ink.oval(0, 0, 39, 32, figure.skin);
        ink.flat("M-26-8L-14-20L-8-10L4-26L10-12L22-18L16-2L6-6L-4 6L-12-4Z", figure.main);
    }
    drawCrawlerLegs(ink, figure.skin, -4, motion);
    const auto head = ink.at({.x = 24, .y = -10 + motion.wave(0.2)});
    const double bite = 14 * motion.shout();
    for (const double side : {-1.0, 1.0}) {
        // A negative stretch mirrors the left fang. The turn has the opposite sign to the side, so
        // both tips spread outwards, by 14 degrees with the mouth fully open.
        const auto fang =
            ink.at({.x = 8 + 9 * side, .y = 15, .turn = -side * bite, .stretchX = side});
        ink.shape("M-4 0H5Q7 12-3 19Q0 8-4 0Z", figure.trim);
    }
    // Covers the roots of the fangs, so it has to come after them.
    ink.oval(2, 0, 24, 21, figure.skin);
    for (const double side : {-1.0, 1.0}) {
        ink.dot(8 + 6 * side, -11, 2.4, 2.4, figure.accent);
        const auto eye = ink.at({.x = 8 - 9 * side, .y = 1, .scale = 0.95});
        drawEye(ink, figure.accent, Mood::Angry, side);
    }
    if (scorpion) {
        drawPincer(ink, figure, {.x = -4, .y = 18, .turn = motion.blend({4, -16, -8, -20, 0})});
    }
    if (figure.has("crown")) {
        // The scope ends the crown's smaller scale before the claw marks are drawn.
        const auto crown = ink.at({.x = 2, .y = -19, .scale = 0.7});
        drawCrown(ink, kGold, figure.accent);
    }
    if (motion.hitting()) {
        const auto marks = ink.at({.x = 52});
        drawClawMarks(ink, figure.accent);
    }
}

}  // namespace brimhold::content::figures
