// The popup that asks which hero to send.
#pragma once

#include "core/numbers.h"
#include "shell/popups/modal.h"
#include "social/exploration/api.h"

namespace brimhold::social {

// There must be a hero, and the first is chosen at the start. It closes before `onChosen` runs.
void openHeroChoice(Game& game, const std::vector<Hero>& heroes,
                    const std::function<void(Id unit_idx)>& onChosen);

}  // namespace brimhold::social
