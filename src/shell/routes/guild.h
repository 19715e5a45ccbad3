// Routes to the guild finder and the guild halls.
#pragma once

#include "shell/routes/plain_route.h"

namespace brimhold::route {

using GuildJoin = PlainRoute<"guildJoin", PageKind::Overlay>;
using GuildMaster = PlainRoute<"guildMaster", PageKind::Overlay>;
using GuildNormal = PlainRoute<"guildNormal", PageKind::Overlay>;

}  // namespace brimhold::route
