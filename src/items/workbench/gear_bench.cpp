/*
 * Carries one piece of gear from a list into a slot and hands it to a derived page to work on. A
 * tap in the stock panel opens a card, the card's button calls choose(), and the button under the
 * slot passes the chosen item to work(). chosen_ is the state behind all of it: the panel reads it
 * through a callback when it marks its tiles, so each change to it is followed by refreshMarks().
 * A derived page calls addGearBench() before start(), because the panel, the slot layer and the
 * button are made there.
 */
#include "items/workbench/gear_bench.h"

#include <fmt/core.h>

#include "common/items/class_colors.h"
#include "common/items/item_detail.h"
#include "data/player_data.h"
#include "items/workbench/api.h"
#include "items/workbench/bulk_sale.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/sound/sound.h"

namespace brimhold::items {
namespace {

constexpr Point kNamePlate{kWorkX, 396};
constexpr Size kNamePlateSize{340, 44};
constexpr Size kNameGround{330, 36};
constexpr float kNameWidth = 320;
constexpr Size kSlotTapArea{95, 90};
constexpr Millis kCardSlideTime = 100;
constexpr Millis kReturnTime = 150;

constexpr Color kNameColors[] = {
    {1, 1, 1}, {0, 1, 0}, {0.1F, 0.7F, 1}, {0.7F, 0.1F, 0.7F}, {0.7F, 0.3F, 0.1F}};

}  // namespace

GearBench::GearBench(Game& game, GearBenchSetup setup, std::optional<std::int64_t> firstItem,
                     std::optional<route::InventoryPlace> itemUp)
    : BenchPage(game), setup_(std::move(setup)), firstItem_(firstItem), itemUp_(itemUp) {}

Canvas GearBench::addGearBench() {
    const Canvas bench = addBench(setup_.look);
    bench.image(setup_.slotFrame, kSlot);
    bench.image("images/icon/box_item_forge.png", kSlot);
    slotLayer_ = bench.group();
    workButton_ = WorkButton(bench, setup_.work, kWorkButton, [this] {
        // work() receives a temporary copy, so its reference stays good even if the work empties
        // the slot and resets chosen_.
        if (chosen_) {
            work(Item(*chosen_));
        }
    });
    addStock(bench);
    return bench.group();
}

void GearBench::addStock(const Canvas& bench) {
    // A copy, not a move, since offerSale() still reads the sell and cancel words from
    // setup_.stock. The four listeners below replace whatever the setup put there.
    StockOptions options = setup_.stock;
    options.onTap = [this](const Item& item) { openCard(item); };
    options.isChosen = [this](const Item& item) { return chosen_ && chosen_->idx == item.idx; };
    options.onSell = [this](const std::vector<Item>& goods) { offerSale(goods); };
    options.onCancel = [this] { showList(); };
    stock_ = bench->add<StockPanel>(game_, std::move(options));
}

void GearBench::start() {
    if (firstItem_) {
        game_.backKey.leaveBy(view(), [this] { returnToBag(); });
    }
    showList();
    // An item that is no longer found leaves the slot empty, yet leaving the page still leads back
    // to the bag, as that depends on firstItem_ alone.
    if (const auto item = firstItem_ ? game_.data.items.find(*firstItem_) : std::nullopt) {
        choose(*item);
    }
}

void GearBench::showList() {
    stock_->show(listGear(game_.data.items.loose(InventoryTab::Equipment), setup_.lowestClass),
                 setup_.noGear);
}

void GearBench::openCard(const Item& item) {
    // The earlier choice goes as soon as another card opens. emptySlot() is used rather than
    // clearChoice(), which would also bring back the sale button while the card is up.
    emptySlot();
    card_.remove();
    const auto leaveCard = [this] {
        card_.remove();
        if (setup_.cardOffersSale) {
            stock_->offerSale(true);
        }
    };
    card_ = itemDetailView(canvas(), item, {.onClose = leaveCard});
    // The item is captured by value, because the button is pressed after openCard() has returned
    // and its reference may be gone.
    const auto take = [this, item] {
        card_.remove();
        choose(item);
    };
    card_.labelledButton({.face = "button_94x43_green", .text = setup_.work, .size = 20},
                         {kItemCard.center().x, kItemCardButtonsY}, take, {.name = "choose"});
    // The card starts one content width to the right of its place and slides in from there.
    card_->x = kItemCardToRight.x + kContentSize.width;
    scope().tween(card_, {.x = kItemCardToRight.x, .time = kCardSlideTime});
    game_.backKey.reserve(card_, leaveCard);
}

void GearBench::choose(const Item& item) {
    choicePanel_.remove();
    // chosen_ is set before the marks are refreshed, since the panel asks isChosen for each tile
    // and would otherwise frame the previous item.
    chosen_ = item;
    stock_->refreshMarks();
    stock_->offerSale(false);
    workButton_.enable(true);

    choicePanel_ = slotLayer_.group({}, "choice");
    showItem(choicePanel_, item, kSlot - kItemTileCenter, {.newBadge = false, .name = "chosen"});
    choicePanel_.button(choicePanel_.area(kSlot, kSlotTapArea, "slot"), [this] { clearChoice(); });
    choicePanel_.image("images/icon/bg_drop_item_01.png", kNamePlate, {.size = kNamePlateSize});
    const Color color = ofClass(kNameColors, item.item_class);
    choicePanel_.rect(kNamePlate, kNameGround, groundFor(color), {.cornerRadius = 6});
    // An item named Sword with upgrade 3 reads "Sword +3", and one without upgrades reads "Sword
    // +0".
    choicePanel_.text(
        fmt::format("{} +{}", item.name, item.upgrade), kNamePlate,
        {.size = 23, .bold = true, .fill = color, .maxWidth = kNameWidth, .name = "chosen_name"});
    game_.backKey.reserve(choicePanel_, [this] { clearChoice(); });
}

// Leaves the sale button as it is, so the caller decides whether a sale is offered again. It also
// runs when nothing is chosen, as on the first card.
void GearBench::emptySlot() {
    choicePanel_.remove();
    chosen_.reset();
    stock_->refreshMarks();
    workButton_.enable(false);
}

void GearBench::clearChoice() {
    emptySlot();
    stock_->offerSale(true);
}

// The panel has ended sale mode by now but still holds its selection. Selling refills the list,
// which empties the selection, while cancelling only clears it and keeps the list.
void GearBench::offerSale(const std::vector<Item>& goods) {
    const auto sold = [this] {
        game_.sound.ePlay("Sale");
        showList();
    };
    askBulkSale(canvas(),
                {.goods = goods,
                 .warnings = setup_.saleWarnings,
                 .total = game_.texts(setup_.totalPrice) + std::to_string(saleTotal(goods)),
                 .sell = setup_.stock.sell,
                 .cancel = setup_.stock.cancel,
                 .onSell = [this, goods, sold] { api::sellWhole(game_, scope(), goods, sold); },
                 .onCancel = [this] { stock_->clearSelection(); }});
}

void GearBench::close() {
    game_.data.items.clearNewMarks();
    if (firstItem_) {
        returnToBag();
    } else {
        game_.navigation.hideOver();
    }
}

void GearBench::returnToBag() {
    game_.navigation.openOverlay(route::Inventory2{.itemUp = itemUp_}, slideUp(kReturnTime));
}

}  // namespace brimhold::items
