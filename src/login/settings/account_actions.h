// The ways out of an account. The settings overlay has a button for the first only.
#pragma once

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::login {

// Each asks the player first.
void askToLogOut(Game& game, Scope& scope);
void askToChangeServer(Game& game, Scope& scope);
// Nothing calls it.
void askToWithdraw(Game& game, Scope& scope);
// The older logout: a member starts again at the logos, and a guest gets the platform's login.
// Nothing calls it.
void askToLogOutAndRestart(Game& game, Scope& scope);

// For a button whose feature is not open yet. Nothing calls it.
void showComingSoon(Game& game, Scope& scope);

}  // namespace brimhold::login
