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
        // The minimap, the restart button and the quarry, which give way to a selection.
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
    void closePopup() override;
    void setFocus(GridPoint castle) override { land_.focusTo(cellOf(castle)); }

private:
    // Whether an own castle is selected, or the target of an attack is being chosen.
    bool isSelecting() const;
    void tapped(Cell cell);
    void openOwnCastle(Cell cell, const TileRef& castle);
    void showRange(Highlight highlight);
    void clear();

    Land& land_;
    WarState& war_;
    Layers layers_;
    Handle<SideMenu> sideMenu_;
    // Shown during a selection, and the back key goes to it for so long.
    Handle<Group> backKeyHolder_;
    bool showsRange_ = false;
    // The own castle that was tapped last, and its popup, which follows it. While a target is being
    // chosen, this holds the way out, so it stays below the attack confirmation.
    Cell ownCastle_;
    Handle<Widget> castleButtons_;
    // What is known of another's castle, or the attack confirmation.
    Handle<Widget> popup_;
};

}  // namespace brimhold::conquest
