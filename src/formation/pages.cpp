#include "formation/pages.h"

#include "formation/arena/arena_page.h"
#include "formation/arena/player_heroes_page.h"
#include "formation/four_slot_page.h"
#include "formation/nine_slot_page.h"
#include "formation/upgrade/upgrade_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::formation {
namespace {

constexpr int kSamplePlayer = 9001;

}  // namespace

void registerPages(PageTable& table) {
    table.add<FourSlotPage>(
        route::BattlePositionCommon{route::StageEntry{.chapter = 1, .stage = 1, .costAp = 1}});
    table.add<FourSlotPage>(route::BattlePosition{});
    table.add<FourSlotPage>(route::BattlePositionArena{});
    table.add<NineSlotPage>(route::WorldBossPosition{route::RuinsEntry{.n_idx = 1, .n_needAp = 5}});
    table.add<UpgradePage>(route::PositionUpgrade{});
    table.add<ArenaPage>(route::Arena{});
    table.add<PlayerHeroesPage>(route::ArenaInventory{.idx = kSamplePlayer});
}

}  // namespace brimhold::formation
