// What the buttons of an item's detail do: their checks, their questions and their requests.
#pragma once

#include "data/player/item.h"
#include "items/inventory/api.h"

namespace brimhold::items {

class InventoryPage;

class ItemActions {
public:
    ItemActions(Game& game, Scope& scope, InventoryPage& page)
        : game_(game), scope_(scope), page_(page) {}

    void equip(const Item& item);
    void unequip(const Item& item);
    void enhance(const Item& item);
    void dismantle(const Item& item);

    void sellOne(const Item& item);
    void sellFromStack(const Item& item);

    void enhanceJewel(const Item& jewel);
    void chooseJewel(const Socket& socket);
    void inspectJewel(const Socket& socket, const Item& jewel);

    void craft(const Item& design);
    void showMaterial(int id);
    void composeStones(const Item& stone);
    void exchange(const Item& item);
    void recallPet();

private:
    // Tells the player when there is none.
    bool hasBagRoom();
    void closeWindows();
    void afterSale(Id idx);
    void removeJewel(const Socket& socket, Id jewelIdx, int gold);

    Game& game_;
    Scope& scope_;
    InventoryPage& page_;
};

}  // namespace brimhold::items
