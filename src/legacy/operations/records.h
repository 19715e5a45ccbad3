// Questions about the player's records and the game's files that no screen asks.
#pragma once

#include <string>
#include <vector>

#include "data/player/item.h"
#include "data/player/item_comparison.h"
#include "shell/language/language_pack.h"

namespace brimhold::legacy {

// The stats in which the items differ, as `a` minus `b`. Jewels do not count.
std::vector<StatLine> compare(const Item& a, const Item& b, const Texts& texts);

// The older form of the language pack: plain text, one text on each line. Its rows count from 1.
std::vector<std::string> parsePlainPack(std::string_view text);
bool checkLanguageData(const LanguagePack& pack, Language language);

}  // namespace brimhold::legacy
