/*
 * Moves a group of content along one axis behind a fixed view, and shows the place with a bar. A
 * finger, a timed glide and the speed left over from a fling all change the same offset, which is
 * 0 at the start and negative further on. Once a frame advance() either measures the finger's
 * speed or, when no glide runs, lets the content coast and spring back into range. Every move goes
 * through setOffset(), which brightens the bar and calls onScroll.
 */
#include "engine/widgets/scroll_view.h"

#include <cmath>

#include "engine/display/image.h"
#include "engine/input/touch.h"

namespace brimhold {
namespace {

// Beyond its ends the content follows the finger by this share, and then springs back by this
// share of the way in each frame.
constexpr float kOverscrollGrip = 0.4F;
constexpr float kSpring = 0.2F;
// In pixels a frame.
constexpr float kSlowest = 0.1F;
constexpr float kFastest = 80;
constexpr float kTooFastToAim = 2;
constexpr float kWheelStep = 90;
constexpr Millis kWheelTime = 140;
constexpr float kShortestBar = 30;
// From the edge of the view to the middle of the bar, whose picture has wide margins.
constexpr float kBarInset = 5;
constexpr float kRestingBarAlpha = 0.45F;
constexpr float kBarFade = 0.03F;

}  // namespace

// The frame callback captures `this`, so its scope is tied to this node and ends with it.
ScrollView::ScrollView(Clock& clock, ScrollOptions options)
    : Container({options.area.left, options.area.top}, options.area.size()),
      scope_(clock, *this),
      options_(std::move(options)),
      content_(addGroup()) {
    setAnchor(0, 0);
    buildBar();
    onTouch([this](const Touch& touch) { return touched(touch); });
    scope_.eachFrame([this] { advance(); });
}

float ScrollView::offset() const {
    return axis() == Axis::Vertical ? content_->y : content_->x;
}

float ScrollView::viewLength() const {
    return axis() == Axis::Vertical ? height() : width();
}

// Measured against the view, which stands still. Against the content, each scroll would change the
// finger's place and so the next way.
float ScrollView::along(Point contentPoint) const {
    const Point local = contentToLocal(contentPoint);
    return axis() == Axis::Vertical ? local.y : local.x;
}

float ScrollView::minOffset() const {
    float length = options_.contentLength;
    if (length <= 0) {
        const Box box = content_->localBounds();
        length = (axis() == Axis::Vertical ? box.bottom : box.right) + options_.padding;
    }
    // A view of 400 with content of 1000 gives -600. Content shorter than the view gives 0, so it
    // cannot scroll.
    return std::min(viewLength() - length, 0.0F);
}

void ScrollView::setOffset(float offset) {
    if (offset == this->offset()) {
        return;
    }
    (axis() == Axis::Vertical ? content_->y : content_->x) = offset;
    if (bar_) {
        bar_->alpha = 1;
    }
    if (onScroll) {
        onScroll();
    }
}

void ScrollView::stop() {
    glide_.cancel();
    velocity_ = 0;
}

void ScrollView::scrollTo(float offset, Millis time, Action onComplete) {
    // An older glide would go on writing its own offsets against the new one.
    stop();
    goal_ = std::clamp(offset, minOffset(), 0.0F);
    if (time <= 0) {
        setOffset(goal_);
    }
    // Also runs after an immediate move. It then goes from the goal to the goal, and serves only
    // to call onComplete.
    glide_ = scope_.animate({.from = this->offset(),
                             .to = goal_,
                             .time = time,
                             .ease = Ease::OutQuad,
                             .onValue = [this](float value) { setOffset(value); },
                             .onComplete = std::move(onComplete)});
}

bool ScrollView::turnWheel(float notches) {
    if (!locked) {
        // Counts from the goal of a running glide, so that quick notches add up: two from 0 lead
        // to -180, even if the first has only reached -40.
        scrollTo((glide_.active() ? goal_ : offset()) - notches * kWheelStep, kWheelTime);
    }
    return true;
}

void ScrollView::takeFocus(const Touch& touch) {
    touch.takeFocus(*this);
    stop();
    dragging_ = true;
    finger_ = along(touch.position);
    // Without this, the next frame would take all movement since the last drag for speed.
    lastOffset_ = offset();
}

bool ScrollView::touched(const Touch& touch) {
    if (touch.began()) {
        takeFocus(touch);
    } else if (!touch.focusedOn(*this)) {
        // The touch began elsewhere and only passes over the view.
        return true;
    } else if (touch.moved()) {
        drag(along(touch.position));
    } else {
        dragging_ = false;
    }
    if (options_.listener) {
        options_.listener(touch);
    }
    return true;
}

void ScrollView::drag(float to) {
    const float way = to - finger_;
    // Kept up to date even when locked, or the content would jump once it is unlocked during a
    // drag.
    finger_ = to;
    if (locked) {
        return;
    }
    const float least = minOffset();
    const float from = offset();
    const float wanted = from + way;
    // The part of the way that lies beyond an end counts less.
    const float inside = std::clamp(wanted, least, 0.0F) - std::clamp(from, least, 0.0F);
    // From -10 a way of 30 has 10 inside and 20 beyond the start, so the content ends at 8, or at
    // 0 without overscroll.
    const float grip = options_.overscroll ? kOverscrollGrip : 0;
    setOffset(from + inside + (way - inside) * grip);
}

void ScrollView::advance() {
    if (dragging_) {
        // The mean of the old speed and this frame's way smooths out jerks, and lets a finger that
        // rests before it lifts lose its speed: 20, 10, 5.
        velocity_ = std::clamp((velocity_ + offset() - lastOffset_) / 2, -kFastest, kFastest);
        lastOffset_ = offset();
    } else if (!glide_.active()) {
        coast();
    }
    placeBar();
}

void ScrollView::coast() {
    // Offset 0 is in range for any length. At any other, the check goes on even at rest, so
    // content that has become shorter is drawn back.
    if (velocity_ == 0 && offset() == 0) {
        return;
    }
    const float moved = offset() + velocity_;
    const float limit = std::clamp(moved, minOffset(), 0.0F);
    // At rest 50 beyond the start, the content goes to 40, then 32, until less than kSlowest is
    // left.
    const float beyond = options_.overscroll ? (moved - limit) * (1 - kSpring) : 0;
    velocity_ *= moved == limit ? options_.friction : kOverscrollGrip;
    if (std::abs(velocity_) < kSlowest) {
        velocity_ = 0;
    }
    setOffset(std::abs(beyond) < kSlowest ? limit : limit + beyond);
}

void ScrollView::buildBar() {
    if (!options_.scrollBar) {
        return;
    }
    bar_ = addGroup();
    bar_->visible = false;
    bar_->touchable = false;
    for (int frame = 1; frame <= 3; ++frame) {
        // Anchored at the top, so that the middle piece grows downwards from its y.
        bar_->add<Image>(options_.scrollBar, frame)->anchorY = 0;
    }
}

void ScrollView::placeBar() {
    if (!bar_ || !shown()) {
        return;
    }
    const float least = minOffset();
    // From here on `least` is below -1, so the division by it further down is sound.
    bar_->visible = least < -1;
    if (!bar_->visible) {
        return;
    }
    bar_->alpha = std::max(bar_->alpha - kBarFade, kRestingBarAlpha);

    const float view = viewLength();
    // The bar is to the view as the view is to the content: 400 of 1000 gives 160. At offset -300
    // of -600 it then stands at 120, half of the 240 left over.
    const float length = std::max(view * view / (view - least), kShortestBar);
    Node& start = bar_->child(0);
    Node& middle = bar_->child(1);
    Node& end = bar_->child(2);
    middle.y = start.height();
    // Only the middle is stretched; the two ends keep their size.
    middle.setHeight(std::max(length - start.height() - end.height(), 0.0F));
    end.y = middle.y + middle.height();

    const float place = (view - length) * std::clamp(offset() / least, 0.0F, 1.0F);
    if (axis() == Axis::Vertical) {
        bar_->setPosition({width() - kBarInset, place});
    } else {
        bar_->setPosition({place, height() - kBarInset});
        bar_->rotation = -90;
    }
}

bool ScrollView::hitLocal(Point point, std::vector<Handle<Node>>& listening) {
    // While the content coasts, a touch stops it and nothing else. Nobody chose what lies there.
    if (std::abs(velocity_) < kTooFastToAim) {
        Container::hitLocal(point, listening);
    }
    // The gaps between the rows scroll too.
    return localBounds().contains(point);
}

}  // namespace brimhold
