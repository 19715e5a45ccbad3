// Numbers as text, text as numbers, and conversions that are safe for any outside value.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace brimhold {

// Whole numbers from outside are held within these bounds, so that any two can be added or
// subtracted. A product, or a sum over a list, needs a wider type.
inline constexpr int kIntLimit = 1'000'000'000;
inline constexpr std::int64_t kInt64Limit = 1'000'000'000'000'000'000;

// The number by which the server knows a hero, an item, a pet, a player or the like.
using Id = std::int64_t;

// Up to 14 significant digits ("%.14g"): 3 gives "3", 0.1 + 0.2 gives "0.3".
std::string numberText(double value);

// A finite decimal number, with blanks around it or a plus sign allowed; else nothing.
std::optional<double> parseNumber(std::string_view text);
// As parseNumber, cut towards zero and held within the limit. Long ids keep every digit.
std::optional<std::int64_t> parseInt64(std::string_view text);
std::optional<int> parseInt(std::string_view text);

// Cuts towards zero and holds the result within the limit; not-a-number gives 0.
int toInt(double value);
std::int64_t toInt64(double value);

int floorToInt(double value);
int ceilToInt(double value);
// floor(value + 0.5): 2.5 gives 3 and -2.5 gives -2.
int roundToInt(double value);
// The same rounding, without a limit.
double roundHalfUp(double value);

}  // namespace brimhold
