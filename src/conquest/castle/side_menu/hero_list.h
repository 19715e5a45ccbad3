// The side menu's editor of a castle's defenders: four hero slots, a pet slot, the rows to fill
// them from, and the button that sends them. Nothing of the war state changes before the reply.
#pragma once

#include <array>

#include "conquest/castle/side_menu/hero_row.h"
#include "conquest/war/map_view.h"

namespace brimhold::conquest {

class SideMenu;

// In the order of the kind button's phases.
enum class ListKind { Heroes = 1, Pets };

class CastleHeroList : public Widget {
public:
    // The slots and the bonuses below them stand in these columns.
    static constexpr float kFirstColumn = -148;
    static constexpr float kColumnPitch = 73;
    static constexpr float kPetColumn = 149;

    // It reads the player's heroes and pets once.
    CastleHeroList(Game& game, MapView& map, SideMenu& sideMenu);

    // These two drop the selection.
    void showList(ListKind kind);
    void align(ListFilter filter);
    // Shows the castle's heroes and pet, or its monsters, in the slots.
    void setData(const Castle& castle);
    // Renews the marks of the rows from the war state.
    void refreshData();
    void setPositionIndex(int formation) { formation_ = formation; }

private:
    void addSlots();
    void addRows();
    HeroRow& row(ListKind kind) const { return kind == ListKind::Heroes ? *heroes_ : *pets_; }

    // Null drops the selection.
    void select(const Handle<HeroButton>& button);
    void toggle(const Handle<HeroButton>& button);
    void pressHeroSlot(HeroButton& slot);
    void pressPetSlot();
    void placeSelection(HeroButton& slot);
    void vacate(HeroButton& slot, const HeroRow& from);

    void deploy();
    void send(Id ucc_idx, const Deployment& lineUp);
    // Monsters have to leave before a castle's heroes can change. Offers to dismiss them and gives
    // true if any hold the castle.
    bool stopsAtMonsters();

    MapView& map_;
    SideMenu& sideMenu_;
    std::array<Handle<HeroButton>, 4> slots_;
    Handle<HeroButton> petSlot_;
    Handle<HeroRow> heroes_;
    Handle<HeroRow> pets_;
    // A button of the row on show.
    Handle<HeroButton> selection_;
    ListKind kind_ = ListKind::Heroes;
    ListFilter filter_ = ListFilter::All;
    int formation_ = 1;
};

}  // namespace brimhold::conquest
