// What the map opens when a castle is tapped. Each asks the server for the castle's present state,
// keeps itself up to date, and is closed with remove(). `layer` has the screen's coordinates.
#pragma once

#include "conquest/castle/side_menu/side_menu.h"

namespace brimhold::conquest {

enum class PopupStart { Buttons, Targeting };

// The buttons around one of the player's castles. The caller keeps its origin on the castle.
Handle<Widget> newPopup(const Canvas& layer, MapView& map, SideMenu& sideMenu, TileRef tile,
                        PopupStart start = PopupStart::Buttons);
// What is known of any other castle.
Handle<Widget> newInfoPopup(const Canvas& layer, MapView& map, TileRef tile);
// The same of a castle within range, with the way to the siege or what bars it.
Handle<Widget> newConfirm(const Canvas& layer, MapView& map, TileRef tile);

}  // namespace brimhold::conquest
