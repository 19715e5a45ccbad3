// Routes to the pages of the conquest war.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "core/numbers.h"
#include "data/player/war_entry.h"
#include "data/stats/garrison_record.h"
#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"
#include "shell/routes/shared.h"

namespace brimhold::route {

struct WarMapNews {
    std::optional<WarEntry> entry{};  // Without it the map asks the server itself.
    std::optional<LoadingPick> loading{};
    std::optional<int> stones{};  // What the player owns, as an overlay has heard.
};

// The conquest map.
struct CtfBattle {
    static constexpr std::string_view kPage = "ctfBattle";
    static constexpr PageKind kKind = PageKind::Hub;
    bool fromBattle = false;
    int last_x = 0;  // The castle to show after a battle.
    int last_y = 0;
    WarMapNews news{};
};

// The castle to which a siege is laid, and the player's own from which it sets out.
struct SiegeTarget {
    Id defence_castle_index = 0;
    int defence_castle_wall_lv = 0;
    std::string defence_castle_name{};
    Id attack_castle_index = 0;
    // `ucc_x` and `ucc_y` of the attacking castle, which the map shows afterwards.
    std::optional<std::array<int, 2>> lastBattlePos{};
};

// The siege formation.
struct GuildBattlePosition {
    static constexpr std::string_view kPage = "guild_BattlePosition";
    static constexpr PageKind kKind = PageKind::Overlay;
    // By `unit_idx`, the server second at which a resting hero is ready again.
    std::map<Id, std::int64_t> herocooldown{};
    SiegeTarget target{};
};

struct SiegeParty {
    std::array<Id, 4> heroes{};  // The `unit_idx` in each slot; 0 for an empty one.
    Id pet = 0;                  // An `up_index`; 0 for none.
    int position = 1;            // The formation, from 1.
};

// The siege battle.
struct CtfMonsterBattle {
    static constexpr std::string_view kPage = "ctfMonsterBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    SiegeParty attack_character_data{};
    GarrisonRecord defence_character_data{};
    std::vector<UnitImage> images{};  // The art of all who fight.
    SiegeTarget target{};
};

// Shows the loading panel for a moment before a siege battle.
struct CtfBattleSwitch {
    static constexpr std::string_view kPage = "ctfBattleSwitch";
    static constexpr PageKind kKind = PageKind::Passage;
    CtfMonsterBattle battle{};
};

// The season's ranking.
struct GuildRanking {
    static constexpr std::string_view kPage = "guildRanking";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::int64_t remainTime = 0;  // Seconds left in the season.
};

using GuildWarInfo = PlainRoute<"guildWarInfo", PageKind::Overlay>;  // The war history.

}  // namespace brimhold::route
