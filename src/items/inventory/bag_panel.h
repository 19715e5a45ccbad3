// The right half of the inventory: the bag with its tabs, its order, the sale of many items at once
// and the lock tile that extends it.
#pragma once

#include "common/widgets/tab_bar.h"
#include "data/player/heroes.h"
#include "items/widgets/item_grid.h"

namespace brimhold::items {

// It has the coordinates of the screen.
class BagPanel : public Widget {
public:
    // Shows the bag as it was left at the last visit. `wearer` may be null.
    BagPanel(Game& game, const Hero* wearer, std::function<void(const Item&)> onOpen);

    // Notes the scroll position for the next visit.
    void pageLeft() override;
    // Reads the bag anew.
    void refresh();
    // What this hero cannot wear is crossed out.
    void setWearer(const Hero& hero);

private:
    void draw();
    void addTabs();
    void drawButtons();
    void decorate(const Canvas& marks, const Item& item, int index);
    void scrollTo(float offset);
    bool sorted() const;

    void tapped(const Item& item);
    void selectTab(InventoryTab tab);
    void sort();

    void setSelling(bool selling);
    void askToSell();
    void sell();

    void askToExtend();

    std::function<void(const Item&)> onOpen_;
    Handle<ItemGrid> grid_;
    Handle<TabBar<InventoryTab>> tabs_;
    Canvas buttons_;
    Handle<Text> count_;

    std::vector<Item> bag_;
    std::optional<Hero> wearer_;
    InventoryTab tab_ = InventoryTab::None;  // Stands for all tabs.
    bool selling_ = false;
    std::vector<Item> forSale_;
};

}  // namespace brimhold::items
