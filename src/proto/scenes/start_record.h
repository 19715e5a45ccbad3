// What the two battles read of the stored reply to their start request.
#pragma once

#include "proto/units/unit_view.h"
#include "shell/net/art_download.h"

namespace brimhold::proto {

struct StartRecord {
    std::vector<ArtFile> images;
    std::optional<int> chapter;
    // None when no record is stored.
    std::vector<UnitData> monsters;
};

StartRecord readStartRecord(const PlayerData& data);

}  // namespace brimhold::proto
