// The list of the player's castles, which unfolds beside the side menu.
#pragma once

#include <span>

#include "common/widgets/tap_list.h"
#include "conquest/war/records.h"

namespace brimhold::conquest {

class CastleList : public Widget {
public:
    CastleList(Game& game, Point at, std::function<void(GridPoint)> onChoice);

    // Lists the castles, with the one that the side menu shows highlighted.
    void refresh(std::span<const Castle> castles, Id current);

private:
    std::function<void(GridPoint)> onChoice_;
    Handle<TapList> rows_;
};

}  // namespace brimhold::conquest
