// The checks between a result and the next battle.
#pragma once

#include "engine/time/scope.h"
#include "shell/toolkit/words.h"

namespace brimhold {
struct Game;
}

namespace brimhold::battle {

inline constexpr Millis kShopSlide = 200;

// Two texts as the lines of one message.
Words twoLines(TextId first, TextId second);

// Runs `go` at once, or after the player has accepted a full bag. When AP are short it offers the
// shop with `apQuestion` instead.
void checkAnotherBattle(Game& game, Scope& scope, int ap, const Words& apQuestion, Action go);

}  // namespace brimhold::battle
