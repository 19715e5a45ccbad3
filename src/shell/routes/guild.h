// Routes to the guild finder and the guild halls.
#pragma once

#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct GuildJoin {
    static constexpr std::string_view kPage = "guildJoin";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct GuildMaster {
    static constexpr std::string_view kPage = "guildMaster";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct GuildNormal {
    static constexpr std::string_view kPage = "guildNormal";
    static constexpr PageKind kKind = PageKind::Overlay;
};

}  // namespace brimhold::route
