/*
 * Sends the requests of the castle menus through `game.net`, each with the caller's scope and
 * handler. Upgrades and hired monsters cost something, so they share one path that also stores the
 * player's personal changes from the reply. The information, renaming and garrison requests store
 * nothing and leave the result to the handler.
 */
#include "conquest/castle/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::conquest::api {
namespace {

// The three purchases differ only in address and form, so a new one needs just these two. The
// handler need not book the gold itself, since `store` does that.
void purchase(Game& game, Scope& scope, std::string url, Form form,
              Handler<CastlePurchase> handler) {
    // The closure holds `game` by reference, so the game must outlive the request.
    const auto store = [&game](const CastlePurchase& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<CastlePurchase>(scope,
                                  {.url = std::move(url),
                                   .data = std::move(form),
                                   .brings = {&CastlePurchase::personal, &CastlePurchase::upg_ct},
                                   .store = store},
                                  std::move(handler));
}

}  // namespace

// The confirmation popup dereferences the optional castle with no check of its own, so keep it
// named in `brings`.
void castleInfo(Game& game, Scope& scope, Id ucc_idx, Handler<CastleInfo> handler) {
    game.net.send<CastleInfo>(scope,
                              {.url = "/game/conquer/castle_info",
                               .data = {{"ucc_idx", ucc_idx}},
                               .brings = &CastleInfo::castle},
                              std::move(handler));
}

// The name in the reply is optional, so a handler must look before it reads it.
void changeName(Game& game, Scope& scope, Id ucc_idx, const std::string& name,
                Handler<CastleRenamed> handler) {
    game.net.send<CastleRenamed>(scope,
                                 {.url = "/game/conquer/change_name",
                                  .data = {{"ucc_name", name}, {"ucc_idx", ucc_idx}},
                                  .brings = kAnything},
                                 std::move(handler));
}

void wallUpgrade(Game& game, Scope& scope, Id ucc_idx, Handler<CastlePurchase> handler) {
    purchase(game, scope, "/game/conquer/wall_upgrade", {{"ucc_idx", ucc_idx}}, std::move(handler));
}

void quarryUpgrade(Game& game, Scope& scope, Id ucc_idx, Handler<CastlePurchase> handler) {
    purchase(game, scope, "/game/conquer/quarry_upgrade", {{"ucc_idx", ucc_idx}},
             std::move(handler));
}

// `md_idx` counts the parties from 1, as the garrison popup does.
void monsterDeploy(Game& game, Scope& scope, Id ucc_idx, int md_idx,
                   Handler<CastlePurchase> handler) {
    purchase(game, scope, "/game/conquer/monster_deploy",
             {{"ucc_idx", ucc_idx}, {"md_idx", md_idx}}, std::move(handler));
}

void deploy(Game& game, Scope& scope, Id ucc_idx, const Deployment& deployment, Handler<> handler) {
    // The server expects a hero as a text, and an empty slot as the number 0.
    Json slots = Json::list();
    // Empty slots are sent too, so each hero keeps its place: units 512, 0 and 77 become "512", 0
    // and "77".
    for (const Id unit_idx : deployment.unit) {
        // Both branches are wrapped because a number and a string have no common type for the
        // conditional.
        slots.push(unit_idx == 0 ? Json(0) : Json(std::to_string(unit_idx)));
    }
    // The pet goes out as it is, with 0 for none. No gold is stored here, as this does not pass
    // through `purchase`.
    game.net.send<Granted>(scope,
                           {.url = "/game/conquer/deploy",
                            .data = {{"ucc_idx", ucc_idx},
                                     {"unit_idx", slots},
                                     {"up_idx", deployment.pet},
                                     {"p_grp", deployment.position}}},
                           std::move(handler));
}

}  // namespace brimhold::conquest::api
