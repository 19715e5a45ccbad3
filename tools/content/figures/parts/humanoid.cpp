// The skeleton and the clothes of everything that walks on two legs.
#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// The upper body is drawn around the hip.
constexpr double kHipHeight = 34;
// Distance from the shoulder, along the turned arm, to the middle of the hand. The sleeve's path
// ends at 19 and the fist, of radius 6.5, begins at 18.5, so a larger value opens a gap at the
// wrist.
constexpr double kArmLength = 25;
// Its y also serves the weapon shoulder, so a change here moves both arms up or down.
constexpr Place kFreeShoulder{.x = -15, .y = -29};
constexpr std::string_view kChest = "M-16-37Q0-41 16-37Q21-20 17 2Q0 7-17 2Q-21-20-16-37Z";

// Arms turn forwards from hanging, the weapon forwards from upright; in degrees.
struct Stance {
    // The weapon shoulder moves back as the body twists, which takes the weapon past the head.
    Keys shoulderX;
    // Measured against the leaning torso: 90 reaches straight ahead, and the -112 of a swing's
    // wind-up lifts the arm up behind the shoulder.
    Keys arm;
    // Measured against the page, not the torso; drawWeaponArm takes the lean and the arm's own
    // turn out again.
    Keys weapon;
    Keys freeArm;
    // Positive values tip the upper body forwards around the hip, while the legs keep their own
    // angles.
    Keys lean;
};

// Each joint lists rest, wind-up, strike, cast and run.
const std::map<Grip, Stance> kStances{
    {Grip::Swing,
     {{13, -20, 15, 20},
      {58, -112, 72, 125, 40},
      {32, -42, 92, 14, 62},
      {-14, 45, -55, -60, -50},
      {0, -13, 17, -6, 17}}},
    {Grip::Thrust,
     {{13, 13, 15, 20},
      {58, -15, 98, 125, 50},
      {36, 84, 88, 14, 76},
      {-18, 40, -70, -60, -60},
      {2, -10, 18, -6, 20}}},
    {Grip::Staff,
     {{14, 20, 14, 20},
      {66, 110, 92, 125, 55},
      {16, -2, 54, 10, 38},
      {-16, 30, -60, -105, -50},
      {0, -10, 13, -7, 14}}},
    {Grip::Bow,
     {{17, 22, 22, 23},
      {66, 90, 92, 104, 55},
      {26, 0, 0, -26, 30},
      {-14, 84, -80, 100, -55},
      {0, -5, -3, -10, 17}}},
    {Grip::Gun,
     {{13, 16, 13, 20},
      {55, 92, 104, 130, 45},
      {-24, 0, -10, -64, 20},
      {-14, -30, -55, -50, -55},
      {0, 3, -9, -6, 17}}},
};

// Covers the waistline from -9 to about 0, so it goes on after the garment and before anything
// that hangs from it, such as the tunic's pouch.
void drawBelt(Ink& ink) {
    ink.shape("M-18-9Q0-5 18-9V-2Q0 2-18-2Z", kLeather);
    ink.shape("M1-8H10V1H1Z", kGold, Finish::Metal);
}

// Later shapes cover earlier ones. The skirt starts at -6, above the chest's lower edge, so the
// metal hides the join before the panel runs down over both.
void drawPlate(Ink& ink, const Figure& figure) {
    ink.shape("M-17-6H17L22 12Q0 18-22 12Z", figure.main);
    ink.shape(kChest, figure.trim, Finish::Metal);
    ink.shape("M-4-33H13L13 13L5 19L-4 13Z", figure.main);
    ink.flat("M5-27L10-20L5-13L0-20Z", kGold);
    drawBelt(ink);
}

void drawRobe(Ink& ink, const Figure& figure) {
    // The hem sags to 28 in the middle, halfway between 24 and 32, which leaves 6 of the 34 units
    // below the hip for the feet.
    ink.shape("M-15-37Q0-41 15-37Q17-8 27 24Q0 32-28 24Q-17-8-15-37Z", figure.main);
    ink.flat("M2-8H9L15 27L0 28Z", figure.accent, 0.85);
    ink.line("M-25 21Q0 29 25 21", 3.4, figure.trim);
    ink.line("M-9 0L-14 19", 1.4, kInk, 0.25);
    ink.shape("M-17-12Q0-8 17-12L18-5Q0-1-18-5Z", figure.trim);
    ink.shape("M-19-37H19Q20-26 5-20Q-18-24-19-37Z", figure.trim);
    ink.oval(5, -23, 3.6, 3.6, figure.accent, Finish::Metal);
}

