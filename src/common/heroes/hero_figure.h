// A hero at full length.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

// `bottom` is the middle of the picture's lower edge, which lies a little below the feet.
Handle<Image> addHeroFigure(const Canvas& parent, const std::string& s_img, Point bottom,
                            float scale = 1);

}  // namespace brimhold
