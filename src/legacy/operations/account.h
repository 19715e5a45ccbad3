// Ways out of an account for which the settings have no button. Each asks the player first.
#pragma once

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::legacy {

void askToWithdraw(Game& game, Scope& scope);
// A member starts again at the logos, and a guest gets the platform's login.
void askToLogOutAndRestart(Game& game, Scope& scope);

}  // namespace brimhold::legacy
