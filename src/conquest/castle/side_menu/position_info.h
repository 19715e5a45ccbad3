// The bonus of each slot of a formation, below the side menu's hero slots.
#pragma once

#include "conquest/castle/widgets/shadow_text.h"
#include "data/player/formations.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class PositionInfo : public Widget {
public:
    // The origin is the middle of the first column.
    PositionInfo(Game& game, Point at, float pitch);

    void setPositionInfo(const std::array<SlotBuff, kPartySize>& buffs);

private:
    struct Column {
        Handle<ShadowText> stat;
        Handle<ShadowText> bonus;
    };

    std::array<Column, kPartySize> columns_;
};

}  // namespace brimhold::conquest
