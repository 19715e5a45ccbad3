#include "proto/pages.h"

#include "proto/routes.h"
#include "proto/scenes/golem_battle_page.h"
#include "proto/scenes/stage_battle_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::proto {

void registerPages(PageTable& table) {
    table.add<StageBattlePage>(route::NormalBattleRenew{});
    table.add<GolemBattlePage>(route::GolemBattleRenew{});
}

}  // namespace brimhold::proto
