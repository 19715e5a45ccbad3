// The shop and its draws.
#include "standin/area.h"

namespace brimhold::standin {

void addShopArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
