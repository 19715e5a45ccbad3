/*
 * Ties the two battle pages to their routes, and starts either battle through startBattle with the
 * constants below.
 */
#include "proto/pages.h"

#include <algorithm>

#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "proto/scenes/golem_battle_page.h"
#include "proto/scenes/stage_battle_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::proto {
namespace {

constexpr StageStart kStage{.chapter = 19, .stage = 5};
constexpr int kGolemRuin = 6;

}  // namespace

void registerPages(PageTable& table) {
    table.add<StageBattlePage>(route::NormalBattleRenew{});
    table.add<GolemBattlePage>(route::GolemBattleRenew{});
}

void openNormalBattleRenew(Game& game, Scope& scope) {
    // The chapter goes into both the start request and the route, so both must come from kStage.
    startBattle(game, scope, kStage, {.page = route::NormalBattleRenew{kStage.chapter}});
}

void openGolemBattleRenew(Game& game, Scope& scope) {
    RuinsStart ruins{.n_idx = kGolemRuin};
    // The copy does not check for room, so the request's party must hold at least as many entries
    // as the stored one.
    std::ranges::copy(game.data.formations.raidParty(), ruins.party.begin());
    startBattle(game, scope, ruins, {.page = route::GolemBattleRenew{}});
}

}  // namespace brimhold::proto
