// The pieces that whelps, grown dragons and the hydra are all made of.
#pragma once

#include <string>

#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {

struct Spot {
    double x;
    double y;
};

// A neck or a tail: a cubic curve that tapers from one half width to another.
struct Spine {
    Spot points[4];
    double rootWidth;
    double tipWidth;

    Spot centre(double t) const;
    // In radians.
    double heading(double t) const;
    // `side` runs from -1 on the left edge, seen from the root, to 1 on the right.
    Spot edge(double t, double side) const;
    std::string band(double from, double to) const;
};

// `belly` is the side of the spine that the pale plates are on.
void drawSpine(Ink& ink, const Figure& figure, const Spine& spine, double belly);
void drawDragonTail(Ink& ink, const Figure& figure, const Spine& spine);
void drawDragonWing(Ink& ink, const Figure& figure, const Place& shoulder, double shade);
void drawClawedLeg(Ink& ink, const Colour& hide, const Place& hip);
// Around the centre of the head.
void drawDragonHorns(Ink& ink, const Figure& figure);
void drawBreath(Ink& ink, const Figure& figure, const Motion& motion, Spot mouth);

}  // namespace brimhold::content::figures
