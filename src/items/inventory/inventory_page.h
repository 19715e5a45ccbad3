// The inventory: the heroes and what they wear on the left, the bag on the right.
#pragma once

#include "common/heroes/hero_list.h"
#include "items/inventory/bag_panel.h"
#include "items/inventory/detail_layer.h"
#include "items/inventory/hero_panel.h"
#include "shell/page.h"
#include "shell/routes/items.h"

namespace brimhold::items {

class InventoryPage : public Page {
public:
    InventoryPage(Game& game, const route::Inventory2& route);

    void create() override;

    // The selected hero; null when there is none to list.
    const Hero* hero() const { return heroList_->selected(); }
    HeroPanel& heroPanel() const { return *heroPanel_; }
    // For an overlay that leads back here.
    route::InventoryPlace place() const;

    void closeDetail() { details_->close(); }
    void closeHeroInfo() { heroInfo_.remove(); }
    // Reads the bag and the hero's equipment anew.
    void refresh();

private:
    void addHeroList(const Canvas& window);
    void heroTapped(const Hero& tapped);
    void showHero();
    void openHeroInfo();
    void openDetail(const Item& item);
    void close();

    route::InventoryPlace start_;
    ItemActions actions_;
    Handle<HeroList> heroList_;
    Handle<HeroPanel> heroPanel_;
    Handle<BagPanel> bag_;
    Handle<DetailLayer> details_;
    Canvas heroInfo_;
    Id shownHero_ = 0;  // Its unit_idx.
};

}  // namespace brimhold::items
