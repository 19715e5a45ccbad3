// The show before an arena battle: both teams in front of a gate, which then opens on the field.
#pragma once

#include "battle/arena/arena_record.h"
#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::battle {

struct VersusIntro {
    const ArenaTeam& opponent;
    const ArenaTeam& player;
    Action onOpening;  // The gate begins to move.
    Action onOver;     // Nothing of the show is left.
};

void playVersusIntro(const Canvas& parent, Scope& scope, const VersusIntro& intro);

// The plate with both names that stays for the rest of the battle.
Canvas addNameBar(const Canvas& hud, const std::string& opponent, const std::string& player);

}  // namespace brimhold::battle
