// The popup that shows what a hero has brought home.
#pragma once

#include "shell/popups/modal.h"
#include "social/exploration/api.h"

namespace brimhold::social {

void openFinds(Game& game, const Hero& hero, const Finds& finds, bool levelledUp, Action onClose);

}  // namespace brimhold::social
