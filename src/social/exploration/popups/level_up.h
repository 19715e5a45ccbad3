// The popup that offers the exploration's next level, and the pieces of it that the page shows too.
#pragma once

#include "shell/popups/modal.h"
#include "social/exploration/api.h"

namespace brimhold::social {

// It stays open when it is confirmed.
Handle<Modal> openLevelUp(Game& game, const ExplorationLevel& now, const ExplorationLevel& next,
                          Action onConfirm);

// The words spring up by `rise` pixels and go.
void playLevelUp(const Canvas& parent, Scope& scope, Point at, float scale, float rise,
                 Millis time);

// What a level finds, one line for each of gold, AP and BP, with the icons at `at`.
void addYields(const Canvas& parent, const ExplorationLevel& level, Point at, float pitch,
               Color ink);

}  // namespace brimhold::social
