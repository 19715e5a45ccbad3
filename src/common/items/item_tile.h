// The tile that stands for an item in every list and slot, and the pictures that it is made of.
#pragma once

#include <span>

#include "data/player/item.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

class Items;

// The middle of a tile's frame, from the tile's origin.
inline constexpr Point kItemTileCenter{55, 0};

// Another player's items, among which socketed jewels are looked up instead of the store.
using ForeignItems = std::optional<std::span<const Item>>;

struct ItemTileOptions {
    ForeignItems jewelRows;
    bool newBadge = true;
    std::string name;  // Else "item_" and its idx.
};

// `at` is the left end of the frame at half its height; to centre it, subtract kItemTileCenter.
Canvas showItem(const Canvas& parent, const Item& item, Point at = {},
                const ItemTileOptions& options = {});

// Paths. An unknown class is brown; SocketShape::None has no picture.
std::string classFrame(ItemClass itemClass);
std::string socketFrame(SocketShape shape);

// The jewel in a socket, which counts from 0. Nothing for one that is empty.
std::optional<Item> socketedJewel(const Items& store, const Item& item, int socket,
                                  const ForeignItems& jewelRows);

// The icon that stands for a socket in a line of text about a new item. Draws nothing, and returns
// false, for a shape that is unknown.
inline constexpr float kSocketIconSide = 30;
bool addSocketIcon(const Canvas& parent, SocketShape shape, Point at);

// An item's server art, by its `item_image`.
Handle<Image> addItemImage(const Canvas& parent, std::string_view item_image, Point at = {},
                           float scale = 1);
// The class frame with that art in it, around the position.
Canvas addFramedItem(const Canvas& parent, std::string_view item_image, ItemClass itemClass,
                     Point at = {});

// The jobs that a design is for, by the name of its picture.
std::vector<Job> designJobs(std::string_view item_image);

// A coin with the price to its right. The text is returned, to be rewritten.
Handle<Text> addGoldPrice(const Canvas& parent, const Words& price, Point coin, float size = 23,
                          Fill fill = kWhite);

}  // namespace brimhold
