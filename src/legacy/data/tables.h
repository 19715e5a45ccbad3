// The one reader of the dormant code's data. Its tables ship in "etc/legacy" of the resource
// folder, and the frame tables beside their pictures. A table that is missing or damaged throws
// TsvError.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/formats/tsv.h"
#include "engine/display/node.h"
#include "engine/display/sheet.h"

namespace brimhold::legacy {

// A sheet's frames by name and number, without its picture.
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

struct GridSheet {
    GridOptions options;
    std::string image;  // Its path. "{}" stands for what the caller chooses.
};

// An animation over the frames of a sheet.
struct SequenceRow {
    std::string name;
    // `count` frames from `start` on, unless `frames` lists them.
    int start = 1;
    int count = 1;
    std::vector<int> frames;
    double time = 0;      // milliseconds of one pass
    int loopCount = 0;    // 0 repeats without end
    bool bounce = false;  // each pass runs forth and back
};

// Each file is read when it is first asked for, and then kept.
class Tables {
public:
    explicit Tables(std::filesystem::path resourceDir) : resourceDir_(std::move(resourceDir)) {}

    const TsvTable& table(std::string_view name);

    // The frames of a picture, by its path with or without suffix: "image/sheet/abEffect".
    const SheetDescriptor& descriptor(std::string_view picture);
    // The row of grids.tsv of that name.
    GridSheet grid(std::string_view name);
    // The rows of sequences.tsv of that list, in their order.
    std::vector<SequenceRow> sequences(std::string_view list);

private:
    std::filesystem::path resourceDir_;
    std::map<std::filesystem::path, TsvTable> tables_;
    std::map<std::filesystem::path, SheetDescriptor> descriptors_;
};

}  // namespace brimhold::legacy
