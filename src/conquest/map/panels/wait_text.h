// How the map writes a wait.
#pragma once

#include <cstdint>
#include <string>

namespace brimhold {
class Texts;
}

namespace brimhold::conquest {

// Hours, minutes and seconds, from the largest part that is not 0: "2h 0m 5s", "45s".
std::string waitText(const Texts& texts, std::int64_t seconds);
// The same, or that the stones are ready.
std::string quarryWaitText(const Texts& texts, std::int64_t seconds);

}  // namespace brimhold::conquest
