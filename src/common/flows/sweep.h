// A sweep settles a stage or a tower floor that was cleared before at once, for a ticket and the
// usual AP.
#pragma once

namespace brimhold {

inline constexpr int kSweepTicket = 1630;

}  // namespace brimhold
