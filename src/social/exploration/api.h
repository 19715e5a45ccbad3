// The requests of the exploration.
#pragma once

#include "data/player/heroes.h"
#include "data/player/item.h"
#include "data/player/price.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"
#include "social/exploration/rules.h"

namespace brimhold {
struct Game;
}

namespace brimhold::social {

// What friendList() hands to its caller; none of it is written to the game's data.
struct PlacesReply {
    std::vector<Place> friendList;
    ExplorationLevel myInquiry;
    ExplorationLevel nextLevelInfo;
    std::vector<VisitedPlace> inquiry_friend;
    BRIMHOLD_FIELDS(friendList, myInquiry, nextLevelInfo, inquiry_friend)
};

struct DepartureReply {
    std::vector<Hero> unit;
    PersonalChanges personal;
    // goInquiry() does not store this, so a caller that shows the visited places must take it from
    // the reply.
    std::vector<VisitedPlace> inquiry_friend;
    BRIMHOLD_FIELDS(unit, personal, inquiry_friend)
};

// What a hero brings home.
struct Finds {
    struct Kinds {
        std::vector<int> id;
        BRIMHOLD_FIELDS(id)
    };

    RewardType type = RewardType::None;
    std::int64_t num = 0;
    std::int64_t exp = 0;
    std::int64_t point = 0;  // of friendship
    // May be missing, and may also be there with no ids; drop() copes with both.
    std::optional<Kinds> item;

    // Only the first id counts: ids 7 and 9 give a reward with id 7. Without an item or ids it is
    // 0.
    Reward drop() const { return {type, num, item && !item->id.empty() ? item->id.front() : 0}; }
    BRIMHOLD_FIELDS(type, num, exp, point, item)
};

struct FindsReply {
    PersonalChanges personal;
    std::vector<Hero> unit;
    // These go into the player's items, while dropItem tells the handler what was found.
    std::vector<Item> itemList;
    Finds dropItem;
    BRIMHOLD_FIELDS(personal, unit, itemList, dropItem)
};

struct LevelUpReply {
    PersonalChanges personal;
    // The field levelUp() names as the one its reply brings. It is optional, so test it before
    // reading the level.
    std::optional<ExplorationLevel> inquiry;
    ExplorationLevel nextLevelInfo;
    BRIMHOLD_FIELDS(personal, inquiry, nextLevelInfo)
};

namespace api {

void friendList(Game& game, Scope& scope, Handler<PlacesReply> handler);
// Also sets the reminder for the hero's return.
void goInquiry(Game& game, Scope& scope, Id f_user_index, Id unitIdx,
               Handler<DepartureReply> handler);
void compensation(Game& game, Scope& scope, Id unitIdx, Handler<FindsReply> handler);
void levelUp(Game& game, Scope& scope, Handler<LevelUpReply> handler);

}  // namespace api
}  // namespace brimhold::social
