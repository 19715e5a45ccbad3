/*
 * Puts the shop page together and keeps one tab open at a time. create builds the window, counters
 * and tab buttons before any shop data is there; enter fetches the list, and its reply opens the
 * first tab through showItemList, which later changes of tab use too. shopList_ is the state they
 * share: a tab is built anew from it at each opening, so afterDraw has to write changes back into
 * it. Draw results and the fame draw open on popupLayer, above the tab that started them.
 */
#include "shop/market/market_page.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/analytics.h"
#include "shell/bridge/bridge.h"
#include "shell/build.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/items.h"
#include "shell/toolkit/resources.h"
#include "shop/market/draw_tab.h"
#include "shop/market/product_tab.h"
#include "texts/market.h"

namespace brimhold::shop {
namespace {

namespace words = text::market;

constexpr float kHeaderY = 106;
constexpr Point kOfferwall{335, kHeaderY};
constexpr float kFriendshipX = 530;
constexpr float kHonorX = 720;
constexpr Point kCounterIcon{-72, 0};
constexpr Point kCounterValue{68, 0};
constexpr float kCounterWidth = 112;

constexpr Point kFirstTab{124, 161};
constexpr float kTabPitch = 120;
constexpr float kTabLabelWidth = 100;
constexpr Point kMarkOnTab{48, -18};
constexpr Point kShelf{480, 388};
constexpr Point kNotice{480, 607};
constexpr float kNoticeWidth = 780;

constexpr Millis kReopenTime = 150;

struct TabButton {
    ShopTab tab;
    TextId label;
};

// The order here is the order on screen, from left to right. With a pitch of 120 from x 124, the
// sixth button stands at 724.
constexpr TabButton kTabButtons[] = {
    {ShopTab::Points, words::kRefillTab},   {ShopTab::Honor, words::kHonorTab},
    {ShopTab::Stones, words::kTreasureTab}, {ShopTab::Items, words::kItemTab},
    {ShopTab::Gold, words::kGoldTab},       {ShopTab::Rubies, words::kRubyTab},
};

void addTabLabel(const Canvas& tab, TextId label, Fill fill) {
    tab.text(label, {0, 3},
             {.size = 21, .bold = true, .fill = fill, .maxWidth = kTabLabelWidth, .outline = 1.5F});
}

}  // namespace

void MarketPage::create() {
    boxOpen_ = game_.resources.sheet("images/sheet/boxOpen.png");
    window_ = addWindow({.titleImage = "images/menu/title_store.png",
                         .help = HelpTopic::Shop,
                         .onClose = [this] { closeShop(); },
                         .dim = 0.5F});
    // With a page to return to, the back key has to take the same way out as the close button, or
    // that page would not be reopened.
    if (route_.endgo != route::Market::EndGo::None) {
        game_.backKey.leaveBy(view(), [this] { closeShop(); });
    }
    window_.image("images/layer/market_bg.png", kShelf);
    // The names mislead: honorPoint_ shows the friendship points from p_s_point, and reputePoint_
    // shows the honor from p_f_point.
    honorPoint_ = addCounter(kFriendshipX, "images/icon/icon_friendship_point.png", "honorPoint");
    reputePoint_ = addCounter(kHonorX, "images/icon/item_5_honor.png", "reputePoint");
    showCounters();
    addTabButtons();
    // The notice appears on every market except iOS, whereas the offerwall button below is for
    // Google alone.
    if (game_.build.market != market::kIos) {
        window_.text(
            words::kNotice, kNotice,
            {.size = 15, .fill = palette::kGoldGradient, .maxWidth = kNoticeWidth, .outline = 1});
    }
    if (game_.build.market == market::kGoogle) {
        window_.imageButton("images/button/button_ruby_free.png", kOfferwall,
                            [this] { game_.bridge.showOfferwall(); });
    }
    // Added last, so that it lies above the window. What it shakes is the window's parent, and so
    // the popups placed there by popupLayer move along with the window.
    fameEffects_ = canvas()->add<FameEffects>(game_, *window_->parent());
}

void MarketPage::enter() {
    api::getShopList(game_, scope(), [this](const ShopList& reply) {
        // Stored first, because showItemList reads the mark and the contents of the tab from it,
        // now and at each later change of tab.
        shopList_ = reply;
        showItemList(route_.tabidx);
        game_.analytics.logEvent("MARKET ENTER");
    });
}

void MarketPage::exit() {
    // The effects belong to the page and not to the fame draw, so closing that popup leaves them
    // in place. Coins may still be flying when the page is left.
    fameEffects_.remove();
}

Handle<Text> MarketPage::addCounter(float x, std::string_view icon, std::string name) {
    const Canvas counter = window_.group({x, kHeaderY});
    counter.image("images/icon/box_friendship_point.png");
    counter.image(icon, kCounterIcon);
    // Starts without text, so showCounters has to run after both counters have been added.
    return counter.text({}, kCounterValue,
                        {.size = 22,
                         .bold = true,
                         .align = Align::Right,
                         .fill = palette::kCream,
                         .maxWidth = kCounterWidth,
                         .name = std::move(name)});
}

void MarketPage::showCounters() {
    honorPoint_->setText(numberFormat(game_.data.player->p_s_point));
    reputePoint_->setText(numberFormat(game_.data.player->p_f_point));
}

void MarketPage::addTabButtons() {
    tabs_ = window_->add<TabBar<ShopTab>>(game_, [this](ShopTab tab) { showItemList(tab); });
    Point at = kFirstTab;
    for (const TabButton& button : kTabButtons) {
        const std::string name = fmt::format("tab_{}", codeOf(button.tab));
        const auto face = [&](const Canvas& look, bool open) {
            // A tab is drawn in two looks. Only the open one is named, such as "open_tab_" and the
            // code, while the canvas that holds both carries the plain name.
            look->name = open ? "open_" + name : "";
            look.image(open ? "images/button/tab_store_select.png" : "images/button/tab_store.png");
            addTabLabel(look, button.label, open ? palette::kGoldGradient : Fill(palette::kMuted));
        };
        const Canvas both = tabs_->addTab(button.tab, at, face, name);
        if (button.tab == ShopTab::Stones) {
            // Placed on the canvas common to both looks, so the mark can be seen whether the tab
            // is open or not. It stays hidden until the reply tells whether a draw is free.
            freegachaNew_ = both.image("images/icon/mark.png", kMarkOnTab,
                                       {.scale = 0.8F, .name = "freegachaNew"});
            freegachaNew_->visible = false;
        }
        at.x += kTabPitch;
    }
}

void MarketPage::showItemList(ShopTab tab) {
    tabs_->markOpen(tab);
    freegachaNew_->visible = shopList_.freegacha;
    // The old tab goes before the new one is built, so two never share the shelf. On the first
    // call there is no tab yet, and the handle is still empty.
    openTab_.remove();
    openTab_ = addTab(tab);
}

Handle<Widget> MarketPage::addTab(ShopTab tab) {
    const ShowTab showTab = [this](ShopTab other) { showItemList(other); };
    // Offers come first: a tab that has them becomes a DrawTab, even if products are listed for it
    // as well. The free draw is passed on to the Stones tab alone, so other draw tabs never show
    // the free button.
    if (const auto offers = shopList_.offers.find(tab); offers != shopList_.offers.end()) {
        return window_->add<DrawTab>(
            game_, DrawTab::Options{.offers = offers->second,
                                    .freegacha = shopList_.freegacha && tab == ShopTab::Stones,
                                    .popupLayer = popupLayer(),
                                    .showTab = showTab,
                                    .onFameDraw = [this] { openFameGacha(); },
                                    .onOpened = [this](DrawKind kind) { afterDraw(kind); }});
    }
    const std::vector<ShopProduct>& products = shopList_.products[tab];
    // With nothing to sell, the empty handle leaves the shelf bare, while the tab button is still
    // marked as open.
    if (products.empty()) {
        return {};
    }
    return window_->add<ProductTab>(game_, tab, products, route_.item, showTab);
}

// Above the window's own buttons, and shaken with them.
Canvas MarketPage::popupLayer() const {
    return window_.on(*window_->parent());
}

void MarketPage::afterDraw(DrawKind kind) {
    if (kind == DrawKind::Gold) {
        // DrawTab has cleared only its own copy. Without this, changing tabs and coming back to
        // Stones would offer the free draw again.
        shopList_.freegacha = false;
        freegachaNew_->visible = false;
    }
    // Runs after every kind of draw, since one may have been paid for with the friendship points
    // shown above.
    showCounters();
}

void MarketPage::openFameGacha() {
    // The popup gets a handle to the page's effects instead of making its own, so coins already
    // thrown fly on after it closes.
    popupLayer()->add<FameDraw>(
        game_, FameDraw::Options{.effects = fameEffects_,
                                 .showTab = [this](ShopTab tab) { showItemList(tab); },
                                 .onRolled = [this] { showCounters(); }});
}

void MarketPage::closeShop() {
    // The route says where to go from here: the two item pages are opened again, sliding up with a
    // time of 150 ms, and without such a target the shop is simply hidden.
    switch (route_.endgo) {
        case route::Market::EndGo::ItemUpgrade:
            game_.navigation.openOverlay(route::ItemUpgrade{}, slideUp(kReopenTime));
            break;
        case route::Market::EndGo::ItemCreate:
            game_.navigation.openOverlay(route::ItemCreate{}, slideUp(kReopenTime));
            break;
        case route::Market::EndGo::None:
            game_.navigation.hideOver();
            break;
    }
}

}  // namespace brimhold::shop
