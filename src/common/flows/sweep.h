// Settles a stage or a tower floor that was cleared before at once, for a ticket and the usual AP.
#pragma once

#include <variant>

#include "engine/time/task.h"
#include "shell/routes/formation.h"

namespace brimhold {

struct Game;
class Json;
class Scope;

inline constexpr int kSweepTicket = 1630;

// A page that wants to hear of the sweeps made in the editor above it derives from this too.
class SweepListener {
public:
    virtual ~SweepListener() = default;

    virtual void instantlyGaintBoss(const Json& /*raidBoss*/, int /*chapter*/) {}
    virtual void instantlyUpdate(int /*nextFloor*/) {}
};

struct Sweep {
    std::variant<route::StageEntry, route::TowerEntry> entry;
    // The gains are stored: time to redraw the party and to count the tickets again.
    Action onSwept;
    // Runs after the result popup when the page below has something to show.
    Action closeEditor;
};

// The sweep button's whole action: the checks, the request, the result popup and the word to the
// page below. The party and the pet are those of the stored formation.
void sweep(Game& game, Scope& scope, const Sweep& order);

}  // namespace brimhold
