#include "formation/api.h"

#include "common/flows/battle_gains.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::formation {

void SweepReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, exp1, exp2, gold1, gold2, dropItem, setting)
    if (const Json& boss = f.find("raidBoss"); boss.has("b_fatal")) {
        raidBoss = boss;
    }
}

}  // namespace brimhold::formation

namespace brimhold::formation::api {
namespace {

// The reply names only the slots that changed, by their numbers from 1. Levels stay.
void takeRerolledBuffs(Formation& formation, const Json& position) {
    for (int slot = 0; slot < kPartySize; ++slot) {
        const Json& rolled =
            position.isList() ? position[slot] : position[std::to_string(slot + 1)];
        if (rolled.isObject()) {
            SlotBuff& buff = formation.position[slot];
            buff.position_stat = static_cast<SlotStat>(rolled["position_stat"].asInt());
            buff.position_grade = rolled["position_grade"].asInt();
        }
    }
}

void sendSweep(Game& game, Scope& scope, std::string url, Form place, SweepHandler handler) {
    const auto store = [&game](const Json& reply) {
        game.data.items.deleteItemIdx(reply["itemSet"]["delete_item"]);
        game.data.items.setItem(reply["itemSet"]["update_item"]);
        game.data.player.personalSet(reply["personal"]);
        storeBattleGains(game, reply);
    };
    // The gains are stored by then, so figures that cannot be read only go unshown.
    const auto show = [handler = std::move(handler)](const Json& reply) {
        handler(tryFromJson<SweepReply>(reply, "sweep").value_or(SweepReply{}));
    };
    const Party party = game.data.formations.party();
    place.add("unitArr", toJson(party.heroes)).add("pet", party.pet);
    game.net.send<Json>(scope, {.url = std::move(url), .data = std::move(place), .store = store},
                        show);
}

}  // namespace

void sweepStage(Game& game, Scope& scope, int chapter, int stage, SweepHandler handler) {
    sendSweep(game, scope, "/game/battle/normalBattleSkip", {{"c", chapter}, {"s", stage}},
              std::move(handler));
}

void sweepFloor(Game& game, Scope& scope, int floor, SweepHandler handler) {
    sendSweep(game, scope, "/game/battle/heroTowerSkip", {{"floor", floor}}, std::move(handler));
}

void upgradeSlot(Game& game, Scope& scope, int formation, int slot, Handler<Json> handler) {
    const auto store = [&data = game.data, formation, slot](const Json& reply) {
        data.player.personalSet(reply["personal"]);
        if (auto stored = data.formations.getPositionOption(formation)) {
            int& level = stored->position[slot].p_level;
            level = reply["p_level"].asInt(level);
            data.formations.setPositionOption(*stored);
        }
    };
    game.net.send<Json>(scope,
                        {.url = "/game/position/upgrade",
                         .data = {{"p_grp", formation}, {"p_no", slot + 1}},
                         .store = store},
                        std::move(handler));
}

void rerollFormation(Game& game, Scope& scope, int formation, const Locks& locks,
                     Handler<Json> handler) {
    const bool free = game.data.formations.getPositionEtc().is_free;
    const auto store = [&data = game.data, formation, free](const Json& reply) {
        if (!free) {
            data.player.personalSet(reply["personal"]);
        }
        data.formations.setFreeReroll(reply["is_free"].asBool());
        if (auto stored = data.formations.getPositionOption(formation)) {
            takeRerolledBuffs(*stored, reply["position"]);
            data.formations.setPositionOption(*stored);
        }
    };
    Json marks = Json::list();
    for (const bool locked : locks) {
        marks.push(locked ? 1 : 0);
    }
    // The server wants the word "false" for a paid reroll, not 0.
    game.net.send<Json>(
        scope,
        {.url = "/game/position/change",
         .data = {{"p_grp", formation}, {"lock", marks}, {"free", free ? "1" : "false"}},
         .store = store},
        std::move(handler));
}

void addFormation(Game& game, Scope& scope, Handler<Json> handler) {
    const auto store = [&data = game.data](const Json& reply) {
        data.player.personalSet(reply["personal"]);
        const int number = static_cast<int>(data.formations.getPositionOption().size()) + 1;
        data.formations.setPositionOption(
            Formation{.idx = number, .position = readSlotBuffs(reply["position"], data.specs)});
    };
    game.net.send<Json>(scope, {.url = "/game/position/add", .store = store}, std::move(handler));
}

void entryUnit(Game& game, Scope& scope, const DefenceTeam& team, Handler<Json> handler) {
    const auto store = [&data = game.data, formation = team.formation](const Json& reply) {
        Party party = data.formations.party();
        party.is_arena = formation;
        data.formations.setParty(party);
        if (const Json& pet = reply["pet"]; pet.isObject()) {
            data.pets.markArenaPet(pet["is_arena"].asBool() ? pet["up_index"].asInt64() : 0);
        }
        data.heroes.setUnit(reply["unit"]);
    };
    Form form{{"unitArr", toJson(team.heroes)}};
    if (team.pet) {
        form.add("pet", *team.pet);
    }
    form.add("p_grp", team.formation);
    game.net.send<Json>(scope, {.url = "/game/arena/entryUnit_new", .data = form, .store = store},
                        std::move(handler));
}

void arenaMain(Game& game, Scope& scope, Handler<ArenaStandings> handler) {
    game.net.send<ArenaStandings>(scope, {.url = "/game/arena/main"}, std::move(handler));
}

}  // namespace brimhold::formation::api
