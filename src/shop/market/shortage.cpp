/*
 * Stops a purchase the player cannot pay for, and turns the lack into a notice or a way to another
 * tab.
 */
#include "shop/market/shortage.h"

#include "shell/game.h"
#include "shell/popups/popups.h"
#include "texts/market.h"

namespace brimhold::shop {

namespace words = text::market;

bool affordOrOfferTab(Game& game, Scope& scope, const Price& price, const ShowTab& showTab) {
    if (canAfford(game, price)) {
        return true;
    }
    if (price.currency == Currency::Friendship) {
        game.popups.notice(words::kNoFriendship);
        return false;
    }
    // Friendship has returned above, so whatever is not gold is treated as rubies.
    const TextId lack = price.currency == Currency::Gold ? words::kNoGold : words::kNoRubies;
    game.popups.confirm(scope, std::array{lack, words::kGoAndBuy},
                        [showTab, tab = shopTabFor(price.currency)] { showTab(tab); });
    return false;
}

}  // namespace brimhold::shop
