/*
 * Opens the conquest map from any page and can then run a further step on top of it. The war entry
 * is requested first, and a player who has not joined goes through joinWar(), which continues with
 * the same `open`. The map's own start uses this without a further step.
 */
#include "tools/drive/samples/conquest_starts.h"

#include "common/flows/war_map.h"
#include "engine/engine.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold::drive {
namespace {

constexpr Millis kMoveTime = 150;

Scope& pageScope(Game& game) {
    return game.engine.pages.page()->scope();
}

}  // namespace

void openOverWarMap(Game& game, std::function<void(Game&)> then) {
    const auto open = [&game, then = std::move(then)](const WarEntry& entry) {
        game.navigation.movePage(route::CtfBattle{.news = {.entry = entry}}, fade(kMoveTime));
        if (then) {
            // movePage() only begins the move. Waiting until the pages stand still keeps `then`
            // from opening something in the middle of the transition.
            Timeline(pageScope(game))
                .until([&game] { return !game.engine.pages.moving(); })
                .then([&game, then] { then(game); })
                .play();
        }
    };
    requestWarEntry(game, pageScope(game), [&game, open](const WarEntry& entry) {
        if (entry.joined()) {
            open(entry);
        } else {
            joinWar(game, pageScope(game), open);
        }
    });
}

void addConquestStarts(SampleStarts& starts) {
    starts[route::CtfBattle::kPage] = [](Game& game) { openOverWarMap(game); };
}

}  // namespace brimhold::drive
