#include "battle/pages.h"

#include "battle/loading/loading_pages.h"
#include "battle/sample_party.h"
#include "battle/stage/stage_battle_page.h"
#include "battle/stage/tower_battle_page.h"
#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"

namespace brimhold::battle {
namespace {

constexpr TowerStart kSampleFloor{.towerFloor = 43, .towerFinal = 60, .towerAp = 7};

// The stage that the player has come to.
StageStart frontStage(const Game& game) {
    const int chapter = std::max(1, static_cast<int>(game.data.progress.openChapters().size()));
    return {chapter, std::min(kStagesInChapter, game.data.progress.stagesCleared(chapter) + 1)};
}

// A battle needs its start record, which the loading page fetches.
void startThroughLoadingPage(Game& game, const route::MovepageScene& start) {
    ensureSampleParty(game);
    game.navigation.movePage(start, fade(200));
}

}  // namespace

void registerPages(PageTable& table) {
    const auto startStage = [](Game& game) { startThroughLoadingPage(game, {frontStage(game)}); };
    table.add<StageBattlePage>(route::NormalBattle{}, startStage);
    table.add<TowerBattlePage>(route::HeroTopBattle{},
                               [](Game& game) { startThroughLoadingPage(game, {kSampleFloor}); });
    table.add<BattleLoadingPage>(route::MovepageScene{}, startStage);
    table.add<PlainLoadingPage>(route::MovepageScene2{});
}

}  // namespace brimhold::battle
