/*
 * Finds a place for each frame of a picture and writes those places out as a table. `layOut` picks
 * one of three ways: shelves for a packed picture, the places it was given, or a grid of equal
 * cells. Places stay in frame order, because `frameTable` pairs a frame with its place by index.
 */
#include "tools/content/art/sheet_layout.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace brimhold::content {
namespace {

// Keeps a frame from bleeding into its neighbour when it is drawn scaled.
constexpr double kGap = 2;

Size wholePixels(Size size) {
    return {std::ceil(size.w), std::ceil(size.h)};
}

SheetLayout grid(const std::vector<Frame>& frames, std::size_t columns) {
    Size cell;
    for (const Frame& frame : frames) {
        // Width and height may come from different frames: 10.2 by 5 and 8 by 7 give cells of 11
        // by 7.
        cell = wholePixels({std::max(cell.w, frame.size.w), std::max(cell.h, frame.size.h)});
    }
    // Rounds up: 7 frames in 3 columns need (7 + 2) / 3 = 3 rows. `layOut` keeps `columns` at 1 or
    // more, so this cannot divide by zero.
    const std::size_t rows = (frames.size() + columns - 1) / columns;
    SheetLayout layout{.size = {cell.w * columns, cell.h * rows}};
    for (std::size_t i = 0; i < frames.size(); ++i) {
        layout.places.push_back({cell.w * (i % columns), cell.h * (i / columns), cell.w, cell.h});
    }
    return layout;
}

// Fills shelves, the tallest frames first, aiming at a square.
SheetLayout shelves(const std::vector<Frame>& frames) {
    double area = 0;
    for (const Frame& frame : frames) {
        area += (frame.size.w + kGap) * (frame.size.h + kGap);
    }
    std::vector<std::size_t> order(frames.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater(),
                             [&](std::size_t i) { return frames[i].size.h; });

    SheetLayout layout{.size = {0, kGap}, .places = std::vector<Box>(frames.size())};
    double x = kGap;
    double y = kGap;
    for (const std::size_t i : order) {
        const Size size = wholePixels(frames[i].size);
        // A frame may pass the aimed width by half its own. With an area of 10000, a frame 40 wide
        // still fits at x = 80 but not at 81. The first test lets an overwide frame start a shelf.
        if (x > kGap && x + size.w / 2 > std::sqrt(area)) {
            x = kGap;
            y = layout.size.h;
        }
        layout.places[i] = {x, y, size.w, size.h};
        x += size.w + kGap;
        layout.size = {std::max(layout.size.w, x), std::max(layout.size.h, y + size.h + kGap)};
    }
    return layout;
}

}  // namespace

SheetLayout layOut(const Picture& picture) {
    if (picture.layout == Layout::Packed) {
        return shelves(picture.frames);
    }
    SheetLayout layout = picture.layout == Layout::Given
                             ? SheetLayout{.places = picture.places}
                             : grid(picture.frames, std::max(picture.columns, 1));
    // Given places arrive with a size of 0, so `extent` alone sets theirs; a grid can only grow by
    // it.
    layout.size = {std::max(layout.size.w, picture.extent.w),
                   std::max(layout.size.h, picture.extent.h)};
    return layout;
}

std::string frameTable(const Picture& picture, const SheetLayout& layout) {
    std::string table = "name\tx\ty\twidth\theight\tsourceX\tsourceY\tsourceWidth\tsourceHeight\n";
    for (std::size_t i = 0; i < picture.frames.size(); ++i) {
        const Box& place = layout.places[i];
        table += fmt::format("{0}\t{1}\t{2}\t{3}\t{4}\t0\t0\t{3}\t{4}\n", picture.frames[i].name,
                             place.x, place.y, place.w, place.h);
    }
    return table;
}

}  // namespace brimhold::content
