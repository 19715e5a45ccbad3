// The panel that slides in from the right for one of the player's castles: its name, its truce,
// its defenders and their formation, and the list of the other castles. The map has one.
#pragma once

#include <vector>

#include "conquest/war/map_view.h"
#include "data/player/formations.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class CastleHeroList;
class CastleList;
class CycleButton;
class NamePlate;
class PositionInfo;
class ShadowText;

class SideMenu : public Widget {
public:
    // It places itself, closed and without a castle. Its parent has the screen's coordinates.
    SideMenu(Game& game, MapView& map);

    // These do nothing when it is open, or closed, already.
    void open();
    void close();
    bool isOpen() const { return open_; }

    // Shows one of the player's castles, and drops an edit that has not been sent.
    void setData(Id ucc_idx);
    // The castle that was shown last, also after closing. Null before the first, and once it is
    // lost.
    const Castle* getCastleData() const;

    // Renews which heroes and pets are marked as deployed.
    void refreshHerolist();
    // Monsters have no formation, so its controls can be hidden.
    void positionView(bool show);

private:
    void addLabels();
    void addFormationControls();
    void addListControls();
    void addTruceBox();
    void addCastleList();

    void dismiss();
    void slideTo(float target);
    bool chooseFormation(int number);
    void showCastleList(bool show);
    void refreshCastleList();
    void showTruce();

    MapView& map_;
    std::vector<Formation> formations_;
    Id ucc_idx_ = 0;
    bool open_ = false;

    Handle<CastleHeroList> heroList_;
    Canvas formationControls_;
    Handle<CycleButton> formationButton_;
    Handle<PositionInfo> bonuses_;
    Handle<CycleButton> filterButton_;
    Canvas truceBox_;
    Handle<ShadowText> truce_;
    Handle<NamePlate> namePlate_;
    Handle<CastleList> castleList_;
};

}  // namespace brimhold::conquest
