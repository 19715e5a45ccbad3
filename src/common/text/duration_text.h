// A span of time in the player's language.
#pragma once

#include <cstdint>
#include <string>

namespace brimhold {

class Texts;

// Such as "1d 2h 3m ", with a blank after each part. Seconds show only below an hour. The short
// form ends after the hours when there are days, and after the minutes when they are over five.
std::string getDuration(const Texts& texts, std::int64_t seconds, bool shortForm = false);
// The short form without its last blank.
std::string shortDuration(const Texts& texts, std::int64_t seconds);

}  // namespace brimhold
