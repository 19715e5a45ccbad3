/*
 * Joins art rows to a sheet whose frames stand in a table. readGivenLayout() comes first, as it
 * creates the empty frames; paintGivenFrame() then fills them by name, and checkAllFramesPainted()
 * belongs at the end.
 */
#include "tools/content/art/given_sheet.h"

#include <algorithm>

#include "tools/content/base/mistake.h"

namespace brimhold::content {

void readGivenLayout(Picture& sheet, const Path& source) {
    const Path file = Path("content/files/assets/" + sheet.file).replace_extension(".frames.tsv");
    if (!exists(source / file)) {
        throw Mistake(sheet.where, fmt::format("the frame needs a size, or {}", file.string()));
    }
    sheet.layout = Layout::Given;
    for (const Row& row : readTable(source / file)) {
        // The first row alone sets the extent, so the sheet must arrive without frames.
        if (sheet.frames.empty()) {
            sheet.extent = {row.number("sheetContentWidth"), row.number("sheetContentHeight")};
        }
        const Size size{row.number("width"), row.number("height")};
        sheet.places.push_back({row.number("x"), row.number("y"), size.w, size.h});
        // The place is already added, so numbering starts at 1. Frames and places grow together
        // and match by index.
        sheet.frames.push_back(
            {row.has("name") ? row.text("name") : std::to_string(sheet.places.size()), size});
    }
}

void paintGivenFrame(Picture& sheet, const Frame& look, const Row& row) {
    const auto frame = std::ranges::find(sheet.frames, look.name, &Frame::name);
    if (frame == sheet.frames.end()) {
        row.fail(fmt::format("the table of {} has no frame \"{}\"", sheet.file, look.name));
    }
    if (frame->paint) {
        row.fail(fmt::format("\"{}\" is painted twice", look.name));
    }
    // Takes only the painter; the size stays the one from the table.
    frame->paint = look.paint;
}

void checkAllFramesPainted(const Picture& sheet) {
    for (const Frame& frame : sheet.frames) {
        if (!frame.paint) {
            throw Mistake(sheet.where, fmt::format("no row paints the frame \"{}\"", frame.name));
        }
    }
}

}  // namespace brimhold::content
