#include "legacy/data/tables.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/text/text.h"

namespace brimhold::legacy {
namespace {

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

std::optional<int> SheetDescriptor::getFrameIndex(std::string_view name) const {
    const auto found = std::ranges::find(sheet_.entries, name, &Sheet::Entry::name);
    if (name.empty() || found == sheet_.entries.end()) {
        return std::nullopt;
    }
    return static_cast<int>(found - sheet_.entries.begin()) + 1;
}

SheetRef SheetDescriptor::over(TextureRef picture) const {
    auto sheet = std::make_shared<Sheet>(sheet_);
    sheet->texture = std::move(picture);
    return sheet;
}

SheetRef GridOptions::over(TextureRef picture) const {
    return Sheet::grid(std::move(picture), cell, numFrames);
}

const TsvTable& Tables::table(std::string_view name) {
    return kept(tables_, resourceDir_ / fmt::format("etc/legacy/{}.tsv", name), TsvTable::load);
}

const SheetDescriptor& Tables::descriptor(std::string_view picture) {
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
