// What the server tells of a castle: the window that shows it, and its way into the map.
#pragma once

#include <array>

#include "conquest/castle/api.h"
#include "conquest/castle/widgets/shadow_text.h"
#include "conquest/war/war_state.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

// Five rows that read "-" until they are filled. The caller adds the buttons.
class CastleInfoWindow : public Modal {
public:
    static constexpr float kButtonRow = 168;

    CastleInfoWindow(Game& game, Action whenClosed);

    void fill(const api::CastleDetails& castle);

private:
    std::array<Handle<ShadowText>, 5> values_;
};

// Gives the tile of a castle that is not the player's its present owner, levels and truce.
void refreshTile(TileRecord& tile, const api::CastleDetails& castle, const WarState& war,
                 std::int64_t now);

}  // namespace brimhold::conquest
