#include "engine/display/framed_image.h"

#include "engine/render/draw_list.h"

namespace brimhold {
namespace {

constexpr int kCuts = 4;

// Where a side's two borders begin and end, as shares of its length.
std::array<float, kCuts> cuts(float length, float border) {
    const float share = std::min(border / length, 0.5F);
    return {0, share, 1 - share, 1};
}

}  // namespace

void FramedImage::paint(DrawList& list, const PaintState& state) const {
    const Box box = localBounds();
    if (texture() == nullptr || box.empty() || !list.shows(state.transform(box))) {
        return;
    }
    const Size natural = naturalSize();
    const auto x = cuts(box.width(), border_);
    const auto y = cuts(box.height(), border_);
    const auto u = cuts(natural.width, border_);
    const auto v = cuts(natural.height, border_);
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    for (int row = 0; row < kCuts; ++row) {
        for (int column = 0; column < kCuts; ++column) {
            const Point place{box.left + box.width() * x[column], box.top + box.height() * y[row]};
            vertices.push_back({state.transform(place), toBytes(state.color), {u[column], v[row]}});
            if (row + 1 < kCuts && column + 1 < kCuts) {
                const int top = row * kCuts + column;
                const int below = top + kCuts;
                indices.insert(indices.end(), {top, top + 1, below + 1, top, below + 1, below});
            }
        }
    }
    const Detail detail = texture()->detailFor(state.transform.magnification(), true);
    list.addTriangles({texture().get(), detail, state.blend}, vertices, indices);
}

}  // namespace brimhold
