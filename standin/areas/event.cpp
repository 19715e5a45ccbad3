// Attendance, the review reward and the home screen's banners.
#include "standin/area.h"

namespace brimhold::standin {

void addEventArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
