// The arithmetic that cells of the game-data tables may hold.
#pragma once

#include <functional>
#include <string_view>

namespace brimhold::standin {

using NameValue = std::function<double(std::string_view name)>;

// Works out + - * / ^, brackets, floor, ceil, round, min and max. `valueOf` gives the other names.
// Throws std::invalid_argument with the reason.
double workOut(std::string_view formula, const NameValue& valueOf);

}  // namespace brimhold::standin
