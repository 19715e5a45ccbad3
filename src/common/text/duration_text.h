// A span of time in the player's language.
#pragma once

#include <cstdint>
#include <string>

namespace brimhold {

class Texts;

// Its two largest parts or so: "1d 2h", "3h 20m", "4m 30s".
std::string shortDuration(const Texts& texts, std::int64_t seconds);

}  // namespace brimhold
