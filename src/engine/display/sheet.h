// A picture that holds many frames, with the table that says where each one lies.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"

namespace brimhold {

class Texture;

struct Frame {
    Box area;  // in the sheet's picture
    // A trimmed frame stands at `offset` inside its untrimmed `sourceSize`.
    Point offset;
    Size sourceSize;
};

struct Sheet {
    struct Entry {
        std::string name;
        Frame frame;
    };

    // `count` equal cells, row by row.
    static std::shared_ptr<const Sheet> grid(std::shared_ptr<const Texture> texture, Size cell,
                                             int count);

    // NAME.frames.tsv for NAME.png. It has a row for each frame, in the order of their numbers: x,
    // y, width, height, perhaps a name, and for a trimmed frame sourceX, sourceY, sourceWidth and
    // sourceHeight. The first row may give the size of the whole picture as sheetContentWidth and
    // sheetContentHeight.
    static std::filesystem::path tableBeside(std::filesystem::path picture);
    // Reads such a table, without the picture. Throws TsvError.
    static Sheet load(const std::filesystem::path& table);

    int frameCount() const { return static_cast<int>(entries.size()); }
    // Frames count from 1. A number outside the table gives an empty frame.
    Frame frame(int number) const;
    // 0 when no frame has that name.
    int getFrameIndex(std::string_view name) const;

    // A few frames as a small sheet of their own, so that a filter need not work through, and keep,
    // all the others. Frame `first` becomes frame 1. The pixels are cut out when they are drawn.
    Sheet excerpt(int first, int count) const;

    std::shared_ptr<const Texture> texture;
    std::vector<Entry> entries;
    Size contentSize;
};

using SheetRef = std::shared_ptr<const Sheet>;

}  // namespace brimhold
