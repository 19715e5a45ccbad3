// What a page does that shows what the server counts by the day, such as entries and gifts.
#pragma once

#include "shell/routes/route.h"

namespace brimhold {

class Scope;
struct Game;

// Once the server's midnight has passed, loads the player anew and opens the page again. It waits
// until nothing lies above the page, and does not wait at all on one that is entered the next day.
void followDay(Game& game, Scope& scope, const Route& page);

}  // namespace brimhold
