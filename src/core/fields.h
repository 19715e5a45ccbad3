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
// vector, array or map (by text or number) of these. Servers word one thing in several ways, and
// all of them are read here, so that nobody else needs to look at a Json:
//
//  - Numbers may arrive as text and the reverse.
//  - A list may arrive as a list, as a record with numbers for its keys, or as its only item. One
//    of numbers may also be a text such as "1,3,4". A record may arrive as a list of one.
//  - null, "", false, [] and {} stand for "not there". A field that is not there keeps its value,
//    so std::optional tells whether it came.
//  - A field that cannot be understood keeps its value, too, and is logged with its path:
//    "units[3].level".
//
// A record without one of its required fields is lost, and no more than that: it is logged and
// counts as not there. A FieldError is thrown only where the record is itself required, or is the
// whole document. Require a field only where the record is worthless without it.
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

class FieldError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Where in a document a value lies. It refers to the place around it, so it lives on the stack.
class Place {
public:
    // A strict reader throws where another logs. It is for what the project itself wrote. A
    // lenient one requires no field.
    enum class Reader { Tolerant, Strict, Lenient };

    explicit Place(std::string_view document = {}, Reader reader = Reader::Tolerant)
        : key_(document), reader_(reader) {}
    Place(const Place& outer, std::string_view key)
        : outer_(&outer), key_(key), reader_(outer.reader_) {}
    Place(const Place& outer, std::size_t index)
        : outer_(&outer), index_(index), reader_(outer.reader_) {}
    Place(const Place& outer, std::string_view key, Reader reader)
        : outer_(&outer), key_(key), reader_(reader) {}

    bool isLenient() const { return reader_ == Reader::Lenient; }

    FieldError error(std::string_view problem) const;
    // Logs what is being passed over.
    void passOver(const FieldError& error) const;

private:
    std::string path() const;

    const Place* outer_ = nullptr;
    std::string_view key_;
    std::optional<std::size_t> index_;
    Reader reader_;
};

// Changes the parts of `target` that `source` holds. Lists and maps are replaced whole. Throws, and
// changes nothing, when `source` as a whole is of another kind, or lacks a required field.
template <class T>
void readInto(const Json& source, T& target, const Place& place = Place());

// An empty std::optional is left out of its record.
template <class T>
Json toJson(const T& value);

// As toJson, but uses the memory of an earlier record again.
template <class T>
void writeInto(Json& record, const T& value);

namespace detail {

// Whether a value stands for "not there" where a T is expected.
template <class T>
bool isAbsent(const Json& source);

// Reads something that its owner can do without. False when it is lost.
template <class T>
bool readOrPassOver(const Json& source, T& target, const Place& place);

// `expected` is what the value should have been, such as "a number".
FieldError misfit(std::string_view expected, const Json& found, const Place& place);

}  // namespace detail

// Carries the fields of one struct out of a record, or into one.
class Fields {
public:
    static Fields reading(const Json& record, const Place& place = Place());
    static Fields writing(Json& record);

    bool isReading() const { return target_ == nullptr; }
    // The member of the record being read, or null. Quickest when asked in the record's order.
    const Json& find(std::string_view name);
    bool has(std::string_view name) { return !find(name).isNull(); }
    // The record being read, for what is kept as it came.
    const Json& whole() const { return *source_; }

    template <class T>
    void operator()(std::string_view name, T& member) {
        take(name, member, Place(place_, name));
    }

    template <class T>
    void required(std::string_view name, T& member) {
        if (!isReading() || place_.isLenient()) {
            (*this)(name, member);
            return;
        }
        const Json& value = find(name);
        if (detail::isAbsent<T>(value)) {
            throw Place(place_, name).error("is missing");
        }
        readInto(value, member, Place(place_, name));
    }

    // Another name under which a record may hold what is written under its own.
    template <class T>
    void alias(std::string_view name, T& member) {
        if (isReading()) {
            (*this)(name, member);
        }
    }

