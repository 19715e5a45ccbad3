// The requests of the formation screens. Formations count from 1 and slots from 0.
#pragma once

#include <optional>

#include "formation/rules/buff_rules.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::formation {

struct DefenceTeam {
    PartySlots heroes{};
    std::optional<int> pet;  // Not sent while the pet slot is locked; 0 is no pet.
    int formation = 1;
};

namespace api {

void upgradeSlot(Game& game, Scope& scope, int formation, int slot, Handler<Json> handler);
// Uses the day's free reroll if there is one.
void rerollFormation(Game& game, Scope& scope, int formation, const Locks& locks,
                     Handler<Json> handler);
void addFormation(Game& game, Scope& scope, Handler<Json> handler);

// Registers the team that defends the player in the arena.
void entryUnit(Game& game, Scope& scope, const DefenceTeam& team, Handler<Json> handler);

}  // namespace api
}  // namespace brimhold::formation
