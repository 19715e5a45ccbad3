/*
 * Builds sheets from an even grid, from a table or from a run of frames in another sheet. Callers
 * number frames from 1 while entries are stored from 0, and the lookups convert between the two.
 * An excerpt settles its layout at once but leaves the pixels to a source function, which holds
 * the original texture and runs cutOut when it is called.
 */
#include "engine/display/sheet.h"

#include "core/formats/tsv.h"
#include "engine/render/texture.h"

namespace brimhold {
namespace {

// Keeps the frames of an excerpt from running into one another.
constexpr float kGap = 2;

struct Cut {
    Box from;
    float left = 0;
};

Pixels cutOut(const Pixels& whole, const std::vector<Cut>& cuts, Size size) {
    Pixels pixels(static_cast<int>(size.width), static_cast<int>(size.height));
    for (const Cut& cut : cuts) {
        // A frame that overhangs the picture is clipped, so no row is read from outside it. An
        // empty remainder copies nothing.
        const Box from = cut.from.intersected(Box::at({}, {whole.width, whole.height}));
        for (int row = 0; !from.empty() && row < static_cast<int>(from.height()); ++row) {
            std::copy_n(whole.at(static_cast<int>(from.left), static_cast<int>(from.top) + row),
                        static_cast<std::size_t>(from.width()) * 4,
                        pixels.at(static_cast<int>(cut.left), row));
        }
    }
    return pixels;
}

// A row without source columns counts as untrimmed: at 64 by 32 it gets no offset and a source
// size of 64 by 32.
Frame readFrame(const TsvRow& row) {
    const Size size{row.number("width"), row.number("height")};
    return {.area = Box::at({row.number("x"), row.number("y")}, size),
            .offset = {row.number("sourceX", 0), row.number("sourceY", 0)},
            .sourceSize = {row.number("sourceWidth", size.width),
                           row.number("sourceHeight", size.height)}};
}

}  // namespace

SheetRef Sheet::grid(TextureRef texture, Size cell, int count) {
    auto sheet = std::make_shared<Sheet>();
    const float width = texture ? texture->size().width : cell.width;
    // At least one column, even when a cell is wider than the picture. A picture 256 wide with
    // cells of 64 has 4 columns, so i = 5 lands in column 1 of row 1. Without a texture the cells
    // form a single column.
    const int columns = std::max(1, static_cast<int>(width / std::max(cell.width, 1.0F)));
    for (int i = 0; i < count; ++i) {
        const int row = i / columns;
        const Point corner{cell.width * (i % columns), cell.height * row};
        sheet->entries.push_back({.frame = {.area = Box::at(corner, cell), .sourceSize = cell}});
    }
    sheet->texture = std::move(texture);
    return sheet;
}

std::filesystem::path Sheet::tableBeside(std::filesystem::path picture) {
    return picture.replace_extension(".frames.tsv");
}

Sheet Sheet::load(const std::filesystem::path& table) {
    Sheet sheet;
    for (const TsvRow& row : TsvTable::load(table)) {
        // No entries yet means that this is the first row, the one that may carry the size of the
        // whole picture.
        if (sheet.entries.empty()) {
            sheet.contentSize = {row.number("sheetContentWidth", 0),
                                 row.number("sheetContentHeight", 0)};
        }
        sheet.entries.push_back({row.has("name") ? row["name"] : "", readFrame(row)});
    }
    return sheet;
}

Frame Sheet::frame(int number) const {
    return number >= 1 && number <= frameCount() ? entries[number - 1].frame : Frame{};
}

int Sheet::getFrameIndex(std::string_view name) const {
    // With duplicate names the first frame wins.
    const auto found = std::ranges::find(entries, name, &Entry::name);
    return found == entries.end() ? 0 : static_cast<int>(found - entries.begin()) + 1;
}

Sheet Sheet::excerpt(int first, int count) const {
    Sheet excerpt;
    std::vector<Cut> cuts;
    Size size;
    for (int number = first; number < first + count; ++number) {
        Frame cut = frame(number);
        // The width so far is the left edge of the next frame. Frames of 30 by 20 and 40 by 50
        // start at 0 and 32 and make a picture of 74 by 50, the last gap included. Only the area
        // changes, so a trimmed frame keeps its offset and source size.
        cuts.push_back({cut.area, size.width});
        cut.area = Box::at({size.width, 0}, cut.area.size());
        size = {cut.area.right + kGap, std::max(size.height, cut.area.height())};
        excerpt.entries.push_back({.frame = cut});
    }
    if (texture) {
        const auto source = [whole = texture, cuts, size](Detail) {
            // The cuts are measured in the full picture, so that is read whatever detail is asked
            // for.
            return cutOut(whole->read(Detail::Full), cuts, size);
        };
        excerpt.texture = std::make_shared<Texture>(size, source, false);
    }
    return excerpt;
}

}  // namespace brimhold
