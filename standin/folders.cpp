/*
 * Returns two paths that are compiled in through the build's macros.
 */
#include "standin/folders.h"

namespace brimhold::standin {

std::filesystem::path gameDataFolder() {
    return BRIMHOLD_GAME_DATA;
}

std::filesystem::path buildFolder() {
    return BRIMHOLD_BUILD;
}

}  // namespace brimhold::standin
