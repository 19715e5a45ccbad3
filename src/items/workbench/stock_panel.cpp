/*
 * Shows a grid of items with a counter and lets the player either tap one item or mark several for
 * sale. The visibility of the two sale buttons is itself the sale mode, and tapped() reads it to
 * choose between the two. The selection is kept here as copies of the items, while the chosen item
 * belongs to the owner, which is asked through isChosen. Ending sale mode keeps the selection, so
 * the owner empties it with show() or clearSelection().
 */
#include "items/workbench/stock_panel.h"

#include <fmt/core.h>

#include "shell/popups/popups.h"
#include "shell/sound/sound.h"

namespace brimhold::items {
namespace {

constexpr Box kList = Box::at({500, 128}, {395, 430});
constexpr Size kListGround{403, 438};
constexpr Size kPitch{97, 97};
constexpr Point kTab{kList.right + 5, 156};
constexpr Size kTabSize{46, 40};
constexpr Point kCounter{570, 98};
constexpr Point kSell{kList.center().x - 72, 591};
constexpr Point kCancel{kList.center().x + 72, 591};

constexpr float kMarkScale = 0.9F;
constexpr Size kVeil{94, 94};

// Equipment is exempt, because its item_num does not count pieces.
bool isUsedUp(const Item& item) {
    return item.item_inven_type != InventoryTab::Equipment && item.item_num <= 0;
}

}  // namespace

StockPanel::StockPanel(Game& game, StockOptions options)
    : Widget(game), options_(std::move(options)) {
    const Canvas panel = canvas();
    panel.image(options_.tabImage, kTab,
                {.size = kTabSize, .anchor = anchor::kLeft, .swallow = true});
    panel.image("images/layer/win_inventory.png", kList.center(), {.size = kListGround});
    panel.image("images/icon/number_box.png", kCounter);
    counter_ = panel.text("", kCounter,
                          {.size = 20, .bold = true, .fill = palette::kCream, .name = "counter"});
    grid_ = add<ItemGrid>(game,
                          ItemGridOptions{.area = kList,
                                          .pitch = kPitch,
                                          .tolerance = options_.tolerance,
                                          .sound = "",
                                          .onTap = [this](const Item& item) { tapped(item); },
                                          .decorate = [this](const Canvas& marks, const Item& item,
                                                             int) { decorate(marks, item); }});
    addButtons();
}

void StockPanel::addButtons() {
    // This button shares its place with the sell button below, so setSaleMode() shows one and
    // hides the other.
    selectSell_ = canvas().labelledButton({.text = options_.selectSell}, kSell,
                                          [this] { setSaleMode(true); }, {.name = "select_sell"});
    saleButtons_ = canvas().group();
    saleButtons_.labelledButton({.face = "button_127x43_orange", .text = options_.sell}, kSell,
                                [this] { sellSelection(); }, {.name = "sell_selection"});
    const auto cancel = [this] {
        // The mode ends before the listener runs, so whatever the listener shows or hides is not
        // undone afterwards.
        setSaleMode(false);
        options_.onCancel();
    };
    saleButtons_.labelledButton({.face = "button_127x43_orange", .text = options_.cancel}, kCancel,
                                cancel, {.name = "cancel_selection"});
    saleButtons_->visible = false;
}

void StockPanel::show(std::vector<Item> items, const Words& whenEmpty) {
    saleButtons_->visible = false;
    selection_.clear();
    // The count must be read before the items are moved into the grid. Twelve items read "12 /
    // 12".
    counter_->setText(fmt::format("{0} / {0}", items.size()));
    grid_->whenEmpty = whenEmpty;
    // The text for an empty list is set first, so that the grid has it when it receives the items.
    grid_->show(std::move(items));
}

void StockPanel::scrollToTop(Millis time) {
    grid_->list()->view()->scrollTo(0, time);
}

void StockPanel::clearSelection() {
    selection_.clear();
    refreshMarks();
}

// Runs for a tile whenever the grid decorates it, so it derives everything from the current state
// and remembers nothing. The veil is drawn first and the frames follow it.
void StockPanel::decorate(const Canvas& marks, const Item& item) const {
    if (isUsedUp(item)) {
        marks.rect({}, kVeil, kBlack, {.alpha = 0.5F, .cornerRadius = 10, .name = "veil"});
    }
    if (options_.isChosen(item)) {
        marks.image("images/icon/frame_select.png", {}, {.scale = kMarkScale});
    }
    if (isSelected(item)) {
        marks.image("images/icon/frame_item.png", {}, {.scale = kMarkScale});
    }
}

void StockPanel::tapped(const Item& item) {
    if (!saleButtons_->visible) {
        if (!isUsedUp(item)) {
            options_.onTap(item);
        }
        return;
    }
    game_.sound.ePlay(options_.markSound);
    // A tap toggles: erase_if returns how many entries it removed, and 0 means the item was not
    // marked yet and is added. Items are matched by idx, so a refreshed copy of the same item
    // still counts as the same.
    if (std::erase_if(selection_, [&](const Item& other) { return other.idx == item.idx; }) == 0) {
        selection_.push_back(item);
    }
    refreshMarks();
}

// The button that begins sale mode shows exactly when the mode is switched off here, though the
// owner can hide it later with offerSale().
void StockPanel::setSaleMode(bool on) {
    saleButtons_->visible = on;
    offerSale(!on);
}

void StockPanel::sellSelection() {
    // Sale mode ends even when nothing was marked, in which case the player gets a notice and the
    // owner is not called.
    setSaleMode(false);
    if (selection_.empty()) {
        game_.popups.notice(options_.nothingSelected);
    } else {
        // A copy, since the listener may empty the selection.
        options_.onSell(std::vector(selection_));
    }
}

bool StockPanel::isSelected(const Item& item) const {
    return std::ranges::find(selection_, item.idx, &Item::idx) != selection_.end();
}

}  // namespace brimhold::items
