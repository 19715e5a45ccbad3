// Sending heroes to explore friends' lands.
#include "standin/area.h"

namespace brimhold::standin {

void addExplorationArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
