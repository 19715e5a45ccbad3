/*
 * Reads the legacy tables and frame lists and turns their rows into grids and sequences. table()
 * and descriptor() go through kept(), which loads a file at its first use and hands out the same
 * object from then on. grid() and sequences() search such a table from the top at each call and
 * return copies.
 */
#include "legacy/data/tables.h"

#include <fmt/core.h>

#include "core/text/text.h"

namespace brimhold::legacy {
namespace {

// A load that throws leaves no entry, so the next call tries again. The references stay good as
// more files come in, since a std::map does not move its entries.
template <class Value, class Load>
const Value& kept(std::map<std::filesystem::path, Value>& known, const std::filesystem::path& file,
                  Load load) {
    const auto found = known.find(file);
    return (found != known.end() ? found : known.emplace(file, load(file)).first)->second;
}

SequenceRow readSequence(const TsvRow& row) {
    return {.name = row["name"],
            .start = row.integer("start", 1),
            .count = row.integer("count", 1),
            .frames = splitInts(row["frames"]),
            .time = row.number("time"),
            .loopCount = row.integer("loopCount", 0),
            .bounce = row["loopDirection"] == "bounce"};
}

}  // namespace

const TsvTable& Tables::table(std::string_view name) {
    return kept(tables_, resourceDir_ / fmt::format("etc/legacy/{}.tsv", name), TsvTable::load);
}

const SheetDescriptor& Tables::descriptor(std::string_view picture) {
    // The key is the path of the frame table, not that of the picture.
    return kept(descriptors_, Sheet::tableBeside(resourceDir_ / picture), Sheet::load);
}

GridSheet Tables::grid(std::string_view name) {
    for (const TsvRow& row : table("grids")) {
        if (row["name"] == name) {
            return {{.cell = {row.number("width"), row.number("height")},
                     .numFrames = row.integer("numFrames"),
                     .sheetContent = {row.number("sheetContentWidth"),
                                      row.number("sheetContentHeight")}},
                    row["image"]};
        }
    }
    throw TsvError(fmt::format("grids.tsv has no row \"{}\"", name));
}

// An unknown list gives an empty result and no error, which SequenceTables::monster() relies on;
// grid() throws instead.
std::vector<SequenceRow> Tables::sequences(std::string_view list) {
    std::vector<SequenceRow> sequences;
    for (const TsvRow& row : table("sequences")) {
        if (row["list"] == list) {
            sequences.push_back(readSequence(row));
        }
    }
    return sequences;
}

}  // namespace brimhold::legacy
