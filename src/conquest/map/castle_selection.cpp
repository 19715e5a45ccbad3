/*
 * Turns taps on the land into a selection: an own castle opens the side menu, its buttons and a
 * soft range, and a bright range then lets a target be picked for attack. The range is measured
 * from ownCastle_, and the highlight of a tapped cell decides what the tap means. isSelecting
 * combines the range, the side menu and the buttons, and update() derives from it what else is
 * visible. The side menu calls back into this object to close popups and release colours.
 */
#include "conquest/map/castle_selection.h"

#include <cstdlib>

#include "conquest/castle/castle_menus.h"
#include "shell/navigation/back_key.h"

namespace brimhold::conquest {
namespace {

// In steps along the two axes together.
constexpr int kAttackRange = 3;
// From this many cells on, the main castle is reached by a jump.
constexpr int kJumpDistance = 5;

// From the middle of the screen: where a glide leaves an own castle, clear of the side menu, and
// where it leaves the cell behind the main castle.
constexpr Point kBesideSideMenu{-150, 50};
constexpr Point kBehindMainCastle{0, -50};

// An empty cell is no target, nor is an own castle or one whose wall has reached the top level.
bool isTarget(const TileRef& castle) {
    return castle && castle->ownertype != OwnerType::Own && castle->wall_lv < kTopLevel;
}

}  // namespace

CastleSelection::CastleSelection(Land& land, WarState& war, Layers layers)
    : land_(land), war_(war), layers_(std::move(layers)) {
    // The menu gets this object while it is still being constructed and asks for the war state at
    // once, so war_ has to be set in the initialisers.
    sideMenu_ = layers_.sideMenu->add<SideMenu>(layers_.sideMenu.game(), *this);
    if (const Castle* main = war_.mainCastle()) {
        sideMenu_->setData(main->ucc_idx);
    }
    backKeyHolder_ = layers_.sideMenu.group();
    backKeyHolder_->visible = false;
    land_.onCastleTapped = [this](Cell cell) { tapped(cell); };
    land_.onDraggedAway = [this] {
        if (isSelecting()) {
            clear();
        }
    };
}

void CastleSelection::update() {
    layers_.utilities->visible = !isSelecting();
    backKeyHolder_->visible = isSelecting();
    if (castleButtons_) {
        // The buttons lie outside the land's layer, so they are moved along with it to stay at the
        // castle.
        castleButtons_->setPosition(land_.position() + land_.camera().placeOf(ownCastle_));
    }
}

void CastleSelection::focusMainCastle(GridPoint castle) {
    clear();
    const Cell cell = cellOf(castle);
    const Cell away = cell - land_.camera().middle();
    // The longer axis counts: 4 and -3 cells away make 4, a glide, while 5 and 0 make 5, a jump.
    if (std::max(std::abs(away.x), std::abs(away.y)) >= kJumpDistance) {
        land_.focusTo(cell);
    } else {
        land_.glide(cell - Cell{1, 1}, kBehindMainCastle);
    }
}

const Castle* CastleSelection::getAttackingCastle() {
    return sideMenu_->getCastleData();
}

void CastleSelection::showAttackable() {
    showRange(Highlight::Bright);
    // Comes after showRange, which releases all colours and leaves the own castle unpainted.
    if (Viewable* attacker = land_.viewableOf(ownCastle_)) {
        attacker->setHighlight(Highlight::Selected);
    }
}

void CastleSelection::closePopup() {
    popup_.remove();
    castleButtons_.remove();
}

bool CastleSelection::isSelecting() const {
    // An information popup alone does not count as selecting.
    return showsRange_ || sideMenu_->isOpen() || castleButtons_;
}

void CastleSelection::releaseObjectColors() {
    land_.releaseObjectColors();
    showsRange_ = false;
}

void CastleSelection::tapped(Cell cell) {
    const Viewable* viewable = land_.viewableOf(cell);
    const TileRef castle = land_.cells().at(cell).castle;
    // A castle that is selected already ignores further taps, as does a cell with nothing to view.
    if (viewable == nullptr || viewable->highlight() == Highlight::Selected) {
        return;
    }
    if (castle && castle->ownertype == OwnerType::Own) {
        openOwnCastle(cell, castle);
    } else if (castle && viewable->highlight() == Highlight::Bright) {
        // Bright cells exist only while an attack range shows. A castle there that is no target
        // just closes the open popup, and the range stays.
        popup_.remove();
        if (isTarget(castle)) {
            popup_ = newConfirm(layers_.popups, *this, castle);
        }
    } else {
        clear();
        if (castle) {
            popup_ = newInfoPopup(layers_.popups, *this, castle);
        }
    }
}

void CastleSelection::openOwnCastle(Cell cell, const TileRef& castle) {
    closePopup();
    // Set before showRange, which measures from this cell.
    ownCastle_ = cell;
    land_.glide(ownCastle_, kBesideSideMenu);
    // First, because showing a range closes the side menu.
    showRange(Highlight::Soft);
    layers_.sideMenu.game().backKey.reserve(backKeyHolder_, [this] { clear(); });
    castleButtons_ = newPopup(layers_.popups, *this, *sideMenu_, castle);
    // Places the new buttons and shows the back key's holder now instead of at the next update.
    update();
    // Without a record of the castle the side menu stays closed, though the range and the buttons
    // are shown.
    if (war_.castle(castle->index) != nullptr) {
        sideMenu_->open();
        sideMenu_->setData(castle->index);
    }
}

void CastleSelection::showRange(Highlight highlight) {
    releaseObjectColors();
    showsRange_ = true;
    sideMenu_->close();
    for (int x = -kAttackRange; x <= kAttackRange; ++x) {
        // The range is a diamond: at x = 1 the reach is 2, so y runs from -2 to 2, and at x = 3
        // only y = 0 is left.
        const int reach = kAttackRange - std::abs(x);
        for (int y = -reach; y <= reach; ++y) {
            const Cell cell = ownCastle_ + Cell{x, y};
            if (Viewable* viewable = land_.viewableOf(cell); viewable && cell != ownCastle_) {
                // The second argument is true only for a target in a bright range; a soft range
                // passes false for every cell.
                viewable->setHighlight(highlight, highlight == Highlight::Bright &&
                                                      isTarget(land_.cells().at(cell).castle));
            }
        }
    }
}

// Ends all three parts that isSelecting looks at, so it answers false afterwards.
void CastleSelection::clear() {
    closePopup();
    sideMenu_->close();
    releaseObjectColors();
}

}  // namespace brimhold::conquest