void drawTunic(Ink& ink, const Figure& figure) {
    ink.shape("M-16-37Q0-41 16-37Q19-14 21 12L9 9L3 15L-6 9L-21 12Q-19-14-16-37Z", figure.main);
    ink.line("M-13-34L15-10", 5, figure.trim);
    drawBelt(ink);
    ink.shape("M-18-4H-8V5Q-13 9-18 5Z", kWood);
}

void drawBareChest(Ink& ink, const Figure& figure) {
    ink.shape("M-18-37Q0-42 18-37Q26-14 17 2Q0 7-17 2Q-25-16-18-37Z", figure.skin);
    ink.line("M-9-22Q-2-18 4-23Q10-18 16-22M4-18V-12", 1.5, shaded(figure.skin, 0.5));
    ink.shape("M-18-4H18L21 11L13 8L6 18L-2 9L-11 14L-14 8L-21 11Z", figure.main);
    drawBelt(ink);
}

void drawRibs(Ink& ink, const Figure& figure) {
    // The dark inside must come first, because it is what shows between the ribs.
    ink.shape("M-14-36H14L12 0H-12Z", shaded(kInk, 0.5));
    ink.limb("M-14-30Q2-24 16-30M-13-22Q2-16 15-22M-10-14Q2-9 12-14M3-35V-4", 5, figure.skin);
    ink.shape("M-16-5H16L19 11L11 7L5 16L-2 8L-10 14L-19 9Z", figure.main);
}

void drawShroud(Ink& ink, const Figure& figure) {
    ink.shape(
        "M-16-37Q0-41 16-37Q25-8 16 14L10 8Q6 22-6 27L-7 17Q-20 28-42 20Q-24 12-22-6Q-21-24-16-37Z",
        figure.main);
    ink.line("M-8-14Q-8 6-22 18M7-12Q8 2 1 14", 1.6, lit(figure.main, 0.4), 0.7);
    ink.shape("M-20-37H20L17-24L11-27L5-18L-3-26L-12-21Z", figure.trim);
    ink.glow(5, -26, 9, figure.accent);
}

// Pointers to members name a colour without naming a figure, so one constant row can dress each
// figure in its own colours.
struct Garb {
    void (*draw)(Ink&, const Figure&);
    // Must not be null: drawArm reads through it without a check.
    Colour Figure::*sleeve;
    // Null means a body without legs. It then hovers, and drawLeg returns before it would read
    // through the pointer.
    Colour Figure::*legs;
    double limbWidth = 12;
    bool shod = true;
};

// Omitted trailing values fall back to the defaults, so plate gets limbs 12 wide and boots. The
// key "plate" is also compared in the constructor, where it turns on metal parts; rename both
// together.
const std::map<std::string, Garb> kGarbs{
    {"plate", {drawPlate, &Figure::main, &Figure::trim}},
    {"robe", {drawRobe, &Figure::main, &Figure::main, 13}},
    {"tunic", {drawTunic, &Figure::main, &Figure::trim, 11}},
    {"bare", {drawBareChest, &Figure::skin, &Figure::skin, 13, false}},
    {"bones", {drawRibs, &Figure::skin, &Figure::skin, 7, false}},
    {"ghost", {drawShroud, &Figure::main, nullptr, 13}},
};

class Humanoid {
public:
    // Looks up the stance with at(), which throws for a grip without a row, so a new Grip needs an
    // entry in kStances.
    Humanoid(Ink& ink, const Figure& figure, const Motion& motion, const Garb& garb)
        : ink_(ink),
          figure_(figure),
          motion_(motion),
          garb_(garb),
          stance_(kStances.at(gripOf(figure))),
          lean_(motion.blend(stance_.lean)),
          armored_(figure.style("garb") == "plate") {}

