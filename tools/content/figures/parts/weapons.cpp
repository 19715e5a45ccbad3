// What people hold in their hands.
#include <fmt/format.h>

#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// The origin lies within the handle, and y grows downward, so the weapon rises through negative
// values. The guard covers y from about -12.5 to -5.5 at its middle, which hides the foot of a
// blade that starts at -10.
void drawHilt(Ink& ink, const Figure& figure) {
    ink.limb("M0 10V-8", 6, kLeather);
    ink.oval(0, 12, 4, 4, kGold, Finish::Metal);
    ink.shape("M-14-15Q0-10 14-15L12-7Q0-4-12-7Z", kGold, Finish::Metal);
    ink.dot(0, -9, 2.6, 2.6, figure.accent);
}

// Builds a straight blade from y -10 up to -length, with its widest point at the shoulder. The
// point is twice as tall as the half width: a sword of 68 and 6.5 has its shoulder at 13 - 68 =
// -55, a greatsword of 80 and 10 at -60.
void drawBlade(Ink& ink, const Figure& figure, double length, double halfWidth) {
    const double shoulder = 2 * halfWidth - length;
    // The arguments are numbered because the shoulder is used on both sides. For the sword this
    // gives corners at -5.5 -10, -6.5 -55, 0 -68, 6.5 -55 and 5.5 -10, so the blade narrows by one
    // unit towards the hilt.
    ink.shape(fmt::format("M{0} -10L{1} {2}L0 {3}L{4} {2}L{5} -10Z", 1 - halfWidth, -halfWidth,
                          shoulder, -length, halfWidth, halfWidth - 1),
              kSteel, Finish::Soft);
    // Lights the right half only, and stays one unit inside the edge and two below the tip, so
    // that a rim of steel remains around it.
    ink.flat(
        fmt::format("M0-10V{}L{} {}L{} -10Z", 2 - length, halfWidth - 1, shoulder, halfWidth - 2),
        kPaper, 0.85);
    // Comes last, since the guard has to cover the open foot of the blade.
    drawHilt(ink, figure);
}

void drawSword(Ink& ink, const Figure& figure) {
    drawBlade(ink, figure, 68, 6.5);
}

void drawGreatsword(Ink& ink, const Figure& figure) {
    drawBlade(ink, figure, 80, 10);
    // The groove ends at -54, short of the shoulder at -60, and has to follow drawBlade or the
    // steel would hide it.
    ink.line("M0-20V-54", 2.6, figure.accent);
}

void drawDagger(Ink& ink, const Figure& figure) {
    // The placement lasts as long as this object lives, so it shrinks the blade and the shared
    // hilt alike. The tip at -54 ends up at 0.8 * -54 = -43.2.
    const auto small = ink.at({.scale = 0.8});
    ink.shape("M-5-10Q-8-34 4-54Q11-32 6-10Z", kSteel, Finish::Metal);
    drawHilt(ink, figure);
}

void drawAxe(Ink& ink, const Figure& figure) {
    ink.limb("M0 16V-64", 6.5, kWood);
    ink.shape("M-3-56L-16-60Q-20-49-16-40L-3-44Z", kSteel, Finish::Metal);
    ink.shape("M2-56Q14-57 21-70Q38-48 21-26Q14-42 2-43Z", kSteel, Finish::Metal);
    // Follows the curve of the large blade about 2.5 units inside it, as the shine of the cutting
    // edge.
    ink.line("M22-64Q32-48 22-32", 2.4, kPaper);
    // Covers the place where both blades meet the haft, so it has to be drawn after them.
    ink.oval(0, -50, 5, 8, figure.accent, Finish::Metal);
}

void drawSpear(Ink& ink, const Figure& figure) {
    ink.limb("M0 36V-58", 5.5, kWood);
    ink.shape("M0-54Q-14-52-16-38Q-6-40 0-48Z", figure.accent);
    ink.shape("M0-86Q10-68 6-61L0-54L-6-61Q-10-68 0-86Z", kSteel, Finish::Metal);
}

void drawMace(Ink& ink, const Figure& figure) {
    ink.limb("M0 12V-40", 6, kWood);
    ink.shape(
        "M0-70L5-59L15-63L12-54L20-49L11-44L13-35L0-39L-13-35L-11-44L-20-49L-12-54L-15-63L-5-59Z",
        kSteel);
    ink.oval(0, -49, 12, 12, kGold, Finish::Metal);
    ink.dot(0, -49, 4, 4, figure.accent);
}

void drawHammer(Ink& ink, const Figure& figure) {
    ink.limb("M0 18V-48", 7, kWood);
    ink.shape("M-22-68H22L26-64V-44L22-40H-22L-26-44V-64Z", shaded(kSteel, 0.2), Finish::Metal);
    // Two units taller than the head above and below, so the band seems to wrap around it.
    ink.shape("M-8-70H8V-38H-8Z", kGold, Finish::Metal);
    ink.shape("M0-61L5-54L0-47L-5-54Z", figure.accent, Finish::Soft);
}

