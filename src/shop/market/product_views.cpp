/*
 * Draws a product as a small cell or as a detailed panel, on a canvas that the caller supplies.
 * Nothing is kept between calls: addProductCell() hands back the parts that change later, and
 * addProductInfo() only adds, so its caller clears the panel first. Tags and prices are worked out
 * from the server clock while drawing, so the passing of time shows only when the caller redraws
 * or changes those parts. The picture, the currency mark and the value box are separate functions
 * because the quantity dialog draws them too.
 */
#include "shop/market/product_views.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/time/server_clock.h"
#include "shop/pass_time.h"
#include "texts/market.h"

namespace brimhold::shop {
namespace {

namespace words = text::market;

// From the middle of a cell.
constexpr Point kTag{-34, -32};
constexpr float kTagScale = 0.8F;
constexpr Point kRibbon{0, 34};
constexpr Point kPassLabel{0, 34};
constexpr Point kName{0, 68};
constexpr Point kSaleTime{0, 88};
constexpr float kCellTextWidth = 130;
constexpr float kRibbonTextWidth = 86;
constexpr Size kPassLabelSize{100, 25};

// From the middle of the panel.
constexpr Point kPicture{0, -118};
constexpr Point kTitle{0, -42};
constexpr Point kFirstLine{0, 0};
constexpr Point kSecondLine{0, 26};
// The box, the currency mark and the price share y 84 and have to move together.
constexpr Point kPriceBox{0, 84};
constexpr Size kPriceBoxSize{180, 40};
constexpr Point kCurrency{-62, 84};
constexpr Point kPrice{74, 84};
// Right-aligned at 74, a price of full width reaches back to 74 - 112 = -38, clear of the mark at
// -62.
constexpr float kPriceWidth = 112;
constexpr Point kBuy{0, 146};
constexpr float kPanelTextWidth = 222;

// The server marks the pass by nothing but its picture.
constexpr std::string_view kMonthPassImage = "month_buy";

// The sign follows the language of the texts, not anything in the product. Languages other than
// Korean and Japanese get the dollar. The views point at literals, so they stay valid.
std::string_view muymoney(const Texts& texts) {
    if (texts.language() == Language::Korean) {
        return "￦ ";
    }
    return texts.language() == Language::Japanese ? "￥ " : "$ ";
}

// The ribbon and the title both ask this, so they agree on whether there is a bonus. Outside the
// gold tab s_reward_plus is ignored.
bool hasBonus(ShopTab tab, const ShopProduct& product) {
    return tab == ShopTab::Gold && product.s_reward_plus > 0;
}

void addBonusRibbon(const Canvas& cell, int bonus) {
    cell.image("images/icon/ribbon_red.png", kRibbon, {.scale = 0.95F});
    cell.text(fmt::format("+{} {}", numberFormat(bonus), cell.game().texts(words::kBonus)),
              kRibbon + Point{0, -2},
              {.size = 18,
               .bold = true,
               .fill = palette::kGoldGradient,
               .maxWidth = kRibbonTextWidth,
               .outline = 1});
}

void monthPassLabel(const Canvas& cell) {
    const std::string left =
        passTimeLeft(cell.game(), {words::kTimeHour, words::kRemainHour, words::kRemainDay});
    // With no time to tell, the dark ground is left out as well, or it would stand there bare.
    if (left.empty()) {
        return;
    }
    cell.rect(kPassLabel, kPassLabelSize, kBlack, {.alpha = 0.7F, .cornerRadius = 13});
    // Eight less than the ground, which leaves 4 free on either side of the longest text.
    cell.text(left, kPassLabel,
              {.size = 20, .fill = palette::kGold, .maxWidth = kPassLabelSize.width - 8});
}

void addTag(const Canvas& cell, Tag tag, ProductCell& parts) {
    const ImageOptions look{.scale = kTagScale};
    if (tag == Tag::New) {
        cell.image("images/icon/tag_new.png", kTag, look);
    } else if (tag == Tag::Hot) {
        cell.image("images/icon/tag_hot.png", kTag, look);
    } else if (tag != Tag::None) {
        // A tag that is not New, Hot or None counts as a sale. Only this branch fills the two
        // handles; the time starts empty, and the countdown in ProductTab writes it.
        parts.saleMark = cell.image("images/icon/tag_sale.png", kTag, look);
        parts.saleTime = cell.text({}, kSaleTime, {.size = 16, .fill = palette::kOrange});
    }
}

std::string titleOf(const Texts& texts, ShopTab tab, const ShopProduct& product) {
    if (!hasBonus(tab, product)) {
        return product.s_name;
    }
    // The cast comes before the addition, so the sum is made in double. A reward of 1000 with 200
    // extra gives a title for 1200, while the ribbon in the cell shows the 200 alone.
    const double sum = static_cast<double>(product.s_reward) + product.s_reward_plus;
    return texts(words::kGoldAmount, numberFormat(sum));
}

}  // namespace

// The order of the calls is the order of the layers: the selection frame goes over the box and the
// picture, and the tag goes over the frame.
ProductCell addProductCell(const Canvas& cell, ShopTab tab, const ShopProduct& product) {
    ProductCell parts;
    cell.image("images/icon/box_take_item.png");
    addProductImage(cell, tab, product);
    parts.selection = cell.image("images/icon/frame_item.png");
    // The frame is made for each cell at once and then only shown or hidden, so a change of
    // selection redraws no cell.
    parts.selection->visible = false;
    // The tag is chosen once, here. When a sale ends later, ProductTab::endSale() takes the mark
    // and the time away.
    addTag(cell, shownTag(product, cell.game().serverClock.t()), parts);
    cell.text(product.s_name, kName,
              {.size = 18, .fill = palette::kCream, .maxWidth = kCellTextWidth});
    if (hasBonus(tab, product)) {
        addBonusRibbon(cell, product.s_reward_plus);
    }
    if (product.s_img == kMonthPassImage) {
        monthPassLabel(cell);
    }
    return parts;
}

void addProductInfo(const Canvas& panel, ShopTab tab, const ShopProduct& product, Action buy) {
    const Game& game = panel.game();
    panel.image("images/icon/frame_brown.png", kPicture);
    addProductImage(panel, tab, product, kPicture);
    panel.text(titleOf(game.texts, tab, product), kTitle,
               {.size = 23,
                .bold = true,
                .fill = palette::kCream,
                .maxWidth = kPanelTextWidth,
                .name = "product_title"});

    const TextOptions line{.size = 18, .fill = palette::kGold, .maxWidth = kPanelTextWidth};
    panel.text(product.s_content1, kFirstLine, line);
    panel.text(product.s_content2, kSecondLine, line);

    addValueBox(panel, kPriceBox, kPriceBoxSize);
    addCurrencyMark(panel, product.s_price_type, kCurrency);
    // This is the price at the moment of drawing. Buying works it out again, so an old number on
    // the panel is never what decides.
    panel.text(effectivePrice(product, game.serverClock.t()), kPrice,
               {.size = 24,
                .bold = true,
                .align = Align::Right,
                .maxWidth = kPriceWidth,
                .name = "price"});
    panel.imageButton("images/button/button_buy.png", kBuy, std::move(buy), {.name = "buy"});
}

// Pictures for the items tab are asked for as server images; the other tabs take theirs from
// images/icon, so month_buy becomes images/icon/month_buy.png. The tab thus decides the source,
// and the quantity dialog passes ShopTab::Items for that reason.
void addProductImage(const Canvas& parent, ShopTab tab, const ShopProduct& product, Point at) {
    if (tab == ShopTab::Items) {
        parent.serverImage(product.s_img + ".png", at);
    } else {
        parent.image(fmt::format("images/icon/{}.png", product.s_img), at);
    }
}

// Money is drawn as text because its sign changes with the language. A type other than these three
// draws nothing.
void addCurrencyMark(const Canvas& parent, PriceType type, Point at) {
    if (type == PriceType::Ruby) {
        parent.image("images/icon/icon_ruby.png", at);
    } else if (type == PriceType::Gold) {
        parent.image("images/icon/icon_gold.png", at);
    } else if (type == PriceType::Money) {
        parent.text(muymoney(parent.game().texts), at,
                    {.size = 24, .bold = true, .fill = palette::kGoldGradient});
    }
}

void addValueBox(const Canvas& parent, Point at, Size size) {
    // A radius of half the height makes the ends full half circles: 20 for the price box, which is
    // 40 high.
    parent.rect(at, size, kBlack, {.alpha = 0.55F, .cornerRadius = size.height / 2});
}

}  // namespace brimhold::shop
