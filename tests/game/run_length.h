// How long the random tests run. The defaults are the short form; docs/testing.md has the long one.
#pragma once

#include <cstdlib>

#include "core/numbers.h"

namespace brimhold {

inline int fromEnvironment(const char* variable, int otherwise) {
    const char* value = std::getenv(variable);
    return value != nullptr ? parseInt(value).value_or(otherwise) : otherwise;
}

inline int firstSeed() {
    return fromEnvironment("BRIMHOLD_SEED", 1);
}

}  // namespace brimhold
