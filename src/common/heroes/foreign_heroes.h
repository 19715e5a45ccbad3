// Another player's heroes and what they wear. They are only looked at, and never stored.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/player/heroes.h"
#include "data/player/item.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"

namespace brimhold {

struct Game;

struct OtherPlayer {
    std::optional<Id> user_index;  // Without it, `p_user_id` names the player.
    std::string p_user_id;
};

struct ForeignHeroes {
    struct Owner {
        std::string p_username;
        BRIMHOLD_FIELDS(p_username)
    };

    Owner personal;
    std::vector<Hero> unit;  // As the server sent them; growFromSpec() completes one.
    std::vector<Item> item;  // Equipment and jewels, scaled by their grades.

    void fields(Fields& f) {
        f("personal", personal);
        f.lenient("unit", unit);
        f.lenient("item", item);
    }
};

void arenaInvenInit(Game& game, Scope& scope, const OtherPlayer& player,
                    Handler<ForeignHeroes> handler);

}  // namespace brimhold
