// What an equipment card says of an item, apart from how it is drawn.
#pragma once

#include <string>
#include <vector>

#include "data/player/item_comparison.h"

namespace brimhold {

class Specs;
class Texts;
struct Item;

// A number with the words before it.
struct CardValue {
    std::string before;
    int value = 0;
    bool better = false;  // It beats the item that it is compared with.

    bool operator==(const CardValue&) const = default;
};

// One value, or the two ends of a range.
using CardLine = std::vector<CardValue>;

struct CardValues {
    std::string label;
    CardLine main;
    CardLine base;  // The same before enhancement. Empty where that is unknown.
};

// `other` is what the item is compared with. Nothing beats itself, so without another pass `item`.
CardValues cardValues(const Specs& specs, const Texts& texts, const Item& item, const Item& other);

// The options that the main value does not already show, without the special and without zeros.
std::vector<StatLine> cardOptions(const Texts& texts, const Item& item);

// "Rare Iron Sword +3"
std::string cardTitle(const Texts& texts, const Item& item);
std::string kindText(const Texts& texts, const Item& item);
// Who may wear it.
std::string jobText(const Texts& texts, const Item& item);

// A record without a slot is a weapon when its kind is one.
bool isWeapon(const Item& item);
bool isNecklaceOrRing(const Item& item);

}  // namespace brimhold
