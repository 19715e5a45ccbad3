// The requests that hire, evolve and train heroes. Each stores what the server granted.
#pragma once

#include "data/player/heroes.h"
#include "data/player/item.h"
#include "data/player/personal.h"
#include "heroes/hero/rules.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::heroes {

struct HireReply {
    std::vector<Hero> hero;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(hero, personal)
};

struct EvolveReply {
    bool success = false;
    std::vector<Hero> hero;
    std::vector<Item> update_item;
    std::vector<Id> delete_item;
    void fields(Fields& f);
};

struct SkillUpReply {
    int u_skill_lv = 0;
    PersonalChanges personal;
    void fields(Fields& f);
};

namespace api {

void heroEmploy(Game& game, Scope& scope, const UnitSpec& kind, HireOffer offer,
                Handler<HireReply> handler);
// The stones are spent whether or not the attempt succeeds.
void unitUp(Game& game, Scope& scope, Id unit_idx, Handler<EvolveReply> handler);
// `slot` is the skill's place among the hero's, from 0.
void setSkillUp(Game& game, Scope& scope, const Hero& hero, int slot,
                Handler<SkillUpReply> handler);

}  // namespace api
}  // namespace brimhold::heroes
