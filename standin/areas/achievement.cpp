// Achievements.
#include "standin/area.h"

namespace brimhold::standin {

void addAchievementArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
