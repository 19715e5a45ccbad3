// The arena: seasons, ranks and battles against computer players.
#include "standin/area.h"

namespace brimhold::standin {

void addArenaArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
