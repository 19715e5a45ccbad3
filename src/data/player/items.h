// The items that the player owns: in the bag, worn, or set into other items.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "data/player/item.h"

namespace brimhold {

class LocalStore;
class Player;

// Lists come in stored order, in which a replaced item moves to the end.
class Items {
public:
    Items(LocalStore& store, const Specs& specs, const Player& player)
        : store_(store), specs_(specs), player_(player) {}

    std::vector<Item> all() const;
    std::optional<Item> find(Id idx) const;
    // Every stack or piece of a kind, wherever it is.
    std::vector<Item> ofKind(int id) const;
    // What lies in the bag.
    std::vector<Item> loose() const;
    std::vector<Item> loose(InventoryTab tab) const;
    // The equipment that a hero wears.
    std::vector<Item> wornBy(Id unit_idx) const;
    // The jewels that are set into an item.
    std::vector<Item> jewelsIn(Id idx) const;
    // How many pieces of a material the player owns.
    int itemNumCheck(int id) const;
    bool anyNewInBag() const;

    // The places of the bag that are taken. Rewards can push this beyond `p_inventory`.
    int bagCount() const;
    // The places left; never below 0.
    int bagRoom() const;
    bool isBagFull() const { return bagRoom() == 0; }
    // Whether the bag holds a stack of that kind with room for another piece.
    bool hasOpenStack(int id) const;

    enum class Arrival { InPlay, AtLogin };

    // Stores the items of a reply, replacing by idx. One that arrives in play for the first time is
    // marked as new.
    void setItem(std::vector<Item> items, Arrival arrival = Arrival::InPlay);
    // Stores a local change to an owned item, which keeps its place in the order.
    void update(const Item& item);
    // How many pieces a stack has left. An empty one would go on taking a place, so it is deleted.
    void setCount(Id idx, int count);
    void deleteItemIdx(std::span<const Id> indices);
    void deleteItemIdx(Id idx);
    void clearNewMarks();

private:
    LocalStore& store_;
    const Specs& specs_;
    const Player& player_;
};

}  // namespace brimhold
