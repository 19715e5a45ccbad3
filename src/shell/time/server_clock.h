// The server's time, by which every countdown, cooldown and opening hour goes.
#pragma once

#include <cstdint>

#include "shell/time/points.h"

namespace brimhold {

class Clock;
struct Game;
struct Personal;

class ServerClock {
public:
    explicit ServerClock(const Clock& clock) : clock_(clock) {}

    // Whole seconds since 1970.
    std::int64_t t() const { return deviceTime() + serverClientDelay; }
    std::int64_t deviceTime() const;

    // Server time minus device time, measured at login.
    std::int64_t serverClientDelay = 0;

private:
    const Clock& clock_;
};

Points actionPoints(const Personal& personal);
Points battlePoints(const Personal& personal);

// What the player has now, with the points that have grown back.
int getAp(const Game& game);
int getBp(const Game& game);

}  // namespace brimhold
