// A sheet's frames by name and number, without its picture.
#pragma once

#include <optional>
#include <string_view>

#include "engine/display/node.h"
#include "engine/display/sheet.h"

namespace brimhold::legacy {

class SheetDescriptor {
public:
    explicit SheetDescriptor(Sheet sheet) : sheet_(std::move(sheet)) {}

    const Sheet& getSheet() const { return sheet_; }
    // From 1. Names are matched exactly.
    std::optional<int> getFrameIndex(std::string_view name) const;
    // A new sheet of these frames over that picture.
    SheetRef over(TextureRef picture) const;

private:
    Sheet sheet_;
};

// A picture that is cut into equal cells, row by row. The first numFrames of them are its frames.
struct GridOptions {
    Size cell;
    int numFrames = 0;
    Size sheetContent;

    SheetRef over(TextureRef picture) const;
};

}  // namespace brimhold::legacy
