/*
 * Filters for pictures with four bytes per pixel, whose colours are not multiplied by their alpha.
 * Averages are therefore weighted by alpha, or the unseen colour of transparent pixels would show
 * at the edges. halved() and thickened() return a new picture, while the others change theirs in
 * place and take care not to read what they have already overwritten.
 */
#include "engine/render/pixel_filters.h"

#include <array>
#include <cmath>

namespace brimhold {
namespace {

constexpr int kAlpha = 3;

// An average in which each pixel's colour counts as much as it is opaque.
class Average {
public:
    // A sign of -1 takes a pixel out again, which lets blurHorizontally() slide its window along.
    void add(const std::uint8_t* pixel, int sign = 1) {
        for (int channel = 0; channel < kAlpha; ++channel) {
            sum_[channel] += sign * pixel[channel] * pixel[kAlpha];
        }
        sum_[kAlpha] += sign * pixel[kAlpha];
    }
    void storeColor(std::uint8_t* pixel) const {
        // Where all pixels are transparent there is no colour to divide out, and the target keeps
        // the one it has.
        for (int channel = 0; sum_[kAlpha] > 0 && channel < kAlpha; ++channel) {
            pixel[channel] = static_cast<std::uint8_t>(sum_[channel] / sum_[kAlpha]);
        }
    }
    void store(std::uint8_t* pixel, int count) const {
        storeColor(pixel);
        // Transparent pixels count here: one opaque pixel among four gives an alpha of 63, but its
        // colour stays undiluted.
        pixel[kAlpha] = static_cast<std::uint8_t>(sum_[kAlpha] / count);
    }

private:
    // An int has room for about 33,000 opaque white pixels, which limits the width of a blur.
    std::array<int, 4> sum_{};
};

std::uint8_t clampedByte(float value) {
    return static_cast<std::uint8_t>(std::clamp(value + 0.5F, 0.0F, 255.0F));
}

// Whether the pixel and its four neighbours are opaque: it lies deep inside the shape.
bool isInner(const Pixels& pixels, int x, int y) {
    // Joined by AND, the five values give 255 only if each is 255. The neighbours are read without
    // a check, so the pixel must not lie on the picture's border.
    return (pixels.at(x, y)[kAlpha] & pixels.at(x - 1, y)[kAlpha] & pixels.at(x + 1, y)[kAlpha] &
            pixels.at(x, y - 1)[kAlpha] & pixels.at(x, y + 1)[kAlpha]) == 255;
}

// The columns of a row from its first pixel that is not transparent to beyond its last. In an empty
// row it ends before it begins.
struct Span {
    int begin = 0;
    int end = 0;
    bool hasHoles = false;
};

Span paintedSpan(const Pixels& pixels, int y) {
    const std::uint8_t* row = pixels.at(0, y);
    const auto isEmpty = [row](std::ptrdiff_t x) { return row[x * 4 + kAlpha] == 0; };
    Span span{0, pixels.width};
    while (span.begin < span.end && isEmpty(span.begin)) {
        ++span.begin;
    }
    if (span.begin == span.end) {
        // With these bounds an empty row adds nothing to the minimum and maximum that bleedEdges()
        // takes over three rows.
        return {pixels.width, 0, true};
    }
    // Needs no lower bound, since the row is known to have a painted pixel.
    while (isEmpty(span.end - 1)) {
        --span.end;
    }
    int holes = 0;
    for (std::ptrdiff_t x = span.begin; x < span.end; ++x) {
        holes += isEmpty(x) ? 1 : 0;
    }
    span.hasHoles = holes > 0;
    return span;
}

// Pixels that the processor can treat at once.
constexpr int kStep = 16;

void press(std::uint8_t* target, const std::uint8_t* brush, int alpha) {
    std::array<std::uint8_t, kStep> pressed;
    for (int i = 0; i < kStep; ++i) {
        // Divides by 255, in numbers of 16 bits.
        const auto product = static_cast<std::uint16_t>(alpha * brush[i]);
        // Exact at the top: 255 times 255 is 65025, and adding 1 and 254 gives 65280, which still
        // fits 16 bits and yields 255.
        pressed[i] = static_cast<std::uint16_t>(product + 1 + (product >> 8)) >> 8;
    }
    for (int i = 0; i < kStep; ++i) {
        // The maximum, not the sum, so that overlapping presses do not make a soft rim harder.
        target[i] = std::max(target[i], pressed[i]);
    }
}

void colorLikeNeighbour(Pixels& pixels, int x, int y) {
    if (pixels.at(x, y)[kAlpha] != 0) {
        return;
    }
    // At the border a neighbour can be the pixel itself, which is transparent and so passed over.
    const std::array neighbours{
        pixels.at(std::max(x - 1, 0), y), pixels.at(std::min(x + 1, pixels.width - 1), y),
        pixels.at(x, std::max(y - 1, 0)), pixels.at(x, std::min(y + 1, pixels.height - 1))};
    for (const std::uint8_t* neighbour : neighbours) {
        if (neighbour[kAlpha] != 0) {
            // Only the colour is copied. As alpha stays 0, a filled pixel does not become a source
            // for the next one, so the colour spreads by one pixel whatever the order of the loop.
            std::copy_n(neighbour, kAlpha, pixels.at(x, y));
            return;
        }
    }
}

}  // namespace

Pixels halved(const Pixels& pixels) {
    Pixels half((pixels.width + 1) / 2, (pixels.height + 1) / 2);
    for (int y = 0; y < half.height; ++y) {
        // With an odd size the last row or column counts twice: a width of 5 gives 3, and the last
        // pixel takes column 4 for both sides.
        const int below = std::min(2 * y + 1, pixels.height - 1);
        for (int x = 0; x < half.width; ++x) {
            const int right = std::min(2 * x + 1, pixels.width - 1);
            Average average;
            average.add(pixels.at(2 * x, 2 * y));
            average.add(pixels.at(right, 2 * y));
            average.add(pixels.at(2 * x, below));
            average.add(pixels.at(right, below));
            average.store(half.at(x, y), 4);
        }
    }
    return half;
}

void bleedEdges(Pixels& pixels) {
    // Most of a figure's picture is empty margin, in which there is nothing to do.
    std::vector<Span> spans;
    for (int y = 0; y < pixels.height; ++y) {
        spans.push_back(paintedSpan(pixels, y));
    }
    for (int y = 0; y < pixels.height; ++y) {
        const Span above = spans[std::max(y - 1, 0)];
        const Span below = spans[std::min(y + 1, pixels.height - 1)];
        // A pixel can take colour from straight above or below, or from one step beside it. If a
        // row is painted from 10 to before 20 and both its neighbours from 12 to before 25,
        // columns 9 to 24 are in question.
        const int begin = std::max(std::min({above.begin, spans[y].begin - 1, below.begin}), 0);
        const int end = std::min(std::max({above.end, spans[y].end + 1, below.end}), pixels.width);
        // The painted middle is skipped if it has no holes, which leaves columns 9 and 20 to 24 in
        // that case. With holes, the first loop takes the whole range and the second nothing.
        const Span filled = spans[y].hasHoles ? Span{end, end} : spans[y];
        for (int x = begin; x < filled.begin; ++x) {
            colorLikeNeighbour(pixels, x, y);
        }
        for (int x = filled.end; x < end; ++x) {
            colorLikeNeighbour(pixels, x, y);
        }
    }
}

void rotateHue(Pixels& pixels, float degrees) {
    // A rotation of the colour cube around its grey diagonal.
    const float cos = std::cos(radians(degrees));
    const float sin = std::sin(radians(degrees)) / std::sqrt(3.0F);
    // The three factors add up to 1, so greys stay as they are. At 120 degrees they are 0, 0 and
    // 1, and red turns into green.
    const float same = cos + (1 - cos) / 3;
    const float next = (1 - cos) / 3 - sin;
    const float previous = (1 - cos) / 3 + sin;
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        std::uint8_t* pixel = &pixels.bytes[i];
        if (pixel[kAlpha] == 0) {
            continue;
        }
        // Copied first, because each result needs all three old values.
        const float r = pixel[0];
        const float g = pixel[1];
        const float b = pixel[2];
        pixel[0] = clampedByte(r * same + g * next + b * previous);
        pixel[1] = clampedByte(g * same + b * next + r * previous);
        pixel[2] = clampedByte(b * same + r * next + g * previous);
    }
}

