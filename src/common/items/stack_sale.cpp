/*
 * Asks how many pieces of a stack to sell, then sends the sale and brings the local store in line
 * with the answer. etcItemSell fills QuantityPopupOptions with an onSell that leads to sellItems,
 * while other screens can pass openQuantityPopup their own options. The popup keeps the chosen
 * number in count_, and only setCount changes it, so the count and the price on show stay in step.
 * Nothing is taken from the store until the reply arrives.
 */
#include "common/items/stack_sale.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/net/net.h"
#include "texts/lib_inventory.h"

namespace brimhold {
namespace {

// From the middle of the window.
constexpr Point kHeading{0, -106};
constexpr float kHeadingWidth = 480;
constexpr Point kItemBox{-180, -22};
constexpr Point kCoin{140, -50};
constexpr Point kCoinOfSingle{-214, 48};
constexpr Point kSingleName{-95, -40};
constexpr Point kSingleQuestion{-95, -6};
constexpr float kSingleWidth = 345;
constexpr Point kQuantityLabel{-95, -50};
constexpr float kQuantityLabelWidth = 90;
constexpr Point kCountBox{45, -50};
constexpr Size kCountBoxSize{80, 30};
constexpr Point kQuantityLift{0, -14};  // Both make room for the price's own line.
constexpr Point kStepsDrop{0, 22};
constexpr Point kPriceLabel{-95, -24};
constexpr Point kPriceBox{75, -24};
constexpr Size kPriceBoxSize{140, 30};
constexpr Point kCoinInBox{24, -24};
constexpr Point kFirstStep{-60, 8};
constexpr float kStepPitch = 86;
constexpr Point kSell{-85, 97};
constexpr Point kCancel{85, 97};

// Added to the current count rather than set as the count: from 1, the last button leads to 11,
// not 10.
constexpr int kSteps[] = {-1, 1, 5, 10};

struct SaleReply {
    std::vector<Item> item;
    std::vector<Id> deleted;
    PersonalChanges personal;

    void fields(Fields& f) {
        // "delete" is a C++ keyword, so this member needs a name other than its key and is bound
        // by hand.
        f("delete", deleted);
        BRIMHOLD_EACH_FIELD(f, item, personal)
    }
};

class QuantityPopup : public Modal {
public:
    QuantityPopup(Game& game, QuantityPopupOptions options)
        : Modal(game, {.frame = "images/layer/win_popup.png",
                       .closeOnTapOutside = true,
                       .dim = 0.5F,
                       .name = "stack_sale"}),
          options_(std::move(options)) {
        window().text(options_.heading, kHeading,
                      {.size = 25,
                       .bold = true,
                       .fill = palette::kGoldGradient,
                       .maxWidth = kHeadingWidth,
                       .name = "title"});
        window().image("images/icon/box_take_item.png", kItemBox);
        addItemImage(window(), options_.item.item_image, kItemBox);
        // A stack of one leaves nothing to choose, so count_ keeps its initial 1 and setCount is
        // not called. Without a singleQuestion even such a stack gets the quantity layout.
        const bool single = options_.item.item_num <= 1 && !options_.singleQuestion.empty();
        // The price must exist before addQuantity runs, since that ends in setCount, which writes
        // to price_.
        addPrice(single ? kCoinOfSingle : kCoin);
        if (single) {
            addLine(options_.singleName, kSingleName, kSingleWidth);
            addLine(options_.singleQuestion, kSingleQuestion, kSingleWidth);
        } else {
            addQuantity();
        }
        addButton("sell", options_.sell, kSell, [this] { sell(); });
        addButton("cancel", options_.cancel, kCancel, closer());
    }

private:
    void addLine(const Words& words, Point at, float width) {
        window().text(
            words, at,
            {.size = 20, .align = Align::Left, .fill = palette::kCream, .maxWidth = width});
    }

    void addButton(std::string name, const Words& label, Point at, Action action) {
        window().labelledButton({.face = "button_127x43_orange", .text = label, .size = 20}, at,
                                std::move(action), {.name = std::move(name)});
    }

    void addPrice(Point coin) {
        if (!options_.priceLabel.empty()) {
            addLine(options_.priceLabel, kPriceLabel, kQuantityLabelWidth);
            window().rect(kPriceBox, kPriceBoxSize, kBlack, {.cornerRadius = 10});
            // The caller's position gives way to the one in the price box, for a single piece as
            // well.
            coin = kCoinInBox;
        }
        // Starts as the price of one piece, which is final in the single layout; setCount rewrites
        // it in the other.
        price_ = addGoldPrice(window(), options_.item.item_price, coin, 20, palette::kGold);
    }

