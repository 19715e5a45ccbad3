/*
 * Keeps the server's time as an offset to the machine's uptime, and feeds that time to the points
 * of the player. Until set is called, and again after forget, t falls back to the PC's date.
 */
#include "shell/time/server_clock.h"

#include <cmath>

#include "data/player_data.h"
#include "engine/time/clock.h"
#include "shell/game.h"

namespace brimhold {

std::int64_t ServerClock::t() const {
    return serverClientDelay_ ? uptime() + *serverClientDelay_
                              : static_cast<std::int64_t>(std::floor(clock_.settableDate()));
}

void ServerClock::set(std::int64_t now) {
    // With an uptime of 500, set(1000) stores 500; at uptime 530, t then gives 1030.
    serverClientDelay_ = now - uptime();
}

std::int64_t ServerClock::uptime() const {
    return static_cast<std::int64_t>(std::floor(clock_.uptime()));
}

// p_ap is the maximum here, and p_ap_point the count held.
Points actionPoints(const Personal& personal) {
    return {.stored = personal.p_ap_point,
            .maximum = personal.p_ap,
            .nextAt = personal.ap_time,
            .period = personal.upApTime};
}

Points battlePoints(const Personal& personal) {
    return {.stored = personal.p_bp_point,
            .maximum = personal.p_bp,
            .nextAt = personal.bp_time,
            .period = personal.upBpTime};
}

// Computed afresh from the stored record at each call, so the result may differ from p_ap_point.
int getAp(const Game& game) {
    return actionPoints(game.data.player.getPersonal()).current(game.serverClock.t());
}

int getBp(const Game& game) {
    return battlePoints(game.data.player.getPersonal()).current(game.serverClock.t());
}

}  // namespace brimhold
