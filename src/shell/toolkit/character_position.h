// Some figures do not stand in the middle of their pictures. This tells by how much.
#pragma once

#include <string_view>

namespace brimhold {

// Pixels to add to the y of the status bar and of the figure.
struct CharacterPosition {
    float statbar_y = 0;
    float character_y = 0;
};

CharacterPosition getCharacterPosition(std::string_view s_img);

}  // namespace brimhold
