// The two halves of loading a player: what to ask the server for, and storing its answer.
#pragma once

#include <cstdint>
#include <string>

#include "data/codes.h"

namespace brimhold {

class Json;
class PlayerData;

// Which client talks to which server.
struct LoadOrigin {
    std::int64_t build = 0;  // BUILD_VER.
    std::string serverUrl;   // GAME_DOMAIN.
};

// The form fields of "/game/main/varn_init_new".
struct LoadRequest {
    std::string ver;      // The version of the stored game data; "0" asks for all of it.
    int s_data_load = 0;  // 1 when the last load came from another server.
};

// Forgets the cached game data.
LoadRequest prepareLoginLoad(PlayerData& data, const LoadOrigin& origin);

// Stores the reply; `now` is the server-adjusted clock. False, with nothing changed, when the
// reply lacks the player record or the formations. The caller then refreshes the top bar, and
// turns the push setting off unless the player record has `alarm_push`.
[[nodiscard]] bool applyLoginLoad(PlayerData& data, const Json& reply, const LoadOrigin& origin,
                                  ServerSeconds now);

}  // namespace brimhold
