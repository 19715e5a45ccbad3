// Routes to the battles and their loading pages.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/numbers.h"
#include "shell/routes/page_kind.h"
#include "shell/routes/shared.h"

namespace brimhold::route {

// The page's name and kind belong to the type, the other fields to one visit. A route made without
// values leads to stage 0, whereas MovepageScene::Stage starts from stage 1.
struct NormalBattle {
    static constexpr std::string_view kPage = "normalBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    int chapter = 1;
    int stage = 0;   // 0 is the tutorial's battle.
    int r_ruby = 0;  // The price of a revival.
    // Has the type that LoadingOptions::pick takes, so a panel opened with it shows the hero and
    // tip of an earlier one. Left empty, it leaves the panel to draw at random.
    std::optional<LoadingPick> loading{};
};

struct HeroTopBattle {
    static constexpr std::string_view kPage = "heroTopBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    int towerFloor = 1;
    int towerFinal = 1;
    int towerAp = 0;
    std::optional<LoadingPick> loading{};
};

struct BattleRaid {
    static constexpr std::string_view kPage = "battleRaid";
    static constexpr PageKind kKind = PageKind::Battle;
    // Routes without this member, such as NormalBattle, state no surroundings of their own.
    static constexpr Surroundings kSurroundings = inBattle(Bgm::Boss);
    RaidOrigin place = RaidOrigin::Home;
    int dunNum = 0;
    std::optional<LoadingPick> loading{};
};

struct SingleRaidBattle {
    static constexpr std::string_view kPage = "singleRaidBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    int n_idx = 1;
    int n_needAp = 0;
    std::vector<int> itemCheck{};
    NineSlots party{};
    std::optional<LoadingPick> loading{};
};

struct WorldBossBattle {
    static constexpr std::string_view kPage = "worldBossBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    int w_idx = 1;
    // A length of time, unlike ArenaBattle::remainEndTimer, which is a moment on the server's
    // clock.
    int bossTimer = 0;  // Seconds until the boss leaves.
    std::int64_t rewardGold = 0;
    std::int64_t rewardFriendPoints = 0;
    std::optional<LoadingPick> loading{};
};

struct ArenaBattle {
    static constexpr std::string_view kPage = "arenaBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    int my_rank = 0;
    std::int64_t remainEndTimer = 0;  // The server second at which the season ends.
    bool simul = false;               // A practice battle.
    std::string other_name{};
    bool bfriends = false;
};

// Wraps a whole ArenaBattle, so the duel carries the same data under a page name, music and back
// key reach of its own.
struct CtfDuelBattle {
    static constexpr std::string_view kPage = "ctfDuelBattle";
    static constexpr PageKind kKind = PageKind::Battle;
    static constexpr Surroundings kSurroundings = inBattle(Bgm::NormalBattle, BackKeyReach::Pages);
    ArenaBattle battle{};
};

// Shows the loading panel while it starts the next battle or reloads a lobby.
struct MovepageScene {
    static constexpr std::string_view kPage = "movepageScene";
    static constexpr PageKind kKind = PageKind::Passage;
    struct Stage {
        int chapter = 1;
        int stage = 1;
    };
    // The same fields as HeroTopBattle, without the loading pick.
    struct Tower {
        int towerFloor = 1;
        int towerFinal = 1;
        int towerAp = 0;
    };
    struct Raid {
        Id r_uid = 0;
        bool bomb = false;
        RaidOrigin place = RaidOrigin::Home;
        int dunNum = 0;
        int chapter = 0;
    };
    // Has no fields, because choosing this alternative already says where to go.
    struct ArenaLobby {};
    struct WorldBossLobby {
        int w_idx = 1;
    };
    // The same fields as SingleRaidBattle, without the loading pick.
    struct Ruins {
        int n_idx = 1;
        int n_needAp = 0;
        std::vector<int> itemCheck{};
        NineSlots party{};
    };
    struct Duel {
        int myrank = 0;
        std::int64_t remainEndTimer = 0;
    };
    struct ConquestMap {
        int x = 0;
        int y = 0;
    };

    // Holds one destination at a time. A route made without one goes to the arena's lobby, because
    // ArenaLobby stands first; another alternative placed before it would change that default.
    std::variant<ArenaLobby, Stage, Tower, Raid, WorldBossLobby, Ruins, Duel, ConquestMap> target{};
};

// Shows the loading panel on the way to the place where a material is found.
struct MovepageScene2 {
    static constexpr std::string_view kPage = "movepageScene2";
    static constexpr PageKind kKind = PageKind::Passage;
    enum class Target { Chapter, HeroTower, Ruins };

    // Nothing here ties this to matInfo, so whoever makes the route must set both to match.
    Target target = Target::Chapter;
    MaterialSource matInfo{};
};

}  // namespace brimhold::route