void blurHorizontally(Pixels& pixels, int width) {
    const int reach = width / 2;
    // Holds the row as it was. The window must take out the same values that it added, and those
    // in the picture are blurred by then.
    Pixels sharp(pixels.width, 1);
    for (int y = 0; y < pixels.height; ++y) {
        std::copy_n(pixels.at(0, y), sharp.bytes.size(), sharp.bytes.begin());
        Average window;
        // Starts left of the picture so that the window is filled before the first pixel is
        // stored. A width of 4 gives a reach of 2 and a window of 5.
        for (int x = -reach; x < pixels.width; ++x) {
            if (x + reach < pixels.width) {
                window.add(sharp.at(x + reach, 0));
            }
            if (x > reach) {
                window.add(sharp.at(x - reach - 1, 0), -1);
            }
            if (x >= 0) {
                // The divisor is the same near the sides, so what lies outside counts as
                // transparent and alpha fades there.
                window.store(pixels.at(x, y), 2 * reach + 1);
            }
        }
    }
}

void brightnessToAlpha(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        std::uint8_t* pixel = &pixels.bytes[i];
        const int brightness = (pixel[0] + pixel[1] + pixel[2]) / 3;
        // Black becomes transparent and white keeps its alpha. The colours are left alone.
        pixel[kAlpha] = static_cast<std::uint8_t>(brightness * pixel[kAlpha] / 255);
    }
}