    // What a reader takes from elsewhere.
    template <class T>
    void writeOnly(std::string_view name, T& member) {
        if (!isReading()) {
            (*this)(name, member);
        }
    }

    // Records that are only looked at, or that the game data completes: those of another player,
    // for one. They may lack what they require elsewhere.
    template <class T>
    void lenient(std::string_view name, T& member) {
        take(name, member, Place(place_, name, Place::Reader::Lenient));
    }

    // A flag that only 1 sets. A plain bool is set by every number but 0.
    void isOne(std::string_view name, bool& flag);

private:
    Fields(const Json* source, Json* target, const Place& place)
        : source_(source), target_(target), place_(place) {}

    template <class T>
    void take(std::string_view name, T& member, const Place& place) {
        if (!isReading()) {
            put(name, toJson(member));
            return;
        }
        const Json& value = find(name);
        if (value.isNull()) {
            return;
        }
        detail::readOrPassOver(value, member, place);
    }

    void put(std::string_view name, Json value);

    const Json* source_;
    Json* target_;
    Place place_;
    std::size_t next_ = 0;
};

template <class T>
T fromJson(const Json& source, const Place& place = Place()) {
    T value{};
    readInto(source, value, place);
    return value;
}

namespace detail {

// Null or an empty text.
bool isBlank(const Json& source);
// Blank, false, or empty brackets of either kind.
bool isNothing(const Json& source);
bool readBool(const Json& source, const Place& place);
// A list of texts gives its lines.
std::string readText(const Json& source, const Place& place);

// The items of a list in whatever form it came. What is neither a list nor a record with numbers
// for its keys is taken for the only item.
class Listing {
public:
    explicit Listing(const Json& source);

    std::size_t size() const { return isOnlyItem_ ? 1 : source_.size(); }
    const Json& operator[](std::size_t index) const;
    // Where the item belongs among fixed places. Keys count them from 0 or from 1.
    std::size_t placeOf(std::size_t index) const;

private:
    const Json& source_;
    bool isOnlyItem_;
};

// The record in whatever form it came.
const Json& recordIn(const Json& source, const Place& place);
// A text such as "1,3,4" as the list that it stands for.
Json splitNumbers(const Json& source);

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
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;
// A list that may be an item of another.
template <class T>
concept InnerList = !Optional<T> && !std::same_as<T, std::string> && requires(T & list) {
    typename T::value_type;
    list.begin();
};

template <class T>
bool isAbsent(const Json& source) {
    if constexpr (std::same_as<T, bool> || std::same_as<T, Json>) {
        return isBlank(source);
    } else if constexpr (Number<T> || std::same_as<T, std::string>) {
        return isNothing(source);
    } else if constexpr (Record<T>) {
        return isNothing(source) || source.number() == 0.0;
    } else {
        // Empty brackets are a list, though one without items.
        return isNothing(source) && !source.isList() && !source.isObject();
    }
}

template <class T>
bool readOrPassOver(const Json& source, T& target, const Place& place) {
    try {
        readInto(source, target, place);
        return true;
    } catch (const FieldError& error) {
        place.passOver(error);
        return false;
    }
}

template <class T>
T readNumber(const Json& source, const Place& place) {
    if constexpr (std::same_as<T, bool>) {
        return readBool(source, place);
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(readNumber<std::underlying_type_t<T>>(source, place));
    } else if constexpr (std::floating_point<T>) {
        constexpr auto kLimit = static_cast<double>(kInt64Limit);
        if (const std::optional<double> value = source.number()) {
            return static_cast<T>(std::clamp(*value, -kLimit, kLimit));
        }
    } else {
        constexpr std::int64_t kHigh = sizeof(T) > sizeof(int)    ? kInt64Limit
                                       : sizeof(T) == sizeof(int) ? kIntLimit
                                                                  : std::numeric_limits<T>::max();
        constexpr std::int64_t kLow = std::is_signed_v<T> ? -kHigh : 0;
        if (const std::optional<std::int64_t> value = source.integer()) {
            return static_cast<T>(std::clamp(*value, kLow, kHigh));
        }
    }
    throw misfit("a number", source, place);
}

// A lost record leaves a list. Any other lost item stays as zero, since its place may count.
template <class T>
void readItems(const Json& source, T& fresh, const Place& place) {
    using Item = typename T::value_type;
    const Listing items(source);
    if constexpr (InnerList<Item>) {
        // A list such as [3, 4] stands for [[3, 4]].
        if (!items[0].isList() && !items[0].isObject()) {
            fresh.insert(fresh.end(), fromJson<Item>(source, place));
            return;
        }
    }
    for (std::size_t i = 0; i < items.size(); ++i) {
        const Place within(place, i);
        if (Record<Item> && isAbsent<Item>(items[i])) {
            continue;
        }
        Item item{};
        if (!readOrPassOver(items[i], item, within) && Record<Item>) {
            continue;
        }
        if constexpr (requires { fresh.clear(); }) {
            fresh.insert(fresh.end(), std::move(item));
        } else if (const std::size_t slot = items.placeOf(i); slot < fresh.size()) {
            fresh[slot] = std::move(item);
        }
    }
}

template <class T>
void readMembers(const Json& source, T& fresh, const Place& place) {
    for (std::size_t i = 0; i < source.size(); ++i) {
        const Place within(place, i);
        const bool isList = source.isList();
        typename T::key_type key{};
        typename T::mapped_type item{};
        if (readOrPassOver(isList ? Json(i) : Json(source.members()[i].first), key, within) &&
            readOrPassOver(isList ? source[i] : source.members()[i].second, item, within)) {
            fresh[key] = std::move(item);
        }
    }
}

template <class T>
T readCollection(const Json& source, const Place& place) {
    if (source.isBool() && source.asBool()) {
        throw misfit("a list", source, place);
    }
    T fresh{};
    if (isNothing(source)) {
        return fresh;
    }
    if constexpr (Map<T>) {
        readMembers(source, fresh, place);
    } else if constexpr (Number<typename T::value_type>) {
        readItems(source.isText() ? splitNumbers(source) : source, fresh, place);
    } else {
        readItems(source, fresh, place);
    }
    return fresh;
}

}  // namespace detail

