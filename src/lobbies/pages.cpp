#include "lobbies/pages.h"

#include "lobbies/chapter/chapter_page.h"
#include "lobbies/world_map/map_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::lobbies {

void registerPages(PageTable& table) {
    table.add<MapPage>(route::Map{});
    table.add<MapPage>(route::MapDesert{});
    table.add<MapPage>(route::MapLorvan{});
    table.add<ChapterPage>(route::Dungeon{.idx = 1});
}

}  // namespace brimhold::lobbies
