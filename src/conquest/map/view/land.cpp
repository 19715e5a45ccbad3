/*
 * Shows the window of cells around the camera's middle and moves it by drags, glides and jumps.
 * Drags and glides both pass through slideTo, which tells the cell cache when another cell has
 * come to the middle; the cache asks for sectors through requestSector. In each frame update takes
 * the next step of a glide, and refresh then gives every viewable its cell, markers and place, so
 * a reply from the server shows without further notice.
 */
#include "conquest/map/view/land.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "conquest/map/api.h"
#include "data/player_data.h"
#include "engine/input/touch.h"
#include "engine/screen.h"
#include "shell/time/server_clock.h"

namespace brimhold::conquest {
namespace {

// Shows where nothing is loaded yet, and keeps the seams between the cells green.
constexpr Color kMeadow = Color::hex(0x79a850);
// A cell this far outside the screen has no part of its picture on it.
constexpr float kScreenMargin = 192;

// In pixels, along each axis.
constexpr float kLongestDragStep = 40;
constexpr float kTapTravel = 30;
constexpr int kGlideSteps = 8;

constexpr Millis kPauseBeforeAskingAgain = 3000;

float travelOf(const Touch& touch) {
    return std::max(std::abs(touch.travel().x), std::abs(touch.travel().y));
}

// Cells lower on the screen cover the pictures of those behind them.
bool liesBehind(const Node& a, const Node& b) {
    return a.y < b.y;
}

}  // namespace

Land::Land(Game& game, WarState& war)
    : Widget(game, game.screen.center()),
      war_(war),
      pictures_(game.resources, game.random),
      cells_(Grid::of(warSettings(game.data.specs.getConquerSetInfo())),
             [this](const auto& sector) { requestSector(sector); }) {
    name = "land";
    canvas().rect({}, game.screen.size(), kMeadow);
    tiles_ = canvas().group();
    // Added after the tiles' group, so it lies above all of them, and sorting the tiles does not
    // touch it.
    const Canvas heroLayer = canvas().group();
    for (auto& viewable : viewables_) {
        viewable = tiles_->add<Viewable>(game, pictures_, heroLayer);
    }
    onTouch([this](const Touch& touch) {
        touched(touch);
        return true;
    });
}

void Land::update() {
    // A glide that is asked for while a finger is down waits until the finger lifts.
    if (!dragging_ && glideStepsLeft_ > 0) {
        --glideStepsLeft_;
        slideTo(glideStep_);
    }
    refresh();
}

void Land::focusTo(Cell cell) {
    glideStepsLeft_ = 0;
    // The camera and the cache both have to be at the new cell before refresh, which reads the
    // cells around the camera's middle from the cache.
    camera_.jumpTo(cell);
    cells_.focusTo(cell);
    refresh();
}

void Land::glide(Cell cell, Point to) {
    // The step is fixed here from the cell's present place: from (160, -80) to (0, 0) it is (-20,
    // 10) in each of 8 frames.
    glideStep_ = (to - camera_.placeOf(cell)) * (1.0F / kGlideSteps);
    glideStepsLeft_ = kGlideSteps;
}

Viewable* Land::viewableOf(Cell cell) const {
    if (!isWithin(cell - camera_.first(), kWindowSide)) {
        return nullptr;
    }
    // When the first column goes from 10 to 11, column 27 enters the window and takes slot 27 - 17
    // = 10, which column 10 has just left. The other columns keep their slots.
    return viewables_[wrapped(cell.x, kWindowSide) * kWindowSide + wrapped(cell.y, kWindowSide)]
        .get();
}

void Land::releaseObjectColors() {
    for (const auto& viewable : viewables_) {
        viewable->setHighlight(Highlight::Plain);
    }
}

void Land::requestSector(const std::shared_ptr<Sector>& sector) {
    // The map may move on before the answer comes.
    const std::weak_ptr asked = sector;
    const auto askAgain = [this, asked] {
        scope().after(kPauseBeforeAskingAgain, [this, asked] {
            if (const auto kept = asked.lock()) {
                requestSector(kept);
            }
        });
    };
    const auto fill = [this, asked, askAgain](const SectorReply& reply) {
        if (reply.isError) {
            askAgain();
        } else if (const auto kept = asked.lock()) {
            kept->fill(reply.kdata, war_.allegiance, game_.serverClock.t());
            for (const SectorCastle& castle : reply.kdata) {
                war_.takeWallLevel(castle.ucc_idx, castle.wall_lv);
            }
        }
    };
    // The player did not ask for it, and is not troubled with a message.
    const auto refused = [askAgain](const std::string&) { askAgain(); };
    api::getSellData(game_, scope(), sector->number(),
                     {fill, {.wayOn = askAgain, .onRefused = refused}});
}

void Land::touched(const Touch& touch) {
    if (touch.began()) {
        touch.takeFocus(*this);
        dragging_ = true;
        glideStepsLeft_ = 0;
        lastTouch_ = touch.position;
        const Cell cell = camera_.cellAt(contentToLocal(touch.position));
        // The castle is settled when the finger comes down. The land may slide a little under it
        // before it lifts, and the tap still goes to the castle that was pressed.
        pressedCastle_ = cells_.at(cell).castle ? std::optional(cell) : std::nullopt;
    } else if (!touch.focusedOn(*this)) {
        // The touch began on a panel and has strayed onto the land.
    } else if (touch.moved()) {
        dragTo(touch);
    } else {
        dragging_ = false;
        // A touch that stops without having ended in the regular way only finishes the drag and
        // taps nothing.
        if (touch.ended() && pressedCastle_ && travelOf(touch) < kTapTravel) {
            onCastleTapped(*pressedCastle_);
        }
    }
}

void Land::dragTo(const Touch& touch) {
    // The last position moves on to the finger even when the step is cut: a jump of 60 pixels
    // slides the land by 40, and the other 20 are not made up later.
    const Point step = touch.position - std::exchange(lastTouch_, touch.position);
    slideTo({std::clamp(step.x, -kLongestDragStep, kLongestDragStep),
             std::clamp(step.y, -kLongestDragStep, kLongestDragStep)});
    if (travelOf(touch) > kTapTravel) {
        onDraggedAway();
    }
}

void Land::slideTo(Point by) {
    const Cell before = camera_.middle();
    camera_.slide(by);
    if (camera_.middle() != before) {
        cells_.checkTileDataAsync(camera_.middle());
    }
}

void Land::refresh() {
    // Read once, so that all markers of a frame are worked out for the same moment.
    const std::int64_t now = game_.serverClock.t();
    const Box inSight = Box::around({}, game_.screen.size()).grown(kScreenMargin);
    for (int column = 0; column < kWindowSide; ++column) {
        for (int row = 0; row < kWindowSide; ++row) {
            const Cell cell = camera_.first() + Cell{column, row};
            const Tile& tile = cells_.at(cell);
            const Point place = camera_.placeOf(cell);
            // Cannot be null, as the cell is counted from the window's first cell and stays within
            // its side.
            Viewable& viewable = *viewableOf(cell);
            viewable.show(cell, tile, tile.castle ? markersOf(*tile.castle, war_, now) : Markers{});
            viewable.place(place, inSight.contains(place));
        }
    }
    // Sliding moves all cells together and keeps their order, so sorting is only needed when the
    // middle cell changes and viewables take on other cells. The empty optional differs from any
    // cell, so the first refresh sorts too.
    if (std::exchange(sortedAround_, camera_.middle()) != camera_.middle()) {
        tiles_->sortChildren(liesBehind);
    }
}

}  // namespace brimhold::conquest
