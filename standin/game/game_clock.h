// What time it is in the game. All that is saved (seasons, waits, gifts, boosts) goes by it.
#pragma once

#include "data/codes.h"

namespace brimhold::standin {

// It follows the PC's date, which may be set to anything between two requests. So it never goes
// back, and takes no leap for an absence that nobody can have had. What only names a day, such as
// the date of a letter or the hour at which a day ends, stays with the PC's date.
struct GameClock {
    ServerSeconds now = 0;
    ServerSeconds date = 0;  // what the PC showed at the last request; 0 before the first

    // When a visit begins. The date may have been set since the last one.
    void follow(ServerSeconds newDate);
    // During a visit. The client counts the seconds too, so none may be left out.
    void runOn(ServerSeconds newDate);

    ServerSeconds dateOf(ServerSeconds moment) const { return moment - now + date; }
    ServerSeconds momentOf(ServerSeconds someDate) const { return someDate - date + now; }

private:
    ServerSeconds absenceUntil(ServerSeconds newDate) const;
};

}  // namespace brimhold::standin
