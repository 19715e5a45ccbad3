/*
 * Turns each row of a tab-separated table into one sheet entry, keeping the order of the rows.
 */
#include "engine/display/frame_table.h"

#include "core/formats/tsv.h"

namespace brimhold {
namespace {

Sheet::Entry readFrame(const TsvRow& row) {
    const Size size{row.number("width"), row.number("height")};
    // An untrimmed frame may leave out the source columns: its offset is then 0 and its source
    // size its own size. A 40 by 30 frame trimmed from a 64 by 64 picture has to give them.
    return {row.has("name") ? row["name"] : "",
            {.area = Box::at({row.number("x"), row.number("y")}, size),
             .offset = {row.number("sourceX", 0), row.number("sourceY", 0)},
             .sourceSize = {row.number("sourceWidth", size.width),
                            row.number("sourceHeight", size.height)}}};
}

}  // namespace

std::filesystem::path FrameTable::beside(std::filesystem::path picture) {
    return picture.replace_extension(".frames.tsv");
}

FrameTable FrameTable::load(const std::filesystem::path& file) {
    FrameTable table;
    for (const TsvRow& row : TsvTable::load(file)) {
        // The list is empty only before the first push, so the first row alone sets the size.
        if (table.frames.empty()) {
            table.sheetContent = {row.number("sheetContentWidth", 0),
                                  row.number("sheetContentHeight", 0)};
        }
        table.frames.push_back(readFrame(row));
    }
    return table;
}

}  // namespace brimhold
