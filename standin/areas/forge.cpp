// The forge: crafting, enhancement, dismantling, jewels and the collection.
#include "standin/area.h"

namespace brimhold::standin {

void addForgeArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
