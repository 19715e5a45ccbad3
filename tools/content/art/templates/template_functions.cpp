/*
 * Carries out the functions that template expressions call, from arithmetic and colours to whole
 * nested styles. `callFunction` finds the name in one table and passes on a `Call`, which wraps
 * the canvas, the look and the evaluated arguments. Functions that draw do so at once, in the
 * middle of the evaluation, and the others return a value for the expression. `drawLabel` serves
 * templates as "label" and can also be called directly from C++.
 */
#include "tools/content/art/templates/template_functions.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

constexpr double kRadiansPerDegree = std::numbers::pi / 180;

// Holds only references, so it must not outlive the call it was made for. Arguments are checked as
// they are read, not counted beforehand: a missing one throws, and functions that read fixed
// positions ignore extra ones.
struct Call {
    Canvas& canvas;
    const Look& look;
    const std::vector<Value>& arguments;

    const Value& at(std::size_t i) const {
        if (i >= arguments.size()) {
            throw std::runtime_error("the function needs more arguments");
        }
        return arguments[i];
    }
    double operator[](std::size_t i) const { return at(i).number(); }
    std::string text(std::size_t i) const { return at(i).text(); }
    Box box(std::size_t i) const {
        return {(*this)[i], (*this)[i + 1], (*this)[i + 2], (*this)[i + 3]};
    }
    // Reads three arguments, the centre and one side: 50, 50, 20 gives a box at 40, 40 with sides
    // of 20.
    Box square(std::size_t i) const {
        return Box::around((*this)[i], (*this)[i + 1], (*this)[i + 2], (*this)[i + 2]);
    }

    // Colours, each of which may follow the place at which it stands.
    std::vector<Stop> stops() const {
        std::vector<Stop> stops;
        // A place counts only for the colour right behind it. The arguments 0.3, "red", "blue"
        // give red at 0.3 and blue at -1, which stands for no place given.
        double place = -1;
        for (const Value& value : arguments) {
            if (!value.isNumber()) {
                stops.push_back({value.text(), place});
            }
            place = value.isNumber() ? value.number() : -1;
        }
        return stops;
    }
};

// Takes the centre, two radii and the number of tips. Even points use the first radius and odd
// ones the second. The first point is straight up and the rest follow clockwise, since y grows
// downwards in SVG: 5 tips make 10 points, 36 degrees apart.
Value starPoints(const Call& call) {
    std::string points;
    const double corners = 2 * call[4];
    for (int i = 0; i < corners; ++i) {
        const double radius = call[i % 2 == 0 ? 2 : 3];
        const double angle = 2 * std::numbers::pi * i / corners;
        points += fmt::format("{:.2f},{:.2f} ", call[0] + radius * std::sin(angle),
                              call[1] - radius * std::cos(angle));
    }
    return points;
}

// The attributes of a rounded rectangle that lies `inset` inside the picture.
Value insetRect(const Call& call) {
    const Size size = call.look.size;
    // An inset of more than half the picture gives 0, as SVG allows no negative width. This also
    // keeps the upper bound of the clamp below from falling under its lower bound.
    const double w = std::max(size.w - 2 * call[0], 0.0);
    const double h = std::max(size.h - 2 * call[0], 0.0);
    // The radius shrinks with the inset, so that the corners stay concentric with the outer ones:
    // a radius of 8 at an inset of 3 becomes 5. An inset beyond the radius gives square corners.
    const double radius = std::clamp(call[1] - call[0], 0.0, std::min(w, h) / 2);
    return fmt::format(R"(x="{0:.2f}" y="{0:.2f}" width="{1:.2f}" height="{2:.2f}" rx="{3:.2f}")",
                       call[0], w, h, radius);
}

// Takes the style, a box of four numbers, then pairs of name and value from index 5. Palette and
// options are inherited, but glyph and caption have to be passed on by name. A last name without a
// value throws.
Value drawNested(const Call& call) {
    // The copied options share the set of asked names, so an option that only the nested style
    // reads still counts as asked for.
    Look nested{.style = call.text(0), .palette = call.look.palette, .options = call.look.options};
    for (std::size_t i = 5; i < call.arguments.size(); i += 2) {
        const std::string name = call.text(i);
        if (name == "palette") {
            nested.palette = call.text(i + 1);
        } else if (name == "glyph") {
            nested.glyph = call.text(i + 1);
        } else if (name == "caption") {
            nested.caption = call.text(i + 1);
        } else {
            nested.options.set(name, call.text(i + 1));
        }
    }
    call.canvas.draw(nested, call.box(1));
    return std::string();
}

// Takes the glyph, its centre and side, and a palette. The look's palette is no fallback here:
// leaving out the last argument throws.
Value drawIcon(const Call& call) {
    call.canvas.icon(call.text(0), call.square(1), call.canvas.palette(call.text(4)));
    return std::string();
}

Value drawShape(const Call& call) {
    call.canvas.shape(call.text(0), call.square(1));
    return std::string();
}

Value drawLabelIn(const Call& call) {
    drawLabel(call.canvas, call.look, call.box(0));
    return std::string();
}

using Function = Value (*)(const Call&);

