// Where the frames of a sheet lie, read without its picture.
//
// The file has a row for each frame, in the order of their numbers: x, y, width, height, perhaps a
// name, and for a trimmed frame sourceX, sourceY, sourceWidth and sourceHeight. The first row may
// give the size of the whole picture as sheetContentWidth and sheetContentHeight.
#pragma once

#include <filesystem>
#include <vector>

#include "engine/display/sheet.h"

namespace brimhold {

struct FrameTable {
    // NAME.frames.tsv for NAME.png.
    static std::filesystem::path beside(std::filesystem::path picture);
    // Throws TsvError.
    static FrameTable load(const std::filesystem::path& file);

    std::vector<Sheet::Entry> frames;
    Size sheetContent;
};

}  // namespace brimhold
