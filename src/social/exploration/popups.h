// The popups of the exploration: whom to send, what was found, and the next level.
#pragma once

#include "shell/popups/modal.h"
#include "social/exploration/api.h"

namespace brimhold::social {

// There must be a hero, and the first is chosen at the start. It closes before `onChosen` runs.
void openHeroChoice(Game& game, const std::vector<Hero>& heroes,
                    const std::function<void(int unit_idx)>& onChosen);

void openFinds(Game& game, const Hero& hero, const Finds& finds, bool levelledUp, Action onClose);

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
