// Which row of the language pack holds which text. The build generates the table together with
// the packs, so the two cannot disagree.
#pragma once

#include <algorithm>
#include <cstddef>
#include <optional>
#include <span>

#include "shell/language/text_id.h"

namespace brimhold {

struct PortEntry {
    TextId id;
    std::size_t row = 0;  // counted from 0
};

// Every text, sorted by id.
std::span<const PortEntry> portdata();
// Changes whenever a text is added, removed or reworded.
std::string_view textEdition();

inline std::optional<std::size_t> packRow(TextId id) {
    const auto entries = portdata();
    const auto found = std::ranges::lower_bound(entries, id, {}, &PortEntry::id);
    if (found == entries.end() || found->id != id) {
        return std::nullopt;
    }
    return found->row;
}

}  // namespace brimhold
