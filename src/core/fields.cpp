#include "core/fields.h"

#include "core/log.h"
#include "core/text/text.h"
#include "core/text/utf8.h"

namespace brimhold {
namespace {

[[noreturn]] void refuse(std::string_view expected, const Json& found) {
    constexpr std::size_t kShownLetters = 40;
    throw FieldError(
        fmt::format("expected {}, found {}", expected, utf8::prefix(found.dump(), kShownLetters)));
}

}  // namespace

FieldError::FieldError(std::string problem) : problem_(std::move(problem)), message_(problem_) {}

void FieldError::within(std::string_view key) {
    prepend(std::string(key));
}

void FieldError::within(std::size_t index) {
    prepend(fmt::format("[{}]", index));
}

void FieldError::prepend(std::string step) {
    if (!path_.empty() && !path_.starts_with('[')) {
        step += '.';
    }
    path_.insert(0, step);
    message_ = path_ + ": " + problem_;
}

Fields Fields::reading(const Json& record) {
    if (!record.isObject() && !detail::isNothing(record)) {
        refuse("a record", record);
    }
    return {&record, nullptr};
}

Fields Fields::writing(Json& record) {
    return {nullptr, &record};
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

void Fields::demand(std::string_view name, bool mayBeEmpty) {
    if (!isReading()) {
        return;
    }
    const Json& value = (*source_)[name];
    if (mayBeEmpty ? value.isNull() : detail::isBlank(value)) {
        FieldError error("is missing");
        error.within(name);
        throw FieldError(std::move(error));
    }
}

void Fields::put(std::string_view name, Json value) {
    if (!value.isNull()) {
        target_->editMembers().emplace_back(name, std::move(value));
    }
}

namespace detail {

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

bool readBool(const Json& source) {
    if (!source.number() && source.text() != "true" && source.text() != "false") {
        refuse("true or false", source);
    }
    return source.asBool();
}

double readDouble(const Json& source) {
    const auto value = source.number();
    if (!value) {
        refuse("a number", source);
    }
    return *value;
}

std::int64_t readInteger(const Json& source, std::int64_t low, std::int64_t high) {
    const auto value = source.integer();
    if (!value) {
        refuse("a number", source);
    }
    return std::clamp(*value, low, high);
}

std::string readText(const Json& source) {
    if (!source.empty()) {
        refuse("a text", source);
    }
    return source.asText();
}

std::size_t countItems(const Json& source) {
    if (!source.isList() && !source.isObject() && !isNothing(source)) {
        refuse("a list", source);
    }
    return source.size();
}

const Json& itemAt(const Json& source, std::size_t index) {
    return source.isList() ? source[index] : source.members()[index].second;
}

Json keyAt(const Json& source, std::size_t index) {
    return source.isList() ? Json(index) : Json(source.members()[index].first);
}

void logUnreadable(std::string_view what, const FieldError& error) {
    log::error("cannot read {}: {}", what, error.what());
}

}  // namespace detail
}  // namespace brimhold
