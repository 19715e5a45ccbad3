// The bars of HP, MP and action, and the plate that holds them above a unit.
#pragma once

#include "legacy/battle/view/body.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::legacy::battle {

// A bar is never drawn without width.
class Bar {
public:
    enum class Kind { Hp, Mp, Gauge };

    // HP and MP start full, a gauge empty. `at` is the bottom left corner.
    Bar(const Canvas& parent, Kind kind, Point at);

    // 1 is full. The caller decides whether it may show more.
    void show(double ratio);

private:
    Kind kind_;
    Handle<Image> image_;
};

struct Plate {
    // `unit` has the middle of the figure as its origin.
    Plate(const Canvas& unit, const Body& body, int level);

    Canvas layer;
    Bar hp;
    Bar mp;
    Bar gauge;
};

}  // namespace brimhold::legacy::battle
