/*
 * Finds frame numbers by name and joins a frame layout with a picture to make a sheet.
 */
#include "legacy/data/sheet_descriptor.h"

#include <algorithm>

namespace brimhold::legacy {

std::optional<int> SheetDescriptor::getFrameIndex(std::string_view name) const {
    const auto found = std::ranges::find(sheet_.entries, name, &Sheet::Entry::name);
    // An empty name finds nothing, even where a frame has no name.
    if (name.empty() || found == sheet_.entries.end()) {
        return std::nullopt;
    }
    return static_cast<int>(found - sheet_.entries.begin()) + 1;
}

SheetRef SheetDescriptor::over(TextureRef picture) const {
    // The copy takes the picture, so the descriptor stays as it was and can serve others.
    auto sheet = std::make_shared<Sheet>(sheet_);
    sheet->texture = std::move(picture);
    return sheet;
}

SheetRef GridOptions::over(TextureRef picture) const {
    return Sheet::grid(std::move(picture), cell, numFrames);
}

}  // namespace brimhold::legacy
