// How the time that is left of the monthly pass is written.
#pragma once

#include <string>

#include "shell/language/text_id.h"

namespace brimhold {
struct Game;
}

namespace brimhold::shop {

struct PassWording {
    TextId timeHour;
    TextId remainHour;
    TextId remainDay;
};

// In brackets: the days, or on the last day the hours, and never less than one. Empty when no pass
// is running.
std::string passTimeLeft(const Game& game, const PassWording& wording);

}  // namespace brimhold::shop
