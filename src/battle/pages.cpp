#include "battle/pages.h"

#include "battle/arena/arena_battle_page.h"
#include "battle/loading/loading_pages.h"
#include "battle/raid/raid_battle_page.h"
#include "battle/ruins/ruins_battle_page.h"
#include "battle/sample_party.h"
#include "battle/stage/stage_battle_page.h"
#include "battle/stage/tower_battle_page.h"
#include "battle/world_boss/world_boss_battle_page.h"
#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "shell/time/server_clock.h"

namespace brimhold::battle {
namespace {

constexpr TowerStart kSampleFloor{.towerFloor = 43, .towerFinal = 60, .towerAp = 7};
constexpr int kSampleRuins = 3;
constexpr int kSampleRuinsAp = 14;
constexpr int kSampleBossSeconds = 3600;
constexpr int kSampleRank = 14;
constexpr int kSampleSeasonLeft = 3600;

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

// With bombs, against the first boss of the raid list.
void startSampleRaid(Game& game) {
    api::raidList(game, game.engine.pages.page()->scope(), [&game](const RaidListReply& reply) {
        const RaidStart raid{.r_uid = reply.list.empty() ? 0 : reply.list.front().r_uid,
                             .bomb = true,
                             .chapter = frontStage(game).chapter};
        startThroughLoadingPage(game, {raid});
    });
}

void startSampleRuins(Game& game) {
    const RuinsStart ruins{
        .n_idx = kSampleRuins, .n_needAp = kSampleRuinsAp, .party = ensureSampleNine(game)};
    startThroughLoadingPage(game, {ruins});
}

void startSampleWorldBoss(Game& game) {
    startBattle(game, game.engine.pages.page()->scope(),
                WorldBossStart{.bossTimer = kSampleBossSeconds, .party = ensureSampleNine(game)});
}

void startArenaBattle(Game& game) {
    const ArenaStart start{kSampleRank, game.serverClock.t() + kSampleSeasonLeft};
    game.navigation.movePage(route::MovepageScene{start}, fade(200));
}

void startSampleDuel(Game& game) {
    const route::CtfDuelBattle duel{
        {.my_rank = kSampleRank, .remainEndTimer = game.serverClock.t() + kSampleSeasonLeft}};
    startBattle(game, game.engine.pages.page()->scope(), duel);
}

}  // namespace

void registerPages(PageTable& table) {
    const auto startStage = [](Game& game) { startThroughLoadingPage(game, {frontStage(game)}); };
    table.add<StageBattlePage>(route::NormalBattle{}, startStage);
    table.add<RaidBattlePage>(route::BattleRaid{}, startSampleRaid);
    table.add<RuinsBattlePage>(route::SingleRaidBattle{}, startSampleRuins);
    table.add<WorldBossBattlePage>(route::WorldBossBattle{}, startSampleWorldBoss);
    table.add<TowerBattlePage>(route::HeroTopBattle{},
                               [](Game& game) { startThroughLoadingPage(game, {kSampleFloor}); });
    table.add<ArenaBattlePage>(route::ArenaBattle{}, startArenaBattle);
    table.add<ArenaBattlePage>(route::CtfDuelBattle{}, startSampleDuel);
    table.add<BattleLoadingPage>(route::MovepageScene{}, startStage);
    table.add<PlainLoadingPage>(route::MovepageScene2{});
}

}  // namespace brimhold::battle
