// How often a player may still enter the Guardian Ruins today.
#pragma once

#include "core/fields.h"

namespace brimhold::standin {

struct RuinsEntries {
    static constexpr const char* kName = "ruinsEntries";

    int left = 3;  // `golem_count` of the player record; filled up at midnight

    BRIMHOLD_FIELDS(left)
};

}  // namespace brimhold::standin
