// The requests of the formation screens. Formations count from 1 and slots from 0.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "common/flows/battle_gains.h"
#include "data/player/price.h"
#include "data/player/raid_boss.h"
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
    std::optional<Id> pet;  // Not sent while the pet slot is locked; 0 is no pet.
    int formation = 1;
};

// What a sweep has brought. The second figure of each pair is what a buff adds.
struct SweepReply : BattleGains {
    struct Drop {
        ItemClass itemClass{};
        std::string images;

        void fields(Fields& f) {
            f("class", itemClass);
            f("images", images);
        }
    };
    // Only a boss with `b_fatal` has really woken.
    struct WokenBoss : RaidBoss {
        double b_fatal = 0;

        void fields(Fields& f) {
            RaidBoss::fields(f);
            f.required("b_fatal", b_fatal);
        }
    };
    struct Tickets {
        std::vector<Id> delete_item;    // Those that are used up,
        std::vector<Item> update_item;  // and those that are left.
        BRIMHOLD_FIELDS(delete_item, update_item)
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
    std::optional<WokenBoss> raidBoss;
    Tickets itemSet;
    Tower setting;

    void fields(Fields& f) {
        BattleGains::fields(f);
        BRIMHOLD_EACH_FIELD(f, exp1, exp2, gold1, gold2, dropItem, raidBoss, itemSet, setting)
    }
};

namespace api {

// These send the stored party and pet.
void sweepStage(Game& game, Scope& scope, int chapter, int stage, Handler<SweepReply> handler);
void sweepFloor(Game& game, Scope& scope, int floor, Handler<SweepReply> handler);

void upgradeSlot(Game& game, Scope& scope, int formation, int slot, Handler<> handler);
// Uses the day's free reroll if there is one.
void rerollFormation(Game& game, Scope& scope, int formation, const Locks& locks,
                     Handler<> handler);
void addFormation(Game& game, Scope& scope, Currency paidIn, Handler<> handler);

// Registers the team that defends the player in the arena.
void entryUnit(Game& game, Scope& scope, const DefenceTeam& team, Handler<> handler);
void arenaMain(Game& game, Scope& scope, Handler<ArenaStandings> handler);

}  // namespace api
}  // namespace brimhold::formation
