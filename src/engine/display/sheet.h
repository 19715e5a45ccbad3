// A picture that holds many frames, with the table that says where each one lies.
#pragma once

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

    int frameCount() const { return static_cast<int>(entries.size()); }
    // Frames count from 1. A number outside the table gives an empty frame.
    Frame frame(int number) const;
    // 0 when no frame has that name.
    int getFrameIndex(std::string_view name) const;

    std::shared_ptr<const Texture> texture;
    std::vector<Entry> entries;
};

using SheetRef = std::shared_ptr<const Sheet>;

}  // namespace brimhold
