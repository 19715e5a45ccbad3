/*
 * Keeps a JSON value in a variant and gives it lenient reading and editing. Readers that find
 * another kind than they ask for get a shared empty value, so lookups can be chained without
 * checks. Editors instead replace a value of the wrong kind with an empty list or object and go on
 * from there. Most conversions to numbers and truth values pass through number() or integer().
 */
#include "core/json.h"

#include <algorithm>
#include <ostream>

#include "core/numbers.h"

namespace brimhold {
namespace {

// One constant for each type, made on first use. It outlives the call, so readers may return a
// reference to it.
template <class T>
const T& none() {
    static const T kNone;
    return kNone;
}

template <class T, class Variant>
const T& viewAs(const Variant& value) {
    const T* held = std::get_if<T>(&value);
    return held ? *held : none<T>();
}

// A value of another kind is destroyed here, and references into it end with it.
template <class T, class Variant>
T& turnInto(Variant& value) {
    T* held = std::get_if<T>(&value);
    return held ? *held : value.template emplace<T>();
}

}  // namespace

Json::Json() noexcept = default;
Json::Json(std::nullptr_t) noexcept {}
Json::Json(double value) : value_(value) {}
Json::Json(std::string text) : value_(std::move(text)) {}
Json::Json(std::string_view text) : value_(std::string(text)) {}
// A literal would otherwise fit both std::string and std::string_view, and the call would be
// ambiguous. The pointer must not be null.
Json::Json(const char* text) : value_(std::string(text)) {}
Json::Json(List items) : value_(std::move(items)) {}
Json::Json(Object members) : value_(std::move(members)) {}

Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json::~Json() = default;

// Both go through a temporary, because `other` may be a part of this value.
Json& Json::operator=(const Json& other) {
    return *this = Json(other);
}

Json& Json::operator=(Json&& other) noexcept {
    // Assigning straight to value_ could destroy the old members while `other` is still one of
    // them. Self-assignment keeps the value as well: it moves out and back in.
    auto taken = std::move(other.value_);
    value_ = std::move(taken);
    return *this;
}

Json Json::object(std::initializer_list<Member> members) {
    return Object(members);
}

Json Json::list(std::initializer_list<Json> items) {
    return List(items);
}

bool Json::isBool() const {
    return std::holds_alternative<bool>(value_);
}

bool Json::isNumber() const {
    return isInteger() || std::holds_alternative<double>(value_);
}

bool Json::isInteger() const {
    return std::holds_alternative<std::int64_t>(value_);
}

bool Json::isText() const {
    return std::holds_alternative<std::string>(value_);
}

bool Json::isList() const {
    return std::holds_alternative<List>(value_);
}

bool Json::isObject() const {
    return std::holds_alternative<Object>(value_);
}

std::optional<double> Json::number() const {
    if (const auto* whole = std::get_if<std::int64_t>(&value_)) {
        // Beyond 2^53 a double can't hold every whole number: 9007199254740993 becomes
        // 9007199254740992.
        return static_cast<double>(*whole);
    }
    if (const auto* real = std::get_if<double>(&value_)) {
        return *real;
    }
    if (const auto* truth = std::get_if<bool>(&value_)) {
        return *truth ? 1 : 0;
    }
    // Null, lists and objects get here too, as an empty text.
    return parseNumber(text());
}

// Whole numbers and texts do not go through number(), which would round large ones. Only fractions
// and truth values take that way.
std::optional<std::int64_t> Json::integer() const {
    if (const auto* whole = std::get_if<std::int64_t>(&value_)) {
        return std::clamp(*whole, -kInt64Limit, kInt64Limit);
    }
    if (isText()) {
        return parseInt64(text());
    }
    if (const auto real = number()) {
        return toInt64(*real);
    }
    return std::nullopt;
}

int Json::asInt(int fallback) const {
    // A double holds every int exactly, so the detour costs no digits here; asInt64 needs
    // integer() instead. The fallback does not replace a real 0.
    const auto value = number();
    return value ? toInt(*value) : fallback;
}

std::int64_t Json::asInt64(std::int64_t fallback) const {
    return integer().value_or(fallback);
}

double Json::asDouble() const {
    return number().value_or(0);
}

bool Json::asBool() const {
    return number().value_or(0) != 0 || text() == "true";
}

std::string Json::asText(std::string_view fallback) const {
    if (isText()) {
        return text();
    }
    if (const auto* whole = std::get_if<std::int64_t>(&value_)) {
        return std::to_string(*whole);
    }
    if (const auto* real = std::get_if<double>(&value_)) {
        return numberText(*real);
    }
    if (const auto* truth = std::get_if<bool>(&value_)) {
        return *truth ? "true" : "false";
    }
    return std::string(fallback);
}

const std::string& Json::text() const {
    return viewAs<std::string>(value_);
}

// Searches from the front, so the first of several equal keys counts. Anything but an object has
// no members and gives null.
const Json& Json::operator[](std::string_view key) const {
    for (const auto& [name, value] : members()) {
        if (name == key) {
            return value;
        }
    }
    return none<Json>();
}

const Json& Json::item(std::size_t index) const {
    // A negative index was cast to a huge one before it came here, so -1 gives null too.
    return index < items().size() ? items()[index] : none<Json>();
}

const Json::List& Json::items() const {
    return viewAs<List>(value_);
}

const Json::Object& Json::members() const {
    return viewAs<Object>(value_);
}

std::size_t Json::size() const {
    // Texts, numbers and null have size 0, so empty() is true even for the text "abc".
    return isList() ? items().size() : members().size();
}

// The value is taken by copy or move before the object changes, so it may come from a member of
// this same object.
Json& Json::set(std::string_view key, Json value) {
    edit(key) = std::move(value);
    return *this;
}

// Goes one level deep: a nested object replaces the old one whole, and a null overwrites too. If
// `other` is no object, nothing changes.
Json& Json::merge(const Json& other) {
    // A copy, because `other` may be a part of this value.
    for (auto& [key, value] : Object(other.members())) {
        set(key, std::move(value));
    }
    return *this;
}

Json& Json::edit(std::string_view key) {
    Object& all = editMembers();
    for (auto& [name, value] : all) {
        if (name == key) {
            return value;
        }
    }
    // Adding a member may move the others, so a reference from an earlier edit must not be used
    // after this.
    return all.emplace_back(key, Json()).second;
}

void Json::erase(std::string_view key) {
    // Without this check, editMembers would turn a list or a text into an empty object.
    if (isObject()) {
        std::erase_if(editMembers(), [key](const Member& member) { return member.first == key; });
    }
}

Json& Json::push(Json item) {
    editItems().push_back(std::move(item));
    return *this;
}

Json::List& Json::editItems() {
    return turnInto<List>(value_);
}

Json::Object& Json::editMembers() {
    return turnInto<Object>(value_);
}

bool Json::operator==(const Json& other) const {
    // Only an integer beside a double is compared by way of double; two integers are compared
    // exactly below.
    if (isNumber() && other.isNumber() && isInteger() != other.isInteger()) {
        return number() == other.number();
    }
    if (!isObject() || !other.isObject()) {
        return value_ == other.value_;
    }
    // A missing member reads as null, so {"a":1,"b":null} equals {"a":1}.
    const auto isPartOf = [](const Json& part, const Json& whole) {
        return std::ranges::all_of(part.members(), [&whole](const Member& member) {
            return whole[member.first] == member.second;
        });
    };
    // The other direction: {"a":1} is part of {"a":1,"c":2}, and only this test sees that "c" is
    // lacking.
    const auto lacksNothingOf = [this](const Json& source) {
        return std::ranges::all_of(source.members(), [this](const Member& member) {
            return member.second.isNull() || has(member.first);
        });
    };
    return isPartOf(*this, other) && lacksNothingOf(other);
}

std::ostream& operator<<(std::ostream& out, const Json& value) {
    return out << value.dump();
}

}  // namespace brimhold
