// The popup in which a party of monsters is hired to guard a castle in place of its heroes.
#pragma once

#include "conquest/castle/side_menu/side_menu.h"

namespace brimhold::conquest {

// It lives inside the castle's popup, and goes with it. Without any party on offer nothing opens.
void newBuyMonster(const Canvas& castlePopup, Point at, WarState& war, SideMenu& sideMenu,
                   Id ucc_idx);

}  // namespace brimhold::conquest
