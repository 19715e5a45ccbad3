// The detail view of an item: a tall card for equipment, a small popup for everything else in the
// bag. The caller adds its own buttons, takes the back key, and removes it.
#pragma once

#include "common/items/item_tile.h"

namespace brimhold {

// Both are built in screen coordinates. Move a card by kItemCardToRight or kItemCardToLeft to put
// it into one half of the screen; what the caller has drawn into it moves along.
inline constexpr Box kItemCard = Box::around({480, 344}, {474, 568});
inline constexpr Point kItemCardToRight{240, 0};
inline constexpr Point kItemCardToLeft{-240, 0};
inline constexpr float kItemCardButtonsY = kItemCard.bottom - 42;

inline constexpr Box kItemPopup = Box::around({480, 320}, {572, 295});
inline constexpr float kItemPopupButtonsY = kItemPopup.bottom - 48;

struct ItemDetailOptions {
    // Green arrows show where the item beats this one.
    std::optional<Item> comparison;
    ForeignItems jewelRows;
    // With it the card has a close button.
    Action onClose;
    ButtonOptions closeButton{.sound = Click::Out, .name = "close_card"};
};

Canvas itemDetailView(const Canvas& parent, const Item& item,
                      const ItemDetailOptions& options = {});

// Hides what would show between two cards that stand side by side. Call it before drawing them.
void addCardSeam(const Canvas& parent);

// The middle of a socket's shape on the card; sockets count from 0. The row is free for a button
// from kItemCard.right - 125 on.
Point itemCardSocket(const Item& item, int socket);

}  // namespace brimhold
