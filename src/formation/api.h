// The requests of the formation screens. Formations count from 1 and slots from 0.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"
#include "formation/rules/arena_rules.h"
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

// What a sweep has brought. The second figure of each pair is what a buff adds.
struct SweepReply {
    struct Drop {
        ItemClass itemClass{};
        std::string images;

        void fields(Fields& f) {
            f("class", itemClass);
            f("images", images);
        }
    };
    struct Tower {
        std::optional<int> next_stage;

        BRIMHOLD_FIELDS(next_stage)
    };

    double exp1 = 0;
    double exp2 = 0;
    double gold1 = 0;
    double gold2 = 0;
    std::vector<Drop> dropItem;
    Json raidBoss;
    Tower setting;

    BRIMHOLD_FIELDS(exp1, exp2, gold1, gold2, dropItem, raidBoss, setting)
};

namespace api {

// These send the stored party and pet.
void sweepStage(Game& game, Scope& scope, int chapter, int stage, Handler<Json> handler);
void sweepFloor(Game& game, Scope& scope, int floor, Handler<Json> handler);

void upgradeSlot(Game& game, Scope& scope, int formation, int slot, Handler<Json> handler);
// Uses the day's free reroll if there is one.
void rerollFormation(Game& game, Scope& scope, int formation, const Locks& locks,
                     Handler<Json> handler);
void addFormation(Game& game, Scope& scope, Handler<Json> handler);

// Registers the team that defends the player in the arena.
void entryUnit(Game& game, Scope& scope, const DefenceTeam& team, Handler<Json> handler);
void arenaMain(Game& game, Scope& scope, Handler<ArenaStandings> handler);

}  // namespace api
}  // namespace brimhold::formation
