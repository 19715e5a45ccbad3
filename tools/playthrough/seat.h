// Where a made-up player sits: the running client, used through the requests of its screens rather
// than by taps, which is faster.
#pragma once

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "tools/drive/driver.h"

namespace brimhold::playthrough {

class Seat {
public:
    explicit Seat(drive::Driver& driver) : driver_(driver) {}

    drive::Driver& driver() const { return driver_; }
    Game& game() const { return driver_.game(); }
    PlayerData& data() const { return game().data; }
    const Specs& specs() const { return data().specs; }
    const Personal& purse() const { return data().player.getPersonal(); }
    // Requests that a page sends end with it.
    Scope& page() const { return game().engine.pages.page()->scope(); }
    // Until the replies of all requests are stored.
    void settle() const { driver_.settle(); }

private:
    drive::Driver& driver_;
};

}  // namespace brimhold::playthrough
