/*
 * Builds the SVG text of one picture. Drawing calls append elements to a body, while gradients,
 * filters, clips and masks gather in a separate string of definitions and are used through their
 * ids; svg() joins the two. draw() looks up painters in the studio and hands them this same
 * canvas, so nested templates share its body, definitions and depth count. Words arrive from
 * letter() as outlines, so the SVG needs no fonts when it is drawn.
 */
#include "tools/content/art/canvas.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <stdexcept>

#include "tools/content/art/lettering.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

// A painter may call draw() again, so a template that reaches itself would recurse until the stack
// ran out. Sixteen levels pass and the seventeenth throws.
constexpr int kDeepestNesting = 16;

// Of the size of the letters.
constexpr double kLinePitch = 1.2;
// Moves a baseline down from the middle of its line, so that the letters rather than their
// baseline look centred.
constexpr double kMiddleAboveBaseline = 0.36;
// The width that shows outside a letter. words() doubles it, since half of a stroke lies inside
// the path.
constexpr double kWordOutline = 0.085;
constexpr double kWordShadow = 0.05;

// A stop without a place gets one from its index: three such stops lie at 0, 0.5 and 1, whatever
// places their neighbours name. The max keeps a single stop from dividing by zero.
std::string stopElements(const std::vector<Stop>& stops) {
    std::string svg;
    for (std::size_t i = 0; i < stops.size(); ++i) {
        const double even = static_cast<double>(i) / std::max<std::size_t>(stops.size() - 1, 1);
        svg += fmt::format(R"(<stop offset="{:.3f}" stop-color="{}"/>)",
                           stops[i].at < 0 ? even : stops[i].at, stops[i].colour);
    }
    return svg;
}

// Picks the wording for the language. A single wording serves all of them; any count other than
// one or four throws.
std::string wordingFor(const std::string& caption, std::size_t language) {
    const auto wordings = explode("|", caption);
    if (wordings.size() != 1 && wordings.size() != kLanguages.size()) {
        throw std::runtime_error("a caption is one wording, or four as en|kr|jp|cnt");
    }
    // A caption carries its line break as a backslash and an n; words() splits at the real
    // character made here.
    return replaceAll(wordings[wordings.size() == 1 ? 0 : language], "\\n", "\n");
}

}  // namespace

Canvas::Canvas(const Studio& studio, Size size, std::size_t language)
    : studio_(studio), size_(size), language_(language) {}

Palette Canvas::palette(const std::string& name, const std::string& otherwise) const {
    return studio_.palette(name.empty() ? otherwise : name);
}

void Canvas::group(std::string_view attributes, const std::function<void()>& draw) {
    add("<g {}>", attributes);
    draw();
    add("</g>");
}

// `rest` holds the attributes, then the ">" that ends the opening tag, then the content; only the
// id and the closing tag are added here. Equal definitions share one id, so a gradient used a
// hundred times is stored once. Ids count up in order of first use, so the same drawing calls give
// the same text, on which the cache key relies.
std::string Canvas::define(std::string_view element, std::string_view rest) {
    const auto [entry, added] =
        definitionIds_.emplace(fmt::format("{} {}", element, rest), definitionIds_.size());
    if (added) {
        definitions_ += fmt::format(R"(<{0} id="d{1}" {2}</{0}>)", element, entry->second, rest);
    }
    return fmt::format("url(#d{})", entry->second);
}

// Runs the gradient through the centre of the shape's box, half a box to either side. At 90
// degrees x is 0 and y is 0.5, which gives a line from (0.5, 0) to (0.5, 1).
std::string Canvas::linear(const std::vector<Stop>& stops, double degrees) {
    const double x = std::cos(degrees * std::numbers::pi / 180) / 2;
    const double y = std::sin(degrees * std::numbers::pi / 180) / 2;
    return define("linearGradient",
                  fmt::format(R"(x1="{:.3f}" y1="{:.3f}" x2="{:.3f}" y2="{:.3f}">{})", 0.5 - x,
                              0.5 - y, 0.5 + x, 0.5 + y, stopElements(stops)));
}

std::string Canvas::shading(const Palette& palette, double degrees) {
    return linear({{palette.light}, {palette.base}, {palette.dark}}, degrees);
}

std::string Canvas::radial(const std::vector<Stop>& stops, double focusX, double focusY) {
    return define("radialGradient",
                  fmt::format(R"(fx="{}" fy="{}">{})", focusX, focusY, stopElements(stops)));
}

