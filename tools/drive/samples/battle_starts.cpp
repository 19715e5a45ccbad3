// A battle cannot be opened without its start record, so these ask the server for one.
#include "common/flows/raid_list.h"
#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/time/server_clock.h"
#include "tools/drive/samples/sample_party.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold::drive {
namespace {

constexpr TowerStart kSampleFloor{.towerFloor = 38, .towerFinal = 60, .towerAp = 6};
constexpr int kSampleRuins = 3;
constexpr int kSampleRuinsAp = 14;
constexpr int kSampleBossSeconds = 3600;
constexpr int kSampleRank = 14;
constexpr int kSampleSeasonLeft = 3600;

// The stage that the player has come to.
StageStart frontStage(const Game& game) {
    // A player without an open chapter gets chapter 1. The stage is the one after the last
    // cleared, but never past the end of the chapter: three open chapters with four stages cleared
    // in the third give {3, 5}, and a finished chapter gives its last stage again.
    const int chapter = std::max(1, static_cast<int>(game.data.progress.openChapters().size()));
    return {chapter, std::min(kStagesInChapter, game.data.progress.stagesCleared(chapter) + 1)};
}

// A battle needs its start record, which the loading page fetches.
void startThroughLoadingPage(Game& game, const route::MovepageScene& start) {
    // The stage, floor and raid starts set no party here, so the party of four is filled before
    // the page moves.
    ensureSampleParty(game);
    game.navigation.movePage(start, fade(200));
}

void startSampleStage(Game& game) {
    startThroughLoadingPage(game, {frontStage(game)});
}

void startSampleFloor(Game& game) {
    startThroughLoadingPage(game, {kSampleFloor});
}

// With bombs, against the first boss of the raid list.
void startSampleRaid(Game& game) {
    // Nothing opens until the list arrives. An empty list still leads to the loading page, with 0
    // as r_uid. The chapter is worked out when the reply comes, not when the request is sent.
    requestRaidList(game, game.engine.pages.page()->scope(), [&game](const RaidListReply& reply) {
        const RaidStart raid{.r_uid = reply.list.empty() ? 0 : reply.list.front().r_uid,
                             .bomb = true,
                             .chapter = frontStage(game).chapter};
        startThroughLoadingPage(game, {raid});
    });
}

// The nine travel in the start itself; asking for them fills the party of four as well.
void startSampleRuins(Game& game) {
    const RuinsStart ruins{
        .n_idx = kSampleRuins, .n_needAp = kSampleRuinsAp, .party = ensureSampleNine(game)};
    startThroughLoadingPage(game, {ruins});
}

// Goes through startBattle() and not through the loading page, so the party is made ready here.
void startSampleWorldBoss(Game& game) {
    startBattle(game, game.engine.pages.page()->scope(),
                WorldBossStart{.bossTimer = kSampleBossSeconds, .party = ensureSampleNine(game)});
}

void startSampleArenaBattle(Game& game) {
    // The second value is a moment on the server's clock, not a length: at a time of 1,000 it is
    // 4,600. The duel below counts its end in the same way.
    const ArenaStart start{kSampleRank, game.serverClock.t() + kSampleSeasonLeft};
    game.navigation.movePage(route::MovepageScene{start}, fade(200));
}

void startSampleDuel(Game& game) {
    const route::CtfDuelBattle duel{
        {.my_rank = kSampleRank, .remainEndTimer = game.serverClock.t() + kSampleSeasonLeft}};
    startBattle(game, game.engine.pages.page()->scope(), duel);
}

}  // namespace

// The loading page has no start of its own: its name leads to the same sample stage as the normal
// battle. The map keeps its keys as views, so the page names have to outlive it.
void addBattleStarts(SampleStarts& starts) {
    starts[route::NormalBattle::kPage] = startSampleStage;
    starts[route::MovepageScene::kPage] = startSampleStage;
    starts[route::HeroTopBattle::kPage] = startSampleFloor;
    starts[route::BattleRaid::kPage] = startSampleRaid;
    starts[route::SingleRaidBattle::kPage] = startSampleRuins;
    starts[route::WorldBossBattle::kPage] = startSampleWorldBoss;
    starts[route::ArenaBattle::kPage] = startSampleArenaBattle;
    starts[route::CtfDuelBattle::kPage] = startSampleDuel;
}

}  // namespace brimhold::drive
