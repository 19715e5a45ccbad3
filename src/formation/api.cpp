/*
 * Turns formation and arena actions into server requests and writes the answers into the player's
 * data. Apart from arenaMain, each call follows one path: it describes the request, names in
 * brings what the reply is expected to hold, and passes a store function that copies the reply
 * into game.data, beside the caller's handler. Both sweeps share one sender. Replies are often
 * partial, so the store functions merge them into what is already stored and do not replace it
 * whole.
 */
#include "formation/api.h"

#include "common/flows/start_battle.h"
#include "common/heroes/hero_rules.h"
#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::formation::api {
namespace {

struct UpgradeReply {
    PersonalChanges personal;
    // Optional, so that a missing level can be told from level 0. upgradeSlot dereferences it
    // without a check and relies on brings naming this field.
    std::optional<int> p_level;
    BRIMHOLD_FIELDS(personal, p_level)
};

// The server names only the slots that changed.
struct SlotsReply {
    PersonalChanges personal;
    std::optional<bool> is_free;
    SlotsInReply position;
    BRIMHOLD_FIELDS(personal, is_free, position)

    bool namesSlot() const {
        // One slot with a value is enough: a reply that names only slot 2 passes, and one in which
        // no slot has a value does not.
        return std::ranges::any_of(position, [](const auto& slot) { return slot.has_value(); });
    }
};

// What a defence team has changed.
struct EntryReply {
    struct Mark {
        Id up_index = 0;
        // Has three cases in entryUnit: absent keeps the mark made from the request, true marks
        // up_index, and false marks pet 0, which is no pet.
        std::optional<bool> is_arena;
        BRIMHOLD_FIELDS(up_index, is_arena)
    };

    std::vector<Hero> unit;
    std::optional<Mark> pet;
    BRIMHOLD_FIELDS(unit, pet)
};

// Levels stay.
void takeRerolledBuffs(Formation& formation, const SlotsInReply& rolled) {
    for (int slot = 0; slot < kPartySize; ++slot) {
        // If only slot 2 is named, it alone gets the new stat and grade, and the other slots keep
        // theirs.
        if (rolled[slot]) {
            formation.position[slot].position_stat = rolled[slot]->position_stat;
            formation.position[slot].position_grade = rolled[slot]->position_grade;
        }
    }
}

void sendSweep(Game& game, Scope& scope, std::string url, Form place, Handler<SweepReply> handler) {
    // Holds game by reference and is used when the reply arrives, so game has to outlive the
    // request.
    const auto store = [&game](const SweepReply& reply) {
        game.data.items.deleteItemIdx(reply.itemSet.delete_item);
        game.data.items.setItem(reply.itemSet.update_item);
        game.data.player.personalSet(reply.personal);
        storeBattleGains(game, reply);
        // The server does not know who stands in the party.
        refreshBattleFlags(game.data);
    };
    game.net.send<SweepReply>(scope,
                              {.url = std::move(url),
                               .data = withParty(game, std::move(place)),
                               .brings = &SweepReply::any,
                               .store = store},
                              std::move(handler));
}

}  // namespace

void sweepStage(Game& game, Scope& scope, int chapter, int stage, Handler<SweepReply> handler) {
    sendSweep(game, scope, "/game/battle/normalBattleSkip", {{"c", chapter}, {"s", stage}},
              std::move(handler));
}

void sweepFloor(Game& game, Scope& scope, int floor, Handler<SweepReply> handler) {
    sendSweep(game, scope, "/game/battle/heroTowerSkip", {{"floor", floor}}, std::move(handler));
}

void upgradeSlot(Game& game, Scope& scope, int formation, int slot, Handler<> handler) {
    const auto store = [&data = game.data, formation, slot](const UpgradeReply& reply) {
        data.player.personalSet(reply.personal);
        // With no such formation stored there is no level to set, and only the personal changes
        // are kept.
        if (auto stored = data.formations.getPositionOption(formation)) {
            int& level = stored->position[slot].p_level;
            level = *reply.p_level;
            data.formations.setPositionOption(*stored);
        }
    };
    // The server counts slots from 1, so slot 0 goes out as p_no 1 and slot 3 as p_no 4.
    // Formations count from 1 on both sides and are sent unchanged.
    game.net.send<UpgradeReply>(scope,
                                {.url = "/game/position/upgrade",
                                 .data = {{"p_grp", formation}, {"p_no", slot + 1}},
                                 .brings = &UpgradeReply::p_level,
                                 .store = store},
                                std::move(handler));
}

