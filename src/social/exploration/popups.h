// The exploration's popups, and the pieces of them that the page shows too.
#pragma once

#include "shell/popups/modal.h"
#include "social/exploration/api.h"

namespace brimhold::social {

// Asks which hero to send. There must be one, and the first is chosen at the start. The popup
// closes before `onChosen` runs.
void openHeroChoice(Game& game, const std::vector<Hero>& heroes,
                    const std::function<void(Id unit_idx)>& onChosen);

// Shows what a hero has brought home.
void openFinds(Game& game, const Hero& hero, const Finds& finds, bool levelledUp, Action onClose);

// Offers the exploration's next level. It stays open when it is confirmed.
Handle<Modal> openLevelUp(Game& game, const ExplorationLevel& now, const ExplorationLevel& next,
                          Action onConfirm);

// The words spring up by `rise` pixels and go.
void playLevelUp(const Canvas& parent, Scope& scope, Point at, float scale, float rise,
                 Millis time);

// A number beside its icon, which stands at `at`.
void addFigure(const Canvas& parent, std::string_view icon, const Words& figure, Point at,
               float size = 22, Color ink = palette::kCream);
// What a level finds, one line for each of gold, AP and BP.
void addYields(const Canvas& parent, const ExplorationLevel& level, Point at, float pitch,
               Color ink = palette::kCream);
// The price of the next level, centred.
void addLevelPrice(const Canvas& parent, const ExplorationLevel& level, Point at);

}  // namespace brimhold::social
