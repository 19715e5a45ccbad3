// What the pictures of one battle are made with.
#pragma once

#include "combat/combat_art.h"
#include "core/random.h"
#include "shell/game.h"

namespace brimhold::proto {

struct Workshop {
    explicit Workshop(Game& game) : game(game), art(game), random(game.random.fork()) {}

    Game& game;
    combat::CombatArt art;
    // For looks only, so that they leave the rules' draws alone.
    Random random;
};

}  // namespace brimhold::proto
