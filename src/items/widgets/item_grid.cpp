/*
 * Fills a scrolling list with item tiles, empty slots, an optional footer and a note for when
 * there is nothing to show. show() sets the items and the number of cells, and the list calls
 * drawTile() for a cell when it needs it. Each drawn tile leaves its marks canvas in marks_, which
 * redecorate() uses to renew the marks without drawing the tiles again.
 */
#include "items/widgets/item_grid.h"

#include "common/items/item_tile.h"

namespace brimhold::items {
namespace {

// Leaves room for a selection frame in the first and the last line.
constexpr float kPadding = 5;
constexpr float kEmptySlotAlpha = 0.25F;
constexpr float kNoteWidth = 0.86F;  // Of the area's.

}  // namespace

// whenEmpty is declared before options_, so it is copied before options is moved from. The body
// must read options_ only.
ItemGrid::ItemGrid(Game& game, ItemGridOptions options)
    : Widget(game), whenEmpty(options.whenEmpty), options_(std::move(options)) {
    list_ = add<TapList>(game, TapListOptions{.area = options_.area,
                                              .pitch = options_.pitch,
                                              .lanes = options_.lanes,
                                              .padding = kPadding,
                                              .tolerance = options_.tolerance,
                                              .scrollBar = true,
                                              .name = options_.name});
}

void ItemGrid::show(std::vector<Item> items, int slots, const FooterPainter& drawFooter) {
    items_ = std::move(items);
    // The old canvases belong to cells that fill() replaces, and their indices to the old items.
    marks_.clear();
    // With 10 slots, 6 items give 10 cells and 12 items give 12.
    const int cells = std::max<int>(slots, std::ssize(items_));
    const auto drawCell = [this](const Canvas& cell, int index) { drawTile(cell, index); };
    list_->fill(cells, drawCell, drawFooter ? 1 : 0);
    if (drawFooter) {
        // Rounded up to whole lines: 10 cells in 4 lanes make 3 lines, so the footer takes its
        // height from cell 12, the first of the fourth line.
        const int lines = (cells + options_.lanes - 1) / options_.lanes;
        const float y = list_->cellCenter(lines * options_.lanes).y;
        drawFooter(list_->content().group({options_.area.width() / 2, y}, "footer"));
    }
    if (cells == 0) {
        const Size area = options_.area.size();
        list_->content().text(whenEmpty, {area.width / 2, area.height / 2},
                              {.size = 22,
                               .fill = palette::kMuted,
                               .width = kNoteWidth * area.width,
                               .fixedAlign = true,
                               .name = "nothing"});
    }
}

// Tiles not drawn yet have no entry here and get their current marks from drawTile().
void ItemGrid::redecorate() {
    for (const auto& [index, marks] : marks_) {
        marks->removeChildren();
        options_.decorate(marks, items_[index], index);
    }
}

void ItemGrid::drawTile(const Canvas& cell, int index) {
    if (index >= std::ssize(items_)) {
        cell.image(classFrame(ItemClass::Brown), {},
                   {.alpha = kEmptySlotAlpha, .name = "empty_slot"});
        return;
    }
    const Item& item = items_[index];
    const Canvas tile = showItem(cell, item, Point{} - kItemTileCenter);
    // The item is captured by copy, so a tap does not depend on items_ staying as it is.
    list_->onTap(tile, options_.sound, [this, item] { options_.onTap(item); });
    if (options_.decorate) {
        const Canvas marks = marks_[index] = cell.group();
        // Lets taps through to the tile underneath.
        marks->touchable = false;
        options_.decorate(marks, item, index);
    }
}

}  // namespace brimhold::items
