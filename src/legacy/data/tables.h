// The one reader of the dormant code's data. Its tables ship in "etc/legacy" of the resource
// folder, and the frame tables beside their pictures. A table that is missing or damaged throws
// TsvError.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/formats/tsv.h"
#include "legacy/data/sheet_descriptor.h"

namespace brimhold::legacy {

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
