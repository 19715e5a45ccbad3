// A scrolling grid of item tiles. A tile is drawn when it first comes into sight, so a full bag
// costs no more than an empty one.
//
//     grid_ = window->add<ItemGrid>(game_, ItemGridOptions{
//         .area = kBag, .onTap = [this](const Item& item) { choose(item); }});
//     grid_->show(game_.data.items.loose());
#pragma once

#include <map>
#include <vector>

#include "common/widgets/tap_list.h"
#include "data/player/item.h"

namespace brimhold::items {

struct ItemGridOptions {
    Box area;  // In the parent's coordinates.
    Size pitch{97, 100};
    int lanes = 4;
    Size tolerance{10, 10};  // How far a tap may travel.
    std::string sound = "select";
    std::function<void(const Item&)> onTap;
    // Draws the screen's own marks over a tile, around the origin of `marks`. `index` counts from
    // 0.
    std::function<void(const Canvas& marks, const Item& item, int index)> decorate;
    Words whenEmpty;
    std::string name = "item_grid";
};

class ItemGrid : public Widget {
public:
    using FooterPainter = std::function<void(const Canvas& footer)>;

    ItemGrid(Game& game, ItemGridOptions options);

    // Draws these items in this order, then empty slots up to `slots`, and under them a line of its
    // own around the origin of its canvas. The scroll position stays.
    void show(std::vector<Item> items, int slots = 0, const FooterPainter& drawFooter = {});
    // Runs `decorate` anew, for when a selection has changed.
    void redecorate();

    // Stands in a grid without items and slots.
    Words whenEmpty;

    const std::vector<Item>& items() const { return items_; }
    Handle<TapList> list() const { return list_; }

private:
    void drawTile(const Canvas& cell, int index);

    ItemGridOptions options_;
    Handle<TapList> list_;
    std::vector<Item> items_;
    std::map<int, Canvas> marks_;  // Of the tiles drawn so far, by index.
};

}  // namespace brimhold::items
