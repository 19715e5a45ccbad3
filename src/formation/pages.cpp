/*
 * Enters the formation pages in the page table, each with a sample route. ArenaEditor is no page
 * itself: its make() looks at the route and returns one of two.
 */
#include "formation/pages.h"

#include "formation/arena/arena_page.h"
#include "formation/arena/player_heroes_page.h"
#include "formation/battle_party_page.h"
#include "formation/defence_page.h"
#include "formation/nine_slot_page.h"
#include "formation/upgrade/upgrade_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::formation {
namespace {

constexpr int kSamplePlayer = 9001;

// The arena's editor can also be opened before a battle, though no screen does.
struct ArenaEditor {
    // With an entry, a battle is ahead and its page receives that entry; without one, the whole
    // route goes to the defence page.
    static std::unique_ptr<Page> make(Game& game, const route::BattlePosition& route) {
        if (route.entry) {
            return std::make_unique<BattlePartyPage>(game, *route.entry, false);
        }
        return std::make_unique<DefencePage>(game, route);
    }
};

}  // namespace

void registerPages(PageTable& table) {
    table.add<BattlePartyPage>(
        route::BattlePositionCommon{route::StageEntry{.chapter = 1, .stage = 1, .costAp = 1}});
    table.add<ArenaEditor>(route::BattlePosition{});
    table.add<DefencePage>(route::BattlePositionArena{});
    // Any n_needAp but 0 gives this sample a price on its start button.
    table.add<NineSlotPage>(route::WorldBossPosition{route::RuinsEntry{.n_idx = 1, .n_needAp = 5}});
    table.add<UpgradePage>(route::PositionUpgrade{});
    table.add<ArenaPage>(route::Arena{});
    table.add<PlayerHeroesPage>(route::ArenaInventory{.idx = kSamplePlayer});
}

}  // namespace brimhold::formation
