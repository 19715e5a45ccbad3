/*
 * Sends the two requests of the collection: one reads the player's records, the other claims a
 * group's rubies and names the group by its list and number.
 */
#include "items/collection/api.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {

void api::collectionStatus(Game& game, Scope& scope, Handler<CollectionStatus> handler) {
    game.net.send<CollectionStatus>(
        scope, {.url = "/game/item/getCollectionListUser", .brings = kAnything},
        std::move(handler));
}

void api::claimCollectionReward(Game& game, Scope& scope, const CollectionGroup& group,
                                Handler<ClaimReply> handler) {
    // Puts the reply's personal changes into the player's data. The page's own handler does not
    // touch them: it takes the status and the reward text.
    const auto store = [&game](const ClaimReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<ClaimReply>(
        scope,
        {.url = "/game/item/getCollectionRewardUser",
         .data = {{"bGroup", group.list}, {"sGroup", group.number}, {"price", group.reward()}},
         .brings = &ClaimReply::c_reward,
         .needsConsent = true,
         .store = store},
        std::move(handler));
}

}  // namespace brimhold::items
