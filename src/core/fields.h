// Turns replies, database rows and table rows into structs and back. A struct names its fields
// once:
//
//     struct Pet {
//         int pet_idx = 0;
//         std::string name;
//         std::optional<int> owner;
//         std::vector<Skill> skills;
//         BRIMHOLD_FIELDS(pet_idx, name, owner, skills)
//     };
//     Pet pet = fromJson<Pet>(reply["pet"]);
//     Json row = toJson(pet);
//
// Where a field must be there, or its wire name is no C++ name, write the function out:
//
//     void fields(Fields& f) {
//         f.required("pet_idx", pet_idx);
//         f("class", class_);
//         BRIMHOLD_EACH_FIELD(f, name, owner, skills)
//     }
//
// A field may be a bool, number, enum, std::string or Json, a struct with fields, or an optional,
// vector, array or map (by text or number) of these. Numbers may arrive as text and the reverse.
// A field that is missing, null or an empty text keeps its value, so std::optional tells whether it
// came. What cannot be understood throws a FieldError that names the path: "units[3].level".
#pragma once

#include <algorithm>
#include <array>
#include <limits>
#include <map>
#include <stdexcept>
#include <type_traits>

#include "core/json.h"
#include "core/numbers.h"

namespace brimhold {

class FieldError : public std::exception {
public:
    explicit FieldError(std::string problem);

    // Notes that the error lies within that member or item.
    void within(std::string_view key);
    void within(std::size_t index);

    const std::string& path() const { return path_; }
    const char* what() const noexcept override { return message_.c_str(); }

private:
    void prepend(std::string step);

    std::string problem_;
    std::string path_;
    std::string message_;
};

// Changes the parts of `target` that `source` holds. Lists and maps are replaced whole.
template <class T>
void readInto(const Json& source, T& target);

// An empty std::optional is left out of its record.
template <class T>
Json toJson(const T& value);

// Carries the fields of one struct out of a record, or into one.
class Fields {
public:
    static Fields reading(const Json& record);
    static Fields writing(Json& record);

    bool isReading() const { return target_ == nullptr; }
    // The member of the record being read, or null. Quickest when asked in the record's order.
    const Json& find(std::string_view name);

    template <class T>
    void operator()(std::string_view name, T& member) {
        if (!isReading()) {
            put(name, toJson(member));
            return;
        }
        try {
            readInto(find(name), member);
        } catch (FieldError& error) {
            error.within(name);
            throw;
        }
    }

    template <class T>
    void required(std::string_view name, T& member) {
        demand(name, std::is_same_v<T, std::string>);
        (*this)(name, member);
    }

private:
    Fields(const Json* source, Json* target) : source_(source), target_(target) {}

    void demand(std::string_view name, bool mayBeEmpty);
    void put(std::string_view name, Json value);

