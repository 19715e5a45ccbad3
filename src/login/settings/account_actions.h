// The ways out of an account.
#pragma once

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::login {

// Each asks the player first.
void askToLogOut(Game& game, Scope& scope);
void askToChangeServer(Game& game, Scope& scope);

}  // namespace brimhold::login
