// Formations: more of them, their slots' levels and rerolls.
#include "standin/area.h"

namespace brimhold::standin {

void addFormationArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
