// The story's stages: starting, winning, losing and sweeping them.
#include "standin/area.h"

namespace brimhold::standin {

void addBattleArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
