// The texts of the game, read from one table for each preset.
#pragma once

#include <array>
#include <map>
#include <string>

#include "tools/content/base/files.h"
#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {

struct Text {
    std::array<std::string, kLanguages.size()> wording;
    std::string where;
};

// Everything is sorted by name, so the order of the rows in a table has no effect.
struct Preset {
    std::map<std::string, Text> texts;             // by key
    std::map<std::string, std::string> constants;  // the key of each named constant
    std::map<std::string, std::string> listNames;  // by the key that the members start with
};

using Presets = std::map<std::string, Preset>;

Presets readPresets(const Path& folder, Duplicates duplicates);

// "item_kind_type" gives "kItemKindType".
std::string constantName(std::string_view name);

// "lib_heroInfo" gives "lib_hero_info".
std::string snakeCase(std::string_view name);

}  // namespace brimhold::content
