// Pixels: SVG goes in, PNG or JPEG comes out. A change in this folder redraws every picture.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "tools/content/base/files.h"

typedef struct _cairo_surface cairo_surface_t;

namespace brimhold::content {

class Image {
public:
    // Transparent at first.
    Image(int width, int height);

    int width() const;
    int height() const;
    cairo_surface_t* surface() const { return surface_.get(); }
    // Premultiplied ARGB, row after row.
    const std::uint32_t* pixels() const;

    // Stretches the document over the rectangle. Throws when it is not well formed.
    void drawSvg(const std::string& svg, double x, double y, double width, double height);

    void writePng(const Path& file) const;
    void writeJpeg(const Path& file) const;

private:
    std::shared_ptr<cairo_surface_t> surface_;
};

}  // namespace brimhold::content