// Takes the figure only to fit the pointer in Weapon. The spikes come first, so that the wood
// drawn next hides their bases.
void drawClub(Ink& ink, const Figure& /*figure*/) {
    ink.shape("M10-54L21-54L12-45ZM-10-48L-21-45L-9-39ZM8-36L17-32L7-28ZM-4-62L0-73L5-62Z", kIvory);
    ink.shape("M-3 12Q-4-20-12-48Q-13-65 0-65Q14-65 13-48Q5-20 4 12Z", kWood);
    ink.line("M-2-54Q-3-44 0-36M-5-20L6-23M-4-15L5-18", 1.6, kLeather);
}

void drawStaff(Ink& ink, const Figure& figure) {
    ink.limb("M0 40V-46Q-14-54-11-66Q-6-78 6-75", 6, kWood);
    // The glow lies under the orb; the other way round it would wash out the orb's outline.
    ink.glow(3, -61, 22, figure.accent, 0.8);
    ink.oval(3, -61, 9, 9, figure.accent, Finish::Metal);
}

void drawSunStaff(Ink& ink, const Figure& figure) {
    ink.limb("M0 40V-48", 5.5, kIvory);
    ink.shape(
        "M0-81L4-72L13-75L11-66L19-62L11-58L13-49L4-52L0-43L-4-52L-13-49L-11-58L-19-62L-11-66L-13-"
        "75L-4-72Z",
        kGold, Finish::Metal);
    ink.oval(0, -62, 7, 7, figure.accent, Finish::Metal);
}

void drawCrystalStaff(Ink& ink, const Figure& figure) {
    ink.limb("M0 38V-44", 5.5, shaded(figure.main, 0.3));
    ink.shape("M0-38Q-16-44-13-60Q-8-48 0-48Q8-48 13-60Q16-44 0-38Z", figure.trim, Finish::Metal);
    ink.glow(0, -64, 22, figure.accent, 0.8);
    // Has to follow the glow, which is given in the staff's own coordinates and would otherwise be
    // moved and shrunk along with the crystal.
    const auto tip = ink.at({.y = -60, .scale = 0.85});
    drawCrystal(ink, figure.accent);
}

void drawBranch(Ink& ink, const Figure& figure) {
    ink.limb("M0 40Q4-10-2-40Q-4-52 4-62M-2-42L-12-56", 6, kWood);
    ink.shape("M-11-54Q-26-54-24-70Q-10-68-11-54ZM1-46Q8-56 20-50Q12-40 1-46Z", "#6cc04a");
    ink.glow(5, -67, 20, figure.accent, 0.8);
    ink.oval(5, -67, 8, 8, figure.accent, Finish::Metal);
}

void drawScythe(Ink& ink, const Figure& figure) {
    ink.limb("M0 38V-72", 5.5, shaded(kWood, 0.5));
    ink.shape("M-4-73Q34-84 52-42Q30-62-2-59Z", kSteel, Finish::Metal);
    ink.line("M8-62Q32-63 47-48", 2, figure.accent);
    ink.oval(0, -66, 6, 6, figure.accent, Finish::Metal);
}

void drawBow(Ink& ink, const Figure& figure) {
    ink.limb("M-17-44Q-12-40-6-32Q6-16 0 0Q6 16-6 32Q-12 40-17 44", 6,
             mix(figure.trim, kWood, 0.5));
    // The knobs have a radius of 3 and lie about 2.2 units from the ends of the string at -15 -41
    // and -15 41, so they hide those ends. This works because drawWeapon draws the string before
    // the bow.
    ink.flat(ovalPath(-16, -43, 3, 3) + ovalPath(-16, 43, 3, 3), figure.accent);
}

void drawGun(Ink& ink, const Figure& figure) {
    ink.shape("M-9 10Q-10-10 4-12H30V-3H8Q2-2 1 11Z", kWood);
    ink.shape("M4-15H38L50-20V0L38-6H4Z", kSteel, Finish::Metal);
    ink.line("M18-15V-4M32-15V-5M3-15L-2-20", 3, figure.accent);
}

// Pairs a drawing with the way it is held. The grip also selects the flash in drawFlash and tells
// drawWeapon whether a string is needed.
struct Weapon {
    void (*draw)(Ink&, const Figure&);
    Grip grip;
};

// Serves both the main hand and the off hand. The scythe is held like a staff, so its hit shows
// the glow at the top and not the arc of a swing.
const std::map<std::string, Weapon> kWeapons{
    {"sword", {drawSword, Grip::Swing}},
    {"greatsword", {drawGreatsword, Grip::Swing}},
    {"axe", {drawAxe, Grip::Swing}},
    {"mace", {drawMace, Grip::Swing}},
    {"hammer", {drawHammer, Grip::Swing}},
    {"club", {drawClub, Grip::Swing}},
    {"scythe", {drawScythe, Grip::Staff}},
    {"dagger", {drawDagger, Grip::Thrust}},
    {"spear", {drawSpear, Grip::Thrust}},
    {"staff", {drawStaff, Grip::Staff}},
    {"sunstaff", {drawSunStaff, Grip::Staff}},
    {"crystal", {drawCrystalStaff, Grip::Staff}},
    {"branch", {drawBranch, Grip::Staff}},
    {"bow", {drawBow, Grip::Bow}},
    {"gun", {drawGun, Grip::Gun}},
};

