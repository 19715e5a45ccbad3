// What enhancing and dismantling have in common: gear goes from the list, by way of its card, into
// a slot, and one button works on it.
#pragma once

#include "items/workbench/bench_page.h"
#include "items/workbench/stock.h"
#include "items/workbench/stock_panel.h"
#include "shell/routes/items.h"

namespace brimhold::items {

struct GearBenchSetup {
    BenchLook look;
    std::string slotFrame;
    ItemClass lowestClass = ItemClass::None;
    // A card that is closed with nothing chosen brings back the sale that the last choice hid.
    bool cardOffersSale = false;
    TextId work;  // On the button under the slot, and on the card's.
    TextId noGear;
    TextId totalPrice;
    std::vector<SaleWarning> saleWarnings;
    StockOptions stock;  // The bench itself listens to it.
};

class GearBench : public BenchPage {
protected:
    static constexpr Point kSlot{kWorkX, 255};
    static constexpr Point kWorkButton{kWorkX, 452};

    // With an item to start with, closing leads back to that place of the inventory.
    GearBench(Game& game, GearBenchSetup setup, std::optional<std::int64_t> firstItem,
              std::optional<route::InventoryPlace> itemUp);

    // Returns the canvas for what the page draws over the slot.
    Canvas addGearBench();
    // Puts the item that the page was opened with into the slot, and fills the list.
    void start();

    virtual void work(const Item& item) = 0;
    virtual void choose(const Item& item);
    // The player takes the item back, which offers the sale again.
    virtual void clearChoice();
    virtual void showList();
    void close() override;

    void emptySlot();
    // What is drawn into it goes when the slot is emptied.
    Canvas choicePanel() const { return choicePanel_; }

    WorkButton workButton_;
    Handle<StockPanel> stock_;

private:
    void returnToBag();
    void addStock(const Canvas& bench);
    void openCard(const Item& item);
    void offerSale(const std::vector<Item>& goods);

    GearBenchSetup setup_;
    std::optional<std::int64_t> firstItem_;
    std::optional<route::InventoryPlace> itemUp_;
    std::optional<Item> chosen_;
    Canvas slotLayer_;
    Canvas choicePanel_;
    Canvas card_;
};

}  // namespace brimhold::items
