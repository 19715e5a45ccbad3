/*
 * Asks the server how the war stands and turns the answer into the next step for the player: the
 * map, an offer of a castle, or the word that the season is over. Both requests pass through
 * send(), which also rebuilds the stored guards from the castles in the answer. visitWar() and
 * resumeWar() put their own decision on top of requestWarEntry(), and openWarMap() builds on
 * resumeWar().
 */
#include "common/flows/war_map.h"

#include "common/flows/found_castle.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/net.h"
#include "shell/net/session.h"
#include "shell/popups/popups.h"
#include "texts/ctf_battle.h"

namespace brimhold {

namespace words = text::ctf_battle;

namespace {

// `store` replaces the whole guards list with the `up_idx` of the castles whose `user_index` is
// this session's player. The list is cleared first, so lost castles drop out, and it ends up empty
// when the player holds none.
void send(Game& game, Scope& scope, std::string url, Handler<WarEntry> handler) {
    const auto store = [&game](const WarEntry& entry) {
        std::vector<Id>& guards = game.data.conquest.guards;
        guards.clear();
        for (const CastleRow& castle : entry.castle) {
            if (castle.user_index == game.session.p_idx) {
                guards.push_back(castle.up_idx);
            }
        }
    };
    game.net.send<WarEntry>(scope, {.url = std::move(url), .brings = kAnything, .store = store},
                            std::move(handler));
}

}  // namespace

void requestWarEntry(Game& game, Scope& scope, Handler<WarEntry> handler) {
    send(game, scope, "/game/conquer", std::move(handler));
}

void joinWar(Game& game, Scope& scope, Handler<WarEntry> handler) {
    send(game, scope, "/game/conquer/join", std::move(handler));
}

// The end of the season is tested before membership, so even a player who has joined gets the
// notice once `remain_time` is 0 or less. `wayOn` goes to each branch that may not reach `then`,
// and to the request's setbacks.
void visitWar(Game& game, Scope& scope, std::function<void(const WarEntry&)> then, Action wayOn) {
    const auto receive = [&game, &scope, then = std::move(then), wayOn](const WarEntry& entry) {
        if (entry.remain_time <= 0) {
            tellSeasonIsOver(game, scope, wayOn);
        } else if (entry.joined()) {
            then(entry);
        } else {
            offerCastle(game, entry.remain_time, then, wayOn);
        }
    };
    requestWarEntry(game, scope, {receive, {.wayOn = wayOn}});
}

// Unlike visitWar(), this goes by membership alone: a player who is no longer joined is told that
// the season is over, and no castle is offered.
void resumeWar(Game& game, Scope& scope, std::function<void(const WarEntry&)> then, Action wayOn) {
    const auto receive = [&game, &scope, then = std::move(then), wayOn](const WarEntry& entry) {
        if (entry.joined()) {
            then(entry);
        } else {
            tellSeasonIsOver(game, scope, wayOn);
        }
    };
    requestWarEntry(game, scope, {receive, {.wayOn = wayOn}});
}

void openWarMap(Game& game, Scope& scope, route::CtfBattle map, Millis fadeTime, Action wayOn) {
    const auto open = [&game, map = std::move(map), fadeTime](const WarEntry& entry) {
        // The captured `map` is const inside the lambda, so a copy takes the fresh entry and is
        // then moved into the navigation.
        route::CtfBattle route = map;
        route.news.entry = entry;
        game.navigation.movePage(std::move(route), fade(fadeTime));
    };
    resumeWar(game, scope, open, std::move(wayOn));
}

void tellSeasonIsOver(Game& game, Scope& scope, Action then) {
    const Texts& texts = game.texts;
    game.popups.notice(scope, texts(words::kSeasonOver) + "\n\n" + texts(words::kNextSeason),
                       std::move(then));
}

}  // namespace brimhold