template <class T>
void readInto(const Json& source, T& target, const Place& place) {
    if constexpr (std::same_as<T, Json>) {
        target = source;
    } else if constexpr (std::same_as<T, std::string>) {
        // False stands for "no text".
        if (!source.isBool() || source.asBool()) {
            target = detail::readText(source, place);
        }
    } else if constexpr (detail::Optional<T>) {
        using Value = typename T::value_type;
        if (Value value{};
            !detail::isAbsent<Value>(source) && detail::readOrPassOver(source, value, place)) {
            target = std::move(value);
        }
    } else if constexpr (detail::Number<T>) {
        if (!detail::isBlank(source)) {
            target = detail::readNumber<T>(source, place);
        }
    } else if constexpr (detail::Record<T>) {
        T fresh = target;
        Fields fields = Fields::reading(detail::recordIn(source, place), place);
        fresh.fields(fields);
        target = std::move(fresh);
    } else {
        target = detail::readCollection<T>(source, place);
    }
}

template <class T>
void writeInto(Json& record, const T& value) {
    record.editMembers().clear();
    Fields fields = Fields::writing(record);
    // One function names the fields for both directions; writing changes none of them.
    const_cast<T&>(value).fields(fields);
}

template <class T>
Json toJson(const T& value) {
    if constexpr (detail::Record<T>) {
        Json record = Json::object();
        writeInto(record, value);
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
    T value{};
    if (!detail::readOrPassOver(source, value, Place(what))) {
        return std::nullopt;
    }
    return value;
}

// Reads what can be understood, and requires no field. The rest is logged under the name `what`.
template <class T>
T readLeniently(const Json& source, std::string_view what) {
    T value{};
    detail::readOrPassOver(source, value, Place(what, Place::Reader::Lenient));
    return value;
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
