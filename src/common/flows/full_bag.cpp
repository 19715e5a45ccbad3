#include "common/flows/full_bag.h"

#include <algorithm>

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/popups/popups.h"

namespace brimhold {

bool hasRoomForLoot(const Items& items, std::span<const int> drops) {
    if (!items.isBagFull()) {
        return true;
    }
    return !drops.empty() &&
           std::ranges::all_of(drops, [&items](int id) { return items.hasOpenStack(id); });
}

void confirmFullBag(Game& game, Scope& scope, const Words& question, const Action& goOn,
                    std::span<const int> drops) {
    if (hasRoomForLoot(game.data.items, drops)) {
        goOn();
    } else {
        game.popups.confirm(scope, question, goOn);
    }
}

}  // namespace brimhold
