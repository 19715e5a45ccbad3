/*
 * Fills the gap before the last name of a fixed list with matching names from the server, sorted
 * without regard to case.
 */
#include "legacy/data/image_names.h"

#include <algorithm>

#include "core/text/text.h"
#include "legacy/data/tables.h"

namespace brimhold::legacy {
namespace {

bool sortsBefore(const std::string& a, const std::string& b) {
    return toLower(a) < toLower(b);
}

}  // namespace

ImageNames downImageName_enable(Tables& tables, std::span<const std::string> serverArt) {
    std::vector<std::string> names;
    for (const TsvRow& row : tables.table("image_names")) {
        names.push_back(row["name"]);
    }
    // With fewer than two names the index wraps round to a huge value and at() throws.
    const std::string& before = names.at(names.size() - 2);
    std::vector<std::string> middle;
    for (const std::string& name : serverArt) {
        // Both comparisons are strict, so the two bounds are not taken a second time, however
        // their case is spelt.
        if (name.ends_with(".png") && sortsBefore(before, name) &&
            sortsBefore(name, names.back())) {
            middle.push_back(name);
        }
    }
    std::ranges::sort(middle, sortsBefore);
    names.insert(names.end() - 1, middle.begin(), middle.end());
    return {std::move(names)};
}

}  // namespace brimhold::legacy
