/*
 * Collects a figure as three growing strings of SVG: gradient definitions, a silhouette and the
 * drawing itself. Solids go into both silhouette and drawing, while flat paint goes into the
 * drawing alone. markup() lays the silhouette, stroked thickly in dark ink, beneath the drawing,
 * so overlapping solids hide each other's thick strokes and one bold line is left round the whole.
 * A Shift opens the same group in both strings and closes it when it dies, so markup() may only be
 * called when no Shift is alive.
 */
#include "tools/content/figures/ink.h"

#include <fmt/format.h>

#include <vector>

namespace brimhold::content::figures {
namespace {

constexpr double kInnerLine = 1.5;
// Strokes are centred on the path, so half of this, 2.5 units, shows outside a shape.
constexpr double kOuterLine = 5;

// Two stops that nearly meet make the hard edge of a cel shadow.
std::vector<std::pair<double, Colour>> stops(const Colour& colour, Finish finish) {
    switch (finish) {
        // Metal ends lighter than its shadow, 0.2 after 0.36, which gives the far edge a faint
        // reflected light.
        case Finish::Metal:
            return {{0, lit(colour, 0.85)},
                    {0.2, lit(colour, 0.5)},
                    {0.24, colour},
                    {0.58, shaded(colour, 0.1)},
                    {0.61, shaded(colour, 0.36)},
                    {1, shaded(colour, 0.2)}};
        case Finish::Soft:
            // Soft shadows lean to dark red instead of violet.
            return {{0, lit(colour, 0.22)},
                    {0.5, colour},
                    {0.74, colour},
                    {0.77, mix(colour, kMaw, 0.2)},
                    {1, mix(colour, kMaw, 0.26)}};
        case Finish::Matte:
            break;
    }
    return {{0, lit(colour, 0.26)},
            {0.38, colour},
            {0.63, shaded(colour, 0.05)},
            {0.66, shaded(colour, 0.26)},
            {1, shaded(colour, 0.36)}};
}

}  // namespace

Colour shaded(const Colour& colour, double amount) {
    return mix(colour, "#261a48", amount);
}

Colour lit(const Colour& colour, double amount) {
    return mix(colour, "#fffbe8", amount);
}

std::string ovalPath(double x, double y, double rx, double ry) {
    // Two half turns are needed because an SVG arc that ends where it starts draws nothing. The
    // path begins at the left end: x 36 and rx 1.5 start at 34.5, go 3 to the right and 3 back.
    // Being closed and starting with an absolute move, such paths can be joined into one string.
    return fmt::format(
        "M{0:.1f} {1:.1f}a{2:.1f} {3:.1f} 0 1 0 {4:.1f} 0a{2:.1f} {3:.1f} 0 1 0 {5:.1f} 0Z", x - rx,
        y, rx, ry, 2 * rx, -2 * rx);
}

Ink::Shift::Shift(Ink& ink, const Place& place) : ink_(ink) {
    // SVG applies the rightmost transform first, so a point is scaled, then turned, then moved.
    // Groups nest, so a Shift made while another lives is relative to it.
    const std::string group = fmt::format(
        R"svg(<g transform="translate({:.2f} {:.2f})rotate({:.1f})scale({:.3f} {:.3f})">)svg",
        place.x, place.y, place.turn, place.scale * place.stretchX, place.scale * place.stretchY);
    ink_.silhouette_ += group;
    ink_.drawing_ += group;
}

// Closes the innermost open group, so Shifts must end in the reverse order of their making, as
// nested scopes do.
Ink::Shift::~Shift() {
    ink_.silhouette_ += "</g>";
    ink_.drawing_ += "</g>";
}

Ink Ink::distant(const Colour& air, double haze) {
    Ink ink;
    // Also makes markup() leave the silhouette out.
    ink.bold_ = false;
    ink.air_ = air;
    ink.haze_ = haze;
    return ink;
}

Colour Ink::outline(const Colour& colour) const {
    return mix(colour, kInk, bold_ ? 0.78 : 0.45);
}

void Ink::shape(std::string_view path, const Colour& colour, Finish finish) {
    silhouette_ += fmt::format(R"(<path d="{}"/>)", path);
    drawing_ += fmt::format(R"svg(<path d="{}" fill="url(#{})" stroke="{}" stroke-width="{}"/>)svg",
                            path, shading(colour, finish), seen(outline(colour)), kInnerLine);
}

void Ink::oval(double x, double y, double rx, double ry, const Colour& colour, Finish finish) {
    shape(ovalPath(x, y, rx, ry), colour, finish);
}

void Ink::limb(std::string_view path, double width, const Colour& colour) {
    // A limb has no fill, so it is built from ever thinner strokes. Width 8 gives 13 for the
    // silhouette, 9.5 for the outline, 6.5 for the shadow and 4.4 for the light. The width must be
    // above 1.5, or the shadow stroke has none left.
    silhouette_ += fmt::format(R"(<path d="{}" stroke-width="{:.1f}"/>)", path, width + kOuterLine);
    line(path, width + kInnerLine, outline(colour));
    line(path, width - kInnerLine, shaded(colour, 0.2));
    // Moves the light up and to the right by a tenth of the width, which leaves the shadow showing
    // at the lower left.
    const auto light = at({.x = width * 0.1, .y = -width * 0.1});
    line(path, width * 0.55, colour);
}

void Ink::flat(std::string_view path, const Colour& colour, double opacity) {
    drawing_ += fmt::format(R"(<path d="{}" fill="{}" fill-opacity="{:.2f}"/>)", path, seen(colour),
                            opacity);
}

void Ink::dot(double x, double y, double rx, double ry, const Colour& colour, double opacity) {
    flat(ovalPath(x, y, rx, ry), colour, opacity);
}

void Ink::line(std::string_view path, double width, const Colour& colour, double opacity) {
    // The haze is applied here, so callers such as limb() pass the plain colour. Veiling it first
    // would apply the haze twice.
    drawing_ +=
        fmt::format(R"(<path d="{}" stroke="{}" stroke-width="{:.1f}" stroke-opacity="{:.2f}"/>)",
                    path, seen(colour), width, opacity);
}

void Ink::glow(double x, double y, double radius, const Colour& colour, double opacity) {
    if (opacity <= 0) {
        return;
    }
    const std::string id = "glow" + colour.substr(1);
    // Defined once for each colour. Opacity is set on the path instead, so glows of different
    // strength share the gradient.
    if (gradients_.insert(id).second) {
        definitions_ +=
            fmt::format(R"(<radialGradient id="{0}"><stop stop-color="{1}"/>)"
                        R"(<stop offset=".4" stop-color="{2}" stop-opacity=".55"/>)"
                        R"(<stop offset="1" stop-color="{2}" stop-opacity="0"/></radialGradient>)",
                        id, lit(colour, 0.6), colour);
    }
    drawing_ += fmt::format(R"svg(<path d="{}" fill="url(#{})" fill-opacity="{:.2f}"/>)svg",
                            ovalPath(x, y, radius, radius), id, opacity);
}

void Ink::sparkle(double x, double y, double radius, const Colour& colour) {
    // The star's arms are 10 units long, so a radius of 9 needs a scale of 0.9.
    const auto star = at({.x = x, .y = y, .scale = radius / 10});
    flat("M0-10Q1-1 10 0Q1 1 0 10Q-1 1-10 0Q-1-1 0-10Z", lit(colour, 0.7));
}

std::string Ink::markup() const {
    // The outer group turns filling off, so strokes stay open lines and solids must name their own
    // fill. The silhouette group's stroke width is only a default, which limbs override.
    return fmt::format(
        R"(<defs>{}</defs><g fill="none" stroke-linejoin="round" stroke-linecap="round">)"
        R"(<g stroke="{}" stroke-width="{}">{}</g>{}</g>)",
        definitions_, kInk, kOuterLine, bold_ ? silhouette_ : "", drawing_);
}

std::string Ink::shading(const Colour& colour, Finish finish) {
    // The name follows from the look alone, so the inks of one picture may define it twice.
    std::string id =
        fmt::format("cel{}{}{:.0f}", static_cast<int>(finish), seen(colour).substr(1), haze_ * 100);
    // Steel in Metal without haze is named cel1cfd8e60. The haze is part of the name because the
    // tones are worked out from the plain colour and veiled afterwards, so equal veiled colours
    // can still have different shadows.
    if (gradients_.insert(id).second) {
        // The centre lies up and to the right within the shape's own bounds, which puts the light
        // on that side.
        definitions_ += fmt::format(R"(<radialGradient id="{}" cx=".64" cy=".28" r=".85">)", id);
        for (const auto& [offset, tone] : stops(colour, finish)) {
            definitions_ +=
                fmt::format(R"(<stop offset="{}" stop-color="{}"/>)", offset, seen(tone));
        }
        definitions_ += "</radialGradient>";
    }
    return id;
}

}  // namespace brimhold::content::figures
