#include "legacy/data/sheet_descriptor.h"

#include <algorithm>

namespace brimhold::legacy {

std::optional<int> SheetDescriptor::getFrameIndex(std::string_view name) const {
    const auto found = std::ranges::find(sheet_.frames, name, &Sheet::Entry::name);
    if (name.empty() || found == sheet_.frames.end()) {
        return std::nullopt;
    }
    return static_cast<int>(found - sheet_.frames.begin()) + 1;
}

SheetRef SheetDescriptor::over(TextureRef picture) const {
    return std::make_shared<const Sheet>(Sheet{std::move(picture), sheet_.frames});
}

SheetRef GridOptions::over(TextureRef picture) const {
    return Sheet::grid(std::move(picture), cell, numFrames);
}

}  // namespace brimhold::legacy
