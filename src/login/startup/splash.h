// The very first thing on the screen.
#pragma once

namespace brimhold {
struct Game;
}

namespace brimhold::login {

// Opens the publisher's logo; on Android after the store's splash video.
void startWithSplash(Game& game);

}  // namespace brimhold::login
