// The reminders that the device shows while the player is away.
#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace brimhold {

struct Game;

// The numbers are those that the bridge knows.
enum class Reminder { ApFull = 1, BpFull, ExplorationDone, LongAbsence, StonesReady };

class Reminders {
public:
    explicit Reminders(Game& game) : game_(game) {}

    // The reminder is due that many seconds from now.
    void localPush(Reminder reminder, std::int64_t seconds);
    std::int64_t secondsUntil(Reminder reminder) const;

    // At suspend and at resume.
    void schedule();
    void withdraw();

    void restart();

private:
    void brimholdPushAdd(Reminder reminder, std::int64_t seconds, const std::string& text);
    void brimholdPushRemove();

    Game& game_;
    std::map<Reminder, std::int64_t> due_;  // On the server's clock.
    std::map<Reminder, int> pushArr_;       // The device's ids of those scheduled.
};

}  // namespace brimhold
