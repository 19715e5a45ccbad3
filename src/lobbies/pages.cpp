/*
 * Ties each lobby route to the page class that shows it.
 */
#include "lobbies/pages.h"

#include "lobbies/chapter/chapter_page.h"
#include "lobbies/raid/raid_list_page.h"
#include "lobbies/ruins/ruins_page.h"
#include "lobbies/tower/tower_page.h"
#include "lobbies/world_boss/world_boss_page.h"
#include "lobbies/world_map/map_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::lobbies {

void registerPages(PageTable& table) {
    // One class serves three routes. Each region needs an entry of its own here, since goToRegion
    // moves to these routes by type; a new region must be added in both places.
    table.add<MapPage>(route::Map{});
    table.add<MapPage>(route::MapDesert{});
    table.add<MapPage>(route::MapLorvan{});
    table.add<ChapterPage>(route::Dungeon{.idx = 1});
    table.add<RaidListPage>(route::RaidList{});
    table.add<TowerPage>(route::HeroTower{});
    table.add<RuinsPage>(route::SingleRaid{});
    table.add<WorldBossPage>(route::WorldBoss{.w_idx = 1});
}

}  // namespace brimhold::lobbies
