// Shows a guest what a platform account is good for, and offers to link the game to one. A link
// that succeeds leaves for the login page.
#pragma once

namespace brimhold {

struct Game;

void offerAccountLink(Game& game);

}  // namespace brimhold
