// The reward for reviewing the game in its store.
#pragma once

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::home {

// Asks, unless the player has taken the reward already.
void offerReviewReward(Game& game, Scope& scope);

}  // namespace brimhold::home
