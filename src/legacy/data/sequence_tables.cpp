/*
 * Looks up animation sequences and grids by name and remembers the last lists given for monsters
 * and for heroes.
 */
#include "legacy/data/sequence_tables.h"

#include <fmt/core.h>

#include "core/numbers.h"

namespace brimhold::legacy {

std::vector<SequenceRow> SequenceTables::monster(int group) {
    std::vector<SequenceRow> sequences = tables_.sequences(fmt::format("monster{}", group));
    // A group without rows leaves the last list in place, and that one is returned again.
    if (!sequences.empty()) {
        monster_a_sq = std::move(sequences);
    }
    return monster_a_sq;
}

std::vector<SequenceRow> SequenceTables::monster(std::string_view group) {
    // Text that is no number counts as 0; "2.5" is not whole and gives the last list.
    const double number = parseNumber(group).value_or(0);
    return number == toInt(number) ? monster(toInt(number)) : monster_a_sq;
}

std::vector<SequenceRow> SequenceTables::character() {
    character_a_sq = tables_.sequences("character");
    return character_a_sq;
}

GridAnimation SequenceTables::animation(std::string_view name) const {
    GridSheet row = tables_.grid(name);
    // at(0) throws when no sequence is listed under the name.
    return {row.options, tables_.sequences(name).at(0), std::move(row.image)};
}

}  // namespace brimhold::legacy