void rerollFormation(Game& game, Scope& scope, int formation, const Locks& locks,
                     Handler<> handler) {
    // Read once, before sending, so that the log, the form and the store function agree on whether
    // this reroll was free, even if the stored flag changes before the reply comes.
    const bool free = game.data.formations.getPositionEtc().is_free;
    game.analytics.logEvent("POSITION ROLL BUFF", Json::object({{"isFree", free}}));
    const auto store = [&data = game.data, formation, free](const SlotsReply& reply) {
        if (!free) {
            data.player.personalSet(reply.personal);
        }
        // A reply without is_free counts as false: the free reroll is gone unless the server says
        // that there is one.
        data.formations.setFreeReroll(reply.is_free.value_or(false));
        if (auto stored = data.formations.getPositionOption(formation)) {
            takeRerolledBuffs(*stored, reply.position);
            data.formations.setPositionOption(*stored);
        }
    };
    // The marks keep the order of the locks: true, false, false, true is sent as 1, 0, 0, 1.
    Json marks = Json::list();
    for (const bool locked : locks) {
        marks.push(locked ? 1 : 0);
    }
    // The server wants the word "false" for a paid reroll, not 0.
    game.net.send<SlotsReply>(
        scope,
        {.url = "/game/position/change",
         .data = {{"p_grp", formation}, {"lock", marks}, {"free", free ? "1" : "false"}},
         .brings = {&SlotsReply::namesSlot, &SlotsReply::is_free, &SlotsReply::personal},
         .store = store},
        std::move(handler));
}

void addFormation(Game& game, Scope& scope, Currency paidIn, Handler<> handler) {
    game.analytics.logEvent("POSITION ADD",
                            Json::object({{"type", paidIn == Currency::Gold ? "gold" : "ruby"}}));
    const auto store = [&data = game.data](const SlotsReply& reply) {
        data.player.personalSet(reply.personal);
        // The reply carries slots but no number, so the new formation takes the next one: with two
        // stored it becomes 3. This needs the stored formations to be numbered from 1 without a
        // gap.
        const int number = static_cast<int>(data.formations.getPositionOption().size()) + 1;
        data.formations.setPositionOption(
            Formation{.idx = number, .position = withoutGaps(reply.position)});
    };
    game.net.send<SlotsReply>(
        scope, {.url = "/game/position/add", .brings = &SlotsReply::namesSlot, .store = store},
        std::move(handler));
}

void entryUnit(Game& game, Scope& scope, const DefenceTeam& team, Handler<> handler) {
    // The team is captured by value because the caller's object may be gone when the reply
    // arrives.
    const auto store = [&data = game.data, team](const EntryReply& reply) {
        Party party = data.formations.party();
        party.is_arena = team.formation;
        data.formations.setParty(party);
        // The server may name only what it likes, so what was sent comes first.
        data.heroes.markArenaTeam(team.heroes);
        if (team.pet) {
            data.pets.markArenaPet(*team.pet);
        }
        if (reply.pet && reply.pet->is_arena) {
            data.pets.markArenaPet(*reply.pet->is_arena ? reply.pet->up_index : 0);
        }
        // Comes after markArenaTeam, so the heroes that the server does name override what was
        // sent. The battle flags are refreshed last, when the heroes have their final values.
        data.heroes.setUnit(reply.unit);
        refreshBattleFlags(data);
    };
    Form form{{"unitArr", toJson(team.heroes)}};
    if (team.pet) {
        form.add("pet", *team.pet);
    }
    form.add("p_grp", team.formation);
    game.net.send<EntryReply>(
        scope,
        {.url = "/game/arena/entryUnit_new", .data = form, .brings = kAnything, .store = store},
        std::move(handler));
}

// Has no store function: the standings reach only the handler, so a page that needs them later
// must keep its own copy.
void arenaMain(Game& game, Scope& scope, Handler<ArenaStandings> handler) {
    game.net.send<ArenaStandings>(scope, {.url = "/game/arena/main", .brings = kAnything},
                                  std::move(handler));
}

}  // namespace brimhold::formation::api
