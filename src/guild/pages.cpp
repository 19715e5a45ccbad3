/*
 * Ties each guild route to its page: joining to the finder, the other two to the halls.
 */
#include "guild/pages.h"

#include "guild/finder/finder_page.h"
#include "guild/hall/masters_hall_page.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/guild.h"

namespace brimhold::guild {

void registerPages(PageTable& table) {
    table.add<FinderPage>(route::GuildJoin{});
    table.add<MastersHallPage>(route::GuildMaster{});
    table.add<HallPage>(route::GuildNormal{});
}

}  // namespace brimhold::guild
