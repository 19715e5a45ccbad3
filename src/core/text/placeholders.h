// Fills the placeholders of texts that come from outside, where printf would be unsafe.
#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace brimhold {

// A number or a text for one placeholder. It only refers to a text, and does not keep it.
struct Filler {
    Filler(std::integral auto number) : value(static_cast<std::int64_t>(number)) {}
    Filler(std::floating_point auto number) : value(static_cast<double>(number)) {}
    Filler(std::string_view text) : value(text) {}
    Filler(const std::string& text) : value(std::string_view(text)) {}
    Filler(const char* text) : value(std::string_view(text)) {}

    std::variant<std::int64_t, double, std::string_view> value;
};

// Replaces %s, %d, %i, %f and %g in order; width, "0", "-", "+" and precision work as in C, and
// "%%" is a percent sign. Any value suits any placeholder. A placeholder without a value becomes
// empty, and a "%" that starts none stays as it is.
std::string fillPlaceholders(std::string_view format, std::span<const Filler> values);

// fillText("%s: %02d", name, 7)
template <class... Values>
std::string fillText(std::string_view format, const Values&... values) {
    const std::array<Filler, sizeof...(Values)> fillers{Filler(values)...};
    return fillPlaceholders(format, fillers);
}

}  // namespace brimhold
