// Routes to the formation editors and the arena.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/numbers.h"
#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"
#include "shell/routes/shared.h"

namespace brimhold::route {

struct StageEntry {
    int chapter = 1;
    int stage = 0;  // 0 is the tutorial's battle.
    int costAp = 0;
};

struct TowerEntry {
    int towerFloor = 1;
    int towerAp = 0;
    int towerFinal = 1;
    int tower_clear = 0;
};

struct RaidEntry {
    Id r_uid = 0;
    bool bomb = false;
    RaidOrigin place = RaidOrigin::Home;
    int dunNum = 0;
    bool fromRaidList = false;
};

using BattleEntry = std::variant<StageEntry, TowerEntry, RaidEntry>;

// The four-slot editor before a stage, a tower floor or a raid.
struct BattlePositionCommon {
    static constexpr std::string_view kPage = "battlePositionCommon";
    static constexpr PageKind kKind = PageKind::Overlay;
    BattleEntry entry{};
};

// The editor of the arena's defence team.
struct BattlePosition {
    static constexpr std::string_view kPage = "battlePosition";
    static constexpr PageKind kKind = PageKind::Overlay;
    // Edits the party for this battle instead, without the sweep and the test of its cost.
    std::optional<BattleEntry> entry{};
};

// The same without any sign of evolution.
struct BattlePositionArena {
    static constexpr std::string_view kPage = "battlePositionArena";
    static constexpr PageKind kKind = PageKind::Overlay;
    bool fromRaidList = false;
};

struct WorldBossEntry {
    int w_idx = 1;
    int bossTimer = 0;  // Seconds until the boss leaves.
};

struct RuinsEntry {
    int n_idx = 1;
    int n_needAp = 0;
    std::vector<int> itemCheck{};  // The items that the ruin gives.
};

// The nine-slot editor.
struct WorldBossPosition {
    static constexpr std::string_view kPage = "worldBossPosition";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::variant<WorldBossEntry, RuinsEntry> entry{};
};

using PositionUpgrade = PlainRoute<"positionUpgrade", PageKind::Overlay>;
using Arena = PlainRoute<"arena", PageKind::Hub>;

// Another player's heroes.
struct ArenaInventory {
    static constexpr std::string_view kPage = "arenaInventory";
    static constexpr PageKind kKind = PageKind::Overlay;
    static constexpr Surroundings kSurroundings{.topBar = false};
    std::optional<Id> idx{};  // Without it, `user_id` names the player.
    std::string user_id{};
    std::string name{};
    bool bfriends = false;
    std::string guildType{};  // "master" or "normal": the guild hall that it closes back to.
};

}  // namespace brimhold::route
