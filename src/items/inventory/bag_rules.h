// The rules of the inventory: what lies in the bag and in which order, who may wear what, and what
// things cost.
#pragma once

#include <vector>

#include "data/player/item.h"

namespace brimhold {
class Items;
struct Hero;
}  // namespace brimhold

namespace brimhold::items {

// The oldest first.
std::vector<Item> bagItems(const Items& items);
std::vector<Item> wornItems(const Items& items, const Hero& hero);

// Equipment, jewels, designs and the rest, each in its own order.
void sortBag(std::vector<Item>& bag);
// The jewels of the bag, the best first. SocketShape::None stands for all shapes.
std::vector<Item> jewelsForSocket(const std::vector<Item>& bag, const Specs& specs,
                                  SocketShape shape);
// SocketShape::None when the game data lacks the jewel.
SocketShape jewelShape(const Item& jewel, const Specs& specs);

enum class Wearable { Yes, WrongJob, LevelTooLow };

Wearable wearable(const Item& item, const Hero& hero);

// Decides the buttons of an item's detail.
enum class DetailCase { Worn, Equipment, Jewel, Design, Stone, Other };

DetailCase detailCase(const Item& item);

inline constexpr int kBestStone = 1629;

// The pieces of a kind among these stacks.
int piecesOf(const std::vector<Item>& stacks, int id);

// In rubies.
int extensionCost(int p_inventory);

}  // namespace brimhold::items
