/*
 * Reads numbers from text and brings integers within the header's limits. The text parsers share
 * parseWhole(), which accepts nothing but a complete match, and the integer ones fall back from an
 * exact reading to one through a double. Conversions from a double to an integer pass through
 * toInt64(), and those to int are then narrowed once more.
 */
#include "core/numbers.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/text/text.h"

namespace brimhold {
namespace {

template <class Number>
std::optional<Number> parseWhole(std::string_view text) {
    text = trim(text);
    // from_chars takes no plus sign. In "+-5" it stays, so that the text is refused and not read
    // as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) {
        text.remove_prefix(1);
    }
    Number value{};
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value);
    if (result.ec != std::errc() || result.ptr != end) {
        return std::nullopt;
    }
    return value;
}

int narrow(std::int64_t value) {
    return static_cast<int>(std::clamp<std::int64_t>(value, -kIntLimit, kIntLimit));
}

}  // namespace

std::string numberText(double value) {
    // A negative zero would show as "-0".
    return value == 0 ? "0" : fmt::format("{:.14g}", value);
}

std::optional<double> parseNumber(std::string_view text) {
    const auto value = parseWhole<double>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

std::optional<std::int64_t> parseInt64(std::string_view text) {
    // Tried first because a double would turn 9007199254740993 into 9007199254740992. "2.7" fails
    // here, since the match stops at the point, and becomes 2 by way of the double.
    if (const auto exact = parseWhole<std::int64_t>(text)) {
        return std::clamp(*exact, -kInt64Limit, kInt64Limit);
    }
    if (const auto value = parseNumber(text)) {
        return toInt64(*value);
    }
    return std::nullopt;
}

std::optional<int> parseInt(std::string_view text) {
    if (const auto value = parseInt64(text)) {
        return narrow(*value);
    }
    return std::nullopt;
}

std::int64_t toInt64(double value) {
    constexpr auto kLimit = static_cast<double>(kInt64Limit);
    // The clamp must come before the cast, which is undefined for a value that does not fit.
    return std::isnan(value) ? 0 : static_cast<std::int64_t>(std::clamp(value, -kLimit, kLimit));
}

int toInt(double value) {
    return narrow(toInt64(value));
}

int floorToInt(double value) {
    return toInt(std::floor(value));
}

int ceilToInt(double value) {
    return toInt(std::ceil(value));
}

int roundToInt(double value) {
    return toInt(roundHalfUp(value));
}

double roundHalfUp(double value) {
    return std::floor(value + 0.5);
}

}  // namespace brimhold
