#include "common/flows/player_load.h"

#include "data/login_load.h"
#include "data/player_data.h"
#include "shell/build.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/net.h"
#include "shell/net/session.h"
#include "shell/time/server_clock.h"
#include "shell/top_bar/top_bar.h"
#include "texts/lib_sql.h"

namespace brimhold {

void dataInit(Game& game, Scope& scope, Action action, Action wayOn) {
    const LoadOrigin origin{.build = kBuildVer, .serverUrl = game.session.gameDomain};
    const LoadRequest request = prepareLoginLoad(game.data, origin);
    const auto store = [&game, origin](const Json& reply) {
        if (!applyLoginLoad(game.data, reply, origin, game.serverClock.t())) {
            throw FieldError("the player's record or formations are missing");
        }
        game.topBar.personalUp();
        if (!game.data.player->alarm_push) {
            game.env.gameSetting.alarm = false;
        }
    };
    // The stored version may be what the server stumbles over, and would then bar every login.
    const auto askForAllNextTime = [&game, origin, request, wayOn = std::move(wayOn)] {
        if (request.ver != "0") {
            game.data.specs.setVersion(origin.build, Json::object());
        }
        wayOn();
    };
    game.net.send<Json>(
        scope,
        {.url = "/game/main/varn_init_new",
         .data = {{"ver", request.ver}, {"s_data_load", request.s_data_load}},
         .brings = kAnything,  // The store asks for what it needs.
         .store = store,
         .loadingText = game.texts(text::lib_sql::kLoading)},
        {[&scope, action] { scope.after(0, action); }, {.wayOn = askForAllNextTime}});
}

}  // namespace brimhold
