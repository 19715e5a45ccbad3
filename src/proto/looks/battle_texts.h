// The layer of the numbers that rise from the units and fade.
#pragma once

#include <vector>

#include "proto/looks/fade.h"
#include "proto/rules/battle_time.h"
#include "shell/toolkit/sheets.h"
#include "shell/toolkit/widget.h"

namespace brimhold::proto {

struct FloatingNumber {
    double text = 0;  // Its whole part is shown.
    Digits type = Digits::Red;
    Point direction{0, -1};
    float speed = 0.5F;  // Pixels in a frame unit.
    Millis life = 2000;
};

class BattleTexts : public Widget {
public:
    using Widget::Widget;

    void show(const FloatingNumber& number, Point at);
    void update(Step step);

private:
    struct Shown {
        Handle<Node> digits;
        Point velocity;
        Fade fade;
    };

    std::vector<Shown> shown_;
};

}  // namespace brimhold::proto
