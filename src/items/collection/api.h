// The requests of the collection.
#pragma once

#include <optional>

#include "engine/time/scope.h"
#include "items/collection/collection_book.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
}

namespace brimhold::items {

struct ClaimReply {
    std::optional<CollectionStatus> alldata;  // The new status.
    std::string c_reward;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(alldata, c_reward, personal)
};

namespace api {

// The reply is the status itself.
void collectionStatus(Game& game, Scope& scope, Handler<CollectionStatus> handler);
void claimCollectionReward(Game& game, Scope& scope, const CollectionGroup& group,
                           Handler<ClaimReply> handler);

}  // namespace api
}  // namespace brimhold::items
