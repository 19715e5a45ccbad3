// Draws the pages of the tutorial. It remembers the last portrait and the last hand, so that those
// do not enter again when they stay the same.
#pragma once

#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {

struct TutorialPage;

class TutorialPainter {
public:
    explicit TutorialPainter(Game& game) : game_(game) {}

    void draw(Widget& sheet, const TutorialPage& page, const std::vector<Point>& targets);

private:
    Canvas addTextBox(Widget& sheet, const TutorialPage& page, Point at, float textLeft) const;
    void addDialogue(Widget& sheet, const TutorialPage& page) const;
    void addPortrait(Widget& sheet, const TutorialPage& page) const;
    void addHand(Widget& sheet, Point target, Millis delay);
    Point boxPlace(bool atTop) const;

    Game& game_;
    int lastPortrait_ = 0;
    int lastExpression_ = 0;
    Point lastHand_{-999, -999};
};

}  // namespace brimhold
