/*
 * Fetches another player's heroes and equipment and hands them to the caller.
 */
#include "common/heroes/foreign_heroes.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold {

void arenaInvenInit(Game& game, Scope& scope, const OtherPlayer& player,
                    Handler<ForeignHeroes> handler) {
    // `user_index` wins when it is set, and only one of the two keys is sent.
    const Form form = player.user_index ? Form{{"user_index", *player.user_index}}
                                        : Form{{"p_user_id", player.p_user_id}};
    const auto show = [&game, action = std::move(handler.action)](ForeignHeroes heroes) {
        // Items are completed from the local specs before the caller's action sees them, while the
        // heroes in `unit` are passed on as they came.
        for (Item& item : heroes.item) {
            completeItem(item, game.data.specs);
        }
        action(heroes);
    };
    game.net.send<ForeignHeroes>(
        scope, {.url = "/game/arena/getUnitInfo_new", .data = form, .brings = kAnything},
        {show, std::move(handler.setbacks)});
}

}  // namespace brimhold
