// The window onto the territory map: it is dragged and zoomed, and blinks the player's castles.
#pragma once

#include <span>

#include "conquest/reports/territories.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class TerritoryView : public Widget {
public:
    // `side` is the world's, in cells.
    TerritoryView(Game& game, Point at, int side);

    // A picture of the world, of any resolution.
    void show(TextureRef picture);
    void setOwnCastles(std::span<const Territories::Cell> castles);

    bool isZoomed() const { return currentScale_ != 1; }
    void toggleZoom();
    bool isBlinking() const { return blinking_.active(); }
    void toggleBlinking();

private:
    bool dragged(const Touch& touch);
    // How far the map's middle may lie from the window's.
    Point limits() const;

    float side_;
    float currentScale_ = 1;
    Point finger_;
    Canvas imgGroup_;
    Handle<Image> picture_;
    Canvas ownCastles_;
    Task blinking_;
};

}  // namespace brimhold::conquest
