#include "core/text/placeholders.h"

#include <fmt/core.h>

#include <optional>

#include "core/numbers.h"
#include "core/text/utf8.h"

namespace brimhold {
namespace {

struct Placeholder {
    bool alignLeft = false;
    bool padWithZeros = false;
    bool showPlus = false;
    std::size_t width = 0;
    std::optional<std::size_t> precision;
    char kind = 's';
};

bool take(std::string_view& text, char wanted) {
    if (!text.starts_with(wanted)) {
        return false;
    }
    text.remove_prefix(1);
    return true;
}

// Two digits at most, so that no text can ask for a huge result.
std::size_t takeCount(std::string_view& text) {
    std::size_t count = 0;
    for (int digit = 0; digit < 2 && !text.empty() && text[0] >= '0' && text[0] <= '9'; ++digit) {
        count = count * 10 + static_cast<std::size_t>(text[0] - '0');
        text.remove_prefix(1);
    }
    return count;
}

// Reads what follows a "%". The text moves on only when that is a placeholder.
std::optional<Placeholder> takePlaceholder(std::string_view& text) {
    std::string_view rest = text;
    Placeholder placeholder;
    while (true) {
        if (take(rest, '-')) {
            placeholder.alignLeft = true;
        } else if (take(rest, '0')) {
            placeholder.padWithZeros = true;
        } else if (take(rest, '+')) {
            placeholder.showPlus = true;
        } else {
            break;
        }
    }
    placeholder.width = takeCount(rest);
    if (take(rest, '.')) {
        placeholder.precision = takeCount(rest);
    }
    if (rest.find_first_of("sdifg") != 0) {
        return std::nullopt;
    }
    placeholder.kind = rest[0];
    text = rest.substr(1);
    return placeholder;
}

std::string plainText(const Filler& filler) {
    if (const auto* whole = std::get_if<std::int64_t>(&filler.value)) {
        return std::to_string(*whole);
    }
    if (const auto* number = std::get_if<double>(&filler.value)) {
        return numberText(*number);
    }
    return std::string(std::get<std::string_view>(filler.value));
}

// Nothing when the value is a text such as "1,200", which then shows as it is.
std::optional<std::string> digits(const Placeholder& placeholder, const std::string& plain) {
    constexpr std::size_t kDefaultPrecision = 6;
    const auto number = parseNumber(plain);
    if (!number) {
        return std::nullopt;
    }
    const std::size_t precision = placeholder.precision.value_or(kDefaultPrecision);
    switch (placeholder.kind) {
        case 'f':
            return fmt::format("{:.{}f}", *number, precision);
        case 'g':
            return fmt::format("{:.{}g}", *number, precision);
        default:
            return fmt::format("{:0{}}", parseInt64(plain).value_or(0),
                               placeholder.precision.value_or(1));
    }
}

std::string render(const Placeholder& placeholder, const Filler& filler) {
    std::string text = plainText(filler);
    const auto number = placeholder.kind == 's' ? std::nullopt : digits(placeholder, text);
    if (number) {
        text = placeholder.showPlus && !number->starts_with('-') ? '+' + *number : *number;
    } else if (placeholder.kind == 's' && placeholder.precision) {
        text = utf8::prefix(text, *placeholder.precision);
    }
    if (text.size() >= placeholder.width) {
        return text;
    }
    const std::size_t padding = placeholder.width - text.size();
    if (placeholder.alignLeft) {
        return text.append(padding, ' ');
    }
    if (number && placeholder.padWithZeros) {
        return text.insert(text.find_first_not_of("+-"), padding, '0');
    }
    return text.insert(0, padding, ' ');
}

}  // namespace

std::string fillPlaceholders(std::string_view format, std::span<const Filler> values) {
    std::string text;
    std::size_t used = 0;
    while (!format.empty()) {
        const char byte = format[0];
        format.remove_prefix(1);
        if (byte != '%' || take(format, '%')) {
            text += byte;
        } else if (const auto placeholder = takePlaceholder(format); !placeholder) {
            text += byte;
        } else if (used < values.size()) {
            text += render(*placeholder, values[used++]);
        }
    }
    return text;
}

}  // namespace brimhold
