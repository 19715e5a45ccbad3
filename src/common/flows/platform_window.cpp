#include "common/flows/platform_window.h"

#include "shell/game.h"
#include "shell/popups/popups.h"
#include "texts/lib_tovik.h"

namespace brimhold {

void openPlatformWindow(Game& game, const std::function<void(Bridge&)>& open) {
    if (game.bridge.present()) {
        open(game.bridge);
    } else {
        game.popups.notice(text::lib_tovik::kNothingToOpen);
    }
}

void openCommunity(Game& game) {
    openPlatformWindow(game, [](Bridge& bridge) { bridge.snsShow("feed"); });
}

}  // namespace brimhold