// The explicit `-> Value` is needed: a lambda converts to the pointer type `Function` only if its
// return type matches exactly. "sin" and "cos" take degrees. "pick" chooses between two arguments
// that have both been evaluated already, so a drawing function in either one draws in any case.
const std::map<std::string, Function> kFunctions{
    {"min", [](const Call& c) -> Value { return std::min(c[0], c[1]); }},
    {"max", [](const Call& c) -> Value { return std::max(c[0], c[1]); }},
    {"abs", [](const Call& c) -> Value { return std::abs(c[0]); }},
    {"floor", [](const Call& c) -> Value { return std::floor(c[0]); }},
    {"mod", [](const Call& c) -> Value { return std::fmod(c[0], c[1]); }},
    {"sqrt", [](const Call& c) -> Value { return std::sqrt(c[0]); }},
    {"sin", [](const Call& c) -> Value { return std::sin(c[0] * kRadiansPerDegree); }},
    {"cos", [](const Call& c) -> Value { return std::cos(c[0] * kRadiansPerDegree); }},
    {"scatter", [](const Call& c) -> Value { return scatter(int(c[0]), int(c[1])); }},
    {"pick", [](const Call& c) -> Value { return c.at(c.at(0).isTrue() ? 1 : 2); }},
    {"mix", [](const Call& c) -> Value { return mix(c.text(0), c.text(1), c[2]); }},
    {"legible", [](const Call& c) -> Value { return legibleGround(c.text(0), c.text(1)); }},
    {"alpha", [](const Call& c) -> Value { return withAlpha(c.text(0), c[1]); }},
    {"down", [](const Call& c) -> Value { return c.canvas.linear(c.stops(), 90); }},
    {"across", [](const Call& c) -> Value { return c.canvas.linear(c.stops(), 0); }},
    {"slant", [](const Call& c) -> Value { return c.canvas.linear(c.stops(), 55); }},
    {"halo", [](const Call& c) -> Value { return c.canvas.radial(c.stops()); }},
    {"ball", [](const Call& c) -> Value { return c.canvas.radial(c.stops(), 0.38, 0.28); }},
    {"blur", [](const Call& c) -> Value { return c.canvas.blur(c[0]); }},
    {"star", starPoints},
    {"inset", insetRect},
    {"draw", drawNested},
    {"icon", drawIcon},
    {"shape", drawShape},
    {"label", drawLabelIn},
};

struct LabelLayout {
    Box glyph;
    Box caption;
};

LabelLayout layOutLabel(const Look& look, Box box) {
    // `drawLabel` skips an empty glyph or caption, so the box of the missing one is not used.
    if (look.glyph.empty() || look.caption.empty()) {
        return {box, box};
    }
    constexpr double kWidestStack = 1.7;  // width over height
    constexpr double kCaptionShare = 0.34;
    // Side by side in a wide box: 200 by 100 gives a glyph square of 100 and a caption that starts
    // 108 from the left and is 92 wide.
    if (box.w > box.h * kWidestStack) {
        const double taken = box.h * 1.08;
        return {{box.x, box.y, box.h, box.h}, {box.x + taken, box.y, box.w - taken, box.h}};
    }
    // Otherwise the caption lies below. In a box 100 high it takes the lowest 34 and the glyph the
    // upper 72.8, so the two overlap by 6.8.
    const double captionHeight = box.h * kCaptionShare;
    return {{box.x, box.y, box.w, box.h - captionHeight * 0.8},
            {box.x, box.y + box.h - captionHeight, box.w, captionHeight}};
}

}  // namespace

Value callFunction(Canvas& canvas, const Look& look, const std::string& name,
                   const std::vector<Value>& arguments) {
    const auto found = kFunctions.find(name);
    if (found == kFunctions.end()) {
        throw std::runtime_error(fmt::format("there is no function \"{}\"", name));
    }
    return found->second({canvas, look, arguments});
}

void drawLabel(Canvas& canvas, const Look& look, Box box) {
    const Options& options = look.options;
    const auto [glyph, caption] = layOutLabel(look, box);
    const std::string ink = options.text("ink", "ivory");
    const double edge = options.number("stroke", 1);

    // The layout gives only defaults, which options replace one by one. Positions are centres, so
    // a larger glyphSize grows evenly to all sides.
    const double side = options.number("glyphSize", std::min(glyph.w, glyph.h));
    const Box glyphBox = Box::around(options.number("glyphX", glyph.x + glyph.w / 2),
                                     options.number("glyphY", glyph.y + glyph.h / 2), side, side);
    // textX is a centre even for text that is flush left: with a textWidth of 60, a textX of 100
    // spans 70 to 130.
    const Box captionBox = Box::around(options.number("textX", caption.x + caption.w / 2),
                                       options.number("textY", caption.y + caption.h / 2),
                                       options.number("textWidth", caption.w), caption.h);
    // textInk falls back to ink, so ink alone colours both the glyph and the caption.
    const WordStyle style{.ink = canvas.palette(options.text("textInk", ink)),
                          .size = options.number("textSize", 0),
                          .serif = options.text("font", "serif") == "serif",
                          .outline = edge,
                          .slant = options.number("italic", 0) * 10,
                          .flushLeft = options.flag("left")};
    // The glyph comes first, so that the caption lies over it where their boxes overlap.
    if (!look.glyph.empty()) {
        canvas.icon(look.glyph, glyphBox, canvas.palette(ink), edge);
    }
    if (!look.caption.empty()) {
        canvas.words(look.caption, captionBox, style);
    }
}

}  // namespace brimhold::content
