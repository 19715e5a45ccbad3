/*
 * Turns a change of equipment into short signed lines. Two items are compared stat by stat; a
 * single item gives all its options, as gains if put on and as losses if taken off.
 */
#include "items/inventory/stat_changes.h"

#include <fmt/core.h>

#include <cmath>

#include "common/items/item_options.h"
#include "core/numbers.h"

namespace brimhold::items {
namespace {

StatChange change(const std::string& stat, bool gain, const std::string& amount) {
    return {fmt::format("{} {} {}", stat, gain ? '+' : '-', amount), gain};
}

}  // namespace

std::vector<StatChange> statChanges(const PlayerData& data, const Texts& texts, const Item* putOn,
                                    const Item* takenOff) {
    // With both items null nothing is added and the result is empty.
    std::vector<StatChange> changes;
    if (putOn != nullptr && takenOff != nullptr) {
        for (const StatLine& line :
             compare2(rawItemOption(data, texts, *putOn), rawItemOption(data, texts, *takenOff))) {
            // The sign is written by change, so the amount is absolute: -12 becomes the stat's
            // name followed by - 12, with gain false.
            changes.push_back(change(line.s_name, line.stat > 0, numberText(std::abs(line.stat))));
        }
    } else if (const Item* item = putOn != nullptr ? putOn : takenOff) {
        for (const ItemOption& option : itemOption(data, texts, *item)) {
            changes.push_back(change(option.s_name, item == putOn, option.statText()));
        }
    }
    return changes;
}

}  // namespace brimhold::items
