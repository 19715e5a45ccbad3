/*
 * Lays a row of backing plates along the bottom of the screen and puts the icon buttons on it.
 * Plates and icons are centred on the same point, so the two rows match although their widths
 * differ.
 */
#include "common/widgets/menu_row.h"

#include <cmath>

#include "engine/screen.h"
#include "shell/game.h"

namespace brimhold {
namespace {

constexpr float kPlateWidth = 143;
// What the plates reach beyond the icons, both ends together.
constexpr float kEndRoom = 100;
constexpr float kIconAboveEdge = 57;

std::string_view plateImage(int plate, int plates) {
    // Tested first, so a row of a single plate gets this end piece.
    if (plate == 0) {
        return "images/icon/bg_icon_menu_03.png";
    }
    return plate == plates - 1 ? "images/icon/bg_icon_menu_02.png" : "images/icon/bg_icon_menu.png";
}

float middleOfRow(const Screen& screen, Align align, float width) {
    if (align == Align::Center) {
        return screen.scx;
    }
    return align == Align::Left ? screen.sx + width / 2 : screen.sw - width / 2;
}

}  // namespace

MenuRow addMenuRow(const Canvas& parent, const std::vector<MenuEntry>& entries,
                   const MenuRowOptions& options) {
    const Screen& screen = parent.game().screen;
    const float iconsWidth = options.pitch * entries.size();
    // Rounded up so that the plates cover the icons and the ends: three icons at 143 need 529,
    // which is 3.7 plates, so 4.
    const int needed = static_cast<int>(std::ceil((iconsWidth + kEndRoom) / kPlateWidth));
    const int plates = options.plates > 0 ? options.plates : needed;
    const float middle = middleOfRow(screen, options.align, plates * kPlateWidth);

    MenuRow row{.group = parent.group({}, "menu")};
    for (int plate = 0; plate < plates; ++plate) {
        // Spreads the plates evenly about the middle: four lie at -1.5, -0.5, 0.5 and 1.5 widths.
        // The float divisor keeps the halves.
        const float x = middle + (plate - (plates - 1) / 2.0F) * kPlateWidth;
        row.group.image(plateImage(plate, plates), {x, screen.sh}, {.anchor = anchor::kBottom});
    }
    Point at{middle - (iconsWidth - options.pitch) / 2, screen.sh - kIconAboveEdge};
    for (const MenuEntry& entry : entries) {
        row.icons.push_back(
            row.group.imageButton(entry.icon, at, entry.action, {.sound = entry.sound}));
        at.x += options.pitch;
    }
    return row;
}

}  // namespace brimhold
