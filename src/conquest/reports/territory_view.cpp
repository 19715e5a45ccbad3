#include "conquest/reports/territory_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/input/touch.h"
#include "shell/toolkit/resources.h"

namespace brimhold::conquest {
namespace {

constexpr Size kViewport{514, 438};
constexpr float kZoomedScale = 3;
// The player's castles lie a little beside the plot, which may show them in a guild's colour.
constexpr Point kOwnShift{-2, -1.9};
constexpr int kBlinkFrames = 20;

// The map's place along one axis after the finger has moved by `step`. One step may carry it beyond
// the limit on either side; the next step outwards brings it back there.
float pannedTo(float place, float step, float limit) {
    if (place >= limit && step >= 0) {
        return limit;
    }
    if (place <= -limit && step <= 0) {
        return -limit;
    }
    return place + step;
}

// Its place at another scale, with the same point in the middle as far as the limit allows.
float zoomedTo(float place, float from, float to, float limit) {
    return std::clamp(std::floor(place * to / from), -limit, limit);
}

}  // namespace

TerritoryView::TerritoryView(Game& game, Point at, int side)
    : Widget(game, at), side_(static_cast<float>(side)) {
    name = "territory_view";
    const auto viewport = add<Container>(Point{}, kViewport);
    viewport->setMask({.texture = game_.resources.picture("images/mask/maskImg.png")});
    imgGroup_ = canvas().on(viewport).group({}, "world");
    picture_ = imgGroup_->add<Image>(nullptr, Point{}, Size{side_, side_});
    picture_->onTouch([this](const Touch& touch) { return dragged(touch); });
    ownCastles_ = imgGroup_.group(kOwnShift, "own_castles");
    ownCastles_->visible = false;
}

void TerritoryView::show(TextureRef picture) {
    picture_->setTexture(std::move(picture));
}

void TerritoryView::setOwnCastles(std::span<const Territories::Cell> castles) {
    for (const auto [x, y] : castles) {
        ownCastles_.rect(Point{x, y} - Point{side_ / 2, side_ / 2}, {1, 1}, kBlack);
    }
}

Point TerritoryView::limits() const {
    const float reach = currentScale_ * side_ / 2;
    return {std::max(reach - kViewport.width / 2, 0.0F),
            std::max(reach - kViewport.height / 2, 0.0F)};
}

bool TerritoryView::dragged(const Touch& touch) {
    if (touch.began()) {
        touch.takeFocus(*picture_);
    } else if (touch.moved() && touch.focusedOn(*picture_)) {
        const Point step = touch.position - finger_;
        imgGroup_->setPosition({pannedTo(imgGroup_->x, step.x, limits().x),
                                pannedTo(imgGroup_->y, step.y, limits().y)});
    }
    finger_ = touch.position;
    return true;
}

void TerritoryView::toggleZoom() {
    const float before = std::exchange(currentScale_, isZoomed() ? 1 : kZoomedScale);
    imgGroup_->setPosition({zoomedTo(imgGroup_->x, before, currentScale_, limits().x),
                            zoomedTo(imgGroup_->y, before, currentScale_, limits().y)});
    imgGroup_->setScale(currentScale_);
}

void TerritoryView::toggleBlinking() {
    ownCastles_->visible = false;
    if (isBlinking()) {
        blinking_.cancel();
        return;
    }
    blinking_ = scope().eachFrame([this, frames = 0]() mutable {
        if (++frames % kBlinkFrames == 0) {
            ownCastles_->visible = !ownCastles_->visible;
        }
    });
}

}  // namespace brimhold::conquest