Pixels thickened(const Pixels& pixels, int radius) {
    // A round brush with a soft rim is pressed down on every pixel of the shape's edge. Each of its
    // rows ends in clear pixels, to fill a whole number of steps.
    const int steps = (2 * radius + kStep) / kStep;
    std::vector<std::uint8_t> brush;
    for (int dy = -radius; dy <= radius; ++dy) {
        for (int dx = -radius; dx < steps * kStep - radius; ++dx) {
            // Full up to the radius and gone one pixel further out. For a radius of 3, the place 3
            // across and 1 down gets 214, and the corner gets 0.
            brush.push_back(clampedByte(255 * (radius + 1 - Point{dx, dy}.length())));
        }
    }
    // The spare columns catch the clear ends of the brush, which would otherwise run into the next
    // row or past the end.
    const int rowSize = pixels.width + steps * kStep;
    std::vector<std::uint8_t> thick(static_cast<std::size_t>(rowSize) * pixels.height);
    // Pixels closer to the border than the radius do not press, which keeps the brush inside the
    // buffer. The shape needs a clear margin of that width to be thickened all round.
    for (int y = radius; y < pixels.height - radius; ++y) {
        for (int x = radius; x < pixels.width - radius; ++x) {
            const int alpha = pixels.at(x, y)[kAlpha];
            if (alpha == 0 || isInner(pixels, x, y)) {
                continue;
            }
            const std::uint8_t* pressure = brush.data();
            for (int dy = -radius; dy <= radius; ++dy) {
                std::uint8_t* target = &thick[(y + dy) * rowSize + x - radius];
                for (int step = 0; step < steps; ++step, target += kStep, pressure += kStep) {
                    press(target, pressure, alpha);
                }
            }
        }
    }
    Pixels result = pixels;
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x) {
            std::uint8_t& alpha = result.at(x, y)[kAlpha];
            // Alpha can only grow. Pixels that become visible show the colour they already had.
            alpha = std::max(alpha, thick[y * rowSize + x]);
        }
    }
    return result;
}

}  // namespace brimhold