// The filter's region reaches a whole box beyond the shape on each side, because SVG's default
// margin of a tenth would cut off a wide blur. Without the sRGB setting, filters work in linear
// light and blend colours differently.
std::string Canvas::blur(double deviation) {
    return define("filter", fmt::format(R"(x="-1" y="-1" width="3" height="3" )"
                                        R"(color-interpolation-filters="sRGB">)"
                                        R"(<feGaussianBlur stdDeviation="{:.2f}"/>)",
                                        deviation));
}

std::string Canvas::clip(std::string_view shapes) {
    return define("clipPath", fmt::format(">{}", shapes));
}

std::string Canvas::mask(std::string_view shapes) {
    return define("mask", fmt::format(">{}", shapes));
}

void Canvas::draw(Look look, Box box) {
    if (++depth_ > kDeepestNesting) {
        throw std::runtime_error(fmt::format("the template {} draws itself", look.style));
    }
    // The painter sees the box as its whole picture, from 0,0 to w,h; the group below moves the
    // result into place.
    look.size = {box.w, box.h};
    // A style "a+b" paints a first and b over it.
    const auto styles = explode("+", look.style);
    group(fmt::format(R"svg(transform="translate({:.2f} {:.2f})")svg", box.x, box.y), [&] {
        for (std::size_t i = 0; i < styles.size(); ++i) {
            Look layer = look;
            if (i + 1 < styles.size()) {  // The glyph and the caption belong to the top layer.
                layer.glyph.clear();
                layer.caption.clear();
            }
            studio_.painter(styles[i])(*this, layer);
        }
    });
    --depth_;
}

// Both axes scale on their own, so a box that is not square stretches the glyph.
void Canvas::shape(const std::string& glyph, Box box) {
    add(R"svg(<g transform="translate({:.2f} {:.2f}) scale({:.4f} {:.4f})">{}</g>)svg", box.x,
        box.y, box.w / Studio::kGlyphSide, box.h / Studio::kGlyphSide, studio_.glyph(glyph));
}

// Draws the glyph three times: a faint shadow, the outline, then the fill, which covers the inner
// half of the outline's stroke. The line grows with the icon within limits: a side of 72 gives
// 2.6, one of 20 gives 1 and one of 200 gives 4.
void Canvas::icon(const std::string& glyph, Box box, const Palette& ink, double outline) {
    const double side = std::min(box.w, box.h);
    const double line = outline * std::clamp(side * 0.036, 1.0, 4.0);
    // The shadow falls downwards, so 1.4 lines are kept free below and only 0.6 above.
    const Box inner{box.x + line, box.y + line * 0.6, box.w - 2 * line, box.h - 2 * line};
    if (line > 0) {
        // shape() scales the stroke along with the glyph, so the width is divided by roughly that
        // scale beforehand.
        const std::string stroke =
            fmt::format(R"(fill="{0}" stroke="{0}" stroke-width="{1:.1f}" stroke-linejoin="round")",
                        kOutline, 2 * line * Studio::kGlyphSide / side);
        group(stroke + R"( opacity="0.45")", [&] {
            shape(glyph, {inner.x, inner.y + line * 0.8, inner.w, inner.h});
        });
        group(stroke, [&] { shape(glyph, inner); });
    }
    const std::string fill =
        linear({{ink.light}, {ink.base, 0.6}, {mix(ink.base, ink.dark, 0.6)}}, 80);
    group(fmt::format(R"(fill="{}")", fill), [&] { shape(glyph, inner); });
}

