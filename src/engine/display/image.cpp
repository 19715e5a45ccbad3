/*
 * Draws a texture, or a frame cut from one, as a quad, a fan or a mesh, depending on the wipe, the
 * swirl and the moved corners. A change of picture goes through show, and a change of hue or blur
 * goes straight to applyFilter, so the filtered texture is ready before paint reads it. paint
 * gathers what the helpers share in a Patch. They work in shares from 0 to 1, which the Patch
 * turns into a position and a texture coordinate together, so a wipe cuts the picture instead of
 * squeezing it.
 */
#include "engine/display/image.h"

#include <cmath>

#include "engine/render/draw_list.h"

namespace brimhold {
namespace {

// Cells along each side of a picture that is twisted, or whose corners are moved.
constexpr int kSwirlCells = 20;
constexpr int kBendCells = 4;
// The corners of the picture lie at these shares of a radial wipe.
constexpr std::array kWipeCorners{0.125F, 0.375F, 0.625F, 0.875F};
constexpr Box kUnitBox{0, 0, 1, 1};

Point pointIn(const Box& box, Point share) {
    return {box.left + box.width() * share.x, box.top + box.height() * share.y};
}

// A picture on its way to the draw list. Places on it are shares of its width and height.
struct Patch {
    Vertex vertex(Point place) const {
        return {transform(pointIn(box, place)), color, pointIn(uv, place)};
    }

