/*
 * Draws the bag as a grid of tiles under four tabs and lets the player open, sort, sell and extend
 * it. refresh() copies the player's loose items into bag_, and draw() filters that copy by tab,
 * sorts it if wanted and hands it to the grid. A tap goes to the owner's callback or, during a
 * sale, into forSale_, whose marks decorate() paints when the grid is redecorated. The chosen
 * order and the scroll position live in game_.env.invenTab, so they outlast the panel.
 */
#include "items/inventory/bag_panel.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/items/stack_sale.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "items/inventory/api.h"
#include "items/inventory/bag_rules.h"
#include "items/workbench/bulk_sale.h"
#include "items/workbench/stock.h"
#include "shell/env.h"
#include "shell/language/texts.h"
#include "shell/navigation/layers.h"
#include "shell/popups/popups.h"
#include "shell/tutorial/tutorial.h"
#include "texts/inventory.h"
#include "texts/item_upgrade.h"

namespace brimhold::items {
namespace {

namespace label = text::inventory;

constexpr Box kGrid{502, 140, 924, 550};
constexpr float kWellMargin = 5;
constexpr Point kFirstTab{540, 102};
constexpr Point kTabStep{78, 0};
constexpr Point kCount{566, 584};
constexpr Size kCountBox{134, 42};
constexpr Point kLeftButton{716, 584};
constexpr Point kRightButton{860, 584};
constexpr float kSaleMarkScale = 0.9F;
constexpr Millis kScrollTime = 400;

constexpr int kSortedOrder = 2;  // Of InvenTab::cat.
constexpr int kSwordKind = 2;
constexpr int kLockTileBelow = 100;
constexpr int kLargestBag = 120;
// A capacity beyond all reason gets no more empty slots than this.
constexpr int kMostSlots = 1000;

constexpr std::pair<InventoryTab, std::string_view> kTabs[] = {
    {InventoryTab::None, "allitem_btn"},
    {InventoryTab::Equipment, "equip_btn"},
    {InventoryTab::Jewels, "jewel_btn"},
    {InventoryTab::Other, "etc_btn"}};

}  // namespace

BagPanel::BagPanel(Game& game, const Hero* wearer, std::function<void(const Item&)> onOpen)
    : Widget(game), onOpen_(std::move(onOpen)) {
    name = "bag";
    if (wearer != nullptr) {
        wearer_ = *wearer;
    }
    canvas().image("images/layer/inven_bag_well.png", kGrid.center(),
                   {.size = kGrid.grown(kWellMargin).size()});
    grid_ = add<ItemGrid>(
        game, ItemGridOptions{.area = kGrid,
                              .pitch = {102, 102},
                              .onTap = [this](const Item& item) { tapped(item); },
                              .decorate = [this](const Canvas& marks, const Item& item,
                                                 int index) { decorate(marks, item, index); },
                              .whenEmpty = label::kNothingHere});
    canvas().image("images/icon/box_friendship_point.png", kCount, {.size = kCountBox});
    count_ = canvas().text(
        "", kCount, {.size = 22, .bold = true, .maxWidth = kCountBox.width, .name = "bag_count"});
    addTabs();
    buttons_ = canvas().group();
    drawButtons();
    refresh();
    // In the sorted order draw() has already gone to the top, so only the unsorted bag gets its
    // old position back.
    if (!sorted()) {
        scrollTo(game_.env.invenTab.catScroll);
    }
}

void BagPanel::pageLeft() {
    // Offsets above 0 are noted as 0: -340 is kept, while 12 becomes 0.
    game_.env.invenTab.catScroll = std::min(grid_->list()->offset(), 0.0F);
    Widget::pageLeft();
}

void BagPanel::refresh() {
    // bag_ is a snapshot. draw() never rereads the items, so a change to them reaches the tiles
    // only through here.
    bag_ = bagItems(game_.data.items);
    // What has left the bag or changed since it was picked must not be sold unseen.
    std::erase_if(forSale_,
                  [this](const Item& picked) { return std::ranges::count(bag_, picked) == 0; });
    draw();
}

void BagPanel::setWearer(const Hero& hero) {
    wearer_ = hero;
    // Only the crosses depend on the hero, so new marks are enough and neither the items nor their
    // order need to be worked out again.
    grid_->redecorate();
}

bool BagPanel::sorted() const {
    // Any other value means the order of bagItems(), the oldest first.
    return game_.env.invenTab.cat == kSortedOrder;
}

void BagPanel::scrollTo(float offset) {
    grid_->list()->view()->scrollTo(offset, kScrollTime);
}

void BagPanel::draw() {
    const bool all = tab_ == InventoryTab::None;
    // The filter and the sort work on a copy, so bag_ keeps its own order and still holds the
    // items of the other tabs.
    std::vector<Item> shown = bag_;
    std::erase_if(shown, [&](const Item& item) { return !all && item.item_inven_type != tab_; });
    if (sorted()) {
        sortBag(shown);
    }
    const auto rows = static_cast<int>(shown.size());
    // Only the tab of all items is measured against the size of the bag. Another tab counts its
    // own rows, so 7 jewels read "7 / 7", never turn red and get no lock tile.
    const int capacity = all ? game_.data.player->p_inventory : rows;
    count_->setText(fmt::format("{} / {}", rows, capacity));
    count_->fill = all && rows >= capacity ? palette::kRed : palette::kCream;
    const auto drawLock = [this](const Canvas& footer) {
        grid_->list()->onTap(footer.image("images/icon/inven_lock.png"), [this] { askToExtend(); });
    };
    const bool extendable = all && capacity < kLockTileBelow;
    // `rows` had to be counted earlier, because `shown` is moved away here.
    grid_->show(std::move(shown), std::min(capacity, kMostSlots),
                extendable ? drawLock : ItemGrid::FooterPainter());
    // A sorted bag returns to the top at each redraw, also after a sale or an extension.
    if (sorted()) {
        scrollTo(0);
    }
}

void BagPanel::decorate(const Canvas& marks, const Item& item, int index) {
    // Without a hero nothing is crossed out. A wrong job and too low a level get the same cross.
    if (wearer_ && item.item_inven_type == InventoryTab::Equipment &&
        wearable(item, *wearer_) != Wearable::Yes) {
        marks.image("images/icon/item_wear_x.png", {}, {.alpha = 0.5F});
    }
    // The idx alone decides here, whereas tapped() and refresh() compare whole items.
    if (std::ranges::count(forSale_, item.idx, &Item::idx) > 0) {
        marks.image("images/icon/frame_item.png", {}, {.scale = kSaleMarkScale});
    }
    if (index == 0 && item.item_kind_type == kSwordKind) {
        game_.tutorial.getTarget("Icon_InvenSlot01", marks.area({}, {1, 1}));
    }
}

void BagPanel::addTabs() {
    tabs_ = add<TabBar<InventoryTab>>(
        game_, [this](InventoryTab tab) { selectTab(tab); }, TabStyle{.bounce = true});
    Point at = kFirstTab;
    for (const auto& [tab, picture] : kTabs) {
        tabs_->addTab(tab, at,
                      pictureTab(fmt::format("images/button/{}.png", picture),
                                 fmt::format("images/button/{}_a.png", picture)));
        at = at + kTabStep;
    }
    tabs_->markOpen(tab_);
}

// Both pairs of buttons share one group, which is emptied and filled for the present mode.
// selling_ must therefore be set before the call, as setSelling() does.
void BagPanel::drawButtons() {
    buttons_->removeChildren();
    if (selling_) {
        buttons_.labelledButton(
            {.face = "button_127x43_orange", .text = label::kSellBtn, .size = 20}, kLeftButton,
            [this] { askToSell(); }, {.name = "sell_selected"});
        buttons_.labelledButton({.text = label::kBtnCancel, .size = 20}, kRightButton,
                                [this] { setSelling(false); }, {.name = "cancel_sale"});
    } else {
        buttons_.labelledButton(
            {.face = "button_127x43_orange", .text = label::kSelectSellBtn, .size = 20},
            kLeftButton, [this] { setSelling(true); }, {.name = "select_sale"});
        buttons_.labelledButton({.text = label::kSortBtn, .size = 20}, kRightButton,
                                [this] { sort(); }, {.name = "sort"});
    }
}

void BagPanel::tapped(const Item& item) {
    if (!selling_) {
        onOpen_(item);
        return;
    }
    // std::erase returns how many it removed. 0 means that the item was not picked yet, so it is
    // added; otherwise this tap has just taken it back.
    if (std::erase(forSale_, item) == 0) {
        forSale_.push_back(item);
    }
    grid_->redecorate();
}

void BagPanel::selectTab(InventoryTab tab) {
    tab_ = tab;
    tabs_->markOpen(tab);
    // Ending the sale drops the picks, so nothing picked on one tab can be sold while another tab
    // hides it.
    setSelling(false);
    draw();
    scrollTo(0);
}

void BagPanel::sort() {
    // The button only switches the sorted order on; a second press sorts again and does not go
    // back.
    game_.env.invenTab.cat = kSortedOrder;
    draw();
}

void BagPanel::setSelling(bool selling) {
    selling_ = selling;
    // Cleared on the way in and on the way out, so each sale starts without picks.
    forSale_.clear();
    grid_->redecorate();
    drawButtons();
}

void BagPanel::askToSell() {
    const std::int64_t total = saleTotal(forSale_);
    // The price is tested and not the number of picks, so picks that are worth nothing in total
    // get the same notice.
    if (total <= 0) {
        game_.popups.notice(label::kNoSelectItem);
        return;
    }
    askBulkSale(game_.layers.rootPopupLayer,
                {.goods = forSale_,
                 .warnings = {{SaleRisk::Jewel, text::item_upgrade::kHoldsJewel},
                              {SaleRisk::Rare, text::item_upgrade::kHoldsRare},
                              {SaleRisk::Enhanced, text::item_upgrade::kHoldsEnhanced},
                              {SaleRisk::None, label::kSellConfirm}},
                 .total = game_.texts(label::kItemPrice, numberFormat(std::to_string(total))),
                 .onSell = [this] { sell(); }});
}

void BagPanel::sell() {
    std::map<Id, int> counts;
    std::vector<Id> sold;
    for (const Item& item : forSale_) {
        // The whole stack goes: a picked stack of 12 is sold as 12 pieces.
        counts[item.idx] = item.item_num;
        sold.push_back(item.idx);
    }
    // The handler has its own copy of the ids, because forSale_ can change before the answer
    // comes. refresh() comes last and rereads what is left.
    sellItems(game_, scope(), counts, [this, sold] {
        api::reportSale(game_, sold);
        setSelling(false);
        refresh();
    });
}

void BagPanel::askToExtend() {
    const int cost = extensionCost(game_.data.player->p_inventory);
    // The cost is fixed when the question appears, while the size limit is checked only after the
    // player agrees.
    game_.popups.confirm(scope(), game_.texts(label::kAddInven, cost), [this, cost] {
        if (game_.data.player->p_inventory >= kLargestBag) {
            game_.popups.notice(label::kMaxInven);
        } else if (affordOrOfferShop(game_, scope(), {Currency::Ruby, cost},
                                     label::kNotEnoughRubyArr)) {
            // An extension brings slots and not items, so draw(), which reads p_inventory afresh,
            // is enough. The picks are dropped, but the sale mode stays as it was.
            api::extendInventory(game_, scope(), [this] {
                forSale_.clear();
                draw();
            });
        }
    });
}

}  // namespace brimhold::items
