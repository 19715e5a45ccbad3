// Raid bosses and the world boss.
#include "standin/area.h"

namespace brimhold::standin {

void addRaidArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
