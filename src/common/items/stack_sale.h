// Selling from the bag: the request, and the popup that asks how many pieces of a stack.
#pragma once

#include <map>

#include "data/player/item.h"
#include "shell/net/request.h"
#include "shell/popups/modal.h"

namespace brimhold {

// Sells so many pieces of each `idx`. The store is up to date when the handler runs.
void sellItems(Game& game, Scope& scope, const std::map<Id, int>& counts, Handler<> handler = {});

// The popup closes, and then sends the sale within `scope`.
void etcItemSell(const Canvas& parent, Scope& scope, const Item& item, Handler<> handler);

// The same popup for a screen that has its own wording or request.
struct QuantityPopupOptions {
    Item item;
    Words heading;
    Words quantityLabel;
    Words priceLabel;  // With it the price gets a line of its own, under the quantity.
    // The two lines that a stack of one shows in place of the quantity buttons. Without them it has
    // the buttons too.
    Words singleName;
    Words singleQuestion;
    Words sell;
    Words cancel;
    std::function<void(int count)> onSell;  // Runs when the popup has closed.
};

void openQuantityPopup(const Canvas& parent, QuantityPopupOptions options);

}  // namespace brimhold
