// The ways into the prototype: each sends a fixed start request with the stored party, and opens
// its battle. A refusal shows its message and leaves the player where they are. No control of the
// game calls them.
#pragma once

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::proto {

void openNormalBattleRenew(Game& game, Scope& scope);
void openGolemBattleRenew(Game& game, Scope& scope);

}  // namespace brimhold::proto
