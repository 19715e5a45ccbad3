/*
 * Calculates with colours by parsing their text into four channels from 0 to 255 and writing the
 * result back as text. Mixing works on these channels directly, while contrast works on luminance,
 * which first undoes the sRGB curve. Text that is not a colour throws.
 */
#include "tools/content/art/colour.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

namespace brimhold::content {
namespace {

using Channels = std::array<double, 4>;  // red, green, blue and alpha, 0 to 255

// For empty text `digits` wraps round, but the test for "#" fails first and it throws like other
// bad input. Missing alpha means opaque.
Channels parse(std::string_view colour) {
    const std::size_t digits = colour.size() - 1;
    if (!colour.starts_with('#') || (digits != 3 && digits != 6 && digits != 8) ||
        colour.find_first_not_of("0123456789abcdefABCDEF", 1) != colour.npos) {
        throw std::runtime_error(fmt::format("\"{}\" is not a colour", colour));
    }
    Channels channels{0, 0, 0, 255};
    const std::size_t width = digits == 3 ? 1 : 2;
    for (std::size_t i = 0; i < digits / width; ++i) {
        const int value = std::stoi(std::string(colour.substr(1 + i * width, width)), nullptr, 16);
        // Repeats a short digit, as CSS does: 8 becomes 0x88 and f becomes 0xff.
        channels[i] = width == 1 ? value * 0x11 : value;
    }
    return channels;
}

// All four channels are written, so a final "ff" is the alpha of an opaque colour and can go.
Colour write(const Channels& channels) {
    Colour colour = "#";
    for (const double channel : channels) {
        colour += fmt::format("{:02x}", std::lround(std::clamp(channel, 0.0, 255.0)));
    }
    return colour.ends_with("ff") ? colour.substr(0, colour.size() - 2) : colour;
}

double luminance(std::string_view colour) {
    const auto linear = [](double channel) {
        const double share = channel / 255;
        return share <= 0.04045 ? share / 12.92 : std::pow((share + 0.055) / 1.055, 2.4);
    };
    const Channels channels = parse(colour);
    return 0.2126 * linear(channels[0]) + 0.7152 * linear(channels[1]) +
           0.0722 * linear(channels[2]);
}

}  // namespace

Colour mix(std::string_view from, std::string_view to, double amount) {
    Channels channels = parse(from);
    const Channels target = parse(to);
    for (std::size_t i = 0; i < channels.size(); ++i) {
        channels[i] = std::lerp(channels[i], target[i], amount);
    }
    return write(channels);
}

Colour withAlpha(std::string_view colour, double alpha) {
    Channels channels = parse(colour);
    channels.back() = 255 * alpha;
    return write(channels);
}

// Taking the larger of the ratio and its inverse makes the order of arguments irrelevant. The
// flare keeps black from dividing by zero: white against black is 1.05 / 0.05 = 21.
double contrast(std::string_view one, std::string_view other) {
    constexpr double kFlare = 0.05;
    const double ratio = (luminance(one) + kFlare) / (luminance(other) + kFlare);
    return std::max(ratio, 1 / ratio);
}

// Steps 1 to 20 lead from the colour to `shade`, steps 21 to 40 from there to black. The loop must
// end, since black reaches 21. A colour that is dark enough already comes back unchanged.
Colour legibleGround(std::string_view colour, std::string_view shade) {
    constexpr double kLeastContrast = 4.5;
    constexpr int kSteps = 20;
    Colour ground(colour);
    for (int step = 1; contrast(ground, "#fff") < kLeastContrast; ++step) {
        const double way = static_cast<double>(step) / kSteps;
        ground = way <= 1 ? mix(colour, shade, way) : mix(shade, "#000", way - 1);
    }
    return ground;
}

Palette Palette::around(std::string_view base) {
    return {mix(base, "#fffbe8", 0.55), Colour(base), mix(base, "#120c24", 0.55)};
}

}  // namespace brimhold::content