    void addQuantity() {
        const bool twoLines = !options_.priceLabel.empty();
        const Point lift = twoLines ? kQuantityLift : Point{};
        addLine(options_.quantityLabel, kQuantityLabel + lift, kQuantityLabelWidth);
        window().rect(kCountBox + lift, kCountBoxSize, kBlack, {.cornerRadius = 10});
        countText_ = window().text(
            "", kCountBox + lift,
            {.size = 20, .bold = true, .maxWidth = kCountBoxSize.width - 8, .name = "count"});
        Point at = twoLines ? kFirstStep + kStepsDrop : kFirstStep;
        for (const int step : kSteps) {
            // The plus in the format writes the sign of positive numbers too, which gives names
            // such as button_-1.png and button_+10.png.
            window().imageButton(fmt::format("images/button/button_{:+}.png", step), at,
                                 [this, step] { setCount(count_ + step); },
                                 {.sound = step > 0 ? Click::Purchase : Click::Open});
            at.x += kStepPitch;
        }
        // Fills the count text, which is created empty, so it has to come after countText_ is set.
        setCount(1);
    }

    void setCount(int count) {
        // In a stack of 12, two taps on +10 go from 1 to 11 and then stop at 12. The lower bound
        // is applied last, so the count is 1 even if item_num is 0.
        count_ = std::max(1, std::min(count, options_.item.item_num));
        countText_->setText(fmt::format("{} / {}", count_, options_.item.item_num));
        // Widened before multiplying: 50000 pieces at 50000 gold make 2500000000, too much for a
        // 32-bit int.
        price_->setText(std::to_string(std::int64_t{options_.item.item_price} * count_));
    }

    void sell() {
        close();
        options_.onSell(count_);
    }

    QuantityPopupOptions options_;
    Handle<Text> price_;
    Handle<Text> countText_;
    int count_ = 1;
};

}  // namespace

void sellItems(Game& game, Scope& scope, const std::map<Id, int>& counts, Handler<> handler) {
    // Holds its own copy of counts, because the reply comes after sellItems has returned.
    const auto store = [&game, counts](const SaleReply& reply) {
        // The reply may tell no more than the gold.
        for (const auto& [idx, count] : counts) {
            if (const std::optional<Item> stack = game.data.items.find(idx)) {
                game.data.items.setCount(idx, stack->item_num - count);
            }
        }
        // Comes after the subtraction, so that the reply's own figures for a stack replace the
        // ones worked out here.
        game.data.items.setItem(reply.item);
        game.data.items.deleteItemIdx(reply.deleted);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<SaleReply>(
        scope,
        {.url = "/game/item/item_sell_new",
         .data = {{"item", toJson(counts)}},
         .brings = {&SaleReply::item, &SaleReply::deleted, &SaleReply::personal},
         .store = store},
        std::move(handler));
}

void etcItemSell(const Canvas& parent, Scope& scope, const Item& item, Handler<> handler) {
    namespace label = text::lib_inventory;
    Game& game = parent.game();
    // Copies idx and handler, because the item is only a reference and the popup outlives this
    // call.
    const auto sell = [&game, &scope, idx = item.idx, handler = std::move(handler)](int count) {
        sellItems(game, scope, {{idx, count}}, handler);
    };
    // Trimming leaves a single blank before the level: a jewel named "Ruby " of level 3 is headed
    // "Ruby Lv. 3".
    const bool jewel = item.item_type == ItemType::Jewel;
    openQuantityPopup(
        parent,
        {.item = item,
         .heading = jewel ? fmt::format("{} Lv. {}", trim(item.name), item.item_level) : item.name,
         .quantityLabel = label::kQuantity,
         .singleName = game.texts(label::kNamedItem, item.name),
         .singleQuestion = label::kSellQuestion,
         .sell = label::kSell,
         .cancel = label::kCancel,
         .onSell = scope.guard(sell)});
}

void openQuantityPopup(const Canvas& parent, QuantityPopupOptions options) {
    parent->add<QuantityPopup>(parent.game(), std::move(options));
}

}  // namespace brimhold
