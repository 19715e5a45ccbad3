/*
 * Builds a request body as one growing string of name=value pairs; values arrive already encoded,
 * while names are written as they are.
 */
#include "shell/net/form.h"

#include "core/json.h"
#include "core/numbers.h"
#include "core/text/text.h"

namespace brimhold {

Form::Value::Value(std::string_view text) : text_(urlencode(text)) {}

Form::Value::Value(double number) : Value(numberText(number)) {}

// "%" has to be replaced first, or the "%" of the new "%26" would be escaped again, to "%2526". A
// bare "+" would be read as a space.
Form::Value::Value(const Json& json)
    : text_(replaceAll(replaceAll(replaceAll(json.dump(), "%", "%25"), "&", "%26"), "+", "%2B")) {}

Form::Form(std::initializer_list<Field> fields) {
    for (const Field& field : fields) {
        add(field.name, field.value);
    }
}

Form& Form::add(std::string_view name, const Value& value) {
    if (!text_.empty()) {
        text_ += '&';
    }
    text_ += name;
    text_ += '=';
    text_ += value.text();
    return *this;
}

Form& Form::append(const Form& other) {
    if (!text_.empty() && !other.text_.empty()) {
        text_ += '&';
    }
    text_ += other.text_;
    return *this;
}

}  // namespace brimhold
