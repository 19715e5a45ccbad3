// The habits of the server's records that the readers of this folder have in common.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/fields.h"
#include "core/text/text.h"

namespace brimhold::wire {

// The records under a key that may hold a list of them, a single one, or nothing.
std::span<const Json> recordsOf(const Json& value);

// Whether the record holds all these fields. Logs the first that it lacks.
bool isComplete(const Json& record, std::span<const std::string_view> fields,
                std::string_view what);

// The name of the field at `index`, from 0, in a series such as "u_skill1_lv", "u_skill2_lv".
std::string numbered(std::string_view stem, std::size_t index, std::string_view ending = {});

// Reads a record as far as it can be understood, and logs where that ends.
template <typename Record>
Record readLeniently(const Json& source, std::string_view what) {
    Record record{};
    try {
        readInto(source, record);
    } catch (const FieldError& error) {
        detail::logUnreadable(what, error);
    }
    return record;
}

// A field that holds its numbers or codes as one text, such as "1,3,4".
template <typename Code>
void commaList(Fields& f, std::string_view name, std::vector<Code>& codes) {
    std::vector<int> numbers;
    for (const Code code : codes) {
        numbers.push_back(static_cast<int>(code));
    }
    std::string text = join(numbers, ",");
    f(name, text);
    if (f.isReading()) {
        codes.clear();
        for (const int number : splitInts(text)) {
            codes.push_back(static_cast<Code>(number));
        }
    }
}

}  // namespace brimhold::wire
