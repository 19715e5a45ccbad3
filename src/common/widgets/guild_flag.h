// A guild's flag: one of the cloths with one of the patterns on it.
#pragma once

#include <span>

#include "data/specs/world_specs.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

// The row of that choice. 0, and a choice that the table lacks, give the first flag; null only
// when there is no flag at all.
const ConquerGuildFlagSpec* findGuildFlag(std::span<const ConquerGuildFlagSpec> flags,
                                          int scgf_idx);

// The paths of a flag's two pictures. One that its row does not name soundly is empty.
struct GuildFlagArt {
    std::string cloth;
    std::string pattern;
};
GuildFlagArt guildFlagArt(const ConquerGuildFlagSpec& flag);

struct GuildFlagOptions {
    float scale = 1;            // At 1 the cloth is 80 by 88.
    float patternScale = 0.5F;  // Within the flag.
};

// The group is named after the flag: "guild_flag_12".
Canvas addGuildFlag(const Canvas& parent, Point at, int scgf_idx, GuildFlagOptions options = {});

}  // namespace brimhold
