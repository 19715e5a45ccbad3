/*
 * Ties each battle route to the page that shows it, so that navigation can open a battle or a
 * loading page by its route alone.
 */
#include "battle/pages.h"

#include "battle/arena/arena_battle_page.h"
#include "battle/loading/loading_pages.h"
#include "battle/raid/raid_battle_page.h"
#include "battle/ruins/ruins_battle_page.h"
#include "battle/stage/stage_battle_page.h"
#include "battle/stage/tower_battle_page.h"
#include "battle/world_boss/world_boss_battle_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::battle {

void registerPages(PageTable& table) {
    table.add<StageBattlePage>(route::NormalBattle{});
    table.add<RaidBattlePage>(route::BattleRaid{});
    table.add<RuinsBattlePage>(route::SingleRaidBattle{});
    table.add<WorldBossBattlePage>(route::WorldBossBattle{});
    table.add<TowerBattlePage>(route::HeroTopBattle{});
    table.add<ArenaBattlePage>(route::ArenaBattle{});
    // One page class serves two routes here, so a change to ArenaBattlePage affects both. The two
    // loading routes below lead to different classes.
    table.add<ArenaBattlePage>(route::CtfDuelBattle{});
    table.add<BattleLoadingPage>(route::MovepageScene{});
    table.add<PlainLoadingPage>(route::MovepageScene2{});
}

}  // namespace brimhold::battle