    // Paints from back to front: things on the back, legs, garment, weapon arm, scarf, head and
    // free arm. Moving a call changes what hides what.
    void draw() {
        drawAura(ink_, figure_.accent, motion_);
        // For a wave between -1 and 1 this runs from -7 to -1, so a legless body stays off the
        // ground throughout.
        const double hover = garb_.legs == nullptr ? -4 + 3 * motion_.wave() : 0;
        const auto hip = ink_.at({.x = motion_.blend({0, -7, 4, 0, 0}),
                                  .y = motion_.blend({0, 2, 5, 0, -2}) - kHipHeight + hover});
        const Place upperBody{.y = 1.2 * motion_.wave(), .turn = lean_};
        {
            // The same place is entered twice, because the legs are painted between back and front
            // but must not lean. This block ends the first use before they are drawn.
            const auto behind = ink_.at(upperBody);
            drawBack();
        }
        // In a full run the legs stand at 22 - 26 * wave and -32 + 28 * wave: a wave of 1 brings
        // both to -4, and a wave of -1 spreads them to 48 and -60.
        drawLeg(8, motion_.blend({6, 24, 40, 14, 22 + 26 * -motion_.wave()}));
        drawLeg(-8, motion_.blend({-8, -18, -42, -16, -32 + 28 * motion_.wave()}));
        const auto front = ink_.at(upperBody);
        garb_.draw(ink_, figure_);
        drawWeaponArm();
        drawScarf();
        {
            const auto head = ink_.at(headPlace());
            drawHead(ink_, figure_, motion_);
        }
        drawFreeArm();
    }

private:
    // Shared by the back hair and the head, which are painted far apart but must line up. The head
    // undoes 45% of the lean: at 17 it turns back by 7.65 and ends 9.35 from upright.
    Place headPlace() const {
        return {.x = 2, .y = -64 + motion_.wave(0.12), .turn = -lean_ * 0.45 - 5 * motion_.cast};
    }

    // How far loose cloth streams out behind, in degrees.
    double flutter() const { return motion_.blend({0, -4, 20, 24, 30}) + 4 * motion_.wave(0.25); }

    void drawBack() {
        if (figure_.has("wings")) {
            const auto wing =
                ink_.at({.x = -12, .y = -24, .turn = flutter() * 0.6 - 10, .scale = 0.8});
            if (figure_.style("wings") == "bat") {
                drawBatWing(ink_, shaded(figure_.main, 0.1), shaded(figure_.accent, 0.35));
            } else {
                drawFeatherWing(ink_, kPaper, lit(figure_.accent, 0.75));
            }
        }
        if (figure_.has("cape")) {
            const auto cape = ink_.at({.y = -36, .turn = flutter()});
            ink_.shape("M-14-2Q-34 20-44 56Q-32 52-26 61Q-14 54-6 62Q6 56 16 58L14 0Z",
                       shaded(figure_.accent, 0.15));
            ink_.line("M-18 14Q-25 36-26 57", 1.5, kInk, 0.3);
        }
        if (figure_.has("quiver")) {
            const auto quiver = ink_.at({.x = -22, .y = -22, .turn = -42});
            // The arrows come before the case, which then covers their lower ends.
            ink_.shape("M-6-18L-9-33L-3-29L0-37L3-29L9-33L6-18Z", figure_.accent);
            ink_.shape("M-7-20H7L6 16Q0 20-6 16Z", kWood);
        }
        {
            const auto tail = ink_.at({.x = -13, .y = 2, .turn = flutter() * 0.5});
            drawTail(ink_, figure_);
        }
        const auto head = ink_.at(headPlace());
        drawBackHair(ink_, figure_, motion_);
    }

