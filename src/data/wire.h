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

// Whether the record holds all these fields, and the first, its key, as a number. Logs what is
// amiss.
bool isComplete(const Json& record, std::span<const std::string_view> fields,
                std::string_view what);

// The name of the field at `index`, from 0, in a series such as "u_skill1_lv", "u_skill2_lv".
std::string numbered(std::string_view stem, std::size_t index, std::string_view ending = {});

// Reads what can be understood of a record, and logs the rest under the name `what`.
template <typename Record>
Record readLeniently(const Json& source, std::string_view what) {
    return tryFromJson<Record>(source, what).value_or(Record{});
}

// The whole numbers of a list, or of a text such as "1,3,4".
std::vector<std::int64_t> numbersOf(const Json& value);

// A field that holds its numbers or codes as one text, such as "1,3,4", or as a list.
template <typename Code>
void commaList(Fields& f, std::string_view name, std::vector<Code>& codes) {
    if (!f.isReading()) {
        std::vector<std::string> numbers;
        for (const Code code : codes) {
            numbers.push_back(toJson(code).asText());
        }
        std::string text = join(numbers, ",");
        f(name, text);
    } else if (const Json& value = f.find(name); !value.isNull()) {
        codes.clear();
        for (const std::int64_t number : numbersOf(value)) {
            codes.push_back(fromJson<Code>(number));
        }
    }
}

}  // namespace brimhold::wire
