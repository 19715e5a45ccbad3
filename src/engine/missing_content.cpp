/*
 * Builds one set entry from kind and name under the lock, so the insertion itself decides whether
 * to log.
 */
#include "engine/missing_content.h"

#include "core/log.h"

namespace brimhold {

void MissingContent::report(std::string_view kind, std::string_view name) {
    const std::scoped_lock lock(reporting_);
    if (entries_.insert(fmt::format("{} {}", kind, name)).second) {
        log::warn("the {} {} is missing or damaged", kind, name);
    }
}

}  // namespace brimhold
