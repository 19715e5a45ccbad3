/*
 * Shows a list of pets as a scrolling grid with empty places, a lock for buying more, and two sort
 * buttons. The grid keeps the order it is given: a sort button changes order_ and calls onSort,
 * and it is up to the owner to pass a newly sorted list to show. That call rebuilds everything,
 * including cells_, which ties each pet to its place and its mark. Highlights and marks look pets
 * up there by up_index, so they work only for pets of the latest list.
 */
#include "heroes/pet/widgets/pet_grid.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "heroes/pet/api.h"
#include "heroes/pet/widgets/pet_tile.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"

namespace brimhold::heroes {
namespace {

constexpr Point kListOrigin{472, 138};
constexpr float kListWidth = 400;
constexpr float kPanelMargin = 10;
// Where the panel on the left ends. Without a cover, a sliver of the hall would show beside it.
constexpr float kLeftPanelEnd = 452;
constexpr float kCornerSize = 6;
// Four columns take 388 of the list's 400 units.
constexpr Size kCellPitch{97, 100};
constexpr float kFriction = 0.98F;
constexpr Point kCountBox{552, 106};
constexpr Point kCount{568, 106};
constexpr Point kGradeButton{920, 166};
constexpr Point kLevelButton{920, 246};
constexpr float kFrameScale = 0.9F;
constexpr float kEmptyCellAlpha = 0.25F;

// Within a cell.
constexpr Point kTeamTag{-33, 23};
// Each of two tags moves this far aside.
constexpr Point kTagShift{0, 10};
constexpr Point kNewTag{33, -38};  // Clear of the level, and of a marked tile's tick.

// Says on a tile that the pet is in the party, in the arena team, or new.
void addPetTags(const Canvas& tile, const Pet& pet) {
    const bool inParty = isFormationPet(tile.game().data, pet);
    // With both tags the party's moves up to y 13 and the arena's down to y 33. One alone stays at
    // 23.
    const Point shift = inParty && pet.is_arena ? kTagShift : Point{};
    if (inParty) {
        tile.image("images/icon/text_arrange_battle.png", kTeamTag - shift);
    }
    if (pet.is_arena) {
        tile.image("images/icon/text_arrange_arena.png", kTeamTag + shift);
    }
    if (pet.isnew) {
        tile.image("images/icon/text_new.png", kNewTag);
    }
}

}  // namespace

PetGrid::PetGrid(Game& game, PetGridOptions options)
    : Widget(game), options_(std::move(options)), order_(options_.byGrade) {
    const Box area = Box::at(kListOrigin, {kListWidth, options_.height});
    const Box ground = area.grown(kPanelMargin);
    // The ground begins at 462, ten units after the left panel ends. The filler runs on beneath it
    // to 472, and stops short at top and bottom to stay clear of the corners.
    const Box gap{kLeftPanelEnd, ground.top + kCornerSize, area.left, ground.bottom - kCornerSize};
    canvas().rect(gap.center(), gap.size(), palette::kInk);
    canvas().image("images/layer/win_pet_grid.png", ground.center(), {.size = ground.size()});
    canvas().image("images/icon/box_pet_count.png", kCountBox);
    count_ = canvas().text(
        "", kCount, {.size = 24, .bold = true, .fill = palette::kCream, .name = "pet_count"});
    list_ = add<TapList>(game, TapListOptions{.area = area,
                                              .pitch = kCellPitch,
                                              .lanes = kPetsInRow,
                                              .padding = 3,
                                              .scrollBar = true,
                                              .friction = kFriction,
                                              .name = "pet_grid"});
    sortButtons_ = canvas().group();
    showSortButtons();
}

void PetGrid::show(const std::vector<Pet>& pets) {
    // Kept in a member because the price of an extension is later computed from the same capacity.
    // A nest of 18 with 3 pets shows "3 /18" and gets 15 empty cells.
    capacity_ = shownCapacity(game_.data.player->nest_slot, static_cast<int>(pets.size()));
    count_->setText(fmt::format("{} /{}", pets.size(), capacity_));
    list_->clear();
    cells_.clear();
    for (const Pet& pet : pets) {
        addPetCell(pet);
    }
    while (list_->cellCount() < capacity_) {
        list_->addCell().image(kPetTileFrame, {}, {.alpha = kEmptyCellAlpha});
    }
    // A grid that shows the largest nest has no lock, so no extension can be asked for.
    if (capacity_ < kLargestNest) {
        addLock();
    }
    list_->scrollTo(0);
}

void PetGrid::highlight(Id up_index) {
    // The old frame goes first, so an id that is not listed simply clears the highlight.
    highlight_.remove();
    if (const Cell* cell = cellOf(up_index)) {
        highlight_ = addFrame("images/icon/frame_select.png", *cell);
    }
}

void PetGrid::toggleMark(Id up_index) {
    Cell* cell = cellOf(up_index);
    if (cell == nullptr) {
        return;
    }
    // The frame itself is the mark, and there is no separate flag. This relies on the handle
    // testing false once the frame is removed.
    if (cell->mark) {
        cell->mark.remove();
    } else {
        cell->mark = addFrame("images/icon/frame_item.png", *cell);
    }
}

// Returns copies in the order of the grid, not in the order of marking.
std::vector<Pet> PetGrid::marked() const {
    std::vector<Pet> pets;
    for (const Cell& cell : cells_) {
        if (cell.mark) {
            pets.push_back(cell.pet);
        }
    }
    return pets;
}

void PetGrid::showSortButtons() {
    const auto addButton = [this](PetOrder order, std::string_view key, Point at) {
        // The current order is drawn as a plain picture, so tapping it does nothing.
        if (order == order_) {
            sortButtons_.image(fmt::format("images/button/button_inven_{}.png", key), at);
            return;
        }
        const auto sort = [this, order] {
            // Must be set before the buttons are redrawn, as they compare against it, and before
            // onSort, so that the owner meets the new order.
            order_ = order;
            showSortButtons();
            options_.onSort();
        };
        sortButtons_.imageButton(fmt::format("images/button/button_inven_{}_02.png", key), at, sort,
                                 {.name = fmt::format("sort_by_{}", key)});
    };
    sortButtons_->removeChildren();
    addButton(options_.byGrade, "grade", kGradeButton);
    addButton(options_.byLevel, "level", kLevelButton);
}

void PetGrid::addPetCell(const Pet& pet) {
    const Canvas cell = list_->addCell();
    const Canvas tile = addPetTile(cell, pet);
    addPetTags(tile, pet);
    makeButton(game_, tile, [this, pet] { options_.onTap(pet); });
    // Frames are placed in the content of the list and not in the cell, so the centre is kept for
    // them. Empty cells and the lock are not recorded and cannot be marked.
    cells_.push_back({.pet = pet, .center = cell->position()});
}

// It has a row to itself.
void PetGrid::addLock() {
    // Fills the last row with blank cells: 18 cells grow to 20 and the lock becomes the 21st,
    // moved to the middle of its row.
    while (list_->cellCount() % kPetsInRow != 0) {
        list_->addCell();
    }
    const Canvas cell = list_->addCell();
    cell->x = kListWidth / 2;
    cell.imageButton("images/icon/inven_lock.png", {}, [this] { offerExtension(); },
                     {.inList = true});
}

void PetGrid::offerExtension() {
    const ExtensionOffer& offer = options_.extension;
    // The question and the check after it share this one value. For 20 cells it is (4 / 4 + 1) * 5
    // = 10.
    const double price = extensionPrice(capacity_, offer.pricing);
    const std::vector question{game_.texts(offer.question[0], numberText(price)),
                               game_.texts(offer.question[1])};
    game_.popups.confirm(scope(), question, [this, price] {
        if (game_.data.player->p_ruby > price) {
            api::extendNest(game_, scope(), options_.onExtended);
        } else {
            offerShop(game_, scope(), ShopTab::Rubies, options_.extension.tooFewRubies);
        }
    });
}

// The pointer leads into cells_ and holds until the next show, which clears and refills that
// vector. Null means that the pet is not listed.
PetGrid::Cell* PetGrid::cellOf(Id up_index) {
    const auto cell =
        std::ranges::find(cells_, up_index, [](const Cell& each) { return each.pet.up_index; });
    return cell == cells_.end() ? nullptr : &*cell;
}

Handle<Image> PetGrid::addFrame(std::string_view image, const Cell& cell) {
    const auto frame = list_->content().image(image, cell.center, {.scale = kFrameScale});
    // The frame lies over the tile, and would otherwise take the taps meant for it.
    frame->touchable = false;
    return frame;
}

}  // namespace brimhold::heroes
