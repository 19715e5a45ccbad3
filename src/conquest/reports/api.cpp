/*
 * Sends the requests of the war reports and keeps the territory map on the device. The ranking and
 * the history go straight from the server to the caller's handler. The territories take a detour:
 * a reply is first written to the player's data under the server's date, and callers are answered
 * from there, so later calls with the same date need no request.
 */
#include "conquest/reports/api.h"

#include <algorithm>

#include "conquest/reports/territory_picture.h"
#include "core/storage/files.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::conquest {
namespace {

// Shared by history and deleteHistory; a deletion differs by the uch_idx list in its form.
constexpr const char* kHistoryUrl = "/game/conquer/history";

Territories cachedTerritories(const Game& game) {
    const std::optional<TerritoryMap> cached = game.data.conquest.battleMap();
    if (!cached) {
        return {};
    }
    // The content is 0 when no day has been a good one.
    return fromJson<std::optional<Territories>>(cached->content, Place("the territories"))
        .value_or(Territories{});
}

// A reply that is of no use leaves the last day's territories in place, or none, under today's
// date all the same: the server would only send it again.
void cacheTerritories(Game& game, const std::string& currentDate, const Json& reply) {
    // Starting from the stored map keeps its old content for the case that the reply is rejected
    // below.
    TerritoryMap map = game.data.conquest.battleMap().value_or(TerritoryMap{.content = 0});
    map.version = currentDate;
    const auto read = tryFromJson<Territories>(reply, "the territories");
    // One guild that is not whole rejects the entire reply. A reply with no guilds passes and
    // replaces the old content.
    if (read && std::ranges::all_of(read->guilds, &Territories::Guild::isWhole)) {
        map.content = reply;
    }
    game.data.conquest.setBattleMap(map);
}

}  // namespace

void Leader::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, ucg_idx, castle_cnt, c_point)
    f("user_name", name);
    // Two keys feed the one member, so a row of either top list can be drawn without asking which
    // list it is from.
    f("guild_name", name);
}

void RankingReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, my_rank, guild_rank, top_rank, g_top_rank)
    f("CURRENT_DATE", currentDate);
}

void api::rank(Game& game, Scope& scope, Handler<RankingReply> handler) {
    game.net.send<RankingReply>(scope, {.url = "/game/conquer/rank", .brings = kAnything},
                                std::move(handler));
}

void api::territoriesOf(Game& game, Scope& scope, const std::string& currentDate,
                        const std::function<void(const Territories&)>& then,
                        std::function<void()> wayOn) {
    const std::optional<TerritoryMap> cached = game.data.conquest.battleMap();
    // On a match `then` runs before this function returns, and `wayOn` is dropped.
    if (cached && cached->version == currentDate) {
        then(cachedTerritories(game));
        return;
    }
    // The file of the earlier date is found through the stored version, so it has to go before
    // cacheTerritories overwrites that version.
    if (const auto stale = cached ? territoryFile(game, cached->version) : std::nullopt) {
        files::remove(*stale);
    }
    // The date is copied because the reply comes after the caller's string may be gone.
    const auto store = [&game, currentDate](const Json& reply) {
        cacheTerritories(game, currentDate, reply);
    };
    // The handler ignores the reply and reads the cache, so it counts on `store` having run first.
    game.net.send<Json>(
        scope, {.url = "/game/conquer/getTop10GuildPostion", .brings = kAnything, .store = store},
        {[&game, then] { then(cachedTerritories(game)); }, {.wayOn = std::move(wayOn)}});
}

void api::history(Game& game, Scope& scope, const HistoryQuery& query,
                  Handler<HistoryReply> handler) {
    Form data{{"page", query.page}};
    // No filter is sent for All, whereas deleteHistory always sends the type.
    if (query.type != HistoryType::All) {
        data.add("uch_type", query.type);
    }
    game.net.send<HistoryReply>(scope, {.url = kHistoryUrl, .data = data, .brings = kAnything},
                                std::move(handler));
}

void api::deleteHistory(Game& game, Scope& scope, const HistoryQuery& query,
                        const std::vector<Id>& uch_idx, Handler<HistoryReply> handler) {
    const Form data{{"page", query.page}, {"uch_type", query.type}, {"uch_idx", toJson(uch_idx)}};
    game.net.send<HistoryReply>(scope, {.url = kHistoryUrl, .data = data, .brings = kAnything},
                                std::move(handler));
}

}  // namespace brimhold::conquest
