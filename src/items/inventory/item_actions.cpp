/*
 * Carries out what the player asks of one item: checks first, in some cases a question, then a
 * request or an overlay. When a request succeeds, its callback makes the page read the bag and the
 * hero's equipment anew. The callbacks capture ids or copies, not references to the Item, since
 * they can run after the call has returned. A failed check ends the action with a notice or
 * another popup, or silently where there is no hero or no fitting stored item.
 */
#include "items/inventory/item_actions.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/items/material_popup.h"
#include "common/items/stack_sale.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "items/enhance/rules.h"
#include "items/inventory/bag_rules.h"
#include "items/inventory/inventory_page.h"
#include "items/inventory/socket_popup.h"
#include "items/workbench/stock.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/heroes.h"
#include "shell/tutorial/tutorial.h"
#include "texts/inquiry.h"
#include "texts/inventory.h"

namespace brimhold::items {
namespace {

namespace label = text::inventory;

using Lines = std::vector<std::string>;

constexpr int kStonesToCompose = 10;
constexpr Millis kQuickSlide = 150;
constexpr Millis kSlowSlide = 500;

constexpr SaleWarning kSaleWarnings[] = {{SaleRisk::Jewel, label::kJewelItem},
                                         {SaleRisk::Enhanced, label::kUpgradeItem},
                                         {SaleRisk::Rare, label::kRareGradeItem},
                                         {SaleRisk::None, label::kSelectItem}};

}  // namespace

void ItemActions::equip(const Item& item) {
    page_.closeDetail();
    const Hero* hero = page_.hero();
    if (hero == nullptr) {
        return;
    }
    if (const Wearable verdict = wearable(item, *hero); verdict != Wearable::Yes) {
        game_.popups.notice(verdict == Wearable::WrongJob ? label::kNoWearJob
                                                          : label::kNotEnoughLevel);
        return;
    }
    // The item is looked up again, and nothing is sent when it is no longer stored or its stored
    // copy has a unit_index other than 0.
    const std::optional<Item> stored = game_.data.items.find(item.idx);
    if (!stored || stored->unit_index != 0) {
        return;
    }
    const std::vector<Item> worn = wornItems(game_.data.items, *hero);
    // The first worn item with the same item_put_type is the one replaced; without one the request
    // carries 0.
    const auto inSlot = std::ranges::find(worn, item.item_put_type, &Item::item_put_type);
    const Item* replaced = inSlot == worn.end() ? nullptr : &*inSlot;
    // The lines are worked out while the lambda is built, because the pointers to the two items
    // lead to locals that end with this call.
    api::wearItem(game_, scope_, hero->unit_idx, item.idx, replaced != nullptr ? replaced->idx : 0,
                  [this, changes = statChanges(game_.data, game_.texts, &*stored, replaced)] {
                      page_.refresh();
                      game_.tutorial.goNext("Icon_Equip");
                      page_.heroPanel().playChanges(changes);
                  });
    // The flash stands outside the callback, so it does not depend on the reply.
    page_.heroPanel().flashSlot(item.item_put_type);
}

void ItemActions::unequip(const Item& item) {
    if (!hasBagRoom()) {
        return;
    }
    // Null for the item put on makes every line a loss.
    const auto released = [this, changes = statChanges(game_.data, game_.texts, nullptr, &item)] {
        closeWindows();
        page_.refresh();
        page_.heroPanel().playChanges(changes);
    };
    // A refusal closes the windows too, but skips the refresh and shows the reply's own words.
    const auto refused = [this](const std::string& msg) {
        closeWindows();
        game_.popups.notice(msg);
    };
    api::releaseItem(game_, scope_, item.idx, {released, {.onRefused = refused}});
}

void ItemActions::enhance(const Item& item) {
    if (item.upgrade >= kTopGrade) {
        game_.popups.notice(label::kMaxUpgrade);
        return;
    }
    // place() goes along so that the overlay can lead back to the same hero and scroll position.
    game_.navigation.openOverlay(route::ItemUpgrade{.item = item.idx, .itemUp = page_.place()},
                                 slideUp(kSlowSlide));
}

void ItemActions::dismantle(const Item& item) {
    if (item.item_class < ItemClass::Blue) {
        game_.popups.notice(label::kNoDecomposition);
        return;
    }
    game_.navigation.openOverlay(route::ItemDismantle{.item = item.idx, .itemUp = page_.place()},
                                 slideUp(kQuickSlide));
}

void ItemActions::sellOne(const Item& item) {
    closeWindows();
    const Texts& texts = game_.texts;
    // The warning is judged on the stored item, with the given one as fallback if none is stored;
    // the span holds that single item.
    const Item stored = game_.data.items.find(item.idx).value_or(item);
    const Lines question{texts(saleWarning({&stored, 1}, kSaleWarnings)), texts(label::kItemSell),
                         texts(label::kItemPrice, numberFormat(item.item_price))};
    game_.popups.confirm(scope_, question, [this, idx = item.idx] {
        sellItems(game_, scope_, {{idx, 1}}, [this, idx] { afterSale(idx); });
    });
}

void ItemActions::sellFromStack(const Item& item) {
    closeWindows();
    etcItemSell(game_.layers.rootPopupLayer, scope_, item,
                [this, idx = item.idx] { afterSale(idx); });
}

// Both kinds of sale end here, so the report and the refresh are the same for one item and for a
// stack.
void ItemActions::afterSale(Id idx) {
    api::reportSale(game_, {idx});
    page_.refresh();
}

void ItemActions::enhanceJewel(const Item& jewel) {
    game_.navigation.openOverlay(route::JewelUpgrade{.jewel = jewel.idx}, slideUp(kSlowSlide));
}

void ItemActions::chooseJewel(const Socket& socket) {
    openSocketPopup(game_, scope_, socket, [this] {
        closeWindows();
        page_.refresh();
    });
}

void ItemActions::inspectJewel(const Socket& socket, const Item& jewel) {
    // A jewel without a spec row costs 0 to take out. The one amount read here is shown in the
    // popup, named in the question, checked by removeJewel and sent with the request.
    const JewelSpec* row = game_.data.specs.jewelInfo(jewel.item_jc);
    const int gold = row != nullptr ? row->j_clear : 0;
    const auto askToRemove = [this, socket, idx = jewel.idx, gold] {
        const Texts& texts = game_.texts;
        const Lines question{
            texts(label::kJewelTakeOff),
            fmt::format("{}{}{}", texts(label::kTakeOffPrice), gold, texts(label::kTakeOffGold))};
        game_.popups.confirm(scope_, question,
                             [this, socket, idx, gold] { removeJewel(socket, idx, gold); });
    };
    openJewelPopup(
        game_, jewel, gold, [this, jewel] { enhanceJewel(jewel); }, askToRemove);
}

// Gold is checked before bag room, so a player short of both gets one message only. The lack of
// gold is told by a confirm popup with an empty action.
void ItemActions::removeJewel(const Socket& socket, Id jewelIdx, int gold) {
    if (!canAfford(game_, {Currency::Gold, gold})) {
        game_.popups.confirm(scope_, label::kNotEnoughGold, {});
    } else if (hasBagRoom()) {
        api::releaseJewel(game_, scope_, socket, jewelIdx, gold, [this] {
            closeWindows();
            page_.refresh();
        });
    }
}

void ItemActions::craft(const Item& design) {
    game_.navigation.openOverlay(route::ItemCreate{.design = design.idx}, slideUp(kQuickSlide));
}

void ItemActions::showMaterial(int id) {
    page_.closeDetail();
    matItemInfo(game_, id, piecesOf(bagItems(game_.data.items), id));
}

void ItemActions::composeStones(const Item& stone) {
    // Holding 7 pieces leaves 3 missing and leads to the shop offer; 10 or more give zero or less
    // and go on to the request.
    const int missing = kStonesToCompose - piecesOf(bagItems(game_.data.items), stone.id);
    if (missing > 0) {
        offerShop(game_, scope_, ShopTab::Stones,
                  Lines{game_.texts(label::kNotEnoughStones, missing),
                        game_.texts(text::inquiry::kGoMarket)});
    } else if (hasBagRoom()) {
        api::composeStones(game_, scope_, stone.id, [this](const BagReply& reply) {
            page_.refresh();
            page_.closeDetail();
            game_.popups.notice(reply.msg);
        });
    }
}

void ItemActions::exchange(const Item& item) {
    page_.closeDetail();
    const Lines question{item.name + " " + game_.texts(label::kEtcConfirmArr[0], item.item_num),
                         game_.texts(label::kEtcConfirmArr[1], item.item_num)};
    game_.popups.confirm(scope_, question, [this, idx = item.idx] {
        api::exchangeItem(game_, scope_, idx, [this](const BagReply& reply) {
            page_.refresh();
            game_.popups.notice(reply.msg);
        });
    });
}

void ItemActions::recallPet() {
    if (std::ssize(game_.data.progress.openChapters()) >= kDragonHallChapter) {
        game_.navigation.openOverlay(route::PetGacha{}, fade(300));
    } else {
        game_.popups.notice(label::kDragonRecallMent);
    }
}

// Since it may raise a notice, callers ask it as their last check before the request.
bool ItemActions::hasBagRoom() {
    const bool full = game_.data.items.isBagFull();
    if (full) {
        game_.popups.notice(label::kBagFull);
    }
    return !full;
}

void ItemActions::closeWindows() {
    page_.closeDetail();
    page_.closeHeroInfo();
}

}  // namespace brimhold::items
