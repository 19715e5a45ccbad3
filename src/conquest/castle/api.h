// The requests of the castle menus. They store the player's gold; what they change of a castle
// lives only as long as the map, so the handlers write it into the war state.
#pragma once

#include <optional>
#include <string>

#include "conquest/war/records.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::conquest::api {

struct CastleDetails {
    Id user_index = 0;  // 0 when nobody holds it.
    std::string user_name;
    std::optional<int> ucc_x;
    std::optional<int> ucc_y;
    std::string ucc_name;
    Id ucg_idx = 0;
    std::string ucg_name;
    int scgf_idx = 0;
    int wall_lv = 0;
    int truce_ct = 0;

    BRIMHOLD_FIELDS(user_index, user_name, ucc_x, ucc_y, ucc_name, ucg_idx, ucg_name, scgf_idx,
                    wall_lv, truce_ct)
};

struct CastleInfo {
    int main_yn = 0;
    std::optional<CastleDetails> castle;

    BRIMHOLD_FIELDS(main_yn, castle)
};

struct CastlePurchase {
    int upg_ct = 0;  // Seconds until an upgrade is finished.
    PersonalChanges personal;
    BRIMHOLD_FIELDS(upg_ct, personal)
};

struct CastleRenamed {
    std::optional<std::string> ucc_name;
    BRIMHOLD_FIELDS(ucc_name)
};

void castleInfo(Game& game, Scope& scope, Id ucc_idx, Handler<CastleInfo> handler);
void changeName(Game& game, Scope& scope, Id ucc_idx, const std::string& name,
                Handler<CastleRenamed> handler);

void wallUpgrade(Game& game, Scope& scope, Id ucc_idx, Handler<CastlePurchase> handler);
void quarryUpgrade(Game& game, Scope& scope, Id ucc_idx, Handler<CastlePurchase> handler);
void monsterDeploy(Game& game, Scope& scope, Id ucc_idx, int md_idx,
                   Handler<CastlePurchase> handler);
// It also dismisses the castle's monsters.
void deploy(Game& game, Scope& scope, Id ucc_idx, const Deployment& deployment, Handler<> handler);

}  // namespace brimhold::conquest::api
