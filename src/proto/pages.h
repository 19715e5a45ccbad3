// The prototype's two pages, and the ways into them. Only the scripted player adds them to the page
// table, and no control of the game leads to them.
#pragma once

namespace brimhold {
struct Game;
class PageTable;
class Scope;
}  // namespace brimhold

namespace brimhold::proto {

void registerPages(PageTable& table);

// Each sends a fixed start request with the stored party, and opens its battle. A refusal shows its
// message and leaves the player where they are.
void openNormalBattleRenew(Game& game, Scope& scope);
void openGolemBattleRenew(Game& game, Scope& scope);

}  // namespace brimhold::proto
