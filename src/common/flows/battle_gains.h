// Stores what a won or swept battle has brought: heroes, items and the pet's progress.
#pragma once

#include <string_view>

namespace brimhold {

struct Game;
class Json;

// Takes the reply's `unit`, `item` and `pet`, but not its `personal`. `place` names the kind of
// battle in the usage event of the items; without one there is no event.
void storeBattleGains(Game& game, const Json& reply, std::string_view place = {});

}  // namespace brimhold
