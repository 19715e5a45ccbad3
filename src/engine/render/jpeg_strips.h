// Reads a JPEG file in strips, on several processors, where its writer left marks for that. The
// client's own art has them.
#pragma once

#include <span>

#include "engine/render/texture.h"

namespace brimhold {

// Empty for a JPEG file without such marks, or a damaged one.
Pixels readJpegStrips(std::span<const std::uint8_t> jpeg, int width, int height);

}  // namespace brimhold
