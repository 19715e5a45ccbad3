// Friends: requests, gifts of BP and invitations.
#include "standin/area.h"

namespace brimhold::standin {

void addFriendArea(Areas& /*areas*/) {}

}  // namespace brimhold::standin
