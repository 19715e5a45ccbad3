// The server's time, by which everything goes that the player is told or made to wait for.
#pragma once

#include <cstdint>
#include <optional>

#include "shell/time/points.h"

namespace brimhold {

class Clock;
struct Game;
struct Personal;

class ServerClock {
public:
    explicit ServerClock(const Clock& clock) : clock_(clock) {}

    // Whole seconds since 1970. Only before the login do they go by the PC's date.
    std::int64_t t() const;

    // The server has just said that it is `now`. The time runs on from there, whatever is done to
    // the PC's date.
    void set(std::int64_t now);
    void forget() { serverClientDelay_.reset(); }

private:
    std::int64_t uptime() const;

    const Clock& clock_;
    // Server time minus the machine's uptime.
    std::optional<std::int64_t> serverClientDelay_;
};

Points actionPoints(const Personal& personal);
Points battlePoints(const Personal& personal);

// What the player has now, with the points that have grown back.
int getAp(const Game& game);
int getBp(const Game& game);

}  // namespace brimhold
