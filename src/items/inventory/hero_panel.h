// The selected hero of the inventory: its figure among its equipment slots, its name and
// experience.
#pragma once

#include "data/player/heroes.h"
#include "data/player/item.h"
#include "items/inventory/stat_changes.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

// Its origin is the middle of the panel.
class HeroPanel : public Widget {
public:
    HeroPanel(Game& game, Point at, Action onHeroInfo, std::function<void(const Item&)> onItem);

    void show(const Hero& hero);
    void flashSlot(EquipSlot slot);
    // The lines float up one after the other.
    void playChanges(const std::vector<StatChange>& changes);

private:
    void addFigure(const Hero& hero);
    void addExperience(const Hero& hero);
    void addSlots(const Hero& hero);
    void addWorn(const Hero& hero);

    Action onHeroInfo_;
    std::function<void(const Item&)> onItem_;
    Canvas body_;
    Canvas changes_;
};

}  // namespace brimhold::items
