// The tile that stands for an item in every list and slot, and the pictures that it is made of.
#pragma once

#include <span>

#include "data/player/item.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

// The middle of a tile's frame, from the tile's origin.
inline constexpr Point kItemTileCenter{55, 0};

struct ItemTileOptions {
    // Another player's items, among which the socketed jewels are looked up instead of the store.
    std::optional<std::span<const Item>> jewelRows;
    bool newBadge = true;
    std::string name;  // Else "item_" and its idx.
};

// `at` is the left end of the frame at half its height; to centre it, subtract kItemTileCenter.
Canvas showItem(const Canvas& parent, const Item& item, Point at = {},
                const ItemTileOptions& options = {});

// Paths. An unknown class is brown; SocketShape::None has no picture.
std::string classFrame(ItemClass itemClass);
std::string socketFrame(SocketShape shape);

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
