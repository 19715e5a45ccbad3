// What the server tells of a castle: the window that shows it, and its way into the map.
#pragma once

#include "conquest/castle/api.h"
#include "conquest/castle/widgets/shadow_text.h"
#include "conquest/war/war_state.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

// The caller adds the buttons.
class CastleInfoWindow : public Modal {
public:
    static constexpr float kButtonRow = 168;

    CastleInfoWindow(Game& game, const api::CastleDetails& castle, Action whenClosed);
};

// Gives the tile of a castle that is not the player's its present owner, levels and truce.
void refreshTile(TileRecord& tile, const api::CastleDetails& castle, const WarState& war,
                 std::int64_t now);

}  // namespace brimhold::conquest
