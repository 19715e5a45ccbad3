#include "battle/api.h"

#include "common/flows/battle_gains.h"
#include "common/flows/party_form.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::battle {
namespace {

Json grantsOf(Fields& f) {
    Json grants;
    for (const char* key : {"unit", "item", "pet", "personal"}) {
        grants.set(key, f.find(key));
    }
    return grants;
}

void storeWin(Game& game, const WinReply& reply, std::string_view place) {
    storeBattleGains(game, reply.whole, place);
    game.data.player.replace(reply.whole["personal"]);
}

}  // namespace

void WinReply::fields(Fields& f) {
    gains.fields(f);
    f("setting", setting);
    if (const Json& boss = f.find("raidBoss"); boss.isObject()) {
        raidBoss = boss;
    }
    whole = grantsOf(f);
}

void RuinsReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, exp1, exp2, gold1, gold2, reward)
    gains.fields(f);
    whole = grantsOf(f);
}

void api::raidEnd(Game& game, Scope& scope, std::int64_t dmg, Id idx, Handler<Json> handler) {
    const auto store = [&game](const Json& reply) {
        game.data.player.personalSet(reply["personal"]);
    };
    game.net.send<Json>(
        scope, {.url = "/game/raid/raidEnd", .data = {{"dmg", dmg}, {"idx", idx}}, .store = store},
        std::move(handler));
}

void api::nineMonsterReward(Game& game, Scope& scope, int n_idx, const route::NineSlots& party,
                            Handler<RuinsReply> handler) {
    const auto store = [&game](const RuinsReply& reply) {
        storeBattleGains(game, reply.whole, "golem");
        game.data.player.personalSet(reply.whole["personal"]);
    };
    game.net.send<RuinsReply>(scope,
                              {.url = "/game/nineDungeon/nineMonsterReward",
                               .data = {{"idx", n_idx},
                                        {"unitArr", toJson(party)},
                                        {"pet", game.data.formations.party().pet}},
                               .store = store},
                              std::move(handler));
}

void api::nineMonsterFail(Game& game, Scope& scope, int n_idx) {
    game.net.send<Granted>(scope,
                           {.url = "/game/nineDungeon/nineMonster_fail", .data = {{"idx", n_idx}}},
                           {[] {}, {.onRefused = [](const std::string&) {}}});
}

void api::worldBossEnd(Game& game, Scope& scope, std::int64_t score, int w_idx,
                       Handler<WorldBossReply> handler) {
    const auto store = [&game](const WorldBossReply& reply) {
        if (reply.open) {
            game.data.player.replace(reply.personal);
        } else if (reply.prev_rank != 0 && reply.mailCount) {
            game.data.player.personalSet(Json::object({{"mailCount", *reply.mailCount}}));
        }
    };
    game.net.send<WorldBossReply>(scope,
                                  {.url = "/game/raid/worldBossEnd",
                                   .data = {{"score", score}, {"w_idx", w_idx}},
                                   .store = store},
                                  std::move(handler));
}

void api::getData(Game& game, Scope& scope, Handler<WinReply> handler) {
    const auto store = [&game](const WinReply& reply) {
        storeWin(game, reply, "normal");
        if (reply.setting) {
            game.data.progress.setOpenChapters(reply.setting->open_chapter);
            game.data.progress.setMyDungeon(reply.setting->myDungeon);
        }
    };
    game.net.send<WinReply>(
        scope, {.url = "/game/battle/getData_new", .data = withParty(game), .store = store},
        std::move(handler));
}

void api::getDataFail(Game& game, Scope& scope) {
    game.net.send<Granted>(scope, {.url = "/game/battle/getData_fail"},
                           {[] {}, {.onRefused = [](const std::string&) {}}});
}

void api::revival(Game& game, Scope& scope, Handler<> handler) {
    const auto store = [&game](const Json& reply) { game.data.player.replace(reply["personal"]); };
    game.net.send<Json>(scope, {.url = "/game/dungeon/revival", .store = store},
                        {[action = handler.action] { action({}); }, handler.setbacks});
}

void api::topEnd(Game& game, Scope& scope, Handler<WinReply> handler) {
    const auto store = [&game](const WinReply& reply) { storeWin(game, reply, "herotower"); };
    game.net.send<WinReply>(
        scope, {.url = "/game/dungeon/topEnd_new", .data = withParty(game), .store = store},
        std::move(handler));
}

void api::topEndFail(Game& game, Scope& scope, const std::function<void()>& then) {
    game.net.send<Granted>(
        scope, {.url = "/game/dungeon/topEnd_fail"},
        {then, {.wayOn = then, .onRefused = [then](const std::string&) { then(); }}});
}

}  // namespace brimhold::battle
