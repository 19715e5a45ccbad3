// What the castle menus may ask of the map that they lie on. It outlives them.
// Pictures, markers and counters need no call: they follow the war state and the tile records.
#pragma once

#include "conquest/war/war_state.h"

namespace brimhold::conquest {

class MapView {
public:
    virtual ~MapView() = default;

    virtual WarState& war() = 0;
    // The record of a castle in the loaded part of the world, or null.
    virtual TileRef findTile(Id ucc_idx) const = 0;
    // The castle that the side menu shows, from which a siege starts; or null.
    virtual const Castle* getAttackingCastle() = 0;

    // Selects the castle that was tapped last, lights its range and closes the side menu.
    virtual void showAttackable() = 0;
    virtual void releaseObjectColors() = 0;
    // Removes the castle popup or the attack confirmation, if one is open.
    virtual void closePopup() = 0;
    // Jumps so that this castle stands in the middle of the screen.
    virtual void setFocus(GridPoint castle) = 0;
};

}  // namespace brimhold::conquest
