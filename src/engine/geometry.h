// Points, boxes, colours and affine transforms, in content pixels with y growing downwards.
#pragma once

#include <algorithm>
#include <cstdint>
#include <numbers>
#include <optional>
#include <type_traits>

namespace brimhold {

template <class T>
concept Arithmetic = std::is_arithmetic_v<T>;

constexpr float radians(float degrees) {
    return degrees * std::numbers::pi_v<float> / 180;
}
constexpr float degrees(float radians) {
    return radians * 180 / std::numbers::pi_v<float>;
}

// Takes any kind of number, so that layout arithmetic needs no casts.
struct Point {
    constexpr Point() = default;
    constexpr Point(Arithmetic auto x, Arithmetic auto y)
        : x(static_cast<float>(x)), y(static_cast<float>(y)) {}

    friend constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Point operator*(Point a, float k) { return {a.x * k, a.y * k}; }
    bool operator==(const Point&) const = default;
    float length() const;

    float x = 0;
    float y = 0;
};

struct Size {
    constexpr Size() = default;
    constexpr Size(Arithmetic auto width, Arithmetic auto height)
        : width(static_cast<float>(width)), height(static_cast<float>(height)) {}

    bool operator==(const Size&) const = default;

    float width = 0;
    float height = 0;
};

// An upright box. Its edges belong to it.
struct Box {
    static constexpr Box at(Point topLeft, Size size) {
        return {topLeft.x, topLeft.y, topLeft.x + size.width, topLeft.y + size.height};
    }
    static constexpr Box around(Point center, Size size) {
        return at({center.x - size.width / 2, center.y - size.height / 2}, size);
    }

    constexpr float width() const { return right - left; }
    constexpr float height() const { return bottom - top; }
    constexpr Size size() const { return {width(), height()}; }
    constexpr Point center() const { return {(left + right) / 2, (top + bottom) / 2}; }
    constexpr bool empty() const { return right <= left || bottom <= top; }
    constexpr bool contains(Point p) const {
        return p.x >= left && p.x <= right && p.y >= top && p.y <= bottom;
    }
    constexpr Box grown(float margin) const {
        return {left - margin, top - margin, right + margin, bottom + margin};
    }
    constexpr Box united(const Box& other) const {
        return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
                std::max(bottom, other.bottom)};
    }
    constexpr Box intersected(const Box& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    bool operator==(const Box&) const = default;

    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
};

// Channels run from 0 to 1.
struct Color {
    constexpr Color() = default;
    constexpr Color(Arithmetic auto r, Arithmetic auto g, Arithmetic auto b, float a = 1)
        : r(static_cast<float>(r)), g(static_cast<float>(g)), b(static_cast<float>(b)), a(a) {}

    static constexpr Color bytes(int r, int g, int b) { return {r / 255.0, g / 255.0, b / 255.0}; }
    static constexpr Color hex(int rgb) { return bytes(rgb >> 16, (rgb >> 8) & 255, rgb & 255); }

    constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend constexpr Color operator*(Color p, Color q) {
        return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a};
    }
    bool operator==(const Color&) const = default;

    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;
};

inline constexpr Color kWhite{1, 1, 1};
inline constexpr Color kBlack{0, 0, 0};
inline constexpr Color kTransparent{0, 0, 0, 0};

constexpr Color mix(Color p, Color q, float t) {
    return {p.r + (q.r - p.r) * t, p.g + (q.g - p.g) * t, p.b + (q.b - p.b) * t,
            p.a + (q.a - p.a) * t};
}

enum class Direction : std::uint8_t { Down, Up, Right, Left };

// One colour, or a gradient that runs from the first colour to the second.
struct Fill {
    constexpr Fill() = default;
    constexpr Fill(Color color) : from(color), to(color) {}
    constexpr Fill(Color from, Color to, Direction direction = Direction::Down)
        : from(from), to(to), direction(direction) {}

    // The colour at `point` when the fill is spread over `box`.
    Color at(Point point, const Box& box) const;
    bool operator==(const Fill&) const = default;

    Color from;
    Color to;
    Direction direction = Direction::Down;
};

// Maps (x, y) to (a x + c y + tx, b x + d y + ty).
struct Transform {
    static Transform of(Point position, float rotationDegrees, float xScale, float yScale);

    constexpr Point operator()(Point p) const {
        return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty};
    }
    // The upright box around the transformed box.
    Box operator()(const Box& box) const;
    // Applies `inner` first.
    constexpr Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    // Nothing when the transform squeezes the plane flat.
    std::optional<Transform> inverse() const;
    // How much the more stretched of the two axes grows.
    float magnification() const;

    float a = 1;
    float b = 0;
    float c = 0;
    float d = 1;
    float tx = 0;
    float ty = 0;
};

}  // namespace brimhold
