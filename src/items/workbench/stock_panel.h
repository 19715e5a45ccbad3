// The right half of a workbench: the items that it can work on, and the picking of some for sale.
#pragma once

#include "items/widgets/item_grid.h"

namespace brimhold::items {

struct StockOptions {
    std::string tabImage = "images/button/equip_btn_a.png";
    Words selectSell;
    Words sell;
    Words cancel;
    Words nothingSelected;
    Size tolerance{kAnyTravel, 10};  // How far a tap may travel.
    std::string markSound;           // Of a tap in sale mode.

    // A tap outside sale mode.
    std::function<void(const Item&)> onTap;
    // Whether a tile has the choice frame.
    std::function<bool(const Item&)> isChosen;
    // These two run when sale mode has ended. The selection is still there.
    std::function<void(const std::vector<Item>&)> onSell;
    Action onCancel;
};

class StockPanel : public Widget {
public:
    StockPanel(Game& game, StockOptions options);

    // Also ends sale mode and empties the selection. A stack without pieces is veiled and deaf.
    void show(std::vector<Item> items, const Words& whenEmpty);
    // For when the choice has changed.
    void refreshMarks() { grid_->redecorate(); }
    void scrollToTop(Millis time = 0);

    // Whether the button that begins sale mode shows.
    void offerSale(bool offered) { selectSell_->visible = offered; }
    void clearSelection();

private:
    void addButtons();
    void decorate(const Canvas& marks, const Item& item) const;
    void tapped(const Item& item);
    void setSaleMode(bool on);
    void sellSelection();
    bool isSelected(const Item& item) const;

    StockOptions options_;
    Handle<ItemGrid> grid_;
    Handle<Text> counter_;
    Handle<Node> selectSell_;
    Canvas saleButtons_;
    std::vector<Item> selection_;
};

}  // namespace brimhold::items
