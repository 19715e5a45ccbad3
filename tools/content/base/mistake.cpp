/*
 * Turns a place and a reason into one line of text, and lets the policy decide whether a duplicate
 * throws that line or only prints it to stderr and carries on.
 */
#include "tools/content/base/mistake.h"

#include <fmt/core.h>

namespace brimhold::content {

Mistake::Mistake(std::string_view where, std::string_view reason)
    : std::runtime_error(fmt::format("{}: error: {}", where, reason)) {}

void reportDuplicate(Duplicates policy, std::string_view what, std::string_view where,
                     std::string_view firstWhere) {
    const std::string reason = fmt::format("{} already stands in {}", what, firstWhere);
    if (policy == Duplicates::Refuse) {
        throw Mistake(where, reason);
    }
    fmt::print(stderr, "{}: warning: {}\n", where, reason);
}

}  // namespace brimhold::content
