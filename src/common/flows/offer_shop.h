// What happens when the player is short of something: a question whose OK opens the shop.
//
//     if (!affordOrOfferShop(game_, scope(), price, text::skill_upgrade::kNotEnoughGold)) {
//         return;
//     }
#pragma once

#include "data/player/price.h"
#include "engine/time/scope.h"
#include "shell/routes/shop.h"
#include "shell/toolkit/words.h"

namespace brimhold {

struct Game;

inline constexpr Millis kShopSlideTime = 150;

// The tab that sells the currency.
ShopTab shopTabFor(Currency currency);

void openShop(Game& game, ShopTab tab, Millis slideTime = kShopSlideTime);
// Opens it with that kind of item chosen, if the tab sells it.
void openShopAt(Game& game, ShopTab tab, int item);

// Shows the question with OK and Cancel.
void offerShop(Game& game, Scope& scope, ShopTab tab, const Words& question,
               Millis slideTime = kShopSlideTime);

// Whether the player has that much now. AP and BP count with what has grown back.
bool canAfford(const Game& game, const Price& price);

// True when the player can pay; otherwise it offers the tab that sells the currency.
bool affordOrOfferShop(Game& game, Scope& scope, const Price& price, const Words& question,
                       Millis slideTime = kShopSlideTime);

}  // namespace brimhold
