// Packs the pictures of letters into a few textures, so that a text is drawn in one batch.
#pragma once

#include "engine/render/fonts.h"

namespace brimhold {

class GlyphAtlas {
public:
    // `corner` is where the picture's top left corner lies, seen from the pen.
    Glyph add(const Pixels& picture, Point corner);
    std::size_t pageCount() const { return pages_.size(); }

private:
    std::vector<std::shared_ptr<Texture>> pages_;
    // The next free place on the last page, and the height of the row that it is in.
    int x_ = 0;
    int y_ = 0;
    int rowHeight_ = 0;
};

}  // namespace brimhold
