// The picture of one cell of the map's window, with its markers and its highlight. It is made once,
// and shows another cell whenever the window moves on.
#pragma once

#include "conquest/map/view/markers.h"
#include "conquest/map/view/tile_pictures.h"
#include "conquest/map/world/sector.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::conquest {

enum class Highlight {
    Plain,
    Selected,  // The castle whose range is shown.
    Bright,    // In that range.
    Soft,      // In a range that is only previewed.
};

class Viewable : public Group {
public:
    // The portraits of deployed heroes go to `heroLayer`, which has the same coordinates as the
    // viewable's parent and lies above all cells.
    Viewable(Game& game, TilePictures& pictures, Canvas heroLayer);

    // Changes only what differs from the last call.
    void show(Cell cell, const Tile& tile, const Markers& markers);
    void place(Point at, bool onScreen);

    Highlight highlight() const { return highlight_; }
    // A target carries the attack icon, unless it is in truce.
    void setHighlight(Highlight highlight, bool target = false);

    // The cell's diamond, however tall its picture is.
    Box localBounds() const override;

private:
    void showMarkers();
    void addGarrison(int md_idx);
    void showHeroes();

    Canvas canvas_;
    TilePictures& pictures_;
    Canvas heroLayer_;
    Cell cell_;
    TileType type_ = TileType::Unloaded;
    Markers markers_;
    Highlight highlight_ = Highlight::Plain;
    Handle<Image> base_;
    Canvas light_;
    Canvas signs_;
    Canvas heroes_;
};

}  // namespace brimhold::conquest
