/*
 * Presents a crafted item in steps, each begun by the close of the one before: the forging show,
 * then the item's card, then the caller's onDone. A result that is worth it is also announced in
 * the chat when the show closes. The card shows a completed copy of the item, while the gauges get
 * the values as they were rolled, so both forms are kept side by side.
 */
#include "items/crafting/craft_result.h"

#include "common/items/item_detail.h"
#include "data/player_data.h"
#include "items/crafting/api.h"
#include "items/crafting/recipes.h"
#include "items/forging/forging_show.h"
#include "shell/chat/chat.h"
#include "shell/popups/modal.h"
#include "shell/tutorial/tutorial.h"
#include "texts/item_create.h"

namespace brimhold::items {
namespace {

namespace label = text::item_create;

constexpr Point kOkButton{kItemCard.center().x, kItemCardButtonsY};

constexpr ForgingTexts kTexts{.minDmg = label::kMinDmg,
                              .maxDmg = label::kMaxDmg,
                              .def = label::kDef,
                              .fatal = label::kFatal,
                              .cri = label::kCri,
                              .dodge = label::kDodge,
                              .att = label::kAtt,
                              .odef = label::kOdef,
                              .acp = label::kAcp,
                              .hit = label::kHit,
                              .socket = label::kJewelslot,
                              .smithName = label::kNpcName,
                              .remarks = label::kManTalkList};

// The gauges measure what was rolled, whatever the item's grade makes of it.
Item asRolled(Item item, const Item& bare) {
    // Only these three values go back to the rolled ones; the rest of the completed item, such as
    // its name and class, stays.
    item.mindmg = bare.mindmg;
    item.maxdmg = bare.maxdmg;
    item.def = bare.def;
    return item;
}

// The card lies on the page, so that the tutorial can point at its button.
void openCard(const Canvas& page, const Item& item, const Action& onDone) {
    Game& game = page.game();
    const auto closed = [&game, onDone] {
        // The tutorial leaves the button before onDone runs, because the crafting page then
        // rebuilds its designs.
        game.tutorial.goNext("makecomplete_button");
        onDone();
    };
    const auto popup =
        page->add<Modal>(game, ModalOptions{.dim = 0, .onClose = closed, .name = "crafted_card"});
    const Canvas card = itemDetailView(popup->canvas(), item, {.onClose = popup->closer()});
    const auto ok = card.imageButton("images/button/button_ok.png", kOkButton, popup->soleCloser(),
                                     {.sound = Click::Out});
    // Can be registered only once the button exists, and under the same name that `closed` passes
    // on.
    game.tutorial.getTarget("makecomplete_button", ok);
}

}  // namespace

void presentCraft(const Canvas& page, const CraftedItem& crafted, const ItemSpec& product,
                  Action onDone) {
    Game& game = page.game();
    // A copy, since completion alters the item and the gauges still need the untouched values of
    // `crafted`.
    Item item = crafted;
    completeItem(item, game.data.specs);
    // Captured by value: the show closes after this call has returned, when the reply that holds
    // `crafted` may be gone.
    const auto showClosed = [&game, page, item, itemId = crafted.item_id,
                             onDone = std::move(onDone)](Quality quality) {
        openCard(page, item, onDone);
        if (isWorthAnnouncing(item.item_class, quality)) {
            // The notice names the item by item_id, which the plain copy does not have and which
            // is therefore captured separately.
            game.chat.send(CraftNotice{.itemId = itemId,
                                       .itemName = item.name,
                                       .itemLv = item.item_level,
                                       .itemClass = codeOf(item.item_class),
                                       .quality = codeOf(quality)});
        }
        // Comes after openCard(), so that the card's button is already a known target when the
        // tutorial moves on.
        game.tutorial.goNext("button_make");
    };
    game.tutorial.clearPage();
    playForgingShow(game, {.item = item,
                           .gauges = craftingGauges(asRolled(item, crafted), product),
                           .texts = kTexts,
                           .onClosed = showClosed});
}

}  // namespace brimhold::items
