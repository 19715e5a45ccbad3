// Daily missions and the monthly pass.
#include "standin/area.h"

namespace brimhold::standin {

void addMissionArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
