// Rectangles, circles and lines with smooth edges.
#pragma once

#include "engine/display/node.h"

namespace brimhold {

class Rect : public Node {
public:
    Rect(Point position, Size size, Fill fill = kWhite, float cornerRadius = 0);

    Fill fill;
    float cornerRadius = 0;
    // The stroke is centred on the edge.
    float strokeWidth = 0;
    Color strokeColor;

    void setStroke(float width, Color color);
    void setSize(Size size) override { size_ = size; }
    Box localBounds() const override { return anchored(size_); }

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    Size size_;
};

// A square whose corners are as round as they can be. It is hit as that square.
class Circle : public Rect {
public:
    Circle(Point position, float radius, Fill fill = kWhite);

    float radius() const { return width() / 2; }
};

// A run of straight strokes through points in the node's own coordinates. It has no anchor.
class Line : public Node {
public:
    Line(Point from, Point to, float strokeWidth = 1, Color color = kWhite);

    std::vector<Point> points;
    float strokeWidth;
    Color color;

    Box localBounds() const override;

protected:
    void paint(DrawList& list, const PaintState& state) const override;
};

}  // namespace brimhold
