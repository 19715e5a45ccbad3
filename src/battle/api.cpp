#include "battle/api.h"

#include "common/flows/battle_gains.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::battle {
namespace {

Form partyForm(const Game& game) {
    const Party party = game.data.formations.party();
    return {{"unitArr", toJson(party.heroes)}, {"pet", party.pet}};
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
    for (const char* key : {"unit", "item", "pet", "personal"}) {
        whole.set(key, f.find(key));
    }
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
        scope, {.url = "/game/battle/getData_new", .data = partyForm(game), .store = store},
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
        scope, {.url = "/game/dungeon/topEnd_new", .data = partyForm(game), .store = store},
        std::move(handler));
}

void api::topEndFail(Game& game, Scope& scope, const std::function<void()>& then) {
    game.net.send<Granted>(
        scope, {.url = "/game/dungeon/topEnd_fail"},
        {then, {.wayOn = then, .onRefused = [then](const std::string&) { then(); }}});
}

void api::conquer(Game& game, Scope& scope, Handler<Json> handler) {
    game.net.send<Json>(scope, {.url = "/game/conquer"}, std::move(handler));
}

}  // namespace brimhold::battle
