// Routes to the pages of the conquest war.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "core/json.h"
#include "shell/routes/page_kind.h"
#include "shell/routes/shared.h"

namespace brimhold::route {

// The conquest map.
struct CtfBattle {
    static constexpr std::string_view kPage = "ctfBattle";
    static constexpr PageKind kKind = PageKind::Hub;
    std::optional<Json> conquest{};  // The reply that entered or joined the war.
    std::optional<LoadingPick> loading{};
    bool fromBattle = false;
    int last_x = 0;  // The cell to show after a battle.
    int last_y = 0;
};

// The siege formation.
struct GuildBattlePosition {
    static constexpr std::string_view kPage = "guild_BattlePosition";
    static constexpr PageKind kKind = PageKind::Overlay;
};

// The siege battle.
struct CtfMonsterBattle {
    static constexpr std::string_view kPage = "ctfMonsterBattle";
    static constexpr PageKind kKind = PageKind::Passage;
};

struct GuildRanking {
    static constexpr std::string_view kPage = "guildRanking";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::int64_t remainTime = 0;  // Seconds left in the season.
};

}  // namespace brimhold::route
