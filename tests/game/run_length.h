// How long the random tests run. The defaults are the short form; docs/testing.md has the long one.
#pragma once

#include <cstdlib>
#include <string>

#include "core/numbers.h"

namespace brimhold {

inline std::string textFromEnvironment(const char* variable) {
    const char* value = std::getenv(variable);
    return value != nullptr ? value : "";
}

inline int fromEnvironment(const char* variable, int otherwise) {
    return parseInt(textFromEnvironment(variable)).value_or(otherwise);
}

inline int firstSeed() {
    return fromEnvironment("BRIMHOLD_SEED", 1);
}

}  // namespace brimhold
