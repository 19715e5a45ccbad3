// Pets: eggs, the nest, enhancement, fusion and the compendium.
#include "standin/area.h"

namespace brimhold::standin {

void addPetArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
