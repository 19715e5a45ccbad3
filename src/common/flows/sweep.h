// A sweep settles a stage or a tower floor that was cleared before at once, for a ticket and the
// usual AP. The party editor makes it; this is how the page below the editor hears of it.
#pragma once

namespace brimhold {

struct RaidBoss;

inline constexpr int kSweepTicket = 1630;

class SweepListener {
public:
    virtual ~SweepListener() = default;

    virtual void instantlyGaintBoss(const RaidBoss& /*raidBoss*/, int /*chapter*/) {}
    virtual void instantlyUpdate(int /*nextFloor*/) {}
};

}  // namespace brimhold
