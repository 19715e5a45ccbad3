// The habits of the server's records that the readers of this folder have in common.
#pragma once

#include <fmt/core.h>

#include <string>
#include <string_view>
#include <vector>

#include "core/fields.h"
#include "core/text/text.h"

namespace brimhold::wire {

// The name of the field at `index`, from 0, in a series such as "u_skill1_lv", "u_skill2_lv".
inline std::string numbered(std::string_view stem, std::size_t index,
                            std::string_view ending = {}) {
    return fmt::format("{}{}{}", stem, index + 1, ending);
}

// A field that is written as one text, such as "1,3,4".
template <typename Code>
void commaList(Fields& f, std::string_view name, std::vector<Code>& codes) {
    if (f.isReading()) {
        f(name, codes);
        return;
    }
    std::vector<std::string> numbers;
    for (const Code code : codes) {
        numbers.push_back(toJson(code).asText());
    }
    std::string text = join(numbers, ",");
    f(name, text);
}

}  // namespace brimhold::wire
