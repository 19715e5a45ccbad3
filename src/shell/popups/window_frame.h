// The picture behind a popup. It takes every touch, and its ornaments keep their shape at any size.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

// In the middle of `parent`, and as large as the picture unless `size` is given.
Handle<Image> addWindowFrame(const Canvas& parent, std::string_view path,
                             std::optional<Size> size = {});

}  // namespace brimhold
