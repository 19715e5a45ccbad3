// The bag: wearing, selling, sockets and exchanges.
#include "standin/area.h"

namespace brimhold::standin {

void addItemArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
