#include "data/wire.h"

#include "core/log.h"

namespace brimhold::wire {

std::span<const Json> recordsOf(const Json& value) {
    if (value.isObject() && !value.empty()) {
        return {&value, 1};
    }
    return value.items();
}

bool isComplete(const Json& record, std::span<const std::string_view> fields,
                std::string_view what) {
    if (!record.isObject()) {
        log::error("{} that is no record was not stored", what);
        return false;
    }
    Fields members = Fields::reading(record);
    for (const std::string_view field : fields) {
        if (members.find(field).isNull()) {
            log::error("{} without {} was not stored", what, field);
            return false;
        }
    }
    return true;
}

std::string numbered(std::string_view stem, std::size_t index, std::string_view ending) {
    return fmt::format("{}{}{}", stem, index + 1, ending);
}

}  // namespace brimhold::wire
