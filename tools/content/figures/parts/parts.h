// The parts and body plans of figures. All face right, with the feet at the origin and y downwards;
// a person is about 135 units tall.
#pragma once

#include "tools/content/figures/figure.h"
#include "tools/content/figures/motion.h"

namespace brimhold::content::figures {

// How a weapon is used, which decides the poses of the arms.
enum class Grip { Swing, Thrust, Staff, Bow, Gun };

// Around the centre of the head.
void drawBackHair(Ink& ink, const Figure& figure, const Motion& motion);
void drawHead(Ink& ink, const Figure& figure, const Motion& motion);
void drawHat(Ink& ink, const Figure& figure);
void drawCrown(Ink& ink, const Colour& metal, const Colour& gem);

// Around the centre of the eye. `side` is 1 where the nose lies to the right, else -1.
void drawEye(Ink& ink, const Colour& iris, Mood mood, double side);
void drawGlowingEye(Ink& ink, const Colour& colour, double side);

// Around the hand, pointing up.
Grip gripOf(const Figure& figure);
void drawWeapon(Ink& ink, const Figure& figure, const Motion& motion);
void drawOffhand(Ink& ink, const Figure& figure);

// From the shoulder, spread up and to the left; about 100 units long.
void drawBatWing(Ink& ink, const Colour& bone, const Colour& membrane);
void drawFeatherWing(Ink& ink, const Colour& coverts, const Colour& quills);
// From the root, to the left.
void drawTail(Ink& ink, const Figure& figure);

// Around the origin.
void drawFlame(Ink& ink, const Colour& colour);
void drawCrystal(Ink& ink, const Colour& colour);
void drawClawMarks(Ink& ink, const Colour& colour);
// A ring on the ground and rising sparks, as strong as the cast.
void drawAura(Ink& ink, const Colour& colour, const Motion& motion);

void drawHumanoid(Ink& ink, const Figure& figure, const Motion& motion);
void drawBeast(Ink& ink, const Figure& figure, const Motion& motion);
void drawCrawler(Ink& ink, const Figure& figure, const Motion& motion);
void drawSlime(Ink& ink, const Figure& figure, const Motion& motion);
void drawFlyer(Ink& ink, const Figure& figure, const Motion& motion);
void drawGolem(Ink& ink, const Figure& figure, const Motion& motion);
void drawDragon(Ink& ink, const Figure& figure, const Motion& motion);
void drawHydra(Ink& ink, const Figure& figure, const Motion& motion);
void drawWyvern(Ink& ink, const Figure& figure, const Motion& motion);
void drawWhelp(Ink& ink, const Figure& figure, const Motion& motion);

}  // namespace brimhold::content::figures
