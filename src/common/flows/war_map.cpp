#include "common/flows/war_map.h"

#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/net.h"

namespace brimhold {

void requestWarEntry(Game& game, Scope& scope, Handler<WarEntry> handler) {
    game.net.send<WarEntry>(scope, {.url = "/game/conquer"}, std::move(handler));
}

void joinWar(Game& game, Scope& scope, Handler<WarEntry> handler) {
    game.net.send<WarEntry>(scope, {.url = "/game/conquer/join"}, std::move(handler));
}

void openWarMap(Game& game, Scope& scope, route::CtfBattle map, Millis fadeTime, Action wayOn) {
    const auto open = [&game, map = std::move(map), fadeTime](const WarEntry& entry) {
        route::CtfBattle route = map;
        route.news.entry = entry;
        game.navigation.movePage(std::move(route), fade(fadeTime));
    };
    requestWarEntry(game, scope, {open, {.wayOn = std::move(wayOn)}});
}

}  // namespace brimhold