    Transform transform;
    Box box;
    Box uv;
    std::array<std::uint8_t, 4> color;
    Material material;
};

Box wiped(const Wipe& wipe) {
    if (wipe.kind != Wipe::Kind::Linear) {
        return kUnitBox;
    }
    // The part that shows grows from the side opposite to the direction: with Left and a progress
    // of 0.25 it runs from 0.75 to 1. A radial wipe got the whole box above, as its shape is no
    // rectangle.
    const float share = std::clamp(wipe.progress, 0.0F, 1.0F);
    switch (wipe.direction) {
        case Direction::Right:
            return {0, 0, share, 1};
        case Direction::Left:
            return {1 - share, 0, 1, 1};
        case Direction::Down:
            return {0, 0, 1, share};
        case Direction::Up:
            return {0, 1 - share, 1, 1};
    }
    return kUnitBox;
}

void paintFan(DrawList& list, const Patch& patch, float progress) {
    // Finds where a ray from the centre leaves the unit square, for a turn that starts at the top
    // and runs clockwise. Dividing by the longer component puts the point on the nearest side: a
    // turn of 0.125 gives the corner 1, 0. The clamp takes off rounding errors.
    const auto onEdge = [&](float turn) {
        const Point way{std::sin(radians(360 * turn)), -std::cos(radians(360 * turn))};
        const float reach = 0.5F / std::max(std::abs(way.x), std::abs(way.y));
        return patch.vertex({std::clamp(0.5F + way.x * reach, 0.0F, 1.0F),
                             std::clamp(0.5F + way.y * reach, 0.0F, 1.0F)});
    };
    std::vector<Vertex> vertices{patch.vertex({0.5, 0.5}), onEdge(0)};
    // Corners that the wipe has passed need vertices of their own, or the outline would run
    // straight across them. A progress of 0.5 gives the centre, the middle of the top, the two
    // right corners and the middle of the bottom: three triangles that cover the right half.
    for (const float corner : kWipeCorners) {
        if (corner < progress) {
            vertices.push_back(onEdge(corner));
        }
    }
    vertices.push_back(onEdge(progress));
    std::vector<int> indices;
    for (int i = 1; i + 1 < std::ssize(vertices); ++i) {
        indices.insert(indices.end(), {0, i, i + 1});
    }
    list.addTriangles(patch.material, vertices, indices);
}

Point twisted(Point place, float swirl) {
    const Point middle{0.5, 0.5};
    // The twist is full at the centre and fades to nothing at a distance of 0.5, so the middles of
    // the sides stay put. Halfway out, at 0.25, the depth is 0.5 and its square 0.25, so a swirl
    // of 1 turns that place by 90 degrees.
    const float depth = std::max(0.0F, 1 - 2 * (place - middle).length());
    const Point turned = Transform::of(middle, 360 * swirl * depth * depth, 1, 1)(place - middle);
    return {std::clamp(turned.x, 0.0F, 1.0F), std::clamp(turned.y, 0.0F, 1.0F)};
}

void paintMesh(DrawList& list, const Patch& patch, const Box& part, float swirl,
               const std::array<Point, 4>& corners) {
    // A twist curves within the picture and needs the finer grid. Moved corners alone do with
    // fewer cells, but still more than one, since two triangles would show a kink along their
    // diagonal.
    const int cells = swirl != 0 ? kSwirlCells : kBendCells;
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    for (int row = 0; row <= cells; ++row) {
        for (int column = 0; column <= cells; ++column) {
            const Point place = pointIn(part, {1.0F * column / cells, 1.0F * row / cells});
            // The offsets of the corners are blended down both sides and then across, so each
            // corner moves by exactly its own offset. They are added before the transform and so
            // scale and turn with the image.
            const Point left = corners[0] * (1 - place.y) + corners[1] * place.y;
            const Point right = corners[3] * (1 - place.y) + corners[2] * place.y;
            const Point offset = left * (1 - place.x) + right * place.x;
            // The swirl changes only where the texture is read; the outline of the mesh stays as
            // it is.
            vertices.push_back({patch.transform(pointIn(patch.box, place) + offset), patch.color,
                                pointIn(patch.uv, twisted(place, swirl))});
            if (row < cells && column < cells) {
                const int top = row * (cells + 1) + column;
                const int below = top + cells + 1;
                indices.insert(indices.end(), {top, top + 1, below + 1, top, below + 1, below});
            }
        }
    }
    list.addTriangles(patch.material, vertices, indices);
}

}  // namespace

Image::Image(TextureRef texture, Point position, std::optional<Size> size) : size_(size) {
    setPosition(position);
    setTexture(std::move(texture));
}

Image::Image(const SheetRef& sheet, int frame, Point position) {
    setPosition(position);
    setFrame(sheet, frame);
}

void Image::setTexture(TextureRef texture) {
    // Read before the move below, which leaves `texture` empty. A null texture gets an empty area.
    const Size size = texture ? texture->size() : Size{};
    show(std::move(texture), {.area = Box::at({}, size), .sourceSize = size});
}

void Image::setFrame(const SheetRef& sheet, int frame) {
    if (sheet) {
        show(sheet->texture, sheet->frame(frame));
    } else {
        show(nullptr, {});
    }
}

void Image::show(TextureRef texture, const Frame& frame) {
    texture_ = std::move(texture);
    frame_ = frame;
    applyFilter();
}

void Image::setHueRotation(float degrees) {
    hue_ = degrees;
    applyFilter();
}

void Image::setHorizontalBlur(float size) {
    blur_ = size;
    applyFilter();
}

void Image::applyFilter() {
    // Both settings go into one request, so a change to either keeps the other. With both at 0 the
    // filtered texture is dropped and paint falls back to the plain one.
    const bool wanted = texture_ && (hue_ != 0 || blur_ != 0);
    filtered_ = wanted ? texture_->filtered({.hue = hue_, .blur = blur_}) : nullptr;
}

void Image::paint(DrawList& list, const PaintState& state) const {
    const Texture* texture = filtered_ ? filtered_.get() : texture_.get();
    if (texture == nullptr || frame_.area.empty()) {
        return;
    }
    // The bounds cover the untrimmed picture, and the frame fills only its own part of them. If a
    // source 100 wide is shown 200 wide, a frame 50 wide at offset 10 starts 20 from the left and
    // is 100 wide.
    const Box whole = Image::localBounds();
    const float xStretch = whole.width() / frame_.sourceSize.width;
    const float yStretch = whole.height() / frame_.sourceSize.height;
    const Box box =
        Box::at({whole.left + frame_.offset.x * xStretch, whole.top + frame_.offset.y * yStretch},
                {frame_.area.width() * xStretch, frame_.area.height() * yStretch});
    // Moved corners can carry the picture out of its box, so the box cannot tell whether a bent
    // picture is in view.
    const bool bent = corners != std::array<Point, 4>{};
    if (!bent && !list.shows(state.transform(box))) {
        return;
    }

    const Size size = texture->size();
    const Box uv{frame_.area.left / size.width, frame_.area.top / size.height,
                 frame_.area.right / size.width, frame_.area.bottom / size.height};
    const float magnification = state.transform.magnification() * std::max(xStretch, yStretch);
    const Patch patch{state.transform,
                      box,
                      uv.intersected(kUnitBox),
                      toBytes(state.color),
                      {texture, texture->detailFor(magnification, uv == kUnitBox), state.blend}};

    const Box part = wiped(wipe);
    // The fan takes precedence, so swirl and moved corners have no effect until a radial wipe is
    // complete. From a progress of 1 on, the picture is drawn by the branches below.
    if (wipe.kind == Wipe::Kind::Radial && wipe.progress < 1) {
        paintFan(list, patch, std::max(wipe.progress, 0.0F));
    } else if (bent || swirl != 0) {
        paintMesh(list, patch, part, swirl, corners);
    } else {
        list.addQuad(
            patch.material,
            {patch.vertex({part.left, part.top}), patch.vertex({part.right, part.top}),
             patch.vertex({part.right, part.bottom}), patch.vertex({part.left, part.bottom})});
    }
}

}  // namespace brimhold
