// What there is to draw with: palettes, glyphs, templates and painters.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tools/content/art/colour.h"
#include "tools/content/art/look.h"
#include "tools/content/base/files.h"

namespace brimhold::content {

class Canvas;

// Draws into the box from (0, 0) to look.size. Painters run on several threads at once and must
// give the same result each time.
using Painter = std::function<void(Canvas&, const Look&)>;

class Studio {
public:
    // Glyphs are drawn on a square of this side.
    static constexpr double kGlyphSide = 512;

    // `source` is the root of the repository.
    explicit Studio(const Path& source);

    // Makes `name` a style that rows can use, just as content/templates/NAME.svg would.
    void addPainter(const std::string& name, Painter painter);

    // These three throw for a name that is not known.
    const Painter& painter(const std::string& name) const;
    Palette palette(const std::string& nameOrColour) const;
    const std::string& glyph(const std::string& name) const;  // <path> elements without a fill

    std::vector<std::string> glyphNames() const;
    // The templates for general use; those in subfolders belong to one feature each.
    const std::vector<std::string>& templateNames() const { return templateNames_; }

private:
    std::vector<std::string> templateNames_;
    std::map<std::string, Painter> painters_;
    std::map<std::string, Palette> palettes_;
    std::map<std::string, std::string> glyphs_;
};

}  // namespace brimhold::content
