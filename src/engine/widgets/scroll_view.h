// A window onto content that is dragged, flung or wheeled along one axis.
#pragma once

#include "engine/display/group.h"
#include "engine/display/sheet.h"
#include "engine/time/scope.h"

namespace brimhold {

enum class Axis : std::uint8_t { Vertical, Horizontal };

struct ScrollOptions {
    Box area;  // in the parent's coordinates
    Axis axis = Axis::Vertical;
    // The content's length along the axis; 0 measures the content, and adds `padding`.
    float contentLength = 0;
    float padding = 0;
    // The share of its speed that a fling keeps from frame to frame.
    float friction = 0.95F;
    bool overscroll = true;
    // Frames 1 to 3 are the bar's start, middle and end. Null shows no bar.
    SheetRef scrollBar;
    // Hears every touch that reaches the view: also those that a child declined or handed over.
    std::function<void(const Touch&)> listener;
};

// Its origin, and that of content() at offset 0, is the top left corner of the area.
class ScrollView : public Container {
public:
    ScrollView(Clock& clock, ScrollOptions options);

    // Rows go in here.
    Handle<Group> content() const { return content_; }
    Axis axis() const { return options_.axis; }
    void setContentLength(float length) { options_.contentLength = length; }

    // How far the content has moved: 0 at the start, down to minOffset() at the end.
    float offset() const;
    float minOffset() const;
    // The offset is kept in range. With a time of 0 it moves at once, and `onComplete` runs in the
    // next frame.
    void scrollTo(float offset, Millis time = 0, Action onComplete = {});
    void stop();

    // Takes over a touch that began on a child, and scrolls from there.
    void takeFocus(const Touch& touch);
    bool turnWheel(float notches) override;

    // A locked view does not follow the player.
    bool locked = false;
    // Runs whenever the offset has changed.
    Action onScroll;

protected:
    bool hitLocal(Point point, std::vector<Handle<Node>>& listening) override;

private:
    bool touched(const Touch& touch);
    void drag(float to);
    void advance();
    void coast();
    void setOffset(float offset);
    void buildBar();
    void placeBar();
    float along(Point contentPoint) const;
    float viewLength() const;

    Scope scope_;
    ScrollOptions options_;
    Handle<Group> content_;
    Handle<Group> bar_;
    Task glide_;
    float goal_ = 0;  // of the glide
    bool dragging_ = false;
    float finger_ = 0;
    float lastOffset_ = 0;
    float velocity_ = 0;  // pixels a frame
};

}  // namespace brimhold
