/*
 * Joins a stem, a number counted from 1 and an ending into a field name.
 */
#include "data/wire.h"

#include <fmt/core.h>

namespace brimhold::wire {

std::string numbered(std::string_view stem, std::size_t index, std::string_view ending) {
    return fmt::format("{}{}{}", stem, index + 1, ending);
}

}  // namespace brimhold::wire
