// Routes to the guild finder and the guild halls.
#pragma once

#include <string_view>

namespace brimhold::route {

struct GuildJoin {
    static constexpr std::string_view kPage = "guildJoin";
};

struct GuildMaster {
    static constexpr std::string_view kPage = "guildMaster";
};

struct GuildNormal {
    static constexpr std::string_view kPage = "guildNormal";
};

}  // namespace brimhold::route
