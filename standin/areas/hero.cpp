// Hiring heroes, their skills and their evolution.
#include "standin/area.h"

namespace brimhold::standin {

void addHeroArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
