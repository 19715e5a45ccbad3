// A window of the fame draw, in which a strip of values spins to a stop.
#pragma once

#include <span>

#include "shell/toolkit/widget.h"

namespace brimhold::shop {

class Reel : public Widget {
public:
    using DrawCell = void (*)(const Canvas& cell, double value);

    Reel(Game& game, Point at, std::string_view idleImage, DrawCell drawCell);

    // Runs past values picked from `decoys`, and comes to rest on `result`.
    void spin(std::span<const double> decoys, double result, Action onStop);
    // Shows the idle picture again.
    void empty();

private:
    DrawCell drawCell_;
    Handle<Image> idle_;
    Canvas clip_;
};

}  // namespace brimhold::shop
