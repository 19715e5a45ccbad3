/*
 * Draws a unit's bars and effect icons, and moves them only when its caller says so. The
 * constructor places the frame and the bars, setRatio gives the three front bars their widths, and
 * update then draws the trail towards the width that setRatio left on the HP bar. Adding or
 * removing an effect changes only the map of icons, and the next update moves the icons to their
 * places.
 */
#include "proto/looks/status_bar.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "proto/looks/workshop.h"

namespace brimhold::proto {
namespace {

constexpr float kBarLength = 68;
constexpr float kBarLeft = -21;
constexpr float kHpY = -9;
constexpr float kMpY = -2;
constexpr float kGaugeY = 5;
constexpr Point kSymbol{60, 0};
constexpr float kSymbolScale = 0.7F;
constexpr Point kLevel{-33, -2};
constexpr float kLevelSize = 12;
constexpr double kTrailRate = 0.04;  // The share of the gap that closes in a frame unit.

// A few icons stand large in one row. More are small, in rows that stack upwards.
constexpr int kMostLargeIcons = 5;
constexpr float kLargeIcon = 30;
constexpr Point kFirstLargeIcon{-35, -33};
constexpr float kSmallIcon = 20;
constexpr Point kFirstSmallIcon{-41, -26};
constexpr int kIconsInRow = 7;
constexpr int kMostStackedIcons = 28;

// Seven icons fill a row before the next begins above it. Place 8 is column 1 of the second row,
// the cell (1, -1), and so lies at (-21, -46).
Point smallIconPlace(int i) {
    const Point cell =
        i < kMostStackedIcons ? Point{i % kIconsInRow, -(i / kIconsInRow)} : Point{i, 0};
    return kFirstSmallIcon + cell * kSmallIcon;
}

// A ratio of 0.5 gives a width of 34, and one above 1 the full 68. An empty bar is hidden and
// keeps a width of 1.
void fill(Image& bar, double ratio) {
    bar.visible = ratio > 0;
    bar.setWidth(bar.visible ? kBarLength * static_cast<float>(std::min(ratio, 1.0)) : 1);
}

}  // namespace

EffectIcon::EffectIcon(Workshop& workshop, int skill_img)
    : picture_(workshop.art.serverImage(*this, combat::skillIconName(skill_img))),
      cover_(workshop.art.image(*this, "images/icon/box_black.png", {.anchor = anchor::kBottom})) {
    cover_->name = "cover";
    // The side must be set first, since setRatio takes the cover's height from the picture's.
    setSide(kLargeIcon);
    setRatio(0);
}

// The cover hangs by its bottom edge, half a side down. Its height waits for the next setRatio.
void EffectIcon::setSide(float side) {
    picture_->setSize({side, side});
    cover_->setWidth(side);
    cover_->y = side / 2;
}

void EffectIcon::setRatio(double ratio) {
    cover_->setHeight(picture_->height() * static_cast<float>(std::clamp(ratio, 0.0, 1.0)));
}

StatusBar::StatusBar(Workshop& workshop, Job job, int level)
    : Widget(workshop.game), workshop_(workshop) {
    name = "status_bar";
    if (job >= Job::Warrior && job <= Job::Cleric) {
        workshop.art.image(*this, jobSymbol(job), {.at = kSymbol, .scale = kSymbolScale});
    }
    workshop.art.image(*this, "images/icon/bar_frame.png");
    // The trail and the HP bar share their left end and their height on the screen, so the
    // difference between their widths is the HP lately lost.
    trail_ = addBar("images/icon/barhps.png", kHpY);
    trail_->name = "trail";
    hp_ = addBar("images/icon/barhp.png", kHpY);
    hp_->name = "hp";
    mp_ = addBar("images/icon/barmp.png", kMpY);
    gauge_ = addBar("images/icon/baracp.png", kGaugeY);
    canvas().text(level > 0 ? Words(level) : Words("?"), kLevel,
                  {.size = kLevelSize, .bold = true, .outline = 1});
}

// Held at the left end, so a change of width moves only the right end.
Handle<Image> StatusBar::addBar(std::string_view path, float y) {
    const auto bar = workshop_.art.image(*this, path, {.at{kBarLeft, y}, .anchor = anchor::kLeft});
    bar->setWidth(kBarLength);
    return bar;
}

// A fade ends by calling this again with 0, which takes the branch that hides at once.
void StatusBar::hide(Millis time) {
    if (time > 0) {
        scope().tween(*this, {.alpha = 0, .time = time, .onComplete = [this] { hide(0); }});
    } else {
        alpha = 0;
        visible = false;
    }
}

void StatusBar::setRatio(double hp, double mp, double gauge) {
    fill(*hp_, hp);
    fill(*mp_, mp);
    fill(*gauge_, gauge);
}

// The index must be new, because emplace keeps an entry that is already there.
void StatusBar::addEffectIcon(int skill_img, int index) {
    const auto icon = add<EffectIcon>(workshop_, skill_img);
    icon->name = fmt::format("effect_{}", index);
    icon->y = kFirstLargeIcon.y;
    icons_.emplace(index, icon);
}

void StatusBar::removeEffectIcon(int index) {
    if (auto icon = icons_.extract(index)) {
        icon.mapped().remove();
    }
}

void StatusBar::updateEffectIcon(int index, double ratio) {
    if (const auto icon = icons_.find(index); icon != icons_.end()) {
        icon->second->setRatio(ratio);
    }
}

void StatusBar::update(double frames) {
    moveTrail(frames);
    layOutIcons();
}

// The trail never falls behind the bar: neither after a heal nor in a very long step.
void StatusBar::moveTrail(double frames) const {
    const float gap = std::max(0.0F, trail_->width() - hp_->width());
    // Each frame unit keeps 0.96 of the gap: with HP at 34 and the trail at 68, one unit leaves
    // the trail at 66.64. From 25 units on nothing is kept, and the lower limit of 0 stops the
    // factor from turning negative.
    const auto kept = static_cast<float>(std::max(0.0, 1 - kTrailRate * frames));
    trail_->setWidth(hp_->width() + gap * kept);
    trail_->visible = trail_->width() >= 1;
}

// Places are counted afresh rather than taken from the index, so the icons close up when one goes.
// A sixth icon makes them all small.
void StatusBar::layOutIcons() const {
    const bool large = std::ssize(icons_) <= kMostLargeIcons;
    int place = 0;
    for (const auto& [index, icon] : icons_) {
        icon->setSide(large ? kLargeIcon : kSmallIcon);
        icon->setPosition(large ? kFirstLargeIcon + Point{kLargeIcon * place, 0}
                                : smallIconPlace(place));
        ++place;
    }
}

}  // namespace brimhold::proto
