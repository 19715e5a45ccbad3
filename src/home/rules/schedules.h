// What the clock opens and closes: the world boss's hours and the events of the banner.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "data/player/personal.h"
#include "data/player/progress.h"

namespace brimhold {
struct Build;
struct Env;
}  // namespace brimhold

namespace brimhold::home {

// The w_idx of the last window that is open. The closing minute is outside, and no window runs
// across midnight.
std::optional<int> openWorldBoss(std::span<const WorldBossWindow> windows, ServerSeconds now);

// Whether this edition has the banner, and the server has left it on.
bool showsEvents(const Build& build, const Env& env);

// Those that have ended are still among them.
std::vector<EventNotice> startedEvents(std::vector<EventNotice> events, ServerSeconds now);
// An event lasts through the second of its end. True when any was dropped.
bool dropEndedEvents(std::vector<EventNotice>& events, ServerSeconds now);

}  // namespace brimhold::home
