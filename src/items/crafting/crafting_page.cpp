/*
 * Lists the designs found among the player's items, shows the chosen one in a panel and crafts
 * from it. The recipes are built together with the tiles, which refer to them by index. The
 * panel's button leads to a chain of checks that ends in a notice, an offer of gold, the choice of
 * a piece or the request itself. After a craft, closing the new item's card builds the list again
 * from the current items.
 */
#include "items/crafting/crafting_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/heroes/hero_tile.h"
#include "common/items/item_tile.h"
#include "common/widgets/badges.h"
#include "data/player_data.h"
#include "items/crafting/api.h"
#include "items/crafting/craft_result.h"
#include "items/crafting/design_panel.h"
#include "items/crafting/piece_panel.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/tutorial/tutorial.h"
#include "texts/item_create.h"

namespace brimhold::items {
namespace {

namespace label = text::item_create;

constexpr Point kListHeading{182, 156};
constexpr Box kList = Box::at({47, 185}, {270, 410});
constexpr float kWellMargin = 5;
constexpr Size kTilePitch{130, 130};
constexpr float kNoDesignsWidth = 230;
// From the middle of a tile.
constexpr Point kLevelStrip{0, 33};
constexpr Point kFirstSymbol{32, -32};

constexpr Millis kCloseTime = 200;
constexpr Millis kPauseBeforeInventory = 300;

// Starts from the four jobs and drops those that the product's item_limit shuts out, so the
// symbols keep this order.
std::vector<Job> jobsOf(const ItemSpec& product) {
    std::vector jobs{Job::Warrior, Job::Magician, Job::Thief, Job::Cleric};
    std::erase_if(jobs, [&product](Job job) { return !allowsJob(product.item_limit, job); });
    return jobs;
}

}  // namespace

void CraftingPage::create() {
    window_ = addWindow({.titleImage = "images/menu/title_making_item.png",
                         .help = HelpTopic::ItemCreate,
                         .onClose = [this] { close(); },
                         .dim = 0.5F});
    window_.image("images/menu/text_plan_get.png", kListHeading);
    window_.image("images/layer/inven_bag_well.png", kList.center(),
                  {.size = kList.grown(kWellMargin).size()});
    list_ = window_->add<TapList>(
        game_,
        TapListOptions{
            .area = kList, .pitch = kTilePitch, .lanes = 2, .scrollBar = true, .name = "designs"});
    noDesigns_ = window_.text(
        label::kNotEnoughDesign, kList.center(),
        {.size = 22, .fill = palette::kMuted, .width = kNoDesignsWidth, .fixedAlign = true});
    // Hidden until showDesigns() finds no recipes.
    noDesigns_->visible = false;
    addDesignPanelGround(window_);
}

void CraftingPage::enter() {
    if (startDesign_) {
        // With a start design the page leaves by way of the inventory, so the back key has to take
        // the same close() as the window.
        game_.backKey.leaveBy(view(), [this] { close(); });
    }
    showDesigns(game_.data.items.all());
    // Without a start design the first recipe matches at once. A start design that is not among
    // the recipes leaves nothing selected.
    const auto start = std::ranges::find_if(recipes_, [this](const Recipe& recipe) {
        return !startDesign_ || recipe.design.idx == *startDesign_;
    });
    if (start != recipes_.end()) {
        select(static_cast<int>(start - recipes_.begin()));
    }
    game_.tutorial.check(TutorialArea::Crafting);
}

void CraftingPage::refresh() {
    std::vector<Item> stock = game_.data.items.all();
    // After a craft, only equipment and material are passed as the stock to take designs from;
    // recipesOf() still gets all items beside it.
    std::erase_if(stock, [](const Item& item) {
        return item.item_type != ItemType::Equipment && item.item_type != ItemType::Material;
    });
    showDesigns(stock);
    if (!recipes_.empty()) {
        // The old index may now mean another design or none, so the selection returns to the
        // first.
        select(0);
    }
}

void CraftingPage::showDesigns(const std::vector<Item>& stock) {
    recipes_ = recipesOf(game_.data.specs, game_.data.items.all(), stock);
    // The panel belongs to a recipe of the old list, so it goes whenever the list is replaced.
    panel_.remove();
    noDesigns_->visible = recipes_.empty();
    list_->fill(static_cast<int>(recipes_.size()),
                [this](const Canvas& cell, int index) { addDesignTile(cell, index); });
}

void CraftingPage::addDesignTile(const Canvas& cell, int index) {
    const Recipe& recipe = recipes_[index];
    const Canvas tile = addFramedItem(cell, recipe.design.item_image, recipe.design.item_class);
    tile->name = fmt::format("design_{}", recipe.design.id);
    addCaptionStrip(tile, fmt::format("Lv.{}", recipe.design.item_level), kLevelStrip);
    // The mark does not block the tile: the design can still be selected, and craft() then says
    // that material is lacking.
    if (!recipe.makeable()) {
        tile.image("images/icon/item_wear_x.png", {}, {.alpha = 0.5F});
    }
    if (!isAccessory(recipe.product.item_put_type)) {
        addJobSymbols(tile, jobsOf(recipe.product), kFirstSymbol);
    }
    // The index stays valid because the tiles are filled anew each time recipes_ changes.
    list_->onTap(tile, "select", [this, index] { select(index); });
}

void CraftingPage::select(int index) {
    selection_.remove();
    // The frame is placed in the list's content, so it scrolls along with its tile.
    selection_ = list_->content().image("images/icon/frame_select.png", list_->cellCenter(index));
    list_->reveal(index);
    panel_.remove();
    // The callback holds a copy of the recipe, so it does not depend on recipes_, which a refresh
    // replaces.
    panel_ = addDesignPanel(window_, recipes_[index],
                            [this, recipe = recipes_[index]] { craft(recipe); });
}

void CraftingPage::craft(const Recipe& recipe) {
    // The order matters: material comes first, and a recipe that consumes a piece then branches
    // off before gold and the bag are looked at. Its gold is checked once a piece is picked.
    if (!recipe.makeable()) {
        game_.popups.notice(label::kNeedMat);
    } else if (recipe.consumesPiece()) {
        pickPiece(recipe);
    } else if (!affordOrOfferGold(recipe)) {
        // The shop has been offered by now, so no notice follows.
        return;
    } else if (game_.data.items.isBagFull()) {
        game_.popups.notice(label::kInvenFull);
    } else {
        send(recipe, {});
    }
}

void CraftingPage::pickPiece(const Recipe& recipe) {
    // The first ingredient is taken as the piece, so recipes that consume one must list it first.
    pieces_ = canvas()->add<PiecePanel>(
        game_, recipe.ingredients.front().id,
        [this, recipe](const Item& piece) { piecePicked(recipe, piece.idx); });
}

void CraftingPage::piecePicked(const Recipe& recipe, Id pieceIdx) {
    if (!affordOrOfferGold(recipe)) {
        // Both panels close when gold is short, so the player has to select a design again.
        pieces_.remove();
        panel_.remove();
        return;
    }
    game_.popups.confirm(scope(), label::kSelectItemCreate, [this, recipe, pieceIdx] {
        // The piece panel is removed here and not before the question, so declining does not take
        // it away.
        pieces_.remove();
        send(recipe, pieceIdx);
    });
}

bool CraftingPage::affordOrOfferGold(const Recipe& recipe) {
    return affordOrOfferShop(game_, scope(), {Currency::Gold, recipe.gold},
                             label::kNotEnoughGoldArr);
}

void CraftingPage::send(const Recipe& recipe, std::optional<Id> pieceIdx) {
    // The product is copied because the reply arrives after this call, when `recipe` may be gone.
    api::makeItem(game_, scope(), recipe.design.idx, pieceIdx,
                  [this, product = recipe.product](const CraftReply& reply) {
                      // The panel still shows the stock from before the craft. It stays away
                      // during the show until refresh() builds a new one.
                      panel_.remove();
                      // front() relies on the reply holding at least one crafted item; the request
                      // names makeItem as what it brings.
                      presentCraft(canvas(), reply.makeItem.front(), product,
                                   [this] { refresh(); });
                  });
}

void CraftingPage::close() {
    if (startDesign_) {
        // Waits 300 ms before it opens the inventory. The tutorial step and the hiding below
        // belong to the ordinary way out.
        scope().after(kPauseBeforeInventory,
                      [this] { game_.navigation.openOverlay(route::Inventory2{}, slideUp(100)); });
        return;
    }
    game_.tutorial.goNext("close_button");
    game_.navigation.hideOver(kCloseTime);
}

}  // namespace brimhold::items
