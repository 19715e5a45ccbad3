// Questions about the player's records and the game's files that no screen asks.
#pragma once

#include <string>
#include <vector>

#include "data/player/item.h"
#include "data/player/item_comparison.h"
#include "shell/language/language_pack.h"

namespace brimhold {
class Items;
class PlayerData;
}  // namespace brimhold

namespace brimhold::legacy {

// 2 when equipment that nobody wears lies in the bag, else 1.
int newItemCheck(const Items& items);

// How dropped items would go into the bag.
struct DropPlan {
    struct Stacking {
        int id = 0;
        int num = 0;
        Id idx = 0;
    };

    std::vector<Item> insert;
    std::vector<Stacking> update;
};

DropPlan itemDropPc(const PlayerData& data, std::vector<Item> dropped);

// The stats in which the items differ, as `a` minus `b`. Jewels do not count.
std::vector<StatLine> compare(const Item& a, const Item& b, const Texts& texts);

// The first record of a list whose `field` is the same number as `value`; else null.
Json getArray(const Json& records, std::string_view field, const Json& value);

// The older form of the language pack: plain text, one text on each line. Its rows count from 1.
std::vector<std::string> parsePlainPack(std::string_view text);
bool checkLanguageData(const LanguagePack& pack, Language language);

}  // namespace brimhold::legacy