    const Json* source_;
    Json* target_;
    std::size_t next_ = 0;
};

template <class T>
T fromJson(const Json& source) {
    T value{};
    readInto(source, value);
    return value;
}

namespace detail {

bool isBlank(const Json& source);
// Servers send false, 0, "" or the wrong kind of empty brackets for "no list" and "no record".
bool isNothing(const Json& source);
bool readBool(const Json& source);
double readDouble(const Json& source);
std::int64_t readInteger(const Json& source, std::int64_t low, std::int64_t high);
std::string readText(const Json& source);
// The number of items of a list, or of members of a record that stands for one.
std::size_t countItems(const Json& source);
const Json& itemAt(const Json& source, std::size_t index);
Json keyAt(const Json& source, std::size_t index);
void logUnreadable(std::string_view what, const FieldError& error);

template <class T>
concept Optional = std::same_as<T, std::optional<typename T::value_type>>;
template <class T>
concept Map = requires {
    typename T::mapped_type;
};
template <class T>
concept Record = requires(T& value, Fields& fields) {
    value.fields(fields);
};

template <class T>
void readItem(const Json& list, std::size_t index, T& target) {
    try {
        readInto(itemAt(list, index), target);
    } catch (FieldError& error) {
        error.within(index);
        throw;
    }
}

template <class T>
void readScalar(const Json& source, T& target) {
    if constexpr (std::same_as<T, bool>) {
        target = readBool(source);
    } else if constexpr (std::is_enum_v<T>) {
        target = static_cast<T>(fromJson<std::underlying_type_t<T>>(source));
    } else if constexpr (std::floating_point<T>) {
        constexpr auto kLimit = static_cast<double>(kInt64Limit);
        target = static_cast<T>(std::clamp(readDouble(source), -kLimit, kLimit));
    } else {
        constexpr std::int64_t kHigh = sizeof(T) > sizeof(int)    ? kInt64Limit
                                       : sizeof(T) == sizeof(int) ? kIntLimit
                                                                  : std::numeric_limits<T>::max();
        target = static_cast<T>(readInteger(source, std::is_signed_v<T> ? -kHigh : 0, kHigh));
    }
}

template <class T>
void readCollection(const Json& source, T& target) {
    const std::size_t count = countItems(source);
    T fresh{};
    for (std::size_t i = 0; i < count; ++i) {
        if constexpr (Map<T>) {
            readItem(source, i, fresh[fromJson<typename T::key_type>(keyAt(source, i))]);
        } else if constexpr (requires { fresh.clear(); }) {
            typename T::value_type item{};
            readItem(source, i, item);
            fresh.insert(fresh.end(), std::move(item));
        } else if (i < fresh.size()) {
            readItem(source, i, fresh[i]);
        }
    }
    target = std::move(fresh);
}

}  // namespace detail

template <class T>
void readInto(const Json& source, T& target) {
    if (source.isNull()) {
        return;
    }
    if constexpr (std::same_as<T, Json>) {
        target = source;
    } else if constexpr (std::same_as<T, std::string>) {
        target = detail::readText(source);
    } else if constexpr (detail::Optional<T>) {
        using Value = typename T::value_type;
        constexpr bool kTakesAnything =
            std::same_as<Value, std::string> || std::same_as<Value, Json>;
        const bool absent =
            detail::Record<Value> ? detail::isNothing(source) : detail::isBlank(source);
        if (kTakesAnything || !absent) {
            target = fromJson<Value>(source);
        }
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        if (!detail::isBlank(source)) {
            detail::readScalar(source, target);
        }
    } else if constexpr (detail::Record<T>) {
        Fields fields = Fields::reading(source);
        target.fields(fields);
    } else {
        detail::readCollection(source, target);
    }
}

template <class T>
Json toJson(const T& value) {
    if constexpr (detail::Record<T>) {
        Json record = Json::object();
        Fields fields = Fields::writing(record);
        // One function names the fields for both directions; writing changes none of them.
        const_cast<T&>(value).fields(fields);
        return record;
    } else if constexpr (detail::Optional<T>) {
        return value ? toJson(*value) : Json();
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<std::int64_t>(value);
    } else if constexpr (std::is_convertible_v<T, Json>) {
        return value;
    } else if constexpr (detail::Map<T>) {
        Json::Object members;
        for (const auto& [key, item] : value) {
            members.emplace_back(toJson(key).asText(), toJson(item));
        }
        return members;
    } else {
        Json list = Json::list();
        for (const auto& item : value) {
            list.push(toJson(item));
        }
        return list;
    }
}

// As fromJson, but logs the error under the name `what` and gives nothing.
template <class T>
std::optional<T> tryFromJson(const Json& source, std::string_view what) {
    try {
        return fromJson<T>(source);
    } catch (const FieldError& error) {
        detail::logUnreadable(what, error);
        return std::nullopt;
    }
}

}  // namespace brimhold

// Inside a struct: these members are read and written under their own names.
#define BRIMHOLD_FIELDS(...)                                    \
    void fields([[maybe_unused]] ::brimhold::Fields& fields_) { \
        BRIMHOLD_EACH_FIELD(fields_, __VA_ARGS__)               \
    }

// Inside a hand-written fields(): the same for the rest of the members, up to about eighty.
#define BRIMHOLD_EACH_FIELD(f, ...) __VA_OPT__(BRIMHOLD_SCAN_64(BRIMHOLD_ONE_FIELD(f, __VA_ARGS__)))

// The preprocessor has no loops: each further scan of the text expands one more field.
#define BRIMHOLD_ONE_FIELD(f, name, ...) \
    f(#name, name);                      \
    __VA_OPT__(BRIMHOLD_NEXT_FIELD BRIMHOLD_PARENTHESES(f, __VA_ARGS__))
#define BRIMHOLD_NEXT_FIELD() BRIMHOLD_ONE_FIELD
#define BRIMHOLD_PARENTHESES ()
#define BRIMHOLD_SCAN_64(...) \
    BRIMHOLD_SCAN_16(BRIMHOLD_SCAN_16(BRIMHOLD_SCAN_16(BRIMHOLD_SCAN_16(__VA_ARGS__))))
#define BRIMHOLD_SCAN_16(...) \
    BRIMHOLD_SCAN_4(BRIMHOLD_SCAN_4(BRIMHOLD_SCAN_4(BRIMHOLD_SCAN_4(__VA_ARGS__))))
#define BRIMHOLD_SCAN_4(...) BRIMHOLD_SCAN(BRIMHOLD_SCAN(BRIMHOLD_SCAN(BRIMHOLD_SCAN(__VA_ARGS__))))
#define BRIMHOLD_SCAN(...) __VA_ARGS__