    void drawLeg(double x, double forward) {
        if (garb_.legs == nullptr) {
            return;
        }
        // A straight leg reaches the ground exactly: the ankle at 26 plus a sole at 8 gives
        // kHipHeight. Changing one of these needs the others changed too.
        const auto leg = ink_.at({.x = x, .turn = -forward});
        ink_.limb("M0 0Q2 12 0 24", garb_.limbWidth, shaded(figure_.*garb_.legs, 0.2));
        // Takes back 60% of the leg's turn so that the foot stays flatter: a leg at 40 leaves the
        // foot tilted by 16.
        const auto ankle = ink_.at({.y = 26, .turn = forward * 0.6});
        if (!garb_.shod) {
            ink_.shape("M-6-2Q4-4 12 2Q15 8 8 8H-5Q-8 4-6-2Z", figure_.skin);
            return;
        }
        const Colour boot = armored_ ? figure_.trim : kLeather;
        ink_.shape("M-7-9H7V-1Q15 1 14 8H-7Z", boot, armored_ ? Finish::Metal : Finish::Matte);
        ink_.line("M-6-8H6", 3, lit(boot, 0.3));
    }

    // Paints the sleeve only. Its place ends with the call, so the callers enter the same shoulder
    // and turn again to put something in the hand.
    void drawArm(Place shoulder, double forward) {
        shoulder.turn = -forward;
        const auto arm = ink_.at(shoulder);
        ink_.limb("M0 0Q-3 10 0 19", garb_.limbWidth, figure_.*garb_.sleeve);
        ink_.limb("M-4 18H4", 6, figure_.trim);
        if (armored_ || figure_.has("pauldron")) {
            ink_.shape("M-11 6Q-12-9 0-9Q12-9 11 6Q0 10-11 6Z", figure_.trim, Finish::Metal);
            ink_.line("M-10 5Q0 9 10 5", 2, kGold);
        }
    }

    void drawFist() {
        ink_.oval(0, 0, 6.5, 6.5, armored_ ? figure_.trim : figure_.skin, Finish::Soft);
    }

    void drawWeaponArm() {
        const double forward = motion_.blend(stance_.arm) + 3 * motion_.wave(0.2);
        const Place shoulder{.x = motion_.blend(stance_.shoulderX), .y = kFreeShoulder.y};
        drawArm(shoulder, forward);
        const auto arm = ink_.at({.x = shoulder.x, .y = shoulder.y, .turn = -forward});
        const double aim = motion_.blend(stance_.weapon) - lean_ + 2 * motion_.wave(0.3);
        // Adding forward cancels the arm's turn, and aim has already lost the lean. In a swing's
        // strike, 17 - 72 + (72 + 92 - 17) gives 92, the listed angle, before the small sway. The
        // fist follows the weapon so that it closes over the grip.
        const auto hand = ink_.at({.y = kArmLength, .turn = forward + aim});
        drawWeapon(ink_, figure_, motion_);
        drawFist();
    }

    void drawFreeArm() {
        const double forward = motion_.blend(stance_.freeArm) - 3 * motion_.wave(0.2);
        drawArm(kFreeShoulder, forward);
        const auto arm = ink_.at({.x = kFreeShoulder.x, .y = kFreeShoulder.y, .turn = -forward});
        // Cancels the arm's turn but not the lean, so what the hand holds tilts with the torso.
        const auto hand = ink_.at({.y = kArmLength, .turn = forward});
        drawOffhand(ink_, figure_);
        if (!figure_.has("shield")) {
            drawFist();
        }
    }

    void drawScarf() {
        if (!figure_.has("scarf")) {
            return;
        }
        {
            // The loose end goes first, so that the wrap around the neck covers where it starts.
            const auto end = ink_.at({.x = -14, .y = -34, .turn = flutter()});
            ink_.shape("M0-3Q-22-2-42 16L-32 17L-34 26Q-18 8 2 6Z", figure_.accent);
        }
        ink_.shape("M-19-39H20Q22-28 5-24Q-18-26-19-39Z", figure_.accent);
    }

    Ink& ink_;
    const Figure& figure_;
    const Motion& motion_;
    const Garb& garb_;
    const Stance& stance_;
    // Must stay below stance_ and motion order must be kept: members are initialised as declared
    // here, and this one reads stance_.
    double lean_;
    bool armored_;
};

}  // namespace

void drawHumanoid(Ink& ink, const Figure& figure, const Motion& motion) {
    const Garb* garb = figure.choose("garb", kGarbs);
    if (garb == nullptr) {
        figure.fail("a humanoid needs a garb");
    }
    Humanoid(ink, figure, motion, *garb).draw();
}

}  // namespace brimhold::content::figures
