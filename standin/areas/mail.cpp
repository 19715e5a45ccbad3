// The gift box.
#include "standin/area.h"

namespace brimhold::standin {

void addMailArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
