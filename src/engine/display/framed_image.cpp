/*
 * Draws a picture as a grid of 6 by 4 vertices in a single triangle list. The same two functions
 * divide the shown box and the natural size of the picture, and pairing their results puts each
 * fixed part of the texture on its counterpart in the box. Positions and texture coordinates
 * therefore have to come from the same division.
 */
#include "engine/display/framed_image.h"

#include "engine/render/draw_list.h"

namespace brimhold {
namespace {

// Where the parts of a side meet, as shares of its length. The second and the fourth part stretch.
std::array<float, 6> columns(float width, float border) {
    // A border of 30 on a width of 300 gives cuts at 0, 30, 135, 165, 270 and 300. The cap of a
    // third keeps the three fixed parts from overlapping on a narrow box; there the stretching
    // parts shrink to nothing.
    const float share = std::min(border / width, 1 / 3.0F);
    return {0, share, (1 - share) / 2, (1 + share) / 2, 1 - share, 1};
}

std::array<float, 4> rows(float height, float border) {
    const float share = std::min(border / height, 0.5F);
    return {0, share, 1 - share, 1};
}

}  // namespace

void FramedImage::paint(DrawList& list, const PaintState& state) const {
    const Box box = localBounds();
    if (texture() == nullptr || box.empty() || !list.shows(state.transform(box))) {
        return;
    }
    const Size natural = naturalSize();
    const auto x = columns(box.width(), border_);
    const auto y = rows(box.height(), border_);
    const auto u = columns(natural.width, border_);
    const auto v = rows(natural.height, border_);
    constexpr int kPitch = std::tuple_size_v<decltype(x)>;
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    for (int row = 0; row < std::ssize(y); ++row) {
        for (int column = 0; column < kPitch; ++column) {
            const Point place{box.left + box.width() * x[column], box.top + box.height() * y[row]};
            vertices.push_back({state.transform(place), toBytes(state.color), {u[column], v[row]}});
            if (row > 0 && column > 0) {
                // Each vertex outside the first row and column closes the cell above and to the
                // left of it.
                const int corner = row * kPitch + column;
                const int above = corner - kPitch;
                indices.insert(indices.end(),
                               {above - 1, above, corner, above - 1, corner, corner - 1});
            }
        }
    }
    const Detail detail = texture()->detailFor(state.transform.magnification(), true);
    list.addTriangles({texture().get(), detail, state.blend}, vertices, indices);
}

}  // namespace brimhold
