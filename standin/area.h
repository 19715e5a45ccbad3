// All that the file of one area of the game includes. docs/standin.md shows an example.
#pragma once

#include "standin/context.h"
#include "standin/game/battles/monsters.h"
#include "standin/game/computer_players.h"
#include "standin/game/inventory.h"
#include "standin/game/operations.h"
#include "standin/game/wire.h"

namespace brimhold::standin {

enum class Access {
    Player,     // the request must carry a player's p_idx and p_idx_hash
    SigningIn,  // the account is that of its user_id, and is made when there is none
    Anyone,     // there is no account; Context::account is an empty one that is not saved
};

// Where the areas enter their endpoints and hooks.
class Areas {
public:
    // Returns the reply. The server adds "error": false unless it is there, and "_seq_".
    using Handler = std::function<Json(Context&)>;
    using Step = std::function<void(Context&)>;
    using Addition = std::function<void(Context&, Json& record)>;

    struct Endpoint {
        Handler handler;
        Access access = Access::Player;
    };

    // Enters every area.
    Areas();

    void on(std::string path, Handler handler, Access access = Access::Player);
    const Endpoint* find(std::string_view path) const;

    // Each list runs in the order of areas.cpp.
    std::vector<Step> onBeginner;      // fills any new account
    std::vector<Step> onVeteran;       // then makes it one that has long been played
    std::vector<Step> onNewDay;        // before an account's first request of a day
    std::vector<Addition> onPersonal;  // sets the area's fields of `personal`
    std::vector<Addition> onLogin;     // and those of the reply of /game/login, such as notiImg

private:
    std::map<std::string, Endpoint, std::less<>> endpoints_;
};

}  // namespace brimhold::standin
