#include "conquest/pages.h"

#include "conquest/map/war_map_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::conquest {

void registerPages(PageTable& table) {
    table.add<WarMapPage>(route::CtfBattle{});
}

}  // namespace brimhold::conquest
