// What a tap on a castle leads to: its popup, its attack range and the side menu. It is also the
// map as the castle menus see it.
#pragma once

#include "conquest/map/view/land.h"
#include "conquest/war/map_view.h"

namespace brimhold::conquest {

class SideMenu;

class CastleSelection : public MapView {
public:
    struct Layers {
        Canvas sideMenu;
        // The minimap, the restart button and the quarry, which give way to the side menu.
        Canvas utilities;
        Canvas popups;
    };

    CastleSelection(Land& land, WarState& war, Layers layers);

    // Once a frame, after the land has moved.
    void update();
    // Glides to a castle nearby, and jumps to one further off.
    void focusMainCastle(GridPoint castle);

    WarState& war() override { return war_; }
    TileRef findTile(Id ucc_idx) const override { return land_.cells().findCastle(ucc_idx); }
    const Castle* getAttackingCastle() override;
    void showAttackable() override;
    void releaseObjectColors() override;
    void closePopup() override { popup_.remove(); }
    void setFocus(GridPoint castle) override { land_.focusTo(cellOf(castle)); }

private:
    void tapped(Cell cell);
    void openOwnCastle(const TileRef& castle);
    void showRange(Highlight highlight);
    void clear();

    Land& land_;
    WarState& war_;
    Layers layers_;
    Handle<SideMenu> sideMenu_;
    // Shown while there is something to clear, and the back key goes to it for so long.
    Handle<Group> backKeyHolder_;
    bool showsRange_ = false;
    Cell tapped_;
    Handle<Widget> popup_;
    bool popupFollowsCastle_ = false;
};

}  // namespace brimhold::conquest
