// The list of what an item gives, with its jewels folded in, as shown when it is put on or taken
// off.
#pragma once

#include <string>
#include <vector>

#include "data/player/item.h"
#include "data/player/item_comparison.h"

namespace brimhold {

class PlayerData;
class Texts;

struct ItemOption {
    std::string s_name;
    double stat = 0;
    bool percent = false;

    // "12", or "5%".
    std::string statText() const;
    bool operator==(const ItemOption&) const = default;
};

// Without zeros. Empty when a socket names a jewel that the store lacks.
std::vector<ItemOption> itemOption(const PlayerData& data, const Texts& texts, const Item& item);
// The same as plain numbers for compare2(), with one line for each name: an accessory may list HP
// twice.
std::vector<StatLine> rawItemOption(const PlayerData& data, const Texts& texts, const Item& item);

}  // namespace brimhold
