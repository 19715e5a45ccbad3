// The short lines that tell what a hero gains and loses by a change of equipment.
#pragma once

#include <string>
#include <vector>

namespace brimhold {
class PlayerData;
class Texts;
struct Item;
}  // namespace brimhold

namespace brimhold::items {

struct StatChange {
    std::string text;
    bool gain = false;
};

// One of the two items may be null.
std::vector<StatChange> statChanges(const PlayerData& data, const Texts& texts, const Item* putOn,
                                    const Item* takenOff);

}  // namespace brimhold::items
