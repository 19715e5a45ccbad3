// The diamond at the upper left: a square for each cell of the map's window, in its owner's colour.
#pragma once

#include "conquest/map/view/camera.h"
#include "conquest/map/world/cell_cache.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class MiniMap : public Widget {
public:
    explicit MiniMap(Game& game);

    // Colours the squares after the window that begins at `first`.
    void mapChangefcn(const CellCache& cells, Cell first);

private:
    void miniMapBgDrawfcn();
    void miniMapDrawfcn();

    std::array<std::array<Handle<Rect>, kWindowSide>, kWindowSide> squares_;
};

}  // namespace brimhold::conquest
