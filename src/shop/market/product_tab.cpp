/*
 * Shows a list of products as a shelf of cells beside a panel for the selected one, and takes a
 * purchase from the buy button to the server request. The constructor fixes the list and its
 * order, so one row number means the same product in products_, in cells_ and in the callbacks of
 * taps and countdowns. A tap moves selected_, and the panel is then drawn anew. Buying checks the
 * player's means first, goes on through a question or the quantity dialog, and ends in send().
 */
#include "shop/market/product_tab.h"

#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/time/server_clock.h"
#include "shop/api.h"
#include "shop/market/quantity_dialog.h"
#include "texts/market.h"

namespace brimhold::shop {
namespace {

namespace words = text::market;

constexpr Box kShelf{58, 198, 638, 578};
constexpr Size kCellPitch{140, 165};
// Four lanes at a pitch of 140 take 560 across, which kShelf has to hold.
constexpr int kColumns = 4;
constexpr Size kTapTravel{10, 10};
// The box stands above the middle of its cell, to leave room for the name.
constexpr Point kBoxInCell{0, -17.5F};
constexpr Point kPanel{774, 388};

}  // namespace

ProductTab::ProductTab(Game& game, ShopTab tab, std::vector<ShopProduct> products, int item,
                       ShowTab showTab)
    : Widget(game),
      tab_(tab),
      products_(listProducts(std::move(products), game.serverClock.t())),
      showTab_(std::move(showTab)),
      sales_(game, scope()) {
    // The order matters: addShelf() scrolls to selected_, and showProductInfo() needs both the
    // cells and info_.
    selected_ = firstChoice(item);
    addShelf();
    canvas().image("images/layer/win_gear.png", kPanel);
    info_ = canvas().group(kPanel, "product_info");
    showProductInfo();
}

void ProductTab::addShelf() {
    const auto shelf = add<TapList>(game_, TapListOptions{.area = kShelf,
                                                          .pitch = kCellPitch,
                                                          .lanes = kColumns,
                                                          .tolerance = kTapTravel,
                                                          .scrollBar = true});
    for (std::size_t row = 0; row < products_.size(); ++row) {
        const Canvas product = shelf->addCell().group(kBoxInCell);
        // This reference holds only until the next emplace_back, which may move the cells. The
        // callbacks therefore capture the row number and not the cell.
        const ProductCell& cell =
            cells_.emplace_back(addProductCell(product, tab_, products_[row]));
        shelf->onTap(product, [this, row] { select(row); });
        // addProductCell() makes this text only for a sale, so its presence decides whether a
        // countdown runs.
        if (cell.saleTime) {
            sales_.add({.end = products_[row].s_dt_end,
                        .label = cell.saleTime,
                        .format = saleTimeLeft,
                        .onExpiry = [this, row] { endSale(row); }});
        }
    }
    shelf->reveal(static_cast<int>(selected_));
}

// Whoever comes because BP ran out would otherwise buy AP by a hasty tap.
std::size_t ProductTab::firstChoice(int item) const {
    // An item of 0 means no wish, so a match on 0 is ignored. A wish that the list cannot meet
    // falls through to the choice by points.
    const auto wanted = std::ranges::find(products_, item, &ShopProduct::s_item_id);
    if (item != 0 && wanted != products_.end()) {
        return wanted - products_.begin();
    }
    const Personal& personal = game_.data.player.getPersonal();
    // The lower bound of 1 keeps a maximum of 0 from dividing by zero.
    const auto fill = [](double points, int maximum) { return points / std::max(maximum, 1); };
    const double bpFill = fill(getBp(game_), personal.p_bp);
    // BP must be short, and shorter in proportion than AP. BP 2 of 10 is 0.2 and AP 30 of 60 is
    // 0.5, so the BP refill is chosen; with AP 6 of 60, which is 0.1, the first row is.
    const bool needsBp = bpFill < 1 && bpFill < fill(getAp(game_), personal.p_ap);
    const auto refill = std::ranges::find(products_, kBpRefill, &ShopProduct::s_idx);
    const bool sellsBp = tab_ == ShopTab::Points && refill != products_.end();
    return needsBp && sellsBp ? refill - products_.begin() : 0;
}

void ProductTab::select(std::size_t row) {
    game_.sound.ePlay("select");
    // The old frame is hidden while selected_ still names it; showProductInfo() shows the new one.
    // This also works when the row is already selected, as endSale() needs.
    cells_[selected_].selection->visible = false;
    selected_ = row;
    showProductInfo();
}

void ProductTab::showProductInfo() {
    cells_[selected_].selection->visible = true;
    info_->removeChildren();
    // The action looks up selected_ when the button is pressed, not when it is drawn.
    addProductInfo(info_, tab_, products_[selected_], [this] { buyProduct(products_[selected_]); });
}

void ProductTab::endSale(std::size_t row) {
    cells_[row].saleMark.remove();
    cells_[row].saleTime.remove();
    // Selecting the same row again redraws the panel, so the price without the sale appears if the
    // selected product was the one that ended.
    select(selected_);
}

void ProductTab::buyProduct(const ShopProduct& product) {
    if (tab_ == ShopTab::Rubies) {
        game_.popups.notice(words::kNoStore);
        return;
    }
    const auto price = priceOf(product, game_.serverClock.t());
    // The player has already been told why by the time this returns false. Without a price there
    // is nothing to check, and the purchase goes on.
    if (price && !affordOrOfferTab(game_, scope(), *price, showTab_)) {
        return;
    }
    if (tab_ == ShopTab::Gold) {
        ask(product, words::kBuyGold);
    } else if (tab_ == ShopTab::Points) {
        buyRefill(product);
    } else {
        // The handle is kept so that send() can close the dialog once the purchase succeeds.
        quantityDialog_ = openPopup<QuantityDialog>(
            game_, product, [this, s_idx = product.s_idx](int quantity) { send(s_idx, quantity); });
    }
}

void ProductTab::buyRefill(const ShopProduct& product) {
    const Personal& personal = game_.data.player.getPersonal();
    const int s_idx = product.s_idx;
    // A full bar is refused before any question is asked. Points above the maximum count as full
    // too.
    if (s_idx == kApRefill && personal.p_ap_point >= personal.p_ap) {
        game_.popups.notice(words::kApIsFull);
    } else if (s_idx == kBpRefill && personal.p_bp_point >= personal.p_bp) {
        game_.popups.notice(words::kBpIsFull);
    } else {
        ask(product, words::kBuyThis);
    }
}

// A sale may end over the question. The new price is then told, and asked for in its turn.
void ProductTab::ask(const ShopProduct& product, TextId question) {
    // The price in force when the question opens is kept and compared with the one at the answer.
    // Asked at 80 and answered when the price is 100, nothing is sent: the notice names 100, and
    // buyProduct() starts over with its check of the player's means. The product is captured as a
    // copy.
    const int asked = effectivePrice(product, game_.serverClock.t());
    game_.popups.confirm(scope(), game_.texts(question, product.s_name), [this, product, asked] {
        const int price = effectivePrice(product, game_.serverClock.t());
        if (price == asked) {
            send(product.s_idx, 1);
        } else {
            game_.popups.notice(scope(), game_.texts(words::kNewPrice, numberFormat(price)),
                                [this, product] { buyProduct(product); });
        }
    });
}

void ProductTab::send(int s_idx, int quantity) {
    // This only picks the sound that follows a successful purchase.
    const bool refills = tab_ == ShopTab::Points && (s_idx == kApRefill || s_idx == kBpRefill);
    api::buyItemShop(game_, scope(), s_idx, quantity, [this, refills](const PurchaseReply& reply) {
        // A refusal returns before the dialog is removed, so the player can change the quantity
        // and try again.
        if (reply.refused()) {
            game_.popups.notice(reply.reason());
            return;
        }
        game_.sound.ePlay(refills ? "AP_BP" : "Reward");
        quantityDialog_.remove();
        game_.popups.notice(reply.msg);
    });
}

}  // namespace brimhold::shop
