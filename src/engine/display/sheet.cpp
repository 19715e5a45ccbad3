#include "engine/display/sheet.h"

#include "engine/render/texture.h"

namespace brimhold {

SheetRef Sheet::grid(TextureRef texture, Size cell, int count) {
    auto sheet = std::make_shared<Sheet>();
    const float width = texture ? texture->size().width : cell.width;
    const int columns = std::max(1, static_cast<int>(width / std::max(cell.width, 1.0F)));
    for (int i = 0; i < count; ++i) {
        const int row = i / columns;
        const Point corner{cell.width * (i % columns), cell.height * row};
        sheet->entries.push_back({.frame = {.area = Box::at(corner, cell), .sourceSize = cell}});
    }
    sheet->texture = std::move(texture);
    return sheet;
}

Frame Sheet::frame(int number) const {
    return number >= 1 && number <= frameCount() ? entries[number - 1].frame : Frame{};
}

int Sheet::getFrameIndex(std::string_view name) const {
    const auto found = std::ranges::find(entries, name, &Entry::name);
    return found == entries.end() ? 0 : static_cast<int>(found - entries.begin()) + 1;
}

}  // namespace brimhold
