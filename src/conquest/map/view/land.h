// The land on the screen: a window of 17 by 17 cells onto the world, which the player drags about.
// It loads the sectors that it comes near, and reports taps on castles.
#pragma once

#include <optional>

#include "conquest/map/view/camera.h"
#include "conquest/map/view/viewable.h"
#include "conquest/map/world/cell_cache.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class Land : public Widget {
public:
    Land(Game& game, WarState& war);

    std::function<void(Cell)> onCastleTapped;
    // Runs with every move of a finger that is too far from where it began to be a tap.
    Action onDraggedAway;

    // Once a frame.
    void update();

    // Loads the world anew, with this cell in the middle of the screen.
    void focusTo(Cell cell);
    // Moves the land over the next frames until the cell is that far from the middle of the screen.
    void glide(Cell cell, Point to);

    const Camera& camera() const { return camera_; }
    const CellCache& cells() const { return cells_; }
    // Null for a cell outside the window.
    Viewable* viewableOf(Cell cell) const;
    void releaseObjectColors();

private:
    void requestSector(const std::shared_ptr<Sector>& sector);
    void touched(const Touch& touch);
    void dragTo(const Touch& touch);
    void slideTo(Point by);
    void refresh();

    WarState& war_;
    TilePictures pictures_;
    CellCache cells_;
    Camera camera_;
    Canvas tiles_;
    // A ring along both axes: a cell keeps its viewable for as long as it is in the window.
    std::array<Handle<Viewable>, kWindowSide * kWindowSide> viewables_;
    std::optional<Cell> sortedAround_;

    Point lastTouch_;
    std::optional<Cell> pressedCastle_;
    bool dragging_ = false;
    Point glideStep_;
    int glideStepsLeft_ = 0;
};

}  // namespace brimhold::conquest
