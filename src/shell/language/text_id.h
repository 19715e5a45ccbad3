// The name of one text of the language pack. The build generates a constant for each row of
// content/texts/PRESET.tsv into "texts/PRESET.h".
#pragma once

#include <compare>
#include <string_view>

namespace brimhold {

struct TextId {
    std::string_view preset;  // "arena"
    std::string_view key;     // "title", "short.3" or "list.2.1"; lists count from 1

    friend constexpr auto operator<=>(const TextId&, const TextId&) = default;
};

}  // namespace brimhold
