/*
 * Pairs conquest routes with the page classes that are shown for them. Everything is entered into
 * the caller's table in one call, which has to come before any of these routes can be opened
 * through that table.
 */
#include "conquest/pages.h"

#include "conquest/map/war_map_page.h"
#include "conquest/reports/history_page.h"
#include "conquest/reports/ranking_page.h"
#include "conquest/siege/siege_battle_page.h"
#include "conquest/siege/siege_formation_page.h"
#include "conquest/siege/siege_loading_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::conquest {

void registerPages(PageTable& table) {
    table.add<WarMapPage>(route::CtfBattle{});
    table.add<SiegeFormationPage>(route::GuildBattlePosition{});
    table.add<SiegeBattlePage>(route::CtfMonsterBattle{});
    table.add<SiegeLoadingPage>(route::CtfBattleSwitch{});
    table.add<RankingPage>(route::GuildRanking{});
    table.add<HistoryPage>(route::GuildWarInfo{});
}

}  // namespace brimhold::conquest
