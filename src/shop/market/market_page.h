// The shop: its frame, its row of tabs, and the tab that is open.
#pragma once

#include "common/widgets/tab_bar.h"
#include "shell/page.h"
#include "shell/routes/shop.h"
#include "shop/api.h"
#include "shop/market/fame_draw.h"

namespace brimhold::shop {

class MarketPage : public Page {
public:
    MarketPage(Game& game, route::Market route) : Page(game), route_(route) {}

    void create() override;
    void enter() override;
    void exit() override;

private:
    Handle<Text> addCounter(float x, std::string_view icon, std::string name);
    void showCounters();
    void addTabButtons();
    void showItemList(ShopTab tab);
    Handle<Widget> addTab(ShopTab tab);
    Canvas popupLayer() const;
    void afterDraw(DrawKind kind);
    void openFameGacha();
    void closeShop();

    route::Market route_;
    ShopList shopList_;
    // The frames of an opening chest, kept ready though no draw plays them.
    SheetRef boxOpen_;

    Canvas window_;
    Handle<TabBar<ShopTab>> tabs_;
    Handle<Image> freegachaNew_;
    Handle<Text> honorPoint_;   // Shows friendship points,
    Handle<Text> reputePoint_;  // and this one honor.
    Handle<Widget> openTab_;
    Handle<FameEffects> fameEffects_;
};

}  // namespace brimhold::shop
