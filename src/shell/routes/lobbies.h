// Routes to the world map, the chapter page and the lobbies of the other battle modes.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/player/raid_boss.h"
#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"
#include "shell/routes/shared.h"

namespace brimhold::route {

struct Map {
    static constexpr std::string_view kPage = "map";
    static constexpr PageKind kKind = PageKind::Hub;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = Bgm::Dungeon};
};

struct MapDesert {
    static constexpr std::string_view kPage = "map_desert";
    static constexpr PageKind kKind = PageKind::Hub;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = Bgm::Dungeon};
};

struct MapLorvan {
    static constexpr std::string_view kPage = "map_lorvan";
    static constexpr PageKind kKind = PageKind::Hub;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = Bgm::Dungeon};
};

struct ChapterNews {
    std::optional<bool> win{};           // How the stage battle just left ended.
    std::optional<RaidBoss> raidBoss{};  // A raid boss that a battle or a sweep woke.
    std::string img{};                   // The boss that the chapter clear popup shows.
    std::optional<MaterialSource> matInfo{};
    std::optional<RaidResult> raidResult{};  // Reopens the raid list.
};

// The chapter page.
struct Dungeon {
    static constexpr std::string_view kPage = "dungeon";
    static constexpr PageKind kKind = PageKind::Hub;
    static constexpr Surroundings kSurroundings{.music = Bgm::Dungeon};
    int idx = 1;  // The chapter.
    ChapterNews news{};
};

struct RaidList {
    static constexpr std::string_view kPage = "raidList";
    static constexpr PageKind kKind = PageKind::Overlay;
    RaidOrigin origin = RaidOrigin::Home;
    int dunNum = 0;
    int chapter = 0;
    std::optional<RaidResult> news{};  // How the raid battle just left ended.
};

struct TowerNews {
    int nextFloor = 0;  // A sweep has led to this floor.
};

struct HeroTower {
    static constexpr std::string_view kPage = "heroTower";
    static constexpr PageKind kKind = PageKind::Hub;
    TowerNews news{};
};

using SingleRaid = PlainRoute<"singleRaid", PageKind::Hub>;  // The guardian ruins.

struct WorldBoss {
    static constexpr std::string_view kPage = "worldBoss";
    static constexpr PageKind kKind = PageKind::Hub;
    int w_idx = 1;
    std::optional<LoadingPick> loading{};
};

}  // namespace brimhold::route
