// What the shop itself says when the player is short of something.
#pragma once

#include <functional>

#include "common/flows/offer_shop.h"

namespace brimhold::shop {

using ShowTab = std::function<void(ShopTab)>;

// True when the player can pay. Otherwise it says so, and offers the tab that sells the currency
// if there is one.
bool affordOrOfferTab(Game& game, Scope& scope, const Price& price, const ShowTab& showTab);

}  // namespace brimhold::shop
