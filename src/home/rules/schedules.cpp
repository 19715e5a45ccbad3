/*
 * Compares server time with the hours of the world boss and the dates of events, and decides by
 * market whether events are shown at all. Nothing is remembered between calls, so callers pass in
 * the time each time they ask.
 */
#include "home/rules/schedules.h"

#include "shell/build.h"
#include "shell/env.h"

namespace brimhold::home {
namespace {

// The game's day clock is nine hours ahead of UTC.
constexpr ServerSeconds kDayClockOffset = 9 * 3600;
constexpr ServerSeconds kMinutesPerDay = 24 * 60;

ServerSeconds minuteOfDay(ServerSeconds hour, ServerSeconds minute) {
    return hour * 60 + minute;
}

}  // namespace

std::optional<int> openWorldBoss(std::span<const WorldBossWindow> windows, ServerSeconds now) {
    // At 12:00 UTC this gives 1260, which is 21:00 on the day clock. A window from 21:00 to 22:00
    // covers 1260 to 1319.
    const ServerSeconds minute = (now + kDayClockOffset) / 60 % kMinutesPerDay;
    std::optional<int> open;
    for (const WorldBossWindow& window : windows) {
        if (minuteOfDay(window.open_h, window.open_m) <= minute &&
            minute < minuteOfDay(window.close_h, window.close_m)) {
            open = window.w_idx;
        }
    }
    return open;
}

bool showsEvents(const Build& build, const Env& env) {
    if (build.market == market::kIos) {
        return env.iosShowEvent;
    }
    // A market other than these gets no events, whatever the flags say.
    return (build.market == market::kGoogle || build.market == market::kNone) &&
           env.androidShowEvent;
}

std::vector<EventNotice> startedEvents(std::vector<EventNotice> events, ServerSeconds now) {
    // Works on its own copy of the list. An event that starts this very second stays.
    std::erase_if(events, [now](const EventNotice& event) { return event.dt_start > now; });
    return events;
}

bool dropEndedEvents(std::vector<EventNotice>& events, ServerSeconds now) {
    return std::erase_if(events, [now](const EventNotice& event) { return event.dt_end < now; }) >
           0;
}

}  // namespace brimhold::home
