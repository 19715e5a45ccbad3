/*
 * Decides where a tap on the war leads. A player below the first war chapter gets a notice and no
 * request is sent; otherwise the server's answer leads to a season notice, to the battle page, or
 * to the offer of a castle and from there to the battle page.
 */
#include "home/hub/war_entry.h"

#include "common/flows/found_castle.h"
#include "common/flows/war_map.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/loading_panel.h"
#include "shell/popups/popups.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

constexpr int kFirstWarChapter = 19;
constexpr Millis kFadeTime = 100;

// The panel goes up before the page change starts, and the route carries a handle to it along with
// the entry.
void openBehindPanel(const Canvas& layer, const WarEntry& entry) {
    Game& game = layer.game();
    const auto panel = gameLoading(game, {.bg = "Occupycombat"});
    layer->insert(*panel);
    panel->swallowTouches();
    game.navigation.movePage(route::CtfBattle{.news = {.entry = entry, .loading = panel->pick()}},
                             fade(kFadeTime));
}

}  // namespace

void enterWar(const Canvas& layer, Scope& scope) {
    Game& game = layer.game();
    // Chapter 18 is turned away, 19 goes on.
    if (game.data.player->last_chapter < kFirstWarChapter) {
        game.popups.notice(words::kWarChapter);
        return;
    }
    requestWarEntry(game, scope, [&game, layer](const WarEntry& war) {
        // Tested before joined(), so a player who has joined also gets the notice once no time
        // remains.
        if (war.remain_time <= 0) {
            game.popups.notice(game.texts(words::kWarSeasonOver) + "\n\n" +
                               game.texts(words::kWarRestHint));
        } else if (war.joined()) {
            openBehindPanel(layer, war);
        } else {
            // The battle page gets the entry that comes out of the offer, not `war`, which was
            // fetched before there was a castle.
            offerCastle(game, war.remain_time, [&game](const WarEntry& entry) {
                game.navigation.movePage(route::CtfBattle{.news = {.entry = entry}},
                                         fade(kFadeTime));
            });
        }
    });
}

}  // namespace brimhold::home
