// The fields of a request. Each value is encoded here, once: callers hand over plain values.
#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

namespace brimhold {

class Json;

class Form {
public:
    // A text, a number, an enum (as its number), a flag (as 1 or 0) or JSON. Servers expect JSON
    // as it is written, so only what would break the form is escaped in it.
    class Value {
    public:
        Value(std::string_view text);
        Value(const std::string& text) : Value(std::string_view(text)) {}
        Value(const char* text) : Value(std::string_view(text)) {}
        Value(double number);
        Value(const Json& json);

        template <std::integral Whole>
        Value(Whole number) : text_(std::to_string(number)) {}

        template <class Code>
        requires std::is_enum_v<Code> Value(Code code)
            : Value(static_cast<std::underlying_type_t<Code>>(code)) {}

        // As it goes on the wire.
        const std::string& text() const { return text_; }

    private:
        std::string text_;
    };

    struct Field {
        std::string_view name;
        Value value;
    };

    Form() = default;
    Form(std::initializer_list<Field> fields);

    Form& add(std::string_view name, const Value& value);
    Form& append(const Form& other);

    // The pairs in the order in which they were added, joined by "&".
    const std::string& text() const { return text_; }

private:
    std::string text_;
};

}  // namespace brimhold
