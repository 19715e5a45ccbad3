// What a page adds to the heroes of its editor, such as how long each of them has to rest.
#pragma once

#include <cstdint>
#include <functional>

#include "data/player/heroes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::formation {

struct HeroMarks {
    using Painter = std::function<void(const Canvas& place, const Hero& hero)>;

    Painter onTile;  // Draws around the middle of a hero's tile in the list.
    Painter onSlot;  // Draws around the feet of a hero who stands on one of four slots.
    // The list is ordered by this first, the smallest on top.
    std::function<std::int64_t(const Hero&)> listOrder;
};

}  // namespace brimhold::formation
