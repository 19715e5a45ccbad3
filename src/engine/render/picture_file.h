// PNG and JPEG files.
#pragma once

#include <filesystem>
#include <optional>

#include "engine/render/texture.h"

namespace brimhold {

// Reads no more than the file's header. Nothing when it is not a picture of a sensible size.
std::optional<Size> pictureSize(const std::filesystem::path& file);

// Empty when the file is damaged.
Pixels readPicture(const std::filesystem::path& file);

bool writePng(const Pixels& pixels, const std::filesystem::path& file);

}  // namespace brimhold
