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
    if (!members.find(fields.front()).integer()) {
        log::error("{} whose {} is no number was not stored", what, fields.front());
        return false;
    }
    return true;
}

std::vector<std::int64_t> numbersOf(const Json& value) {
    std::vector<std::int64_t> numbers;
    const auto add = [&numbers](std::optional<std::int64_t> number) {
        if (number) {
            numbers.push_back(*number);
        }
    };
    for (const Json& item : value.items()) {
        add(item.integer());
    }
    for (const std::string& piece : split(value.asText(), ",")) {
        add(parseInt64(piece));
    }
    return numbers;
}

std::string numbered(std::string_view stem, std::size_t index, std::string_view ending) {
    return fmt::format("{}{}{}", stem, index + 1, ending);
}

}  // namespace brimhold::wire
