// What the item details and their actions need of the inventory around them.
#pragma once

#include "data/codes.h"
#include "items/inventory/stat_changes.h"
#include "shell/routes/items.h"

namespace brimhold {
struct Hero;
}

namespace brimhold::items {

class InventoryScreen {
public:
    virtual ~InventoryScreen() = default;

    // The selected hero; null when there is none to list.
    virtual const Hero* hero() const = 0;
    // For an overlay that leads back here.
    virtual route::InventoryPlace place() const = 0;

    virtual void closeDetail() = 0;
    virtual void closeHeroInfo() = 0;
    // Reads the bag and the hero's equipment anew.
    virtual void refresh() = 0;
    virtual void flashSlot(EquipSlot slot) = 0;
    virtual void playChanges(const std::vector<StatChange>& changes) = 0;
};

}  // namespace brimhold::items
