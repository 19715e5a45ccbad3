// The inventory: the heroes and what they wear on the left, the bag on the right.
#pragma once

#include "common/heroes/hero_list.h"
#include "items/inventory/bag_panel.h"
#include "items/inventory/detail_layer.h"
#include "items/inventory/hero_panel.h"
#include "shell/page.h"

namespace brimhold::items {

class InventoryPage : public Page, private InventoryScreen {
public:
    InventoryPage(Game& game, const route::Inventory2& route);

    void create() override;
    void exit() override;

private:
    const Hero* hero() const override { return heroList_->selected(); }
    route::InventoryPlace place() const override;
    void closeDetail() override { details_->close(); }
    void closeHeroInfo() override { heroInfo_.remove(); }
    void refresh() override;
    void flashSlot(EquipSlot slot) override { heroPanel_->flashSlot(slot); }
    void playChanges(const std::vector<StatChange>& changes) override {
        heroPanel_->playChanges(changes);
    }

    void addHeroList(const Canvas& window);
    void addLevelPicker(const Canvas& window);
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
