// Collects the SVG of one picture. The finished text is the picture's key in the cache, so a change
// to a painter or template redraws just the pictures that come out differently.
#pragma once

#include <fmt/core.h>

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tools/content/art/colour.h"
#include "tools/content/art/look.h"
#include "tools/content/art/studio.h"

namespace brimhold::content {

struct Stop {
    Colour colour;
    double at = -1;  // 0 to 1; below 0: spread evenly
};

struct WordStyle {
    Palette ink;
    double size = 0;  // 0: as large as the box allows
    bool serif = true;
    double outline = 1;  // a factor on the usual width
    double slant = 0;    // degrees
    bool flushLeft = false;
};

class Canvas {
public:
    // `language` is an index into kLanguages.
    Canvas(const Studio& studio, Size size, std::size_t language = 0);

    const Studio& studio() const { return studio_; }
    Size size() const { return size_; }
    // The palette of that name or colour, or `otherwise` for an empty name.
    Palette palette(const std::string& name, const std::string& otherwise = "gold") const;

    void addRaw(std::string_view svg) { body_ += svg; }
    template <typename... Args>
    void add(fmt::format_string<Args...> svg, Args&&... args) {
        body_ += fmt::format(svg, std::forward<Args>(args)...);
    }
    // Wraps what `draw` adds in <g ATTRIBUTES>.
    void group(std::string_view attributes, const std::function<void()>& draw);

    // Each of these defines something and returns "url(#...)" for a fill, filter or clip-path.
    // Gradients span the box of the shape; at 90 degrees they run downwards, at 0 to the right.
    std::string linear(const std::vector<Stop>& stops, double degrees = 90);
    std::string shading(const Palette& palette, double degrees = 90);
    std::string radial(const std::vector<Stop>& stops, double focusX = 0.5, double focusY = 0.5);
    std::string blur(double deviation);
    std::string clip(std::string_view shapes);
    std::string mask(std::string_view shapes);

    // Draws a template or painter into a box, or over the whole picture.
    void draw(Look look, Box box);
    void draw(const Look& look) { draw(look, {0, 0, size_.w, size_.h}); }

    // The bare shape of a glyph, which takes its fill from the group round it.
    void shape(const std::string& glyph, Box box);
    // A glyph with a gradient, a dark outline and a shadow, all inside the box.
    void icon(const std::string& glyph, Box box, const Palette& ink, double outline = 1);
    // Outlined words, centred and shrunk to fit. Takes "en|kr|jp|cnt", and "\n" between lines.
    void words(const std::string& caption, Box box, const WordStyle& style);

    std::string svg() const;

private:
    std::string define(std::string_view element, std::string_view rest);

    const Studio& studio_;
    Size size_;
    std::size_t language_;
    std::map<std::string, std::size_t> definitionIds_;
    std::string definitions_;
    std::string body_;
    int depth_ = 0;
};

// A number from 0 to 1 that depends on its arguments alone, for scattering things.
double scatter(int index, int salt = 0);

}  // namespace brimhold::content
