/*
 * Runs the jewel workbench, where taps, sales and server replies change choice_ and redraw() then
 * brings the altar, the button and the stock into line with it. Without a target, a tap on a stack
 * opens its detail popup, from which the jewel can be chosen or sold; with one, a tap adds a
 * piece. A complete choice lets enhance() send the request, and the reply goes on to merge(),
 * which plays the burning, lists the bag again and opens the result. create() has to build the
 * three parts before the first redraw().
 */
#include "items/jewels/jewel_page.h"

#include "common/items/item_detail.h"
#include "common/items/stack_sale.h"
#include "common/widgets/reveal.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "items/jewels/jewel_result.h"
#include "items/workbench/bulk_sale.h"
#include "items/workbench/stock.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/sound/sound.h"
#include "texts/jewel_upgrade.h"

namespace brimhold::items {
namespace {

namespace label = text::jewel_upgrade;

constexpr Point kEnhanceButton{kWorkX, 588};
// openDetail() puts its three buttons 160 left of the popup's middle, on it and 160 right of it.
constexpr float kDetailButtonPitch = 160;
constexpr Millis kScrollBackTime = 300;
constexpr Millis kReturnTime = 500;

}  // namespace

void JewelPage::create() {
    const Canvas bench = addBench({.workPanel = "images/layer/bg_l.png",
                                   .titleImage = "images/menu/title_reinforce_jewel.png",
                                   .help = HelpTopic::JewelUpgrade,
                                   .dim = 0.6F});
    const auto unpick = [this](int place) {
        choice_.unpick(place);
        redraw();
    };
    altar_ = bench->add<JewelAltar>(
        game_, [this] { cancelTarget(); }, unpick);
    workButton_ = WorkButton(bench, label::kEnhance, kEnhanceButton, [this] { enhance(); });
    addStock(bench);
    // Opened for one jewel, the page makes the back key run close() too, so that both ways out
    // lead to the inventory.
    if (route_.jewel) {
        game_.backKey.leaveBy(view(), [this] { close(); });
    }

    // A jewel that is no longer in the bag is not found, and the page starts with the full list
    // instead.
    if (const auto jewel = route_.jewel ? game_.data.items.find(*route_.jewel) : std::nullopt) {
        chooseTarget(*jewel);
    } else {
        listAll();
    }
}

void JewelPage::addStock(const Canvas& bench) {
    stock_ = bench->add<StockPanel>(
        game_,
        StockOptions{.tabImage = "images/button/jewel_btn_a.png",
                     .selectSell = label::kSelectSell,
                     .sell = label::kSell,
                     .cancel = label::kCancel,
                     .nothingSelected = label::kNothingSelected,
                     .tolerance = {10, 10},
                     .markSound = "select",
                     .onTap = [this](const Item& stack) { tapped(stack); },
                     .isChosen = [this](const Item& stack) { return choice_.usesStack(stack.idx); },
                     .onSell = [this](const std::vector<Item>& stacks) { sellWhole(stacks); },
                     .onCancel = [this] { stock_->clearSelection(); }});
}

void JewelPage::listAll() {
    choice_.listAll(game_.data.items.loose(InventoryTab::Jewels));
    redraw();
}

void JewelPage::redraw() {
    altar_->show(choice_);
    workButton_.enable(choice_.isComplete());
    stock_->show(choice_.stacks(), choice_.tookLastPiece ? label::kNoMaterials : label::kNoJewels);
    stock_->scrollToTop(kScrollBackTime);
}

// A refused pick, from a used-up stack or with the choice complete, makes no sound and no redraw.
void JewelPage::tapped(const Item& stack) {
    if (!choice_.target()) {
        game_.sound.ePlay("select");
        openDetail(stack);
    } else if (choice_.pick(stack.idx)) {
        game_.sound.ePlay("Sale");
        redraw();
    }
}

void JewelPage::openDetail(const Item& stack) {
    const Canvas detail = itemDetailView(canvas(), stack);
    Point at{kItemPopup.center().x - kDetailButtonPitch, kItemPopupButtonsY};
    const auto addButton = [&](const ButtonLabel& face, std::string name, const Action& then) {
        // Holds its own copies of the popup's handle and the follow-up, since the press comes
        // after addButton() has returned. The popup goes first, so the follow-up starts on the
        // bare page.
        const auto action = [detail, then] {
            detail->remove();
            then();
        };
        detail.labelledButton(face, at, action, {.sound = Click::Out, .name = std::move(name)});
        at.x += kDetailButtonPitch;
    };
    addButton({.text = label::kEnhance}, "choose", [this, stack] { chooseTarget(stack); });
    addButton({.face = "button_127x43_orange", .text = label::kSell}, "sell_some",
              [this, stack] { sellSome(stack); });
    addButton({.text = label::kOk}, "ok", [] {});
    game_.backKey.reserve(detail, [detail] { detail->remove(); });
}

void JewelPage::chooseTarget(const Item& jewel) {
    // Reads the bag afresh, so the counts start whole before the target takes its piece.
    choice_.choose(jewel, game_.data.items.loose(InventoryTab::Jewels));
    // Stays off until cancelTarget() turns it on again.
    stock_->offerSale(false);
    redraw();
}

void JewelPage::cancelTarget() {
    // listAll() leaves this flag alone, so it is cleared here, before the redraw chooses between
    // the two notes for the stock.
    choice_.tookLastPiece = false;
    stock_->offerSale(true);
    listAll();
}

void JewelPage::enhance() {
    // The green button grows when pressed, and may then stick out from under the grey one.
    if (!choice_.isComplete()) {
        return;
    }
    game_.sound.ePlay("Gacha_2");
    api::jewelEnhance(game_, scope(), choice_.target()->idx, choice_.picks(),
                      [this](const JewelReply& reply) { merge(reply); });
}

void JewelPage::merge(const JewelReply& reply) {
    altar_->merge();
    // The target is copied now, because listAll() clears it in choice_ before the result popup
    // needs it. Input stays blocked for the 1500 ms, so no tap can alter the choice meanwhile.
    scope().after(JewelAltar::kMergeTime,
                  [this, reply, target = *choice_.target(), blocker = blockInput(game_)]() mutable {
                      blocker.remove();
                      listAll();
                      openJewelResult(game_, reply, target);
                  });
}

// Only the idx goes into the sale; the count comes from the popup when the player confirms.
void JewelPage::sellSome(const Item& stack) {
    const auto sell = [this, idx = stack.idx](int count) {
        sellItems(game_, scope(), {{idx, count}}, [this] { sold(); });
    };
    openQuantityPopup(canvas(), {.item = stack,
                                 .heading = stack.name,
                                 .quantityLabel = label::kQuantity,
                                 .priceLabel = label::kPrice,
                                 .sell = label::kSell,
                                 .cancel = label::kCancel,
                                 .onSell = sell});
}

void JewelPage::sellWhole(const std::vector<Item>& stacks) {
    stock_->clearSelection();
    // The stacks are captured by copy, as the answer comes after this method has returned.
    askBulkSale(canvas(), {.goods = stacks,
                           .warnings = {{SaleRisk::None, label::kSellQuestion}},
                           .total = game_.texts(label::kTotalPrice) +
                                    numberFormat(static_cast<double>(saleTotal(stacks))),
                           .onSell = [this, stacks] {
                               api::sellWhole(game_, scope(), stacks, [this] { sold(); });
                           }});
}

// Both kinds of sale end here. The list is built from the bag again, which the reply has changed
// by then.
void JewelPage::sold() {
    game_.sound.ePlay("Sale");
    listAll();
}

void JewelPage::close() {
    if (route_.jewel) {
        game_.navigation.openOverlay(route::Inventory2{}, slideUp(kReturnTime));
    } else {
        game_.navigation.hideOver();
    }
}

}  // namespace brimhold::items
