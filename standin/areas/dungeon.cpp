// The Hero Tower and the Guardian Ruins.
#include "standin/area.h"

namespace brimhold::standin {

void addDungeonArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
