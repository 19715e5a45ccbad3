// The stored party of four and its pet, as the requests that start and end a battle name them.
#pragma once

#include "shell/net/form.h"

namespace brimhold {

struct Game;

Form withParty(const Game& game, Form form = {});

}  // namespace brimhold
