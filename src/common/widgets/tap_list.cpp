#include "common/widgets/tap_list.h"

#include <fmt/core.h>

#include <cmath>
#include <utility>

#include "engine/input/touch.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"

namespace brimhold {
namespace {

constexpr float kTapTravel = 10;

TapListOptions withDefaults(TapListOptions options) {
    const bool vertical = options.axis == Axis::Vertical;
    float& across = vertical ? options.pitch.width : options.pitch.height;
    if (across == 0) {
        across = (vertical ? options.area.width() : options.area.height()) / options.lanes;
    }
    if (!options.tolerance) {
        options.tolerance = vertical ? Size{kAnyTravel, kTapTravel} : Size{kTapTravel, kAnyTravel};
    }
    return options;
}

}  // namespace

TapList::TapList(Game& game, TapListOptions options)
    : Widget(game), options_(withDefaults(std::move(options))) {
    name = options_.name;
    view_ = canvas().scrollView({.area = options_.area,
                                 .axis = options_.axis,
                                 .padding = options_.padding,
                                 .friction = options_.friction,
                                 .scrollBar = options_.scrollBar ? scrollBarOption(game) : nullptr,
                                 .listener = [this](const Touch& touch) { touched(touch); }});
    view_->onScroll = [this] { paintCellsInSight(); };
}

Canvas TapList::addCell(std::string name) {
    const int index = cellCount_++;
    setLines(index / options_.lanes + 1);
    return content().group(cellCenter(index),
                           name.empty() ? fmt::format("cell_{}", index + 1) : std::move(name));
}

void TapList::fill(int count, CellPainter paint, int freeLines) {
    const float place = offset();
    clear();
    paint_ = std::move(paint);
    for (int index = 0; index < count; ++index) {
        blankCells_.push_back(addCell());
    }
    setLines((count + options_.lanes - 1) / options_.lanes + freeLines);
    scrollTo(place);
    paintCellsInSight();
}

void TapList::paintCellsInSight() {
    // A list that is laid out by hand has no cells, and no pitch to divide by.
    if (blankCells_.empty()) {
        return;
    }
    const bool vertical = options_.axis == Axis::Vertical;
    const float start = -offset() - options_.padding;
    const float end = start + (vertical ? options_.area.height() : options_.area.width());
    const int firstLine = std::max(0, static_cast<int>(start / pitchAlongAxis()));
    const int lastLine = static_cast<int>(end / pitchAlongAxis());
    const int last = std::min<int>((lastLine + 1) * options_.lanes, std::ssize(blankCells_));
    for (int index = firstLine * options_.lanes; index < last; ++index) {
        if (const Canvas cell = std::exchange(blankCells_[index], {})) {
            paint_(cell, index);
        }
    }
}

void TapList::onTap(const Handle<Node>& node, Action action) {
    node->onTouch([this, target = Target{node, std::move(action)}](const Touch& touch) {
        if (touch.began()) {
            pressed_ = target;
            // The view hears the rest of the touch, since it may become a drag.
            view_->takeFocus(touch);
        }
        return touch.began();
    });
}

void TapList::onTap(const Handle<Node>& node, std::string_view sound, Action action) {
    onTap(node, [&game = game_, sound = std::string(sound), action = std::move(action)] {
        game.sound.ePlay(sound);
        action();
    });
}

void TapList::clear() {
    view_->content()->removeChildren();
    view_->setContentLength(0);
    cellCount_ = 0;
    blankCells_.clear();
}

Point TapList::cellCenter(int index) const {
    const int line = index / options_.lanes;
    const float along = options_.padding + (line + 0.5F) * pitchAlongAxis();
    const float fromMiddle = index % options_.lanes - (options_.lanes - 1) / 2.0F;
    if (options_.axis == Axis::Vertical) {
        return {options_.area.width() / 2 + fromMiddle * options_.pitch.width, along};
    }
    return {along, options_.area.height() / 2 + fromMiddle * options_.pitch.height};
}

void TapList::reveal(int index) {
    const bool vertical = options_.axis == Axis::Vertical;
    const float middle = vertical ? cellCenter(index).y : cellCenter(index).x;
    const float reach = pitchAlongAxis() / 2 + options_.padding;
    const float viewLength = vertical ? options_.area.height() : options_.area.width();
    scrollTo(std::max(std::min(offset(), viewLength - (middle + reach)), reach - middle));
}

void TapList::touched(const Touch& touch) {
    if (touch.moved()) {
        return;
    }
    // A press that gets here has met no cell.
    const Target target = std::exchange(pressed_, {});
    if (touch.ended() && target.node && isTap(touch, *target.node)) {
        target.action();
    }
}

bool TapList::isTap(const Touch& touch, const Node& node) const {
    const float x = std::abs(touch.travel().x);
    const float y = std::abs(touch.travel().y);
    // A button that has shrunk under the finger may have drawn its edge away from it.
    const bool onNode =
        std::max(x, y) <= kTapTravel || node.contentBounds().contains(touch.position);
    return onNode && x <= options_.tolerance->width && y <= options_.tolerance->height;
}

void TapList::setLines(int lines) {
    view_->setContentLength(lines * pitchAlongAxis() + 2 * options_.padding);
}

float TapList::pitchAlongAxis() const {
    return options_.axis == Axis::Vertical ? options_.pitch.height : options_.pitch.width;
}

}  // namespace brimhold
