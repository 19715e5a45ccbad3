/*
 * Registers starts for two battle pages that are opened by functions of their own. Each start
 * first makes sure of the party, of four for the stage battle and of nine for the golem, and then
 * opens the battle in the scope of the current page.
 */
#include "engine/engine.h"
#include "proto/pages.h"
#include "proto/scenes/golem_battle_page.h"
#include "proto/scenes/stage_battle_page.h"
#include "shell/game.h"
#include "tools/drive/samples/sample_party.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold::drive {

void addPrototypeStarts(SampleStarts& starts) {
    starts[route::NormalBattleRenew::kPage] = [](Game& game) {
        ensureSampleParty(game);
        proto::openNormalBattleRenew(game, game.engine.pages.page()->scope());
    };
    starts[route::GolemBattleRenew::kPage] = [](Game& game) {
        ensureSampleNine(game);
        proto::openGolemBattleRenew(game, game.engine.pages.page()->scope());
    };
}

}  // namespace brimhold::drive
