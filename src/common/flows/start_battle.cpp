#include "common/flows/start_battle.h"

#include "core/fields.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/net.h"

namespace brimhold {
namespace {

constexpr Millis kBattleFade = 200;
constexpr Millis kArenaFade = 100;
constexpr const char* kArenaStartUrl = "/game/arena/battle_new";

void keepStartRecord(Game& game, const BattleStart& reply) {
    game.data.player.store(reply.personal);
    game.data.battle.battleSetting(reply.record);
}

// Unless the race is `open`, it is over, and `prev_rank` is the player's last rank, or 0.
struct RaceStart : BattleStart {
    struct Reward {
        std::int64_t gold = 0;
        std::int64_t f_point = 0;
        BRIMHOLD_FIELDS(gold, f_point)
    };

    bool open = false;
    int prev_rank = 0;
    std::optional<int> mailCount;
    Reward reward;

    bool isOver() const { return !open; }

    void fields(Fields& f) {
        BattleStart::fields(f);
        BRIMHOLD_EACH_FIELD(f, open, prev_rank, mailCount, reward)
    }
};

struct StartRequest {
    std::string url;
    Form data;
    std::function<Route(const BattleStart& reply)> battle;
    Millis fadeTime = kBattleFade;
};

void send(Game& game, Scope& scope, const StartRequest& request, const StartOptions& options) {
    const auto store = [&game](const BattleStart& reply) { keepStartRecord(game, reply); };
    const auto open = [&game, request, page = options.page](const BattleStart& reply) {
        game.navigation.movePage(page.value_or(request.battle(reply)), fade(request.fadeTime));
    };
    game.net.send<BattleStart>(scope,
                               {.url = request.url,
                                .data = request.data,
                                .brings = {&BattleStart::hasEnemy, &BattleStart::personal},
                                .store = store},
                               {open, {.wayOn = options.wayOn}});
}

std::function<Route(const BattleStart&)> stageBattle(int chapter, int stage,
                                                     const StartOptions& options) {
    return [chapter, stage, loading = options.loading](const BattleStart& reply) {
        return route::NormalBattle{chapter, stage, reply.r_ruby, loading};
    };
}

}  // namespace

Form withParty(const Game& game, Form form) {
    const Party party = game.data.formations.party();
    return form.add("unitArr", toJson(party.heroes)).add("pet", party.pet);
}

void startBattle(Game& game, Scope& scope, const StageStart& start, const StartOptions& options) {
    send(game, scope,
         {.url = "/game/battle/dungeonSet_new",
          .data = withParty(game, {{"c", start.chapter}, {"s", start.stage}}),
          .battle = stageBattle(start.chapter, start.stage, options)},
         options);
}

void startBattle(Game& game, Scope& scope, const KeptPartyStart& start,
                 const StartOptions& options) {
    send(game, scope,
         {.url = "/game/battle/goBattleNew",
          .data = {{"c", start.chapter}, {"s", start.stage}},
          .battle = stageBattle(start.chapter, start.stage, options)},
         options);
}

void startBattle(Game& game, Scope& scope, const TowerStart& start, const StartOptions& options) {
    const route::HeroTopBattle battle{start.towerFloor, start.towerFinal, start.towerAp,
                                      options.loading};
    send(game, scope,
         {.url = "/game/dungeon/topBattle_new",
          .data = withParty(game, {{"floor", start.towerFloor}}),
          .battle = [battle](const BattleStart&) { return battle; }},
         options);
}

void startBattle(Game& game, Scope& scope, const RaidStart& start, const StartOptions& options) {
    const route::BattleRaid battle{start.place, start.dunNum, options.loading};
    send(game, scope,
         {.url = "/game/raid/raidBattle_new",
          .data = withParty(game, {{"idx", start.r_uid}, {"bomb", int{start.bomb}}}),
          .battle = [battle](const BattleStart&) { return battle; }},
         options);
}

void startBattle(Game& game, Scope& scope, const RuinsStart& start, const StartOptions& options) {
    const route::SingleRaidBattle battle{start.n_idx, start.n_needAp, start.itemCheck, start.party,
                                         options.loading};
    // The nine have no pet of their own, and take that of the party of four.
    send(game, scope,
         {.url = "/game/nineDungeon/nineMonsterRaid",
          .data = {{"idx", start.n_idx},
                   {"unitArr", toJson(start.party)},
                   {"pet", game.data.formations.party().pet}},
          .battle = [battle](const BattleStart&) { return battle; }},
         options);
}

void startBattle(Game& game, Scope& scope, const ArenaStart& start, const StartOptions& options) {
    const route::ArenaBattle battle{.my_rank = start.myrank,
                                    .remainEndTimer = start.remainEndTimer};
    send(game, scope,
         {.url = kArenaStartUrl,
          .battle = [battle](const BattleStart&) { return battle; },
          .fadeTime = kArenaFade},
         options);
}

void startBattle(Game& game, Scope& scope, const route::CtfDuelBattle& duel) {
    send(game, scope,
         {.url = kArenaStartUrl,
          .battle = [duel](const BattleStart&) { return duel; },
          .fadeTime = kArenaFade},
         {});
}

void startBattle(Game& game, Scope& scope, const PracticeStart& start,
                 const StartOptions& options) {
    const route::ArenaBattle battle{
        .simul = true, .other_name = start.other_name, .bfriends = start.bfriends};
    send(game, scope,
         {.url = "/game/arena/simulBattle",
          .data = {{"userindex", start.userindex}},
          .battle = [battle](const BattleStart&) { return battle; },
          .fadeTime = kArenaFade},
         options);
}

void startBattle(Game& game, Scope& scope, const WorldBossStart& start,
                 const StartOptions& options) {
    const auto store = [&game](const RaceStart& reply) {
        if (reply.open) {
            keepStartRecord(game, reply);
        } else if (reply.prev_rank != 0 && reply.mailCount) {
            game.data.player.personalSet([&](Personal& p) { p.mailCount = *reply.mailCount; });
        }
    };
    const auto open = [&game, start, loading = options.loading](const RaceStart& reply) {
        if (reply.open) {
            game.navigation.movePage(
                route::WorldBossBattle{.w_idx = start.w_idx,
                                       .bossTimer = start.bossTimer,
                                       .rewardGold = reply.reward.gold,
                                       .rewardFriendPoints = reply.reward.f_point,
                                       .loading = loading},
                fade(kBattleFade));
        } else if (start.onClosed) {
            start.onClosed(reply.prev_rank);
        }
    };
    game.net.send<RaceStart>(
        scope,
        {.url = "/game/raid/worldBossRaid_new",
         .data = {{"idx", start.w_idx}, {"unitArr", toJson(start.party)}},
         .brings = {&RaceStart::isOver, &RaceStart::hasEnemy, &RaceStart::personal},
         .store = store},
        {open, {.wayOn = options.wayOn}});
}

}  // namespace brimhold
