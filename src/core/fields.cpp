#include "core/fields.h"

#include "core/log.h"
#include "core/text/text.h"
#include "core/text/utf8.h"

namespace brimhold {

FieldError Place::error(std::string_view problem) const {
    const std::string where = path();
    return FieldError(where.empty() ? std::string(problem) : fmt::format("{}: {}", where, problem));
}

void Place::passOver(const FieldError& error) const {
    if (reader_ == Reader::Strict) {
        throw error;
    }
    log::error("passed over {}", error.what());
}

std::string Place::path() const {
    const std::string around = outer_ == nullptr ? std::string() : outer_->path();
    if (index_) {
        return fmt::format("{}[{}]", around, *index_);
    }
    return fmt::format("{}{}{}", around, around.empty() ? "" : ".", key_);
}

Fields Fields::reading(const Json& record, const Place& place) {
    return {&record, nullptr, place};
}

Fields Fields::writing(Json& record) {
    return {nullptr, &record, Place()};
}

const Json& Fields::find(std::string_view name) {
    static const Json kMissing;
    // Structs mostly name their fields in the order in which they come, so the search starts
    // behind the last hit.
    const Json::Object& members = source_->members();
    std::size_t index = next_;
    for (std::size_t tried = 0; tried < members.size(); ++tried, ++index) {
        if (index >= members.size()) {
            index = 0;
        }
        if (members[index].first == name) {
            next_ = index + 1;
            return members[index].second;
        }
    }
    return kMissing;
}

void Fields::isOne(std::string_view name, bool& flag) {
    (*this)(name, flag);
    if (isReading() && find(name).number().value_or(1) != 1) {
        flag = false;
    }
}

const Json& Fields::demand(std::string_view name, bool mayBeEmpty) {
    const Json& value = find(name);
    if (mayBeEmpty ? value.isNull() : detail::isBlank(value)) {
        throw Place(place_, name).error("is missing");
    }
    return value;
}

void Fields::passOver(std::string_view name, detail::Misfit expected, const Json& found) const {
    place_.passOver(detail::misfitError(expected, found, Place(place_, name)));
}

void Fields::put(std::string_view name, Json value) {
    if (!value.isNull()) {
        target_->editMembers().emplace_back(name, std::move(value));
    }
}

namespace detail {

FieldError misfitError(Misfit expected, const Json& found, const Place& place) {
    constexpr std::size_t kShownLetters = 40;
    return place.error(
        fmt::format("expected {}, found {}", expected, utf8::prefix(found.dump(), kShownLetters)));
}

bool isBlank(const Json& source) {
    if (!source.isText()) {
        return source.isNull();
    }
    const std::string_view text = trim(source.text());
    return text.empty() || text == "null";
}

bool isNothing(const Json& source) {
    return isBlank(source) || source.number() == 0.0 || (source.isList() && source.empty());
}

Misfit readBool(const Json& source, bool& target) {
    if (!source.number() && source.text() != "true" && source.text() != "false") {
        return "true or false";
    }
    target = source.asBool();
    return nullptr;
}

Misfit readText(const Json& source, std::string& target) {
    if (source.isList()) {
        std::vector<std::string> lines;
        for (const Json& line : source.items()) {
            if (!line.empty()) {
                return "a text";
            }
            lines.push_back(line.asText());
        }
        target = join(lines, "\n");
    } else if (!source.empty()) {
        return "a text";
    } else if (!source.isBool() || source.asBool()) {
        target = source.asText();
    }
    return nullptr;
}

const Json& itemAt(const Json& source, std::size_t index) {
    return source.isList() ? source[index] : source.members()[index].second;
}

Json keyAt(const Json& source, std::size_t index) {
    return source.isList() ? Json(index) : Json(source.members()[index].first);
}

}  // namespace detail
}  // namespace brimhold
