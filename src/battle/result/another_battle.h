// The checks between a result and the next battle.
#pragma once

#include <span>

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
// shop with `apQuestion` instead. `drops` names the kinds that may drop, where they are known.
void checkAnotherBattle(Game& game, Scope& scope, int ap, const Words& apQuestion, const Action& go,
                        std::span<const int> drops = {});

}  // namespace brimhold::battle
