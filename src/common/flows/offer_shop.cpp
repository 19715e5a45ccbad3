#include "common/flows/offer_shop.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"

namespace brimhold {

ShopTab shopTabFor(Currency currency) {
    switch (currency) {
        case Currency::Gold:
            return ShopTab::Gold;
        case Currency::Ruby:
            return ShopTab::Rubies;
        case Currency::Honor:
            return ShopTab::Honor;
        default:
            return ShopTab::Points;
    }
}

void openShop(Game& game, ShopTab tab, Millis slideTime) {
    game.navigation.openOverlay(route::Market{.tabidx = tab}, slideUp(slideTime));
}

void openShopAt(Game& game, ShopTab tab, int item) {
    game.navigation.openOverlay(route::Market{.tabidx = tab, .item = item},
                                slideUp(kShopSlideTime));
}

void offerShop(Game& game, Scope& scope, ShopTab tab, const Words& question, Millis slideTime) {
    game.popups.confirm(scope, question,
                        [&game, tab, slideTime] { openShop(game, tab, slideTime); });
}

bool canAfford(const Game& game, const Price& price) {
    switch (price.currency) {
        case Currency::Ap:
            return getAp(game) >= price.amount;
        case Currency::Bp:
            return getBp(game) >= price.amount;
        default:
            return canPay(game.data.player.getPersonal(), price);
    }
}

bool affordOrOfferShop(Game& game, Scope& scope, const Price& price, const Words& question,
                       Millis slideTime) {
    if (canAfford(game, price)) {
        return true;
    }
    offerShop(game, scope, shopTabFor(price.currency), question, slideTime);
    return false;
}

}  // namespace brimhold
