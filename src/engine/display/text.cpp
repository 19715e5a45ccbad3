/*
 * Draws a text as one textured quad for each letter in view, from glyphs rasterised to suit the
 * size at which they land on the window. Measuring and painting share one layout, which is made on
 * first use and kept until the text or the style changes. The outline and the fill are two passes
 * over that layout.
 */
#include "engine/display/text.h"

#include <cmath>

#include "core/numbers.h"
#include "engine/render/draw_list.h"
#include "engine/render/fonts.h"

namespace brimhold {
namespace {

// Small letters are made at twice their size, so that they can stand between two pixels and keep
// their spacing. Large ones come in few sizes, because it is they that get tweened.
constexpr float kLargestDoubledSize = 30;
constexpr int kLargeSizeStep = 12;
constexpr int kLargestSize = 192;
// A gradient runs between these heights, in font sizes from the baseline.
constexpr float kInkTop = -0.78F;
constexpr float kInkBottom = 0.05F;

// Up to 30 pixels the raster is twice the rounded size, so 20 gives 40. Above that it is one and a
// half times the size, rounded up to a step of 12: 50 needs 75 and gets 84. The cap of 192 is
// itself a multiple of 12, so rounding up can't pass it.
int rasterSize(float pixels) {
    if (pixels <= kLargestDoubledSize) {
        return 2 * std::max(roundToInt(pixels), 1);
    }
    const int least = ceilToInt(std::min(pixels * 1.5F, static_cast<float>(kLargestSize)));
    return (least + kLargeSizeStep - 1) / kLargeSizeStep * kLargeSizeStep;
}

void paintLetters(DrawList& list, const PaintState& state, Fonts& fonts, const TextLayout& layout,
                  Point origin, const Fill& fill, float outline) {
    const Transform& transform = state.transform;
    const int raster = rasterSize(layout.fontSize * transform.magnification());
    const float unit = layout.fontSize / static_cast<float>(raster);
    // The rim is counted in raster pixels. At font size 20 and no scaling the raster is 40 and the
    // unit 0.5, so an outline of 2 becomes 4, within the bounds of 1 and 11.
    const int rim = outline > 0 ? std::clamp(roundToInt(outline / unit), 1, raster / 4 + 1) : 0;
    const bool upright = transform.b == 0 && transform.c == 0 && transform.d != 0;
    for (const TextLayout::Letter& letter : layout.letters) {
        Point pen = origin + letter.pen;
        // This comes before the glyph is fetched, so letters out of view cost no raster. The wide
        // margin stands in for the glyph's box, which isn't known yet.
        if (letter.code <= U' ' ||
            !list.shows(transform(Box::at(pen, {}).grown(2 * layout.fontSize)))) {
            continue;
        }
        const Glyph& glyph = fonts.glyph(*letter.face, letter.code, raster, rim);
        if (glyph.texture == nullptr) {
            continue;
        }
        if (upright) {
            // A baseline on a whole pixel keeps the horizontal strokes sharp.
            const float baseline = transform(pen).y;
            // The shift is measured after the transform, so dividing by the vertical scale brings
            // it back to the text's own units. With a scale of 2 and a baseline at 10.4, the pen
            // moves by -0.2.
            pen.y += (std::round(baseline) - baseline) / transform.d;
        }
        // As wide as the whole text but only one line high, so a sideways gradient spans the text
        // while a vertical one starts afresh on each line.
        const Box line{origin.x, pen.y + kInkTop * layout.fontSize, origin.x + layout.size.width,
                       pen.y + kInkBottom * layout.fontSize};
        const Size atlas = glyph.texture->size();
        const auto corner = [&](float Box::*side, float Box::*end) {
            const Point point = pen + Point{glyph.box.*side, glyph.box.*end} * unit;
            return Vertex{transform(point),
                          toBytes(fill.at(point, line) * state.color),
                          {glyph.area.*side / atlas.width, glyph.area.*end / atlas.height}};
        };
        list.addQuad({.texture = glyph.texture, .blend = state.blend},
                     {corner(&Box::left, &Box::top), corner(&Box::right, &Box::top),
                      corner(&Box::right, &Box::bottom), corner(&Box::left, &Box::bottom)});
    }
}

}  // namespace

Text::Text(Fonts& fonts, std::string text, TextStyle style, Point position)
    : fonts_(fonts), text_(std::move(text)), style_(std::move(style)) {
    setPosition(position);
}

void Text::setText(std::string text) {
    if (text != text_) {
        text_ = std::move(text);
        layout_.reset();
    }
}

void Text::setStyle(TextStyle style) {
    style_ = std::move(style);
    layout_.reset();
}

void Text::setOutline(float width, Color color) {
    outlineWidth = width;
    outlineColor = color;
}

const TextLayout& Text::layout() const {
    if (!layout_) {
        layout_ = layOutText(fonts_, text_, style_);
    }
    return *layout_;
}

void Text::paint(DrawList& list, const PaintState& state) const {
    const Box box = localBounds();
    if (!list.shows(state.transform(box.grown(style_.size)))) {
        return;
    }
    // All rims go down before any fill, or the rim of one letter would cover its neighbour.
    if (outlineWidth > 0) {
        paintLetters(list, state, fonts_, layout(), {box.left, box.top}, outlineColor,
                     outlineWidth);
    }
    paintLetters(list, state, fonts_, layout(), {box.left, box.top}, fill, 0);
}

}  // namespace brimhold