// Measures all lines at kLetteringSize, then finds one scale for the whole block, so lines of
// different length keep the same letter size. Lengths up to `scale` are in lettering units, those
// after it in picture units unless multiplied into the transform.
void Canvas::words(const std::string& caption, Box box, const WordStyle& style) {
    std::vector<Lettering> lines;
    // Starts at 1 so that a blank caption without outline or slant does not divide by zero below.
    double widest = 1;
    for (const std::string& line : explode("\n", wordingFor(caption, language_))) {
        lines.push_back(letter(line, style.serif, language_));
        widest = std::max(widest, lines.back().ink.w);
    }
    const double stroke = 2 * kWordOutline * style.outline * kLetteringSize;
    // A slant widens the line by about its tangent: 12 degrees add 0.2 of the letter size here,
    // where the tangent is 0.21.
    const double width = widest + stroke + std::abs(style.slant) * kLetteringSize / 60;
    const double pitch = kLinePitch * kLetteringSize;
    // Without a set size the lines share the height: two lines in a box 60 high get letters of 60
    // / (2 * 1.2) = 25. A set size is still only a limit, as a narrow box shrinks it further.
    const double tallest =
        style.size > 0 ? style.size / kLetteringSize : box.h / (lines.size() * pitch);
    const double scale = std::min(tallest, box.w / width);
    // Lines are centred on this x even when flush left; then the widest line starts at the box's
    // left edge and shorter ones stay centred under or over it.
    const double middle = box.x + (style.flushLeft ? width * scale : box.w) / 2;
    const std::string fill = linear({{style.ink.light, 0.15},
                                     {style.ink.base, 0.7},
                                     {mix(style.ink.base, style.ink.dark, 0.45)}});
    // Measured from the middle of the box. Two lines have baselines at -0.24 and 0.96 of the
    // letter size, one pitch apart.
    const double firstBaseline =
        kMiddleAboveBaseline * kLetteringSize - pitch * (lines.size() - 1) / 2.0;

    // Tails that would hang out of the picture are lifted into it, as far as there is room above.
    const double shadow = kWordShadow * kLetteringSize;
    const auto heightAt = [&](double y) { return box.y + box.h / 2 + scale * y; };
    const double top = heightAt(firstBaseline + lines.front().ink.y - stroke / 2);
    const double bottom = heightAt(firstBaseline + pitch * (lines.size() - 1) + lines.back().ink.y +
                                   lines.back().ink.h + stroke / 2 + shadow);
    // If the words hang out by 4 and have 3 free above, they rise by 3. The inner max keeps the
    // bounds in order, as std::clamp demands, when the words already start above the edge.
    const double lift = std::clamp(bottom - size_.h, 0.0, std::max(top, 0.0));

    for (std::size_t i = 0; i < lines.size(); ++i) {
        const Lettering& line = lines[i];
        // Transforms apply from right to left: the line's ink is centred on x = 0 at its baseline,
        // then skewed, scaled and moved. Skewing after the baseline shift makes several lines lean
        // as one block. The minus sign makes a positive slant lean to the right.
        add(R"svg(<g transform="translate({:.2f} {:.2f}) scale({:.4f}) skewX({}) )svg"
            R"svg(translate({:.1f} {:.1f})" stroke-linejoin="round">)svg",
            middle, box.y + box.h / 2 - lift, scale, -style.slant, -line.ink.x - line.ink.w / 2,
            firstBaseline + i * pitch);
        // The shadow is the outline again, lowered and fainter, so an outline of 0 removes both.
        if (stroke > 0) {
            add(R"svg(<g fill="{0}" stroke="{0}" stroke-width="{1:.1f}">)svg"
                R"svg(<path d="{2}" transform="translate(0 {3})" opacity="0.6"/><path d="{2}"/></g>)svg",
                kOutline, stroke, line.path, shadow);
        }
        // The thin stroke in the fill's own paint thickens the letters, serif ones more. Each line
        // is a path of its own and so runs through the whole gradient.
        add(R"(<path d="{0}" fill="{1}" stroke="{1}" stroke-width="{2}"/></g>)", line.path, fill,
            style.serif ? 2.5 : 1.0);
    }
}

std::string Canvas::svg() const {
    // Without "none" a target whose proportions differ slightly, say by rounding, would get an
    // empty strip at its edge.
    return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {} {}" )"
                       R"(preserveAspectRatio="none"><defs>{}</defs>{}</svg>)",
                       size_.w, size_.h, definitions_, body_);
}

// Salt and index fill separate halves of the 64 bits, so each pair starts from its own value. The
// cast to 32 bits keeps the sign of a negative index out of the salt's half.
double scatter(int index, int salt) {
    // The finaliser of SplitMix64.
    std::uint64_t bits =
        (static_cast<std::uint64_t>(salt) << 32 | static_cast<std::uint32_t>(index)) +
        0x9e3779b97f4a7c15;
    bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
    bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
    // Keeps the top 53 bits, as many as a double holds exactly, so the result can be 0 but never
    // reaches 1.
    return std::ldexp(static_cast<double>((bits ^ (bits >> 31)) >> 11), -53);
}

}  // namespace brimhold::content
