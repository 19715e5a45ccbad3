// What the player owns, in a form that can be compared and printed.
#pragma once

#include <set>
#include <string>

#include "data/player_data.h"

namespace brimhold {

struct Holdings {
    Id player = 0;
    std::set<std::string> lines;  // One for each thing.
};

Holdings holdingsOf(const PlayerData& data);

}  // namespace brimhold