// Draws the part of the bow that moves. The ends stay at x -15, so the string is straight at rest,
// where its middle is at -15 too, and bent when the middle is pulled back to -40.
void drawBowString(Ink& ink, const Motion& motion) {
    const double pull = motion.blend({.rest = -15, .wind = -40, .cast = -40});
    ink.line(fmt::format("M-15-41L{:.1f} 0L-15 41", pull), 1.4, kIvory);
    if (motion.wind + motion.cast > 0.5) {
        // Starts the arrow at the middle of the string, so both move together. At full pull its
        // tip is at -40 + 67 = 27.
        const auto arrow = ink.at({.x = pull});
        ink.limb("M0 0H56", 3.5, kIvory);
        ink.shape("M54-5L67 0L54 5Z", kSteel);
    }
}

// The light that a blow or a spell leaves at the weapon.
void drawFlash(Ink& ink, const Figure& figure, Grip grip) {
    const Colour light = lit(figure.accent, 0.7);
    // A grip without a case here would leave no flash.
    switch (grip) {
        case Grip::Swing:
            // Both arcs share their outer curve. The second is thinner and brighter, which gives
            // the sweep a sharp front and a faint trail.
            ink.flat("M-2-76Q-70-80-106-12Q-64-56-4-44Z", figure.accent, 0.35);
            ink.flat("M-2-76Q-70-80-106-12Q-66-68-4-62Z", light, 0.9);
            break;
        case Grip::Thrust:
            ink.flat("M0-84L17-30L6-54L0-62L-6-54L-17-30Z", light, 0.8);
            break;
        case Grip::Staff:
            // One centre serves the whole group, as the heads of these weapons lie between about y
            // -60 and -67.
            ink.glow(2, -62, 32, figure.accent);
            ink.sparkle(2, -62, 26, figure.accent);
            break;
        case Grip::Bow:
            ink.flat("M8-2L64-4L74 0L64 4L8 2ZM14-10L48-9L14-8ZM14 10L48 9L14 8Z", light, 0.9);
            break;
        case Grip::Gun:
            // The barrel ends at x 50 and spans y -20 to 0, so the flash sits just ahead of its
            // middle.
            ink.glow(62, -10, 22, kGold);
            ink.sparkle(62, -10, 19, kGold);
            break;
    }
}

void drawKiteShield(Ink& ink, const Figure& figure) {
    ink.shape("M0-23Q10-18 18-19Q20 12 0 25Q-20 12-18-19Q-10-18 0-23Z", figure.trim, Finish::Metal);
    // Repeats the outline at 0.76 of its size, which leaves the trim visible as a rim. The emblem
    // is shrunk as well, since the placement is still in force.
    const auto field = ink.at({.scale = 0.76});
    ink.shape("M0-23Q10-18 18-19Q20 12 0 25Q-20 12-18-19Q-10-18 0-23Z", figure.main);
    ink.flat("M0-15L4-4L13-1L4 3L0 16L-4 3L-13-1L-4-4Z", kGold);
}

void drawRoundShield(Ink& ink, const Figure& figure) {
    ink.oval(0, 0, 18, 19, shaded(kSteel, 0.2), Finish::Metal);
    ink.oval(0, 0, 14, 15, figure.main);
    ink.line("M-6-13V13M6-13V13", 1.2, kInk, 0.4);
    ink.oval(1, 0, 5.5, 5.5, kGold, Finish::Metal);
}

}  // namespace

// Falls back to the swing when no weapon is chosen, so callers get a usable grip even for empty
// hands.
Grip gripOf(const Figure& figure) {
    const Weapon* weapon = figure.choose("weapon", kWeapons);
    return weapon != nullptr ? weapon->grip : Grip::Swing;
}

// Layers from back to front: the string, the weapon, then the flash while the blow lands. Without
// a weapon it draws nothing.
void drawWeapon(Ink& ink, const Figure& figure, const Motion& motion) {
    const Weapon* weapon = figure.choose("weapon", kWeapons);
    if (weapon == nullptr) {
        return;
    }
    if (weapon->grip == Grip::Bow) {
        drawBowString(ink, motion);
    }
    weapon->draw(ink, figure);
    if (motion.hitting()) {
        drawFlash(ink, figure, weapon->grip);
    }
}

void drawOffhand(Ink& ink, const Figure& figure) {
    static const Styles kShields{{"kite", drawKiteShield}, {"round", drawRoundShield}};
    drawPart(ink, figure, "shield", kShields);
    // The same table is used, but only the bare weapon is drawn: no flash and no bow string. It
    // comes after the shield and would lie over it if a figure had both.
    if (const Weapon* weapon = figure.choose("offhand", kWeapons)) {
        const auto reversed = ink.at({.turn = -115});
        weapon->draw(ink, figure);
    }
}

}  // namespace brimhold::content::figures
