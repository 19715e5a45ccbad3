// What the pages that play a movie share.
#pragma once

#include <filesystem>

#include "engine/screen.h"
#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::login {

// The largest size of that shape which the screen shows whole.
Size movieFit(const Screen& screen, Size picture);

// Plays a movie in the middle of the screen. `then` runs at its end, or when the player has read
// why it could not be played.
Handle<Node> playMovie(const Canvas& parent, Scope& scope, const std::filesystem::path& file,
                       Size picture, const Action& then);

}  // namespace brimhold::login
