// The picture of a plain coloured button with a bold label. Nothing calls it.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

enum class ButtonColor { Green, Grey, Yellow, Orange };

struct PlainButton {
    ButtonColor color = ButtonColor::Green;
    std::string size = "94x43";  // As in the picture's name.
    Words text;
};

Canvas makeButton(const Canvas& parent, const PlainButton& look, Point at = {});

}  // namespace brimhold
