// Decodes the pictures of a frame on several processors at once.
#pragma once

#include <functional>
#include <vector>

#include "engine/render/draw_list.h"

namespace brimhold {

// Those that have to be decoded.
float pixelsOf(const Material& material);

using PictureUser = std::function<void(const Material&, const Pixels&)>;

// Reads each picture at its detail, and passes it to `use` on the calling thread, in any order.
void readSideBySide(std::vector<Material> wanted, const PictureUser& use);

}  // namespace brimhold
