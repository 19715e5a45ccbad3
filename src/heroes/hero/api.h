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
    std::optional<bool> success;
    std::vector<Hero> hero;
    std::vector<Item> update_item;
    std::vector<Id> delete_item;
    BRIMHOLD_FIELDS(success, hero, update_item, delete_item)

    bool succeeded() const { return success == true; }
    bool isWhole() const { return success && (!*success || !hero.empty()); }
};

struct SkillUpReply {
    int u_skill_lv = 0;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(u_skill_lv, personal)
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
