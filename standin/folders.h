// Where this build keeps what the stand-in serves.
#pragma once

#include <filesystem>

namespace brimhold::standin {

// content/data of the source tree.
std::filesystem::path gameDataFolder();
// It holds cdn and assets.
std::filesystem::path buildFolder();

}  // namespace brimhold::standin
