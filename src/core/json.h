// A JSON value that parses, builds and writes. Rows of the database and of tables are Json too.
//
// Reading never fails: what is missing is null, and numbers may arrive as numbers or as text.
//     int gold = reply["player"]["p_gold"].asInt();
//     Json row = Json::object({{"unit_idx", 7}, {"name", "Mira"}});
// To read or write a whole struct, see fields.h.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace brimhold {

class Json {
public:
    using List = std::vector<Json>;
    using Member = std::pair<std::string, Json>;
    // Members keep the order in which they came.
    using Object = std::vector<Member>;

    Json() noexcept;
    Json(std::nullptr_t) noexcept;
    template <std::integral T>
    Json(T value) : Json() {
        if constexpr (std::same_as<T, bool>) {
            value_.emplace<bool>(value);
        } else {
            value_.emplace<std::int64_t>(static_cast<std::int64_t>(value));
        }
    }
    Json(double value);
    Json(std::string text);
    Json(std::string_view text);
    Json(const char* text);
    Json(List items);
    Json(Object members);

    // Not inline: nearly every file copies and destroys values, and would compile these anew.
    Json(const Json& other);
    Json(Json&& other) noexcept;
    Json& operator=(const Json& other);
    Json& operator=(Json&& other) noexcept;
    ~Json();

    static Json object(std::initializer_list<Member> members = {});
    static Json list(std::initializer_list<Json> items = {});

    // Nothing when the text is not valid JSON.
    static std::optional<Json> parse(std::string_view text);
    // Compact JSON text. Fractions have 14 significant digits; broken UTF-8 is repaired.
    std::string dump() const;

    bool isNull() const { return value_.index() == 0; }
    bool isBool() const;
    bool isNumber() const;
    // A number that was given without a fraction or exponent.
    bool isInteger() const;
    bool isText() const;
    bool isList() const;
    bool isObject() const;

    // The value of a number, of a numeric text, or of true and false (1 and 0).
    std::optional<double> number() const;
    // The same, cut towards zero and held within the limits of numbers.h.
    std::optional<std::int64_t> integer() const;

    int asInt(int fallback = 0) const;
    std::int64_t asInt64(std::int64_t fallback = 0) const;
    double asDouble() const;
    // True for true, "true" and any number but 0.
    bool asBool() const;
    // A text as it is, a number or truth value written out; `fallback` for anything else.
    std::string asText(std::string_view fallback = {}) const;
    // A text without copying it; empty for anything else.
    const std::string& text() const;

    // Null when there is no such member or item. Items count from 0.
    const Json& operator[](std::string_view key) const;
    const Json& operator[](std::integral auto index) const {
        return item(static_cast<std::size_t>(index));
    }
    // Whether the member is there and is not null.
    bool has(std::string_view key) const { return !(*this)[key].isNull(); }

    // Empty unless this is a list; an object, respectively.
    const List& items() const;
    const Object& members() const;
    // The number of items or members.
    std::size_t size() const;
    bool empty() const { return size() == 0; }

    // Adds or replaces a member, and returns *this. Anything but an object becomes one first.
    Json& set(std::string_view key, Json value);
    // Sets every member of `other`, and returns *this.
    Json& merge(const Json& other);
    // The member itself, to be changed; added as null when it is missing.
    Json& edit(std::string_view key);
    void erase(std::string_view key);
    // Appends an item, and returns *this. Anything but a list becomes one first.
    Json& push(Json item);
    List& editItems();
    Object& editMembers();

    // 1 equals 1.0 but not "1". The order of members does not matter.
    bool operator==(const Json& other) const;

private:
    const Json& item(std::size_t index) const;

    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object> value_;
};

std::ostream& operator<<(std::ostream& out, const Json& value);

}  // namespace brimhold
