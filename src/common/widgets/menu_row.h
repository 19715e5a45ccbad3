// The row of icons on backing plates along the bottom edge of a hub or a lobby.
#pragma once

#include <vector>

#include "shell/toolkit/canvas.h"

namespace brimhold {

struct MenuEntry {
    std::string icon;  // Its path. Scripts tap it by the file's name.
    Action action;
    Click sound = Click::Open;
};

struct MenuRowOptions {
    float pitch = 143;
    int plates = 0;  // With both ends; 0 takes as many as the icons need.
    // In the middle of the screen, or against its left or right edge.
    Align align = Align::Center;
};

struct MenuRow {
    Canvas group;  // It has the coordinates of the parent.
    std::vector<Handle<Image>> icons;
};

MenuRow addMenuRow(const Canvas& parent, const std::vector<MenuEntry>& entries,
                   const MenuRowOptions& options = {});

}  // namespace brimhold
