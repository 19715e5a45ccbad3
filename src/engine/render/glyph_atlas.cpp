/*
 * Fills the last page with letters from left to right, row by row, and opens a new page when the
 * next row does not fit. A returned glyph points to its page's texture, so it is good only while
 * the atlas keeps that page.
 */
#include "engine/render/glyph_atlas.h"

namespace brimhold {
namespace {

// Small, because a page goes to the graphics card again whenever it gains a letter.
constexpr int kPageSide = 512;

}  // namespace

Glyph GlyphAtlas::add(const Pixels& picture, Point corner) {
    // A blank letter, or one too large for a page, gets a glyph without a texture.
    if (picture.empty() || std::max(picture.width, picture.height) > kPageSide) {
        return {};
    }
    if (x_ + picture.width > kPageSide) {
        x_ = 0;
        y_ += rowHeight_;
        rowHeight_ = 0;
    }
    // Checked after the change of row, which may have moved y_ too far down.
    if (pages_.empty() || y_ + picture.height > kPageSide) {
        pages_.push_back(std::make_shared<Texture>(Pixels(kPageSide, kPageSide)));
        x_ = 0;
        y_ = 0;
        rowHeight_ = 0;
    }
    Pixels& page = pages_.back()->edit();
    for (int y = 0; y < picture.height; ++y) {
        std::copy_n(picture.at(0, y), picture.width * 4, page.at(x_, y_ + y));
    }
    const Size size{picture.width, picture.height};
    const Glyph glyph{pages_.back().get(), Box::at({x_, y_}, size), Box::at(corner, size)};
    x_ += picture.width;
    rowHeight_ = std::max(rowHeight_, picture.height);
    return glyph;
}

}  // namespace brimhold
