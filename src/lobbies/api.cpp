/*
 * Sends the requests of the tower and the world boss lobby and passes each typed reply to the
 * caller's handler. Requests that change the player's standing also carry a store function, which
 * writes the reply's changes into game.data.player, so callers need not do it themselves.
 */
#include "lobbies/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::lobbies::api {
namespace {

// Shared by the two race requests, which differ only in their url. It accepts any reply, because a
// race that is over is a proper answer too and brings no personal changes to store.
void sendRaceRequest(Game& game, Scope& scope, std::string url, int w_idx,
                     Handler<RaceReply> handler) {
    const auto store = [&game](const RaceReply& reply) {
        if (reply.open) {
            game.data.player.personalSet(reply.personal);
        } else if (reply.mailCount) {
            // Tested as an optional, so a missing count leaves the stored one as it is, while a
            // count of 0 is written.
            game.data.player.personalSet([&](Personal& p) { p.mailCount = *reply.mailCount; });
        }
    };
    game.net.send<RaceReply>(
        scope,
        {.url = std::move(url), .data = {{"w_idx", w_idx}}, .brings = kAnything, .store = store},
        std::move(handler));
}

}  // namespace

void myTop(Game& game, Scope& scope, Handler<TowerReply> handler) {
    // The stage is not asked for: on a first visit it may be 0.
    game.net.send<TowerReply>(scope,
                              {.url = "/game/dungeon/myTop", .brings = &TowerReply::fanal_stage},
                              std::move(handler));
}

void topReset(Game& game, Scope& scope, int floor, Handler<TowerResetReply> handler) {
    // Holds game by reference and runs when the reply arrives, after this function has returned,
    // so game must outlive the request.
    const auto store = [&game](const TowerResetReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<TowerResetReply>(
        scope,
        {.url = "/game/dungeon/topReset",
         .data = {{"floor", floor}},
         .brings = {&TowerResetReply::personal, &TowerResetReply::use_ap, &TowerResetReply::reset},
         .store = store},
        std::move(handler));
}

void world(Game& game, Scope& scope, int w_idx, Handler<WorldBossReply> handler) {
    // Nothing is stored here: the reply goes to the handler alone, which has to allow for a
    // missing boss or rank, as both are optional.
    game.net.send<WorldBossReply>(
        scope, {.url = "/game/raid/world", .data = {{"w_idx", w_idx}}, .brings = kAnything},
        std::move(handler));
}

void setWorldBossEnd(Game& game, Scope& scope, int w_idx, Handler<RaceReply> handler) {
    sendRaceRequest(game, scope, "/game/raid/setWorldBossEnd", w_idx, std::move(handler));
}

void setWorldCoolInit(Game& game, Scope& scope, int w_idx, Handler<RaceReply> handler) {
    sendRaceRequest(game, scope, "/game/raid/setWorldCoolInit", w_idx, std::move(handler));
}

}  // namespace brimhold::lobbies::api
