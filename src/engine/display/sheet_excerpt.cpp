/*
 * Copies a run of frames into a new sheet, side by side in one row. excerptOf plans the row and
 * notes for each frame where its pixels come from and go to; cutOut does the copying when the new
 * texture's source is called. Frames and cuts take their left edge from the same running width and
 * have to agree.
 */
#include "engine/display/sheet_excerpt.h"

#include <algorithm>

#include "engine/render/texture.h"

namespace brimhold {
namespace {

constexpr float kGap = 2;  // Keeps neighbouring frames from running into one another.

struct Cut {
    Box from;
    float left = 0;
};

Pixels cutOut(const Pixels& whole, const std::vector<Cut>& cuts, Size size) {
    Pixels pixels(static_cast<int>(size.width), static_cast<int>(size.height));
    for (const Cut& cut : cuts) {
        const Box from = cut.from.intersected(Box::at({}, {whole.width, whole.height}));
        for (int row = 0; !from.empty() && row < static_cast<int>(from.height()); ++row) {
            std::copy_n(whole.at(static_cast<int>(from.left), static_cast<int>(from.top) + row),
                        static_cast<std::size_t>(from.width()) * 4,
                        pixels.at(static_cast<int>(cut.left), row));
        }
    }
    return pixels;
}

}  // namespace

SheetRef excerptOf(const Sheet& sheet, int first, int count) {
    auto excerpt = std::make_shared<Sheet>();
    std::vector<Cut> cuts;
    Size size;
    for (int number = first; number < first + count; ++number) {
        // A number outside the sheet still adds an empty entry, so later frames keep their place
        // in the numbering.
        Frame frame = sheet.frame(number);
        cuts.push_back({frame.area, size.width});
        frame.area = Box::at({size.width, 0}, frame.area.size());
        size = {frame.area.right + kGap, std::max(size.height, frame.area.height())};
        excerpt->entries.push_back({.frame = frame});
    }
    if (sheet.texture) {
        // Holds the texture, not the sheet, so the excerpt can outlive the sheet it came from.
        const auto source = [whole = sheet.texture, cuts, size](Detail) {
            return cutOut(whole->read(Detail::Full), cuts, size);
        };
        excerpt->texture = std::make_shared<Texture>(size, source, false);
    }
    return excerpt;
}

}  // namespace brimhold
