/*
 * Draws rectangles, circles and lines as triangles with soft rims. outline turns a box into points
 * with outward directions; paintRings repeats them at several offsets and joins the copies into
 * bands, which serves fills, strokes and lines alike. Soft edges are measured by the magnification
 * of the state's transform, so they stay about a pixel wide at different scales. Circle has no
 * painting of its own, and Line paints each stroke as a turned box.
 */
#include "engine/display/shapes.h"

#include <cmath>

#include "engine/render/draw_list.h"

namespace brimhold {
namespace {

constexpr int kMostCornerSteps = 24;

// A point of an outline, and the way in which it moves when the outline grows by one unit.
struct Edge {
    Point point;
    Point outwards;
};

// One copy of an outline: grown by `offset`, and faded to `opacity`.
struct Ring {
    // In the outline's own units; a negative offset lies inside it.
    float offset;
    float opacity;
};

std::vector<Edge> outline(const Box& box, float radius, float magnification) {
    // The radius can't exceed half the shorter side, beyond which the corner arcs would cross.
    // Without a radius, four points suffice, and their diagonal directions move both adjoining
    // sides by the full offset.
    radius = std::clamp(radius, 0.0F, std::min(box.width(), box.height()) / 2);
    if (!(radius > 0)) {
        return {{{box.left, box.top}, {-1, -1}},
                {{box.right, box.top}, {1, -1}},
                {{box.right, box.bottom}, {1, 1}},
                {{box.left, box.bottom}, {-1, 1}}};
    }
    const Box inner = box.grown(-radius);
    const std::array<Point, 4> centres{{{inner.left, inner.top},
                                        {inner.right, inner.top},
                                        {inner.right, inner.bottom},
                                        {inner.left, inner.bottom}}};
    // Larger corners on the screen get more steps: a radius of 25 at magnification 4 gives 2 + 10
    // = 12, so 13 points for each corner. There are at least 2 steps, so the division below never
    // meets zero.
    const int steps = static_cast<int>(
        std::min(2 + std::sqrt(radius * magnification), static_cast<float>(kMostCornerSteps)));
    std::vector<Edge> edges;
    for (int corner = 0; corner < 4; ++corner) {
        for (int step = 0; step <= steps; ++step) {
            // The first corner turns from 180 to 270 degrees, from the left edge to the top one as
            // y grows downwards. The order must match that of `centres`.
            const float angle = radians(180 + 90 * (corner + 1.0F * step / steps));
            const Point outwards{std::cos(angle), std::sin(angle)};
            edges.push_back({centres[corner] + outwards * radius, outwards});
        }
    }
    return edges;
}

// Fills the bands between successive rings, and with `solid` the inside of the first one. Edges
// look smooth because the last band fades out over one pixel.
void paintRings(DrawList& list, const PaintState& state, const std::vector<Edge>& edges,
                std::initializer_list<Ring> rings, const Fill& fill, const Box& box, bool solid) {
    const int count = static_cast<int>(edges.size());
    std::vector<Vertex> vertices;
    for (const Ring& ring : rings) {
        for (const Edge& edge : edges) {
            // The colour is taken at the point before it is offset, so all rings agree on the
            // gradient.
            const Color color = fill.at(edge.point, box) * state.color;
            vertices.push_back({state.transform(edge.point + edge.outwards * ring.offset),
                                toBytes(color.withAlpha(color.a * ring.opacity))});
        }
    }
    std::vector<int> indices;
    // A fan from point 0 fills the inside, which works because the outline is convex. Four points
    // give the triangles 0, 1, 2 and 0, 2, 3.
    for (int i = 1; solid && i + 1 < count; ++i) {
        indices.insert(indices.end(), {0, i, i + 1});
    }
    for (int band = 0; band + 1 < std::ssize(rings); ++band) {
        for (int i = 0; i < count; ++i) {
            const int here = band * count + i;
            // The remainder closes the ring. With four points, i = 3 in the first band joins 3 to
            // 0, with the triangles 3, 0, 4 and 3, 4, 7.
            const int next = band * count + (i + 1) % count;
            indices.insert(indices.end(),
                           {here, next, next + count, here, next + count, here + count});
        }
    }
    list.addTriangles({.blend = state.blend}, vertices, indices);
}

}  // namespace

Rect::Rect(Point position, Size size, Fill fill, float cornerRadius)
    : fill(fill), cornerRadius(cornerRadius), size_(size) {
    setPosition(position);
}

void Rect::setStroke(float width, Color color) {
    strokeWidth = width;
    strokeColor = color;
}

void Rect::paint(DrawList& list, const PaintState& state) const {
    const Box box = localBounds();
    const float magnification = state.transform.magnification();
    // The magnification must be above zero, as it divides below. Growing the box by the whole
    // stroke width more than covers the half that lies outside.
    if (box.empty() || !(magnification > 0) ||
        !list.shows(state.transform(box.grown(strokeWidth)))) {
        return;
    }
    const float halfPixel = 0.5F / magnification;
    const auto edges = outline(box, cornerRadius, magnification);
    // Upright rectangles keep hard edges, so that neighbours meet without a seam.
    const bool hard = cornerRadius <= 0 && state.transform.b == 0;
    if (fill.from.a > 0 || fill.to.a > 0) {
        if (hard) {
            paintRings(list, state, edges, {{0, 1}}, fill, box, true);
        } else {
            paintRings(list, state, edges, {{-halfPixel, 1}, {halfPixel, 0}}, fill, box, true);
        }
    }
    if (strokeWidth > 0) {
        // A stroke of 4 at magnification 1 is opaque up to 1.5 on both sides of the edge and gone
        // at 2.5. One thinner than a pixel has a core of 0 and keeps only the fading bands.
        const float core = std::max(strokeWidth / 2 - halfPixel, 0.0F);
        const float rim = core + 2 * halfPixel;
        paintRings(list, state, edges, {{-rim, 0}, {-core, 1}, {core, 1}, {rim, 0}}, strokeColor,
                   box, false);
    }
}

// The huge radius is cut to half the shorter side in outline, so the shape stays as round as
// possible after a change of size.
Circle::Circle(Point position, float radius, Fill fill)
    : Rect(position, {2 * radius, 2 * radius}, fill, std::numeric_limits<float>::max()) {}

Line::Line(Point from, Point to, float strokeWidth, Color color)
    : points{from, to}, strokeWidth(strokeWidth), color(color) {}

Box Line::localBounds() const {
    if (points.empty()) {
        return {};
    }
    Box box = Box::at(points.front(), {});
    for (const Point point : points) {
        box = box.united(Box::at(point, {}));
    }
    return box.grown(strokeWidth / 2);
}

void Line::paint(DrawList& list, const PaintState& state) const {
    const float magnification = state.transform.magnification();
    if (!(magnification > 0)) {
        return;
    }
    const float halfPixel = 0.5F / magnification;
    // Stops the inner ring at the centre line. A stroke of 0.5 at magnification 1 is inset by
    // 0.25, where half a pixel would turn the ring inside out.
    const float inset = std::min(halfPixel, strokeWidth / 2);
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Point way = points[i] - points[i - 1];
        // Each stroke is laid along the x axis from its first point, then turned into place; a way
        // of (0, 10) turns it by 90 degrees.
        const Box stroke = Box::at({0, -strokeWidth / 2}, {way.length(), strokeWidth});
        PaintState along = state;
        along.transform =
            state.transform * Transform::of(points[i - 1], degrees(std::atan2(way.y, way.x)), 1, 1);
        paintRings(list, along, outline(stroke, 0, magnification), {{-inset, 1}, {halfPixel, 0}},
                   color, stroke, true);
    }
}

}  // namespace brimhold
