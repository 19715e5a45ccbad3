// A client that has the game data, the English texts and all the art, but no server and no page:
// all that a battle needs.
#pragma once

#include "app/client.h"
#include "core/storage/files.h"
#include "data/specs/specs.h"
#include "engine/engine.h"
#include "shell/game.h"

namespace brimhold::combat {

class BattleClient {
public:
    BattleClient();

    Game& game() { return client_.game(); }
    Engine& engine() { return client_.engine(); }
    const Specs& specs();

private:
    files::ScratchFolder folder_;
    app::Client client_;
};

}  // namespace brimhold::combat
