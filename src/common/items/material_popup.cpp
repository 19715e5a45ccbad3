/*
 * Shows one material with its description, the number owned, and buttons that depend on where it
 * comes from. matItemInfo finds the spec and opens the popup; the constructor derives the origin
 * from the id, and addButtons chooses the buttons by it. A tap then leads to the shop, starts a
 * move to another page, or just closes the popup.
 */
#include "common/items/material_popup.h"

#include "common/flows/offer_shop.h"
#include "common/items/item_summary.h"
#include "common/items/item_tile.h"
#include "common/items/material_origin.h"
#include "data/player_data.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/battle.h"
#include "texts/lib_item_dungeon_search.h"

namespace brimhold {
namespace {

namespace label = text::lib_item_dungeon_search;
using Place = MaterialOrigin::Place;
using Target = route::MovepageScene2::Target;

constexpr Point kCountBox = kSummaryPicture + Point{30, -36};
constexpr float kCountWidth = 34;
constexpr float kButtonsY = 98;
constexpr float kButtonPitch = 160;
constexpr Millis kFadeTime = 500;

class MaterialPopup : public Modal {
public:
    MaterialPopup(Game& game, const ItemSpec& material, int owned)
        : Modal(game, {.frame = "images/layer/win_popup.png",
                       .closeOnTapOutside = true,
                       .dim = 0.5F,
                       .name = "material_info"}),
          id_(material.item_idx),
          origin_(materialOrigin(id_)) {
        addFramedItem(window(), material.item_image, ItemClass::Brown, kSummaryPicture);
        window().image("images/icon/num_box.png", kCountBox);
        window().text(owned, kCountBox,
                      {.size = 17, .bold = true, .maxWidth = kCountWidth, .name = "count"});
        // The game data only has the price at which it sells, which is far from the shop's.
        addItemSummary(window(), {.name = material.name, .description = material.item_content});
        addButtons();
    }

private:
    void addButtons() {
        // Equipment materials get OK alone, shop materials get Shop as well, and the rest get all
        // three buttons.
        const bool sold = origin_.place != Place::Equipment;
        const bool found = sold && origin_.place != Place::Shop;
        const int others = (sold ? 1 : 0) + (found ? 1 : 0);
        // Starting half the row's span to the left centres it: with two others the buttons are at
        // x -160, 0 and 160, with one at -80 and 80.
        Point at{-kButtonPitch * others / 2, kButtonsY};
        const auto addButton = [&](std::string name, const char* face, TextId text, Action action) {
            window().labelledButton({.face = face, .text = text, .size = 20}, at, std::move(action),
                                    {.name = std::move(name)});
            at.x += kButtonPitch;
        };
        if (found) {
            addButton("go", "button_127x43_orange", label::kGo, [this] { go(); });
        }
        if (sold) {
            addButton("shop", "button_127x43_green", label::kShop, [this] { visitShop(); });
        }
        addButton("ok", "button_127x43_green", label::kOk, closer());
    }

    // game_ and id_ are read after close(), so the object must outlive that call. The same holds
    // for go().
    void visitShop() {
        close();
        openShopAt(game_, ShopTab::Items, id_);
    }

    void go() {
        // Returning before close() keeps the popup on screen when there is no place to go to.
        if (origin_.place == Place::Unknown) {
            return;
        }
        close();
        // The tower and the ruins need only a target. A chapter must be among the open ones, and
        // the id, chapter and stage go along with the move; for a closed chapter a notice appears
        // instead.
        if (origin_.place != Place::Chapter) {
            travel(
                {.target = origin_.place == Place::HeroTower ? Target::HeroTower : Target::Ruins});
        } else if (std::ranges::count(game_.data.progress.openChapters(), origin_.chapter,
                                      &OpenChapter::o_chapter) > 0) {
            travel({.target = Target::Chapter,
                    .matInfo = {.idx = id_, .chapter = origin_.chapter, .stage = origin_.stage}});
        } else {
            game_.popups.notice(label::kChapterClosed);
        }
    }

    void travel(const route::MovepageScene2& destination) {
        game_.navigation.movePage(destination, fade(kFadeTime));
    }

    // Keep id_ above origin_: members are initialised in the order of declaration, and origin_ is
    // computed from id_.
    int id_;
    MaterialOrigin origin_;
};

}  // namespace

// An id without a spec opens nothing and gives an empty handle.
Handle<Modal> matItemInfo(Game& game, int item_idx, int owned) {
    const ItemSpec* material = game.data.specs.itemInfo(item_idx);
    if (material == nullptr) {
        return {};
    }
    return openPopup<MaterialPopup>(game, *material, owned);
}

}  // namespace brimhold
