// A scrolling list or grid whose cells are tapped. A touch acts on the cell that it began on, if it
// also ends there without having travelled far. A longer drag only scrolls.
//
//     list_ = window->add<TapList>(game_, TapListOptions{.area = kBag, .pitch = {0, 100}});
//     const Canvas cell = list_->addCell();
//     list_->onTap(cell.image("images/icon/frame_brown.png"), [this] { choose(); });
#pragma once

#include <limits>
#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {

inline constexpr float kAnyTravel = std::numeric_limits<float>::infinity();

struct TapListOptions {
    Box area;  // In the parent's coordinates.
    Axis axis = Axis::Vertical;
    // From cell to cell. Across the axis, 0 shares the area out among the lanes.
    Size pitch;
    int lanes = 1;      // The columns of a vertical list, the rows of a horizontal one.
    float padding = 0;  // Before the first cell and after the last.
    // How far a tap may travel in x and in y. Without it: 10 along the axis, and any way across.
    std::optional<Size> tolerance;
    bool scrollBar = false;
    float friction = ScrollOptions{}.friction;
    std::string name = "list";
};

class TapList : public Widget {
public:
    using CellPainter = std::function<void(const Canvas& cell, int index)>;

    TapList(Game& game, TapListOptions options);

    // The next cell, with its origin in its middle. It is named "cell_1", "cell_2" and so on.
    Canvas addCell(std::string name = {});
    // Replaces all cells by `count` new ones, each of which is drawn only when it comes into sight.
    // For lists that are too long to be drawn within a frame. The scroll position stays in range.
    // So many lines are left free under the last cell.
    void fill(int count, CellPainter paint, int freeLines = 0);
    // Makes any node of the list tappable. Of several under the finger, the topmost counts.
    void onTap(const Handle<Node>& node, Action action);
    // The same, with a sound before the action.
    void onTap(const Handle<Node>& node, std::string_view sound, Action action);
    // Removes all cells. Call scrollTo() after refilling it, to keep or to reset the place.
    void clear();

    int cellCount() const { return cellCount_; }
    // Cells count from 0.
    Point cellCenter(int index) const;
    // Scrolls no further than it takes to show the whole cell.
    void reveal(int index);
    float offset() const { return view_->offset(); }
    void scrollTo(float offset) { view_->scrollTo(offset); }

    // For what is not laid out in cells. Its origin is the top left corner of the area.
    Canvas content() { return canvas().on(view_->content()); }
    Handle<ScrollView> view() const { return view_; }

private:
    struct Target {
        Handle<Node> node;
        Action action;
    };

    void touched(const Touch& touch);
    bool isTap(const Touch& touch, const Node& node) const;
    void paintCellsInSight();
    void setLines(int lines);
    float pitchAlongAxis() const;

    TapListOptions options_;
    Handle<ScrollView> view_;
    int cellCount_ = 0;
    CellPainter paint_;
    std::vector<Canvas>
        blankCells_;  // By index; a cell that has been drawn leaves an empty handle.
    Target pressed_;  // Only while the finger is down.
};

}  // namespace brimhold
