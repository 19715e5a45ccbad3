/*
 * Opens the details of one item: a card for equipment, with a second card for the worn piece it is
 * compared to, and a popup for the rest. open() chooses by detailCase() and builds everything
 * inside the one group windows_, so close() can remove it in a single step. Apart from closing and
 * the way to the shop, the buttons pass their item, socket or material on to actions_. The layer
 * holds only a reference to it, so the ItemActions must outlive the layer.
 */
#include "items/inventory/detail_layer.h"

#include <functional>

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/items/item_detail.h"
#include "common/items/item_tile.h"
#include "data/player_data.h"
#include "items/inventory/bag_rules.h"
#include "shell/navigation/back_key.h"
#include "shell/tutorial/tutorial.h"
#include "texts/inventory.h"

namespace brimhold::items {
namespace {

namespace label = text::inventory;

// What would show of the hero panel beside a card on the left.
constexpr Box kHeroPanelRest{470, 130, 492, 610};
constexpr Fill kWindowGround{Color::hex(0x2e2a4c), Color::hex(0x1a172e)};
constexpr Point kFirstCardButton{kItemCard.left + 72, kItemCardButtonsY};
constexpr Point kCardButtonStep{110, 0};
constexpr float kSocketButtonX = kItemCard.right - 72;

constexpr Point kFirstPopupButton{320, kItemPopupButtonsY};
constexpr Point kPopupButtonStep{160, 0};
constexpr Point kFirstMaterial{412, 288};
constexpr Size kMaterialPitch{122, 56};
constexpr int kMaterialsInRow = 3;
constexpr float kMaterialScale = 0.52F;
constexpr Point kMaterialCount{29, 0};
constexpr float kMaterialCountWidth = 64;

// A null hero gives no comparison. If several worn pieces are of the kind, the first from
// wornItems() is taken, which is the one with the oldest update date.
std::optional<Item> wornOfSameKind(const Items& items, const Item& item, const Hero* hero) {
    if (hero == nullptr) {
        return {};
    }
    for (const Item& worn : wornItems(items, *hero)) {
        if (worn.item_inven_type == InventoryTab::Equipment &&
            worn.item_kind_type == item.item_kind_type) {
            return worn;
        }
    }
    return {};
}

}  // namespace

void DetailLayer::open(const Item& item, const Hero* hero) {
    // windows_ is overwritten on the next line, so the old group has to go while it can still be
    // reached.
    close();
    windows_ = canvas().group({}, "details");
    game_.backKey.reserve(windows_, [this] { close(); });
    if (detailCase(item) == DetailCase::Worn) {
        windows_.rect(kHeroPanelRest.center(), kHeroPanelRest.size(), kWindowGround);
        addCard(item, {});
    } else if (detailCase(item) == DetailCase::Equipment) {
        // Each card gets the other item as its comparison, so the difference can be read both
        // ways. addCard() finds the side for each card by itself, from the item's unit_index.
        const std::optional<Item> worn = wornOfSameKind(game_.data.items, item, hero);
        if (worn) {
            addCardSeam(windows_);
        }
        addCard(item, worn);
        if (worn) {
            addCard(*worn, item);
        }
    } else {
        addPopup(item);
    }
}

Action DetailLayer::acting(void (ItemActions::*action)(const Item&), const Item& item) {
    // std::bind_front keeps a copy of the item, so the button works with the item as it was when
    // the details opened. std::ref makes it hold the shared actions by reference and not as a
    // copy.
    return std::bind_front(action, std::ref(actions_), item);
}

void DetailLayer::addCard(const Item& item, const std::optional<Item>& comparison) {
    const bool worn = item.unit_index != 0;
    const Canvas card =
        itemDetailView(windows_, item, {.comparison = comparison, .onClose = [this] { close(); }});
    card->name = worn ? "worn_card" : "bag_card";
    card->setPosition(worn ? kItemCardToLeft : kItemCardToRight);
    addSocketButtons(card, item);

    // Starts one step too far left, because addButton moves on before it places a button. The
    // first one thus lands on kFirstCardButton and the fourth 330 to its right.
    Point at = kFirstCardButton - kCardButtonStep;
    const auto addButton = [&](const Choice& choice, Click sound = Click::Open) {
        at = at + kCardButtonStep;
        return card.labelledButton({.face = choice.face, .text = choice.text, .size = 19}, at,
                                   choice.action, {.sound = sound, .name = choice.name});
    };
    const auto enhance = addButton({"enhance", label::kUpgradeBtn,
                                    acting(&ItemActions::enhance, item), "button_94x43_yellow"});
    addButton({"dismantle", label::kBtnDecomposition, acting(&ItemActions::dismantle, item),
               "button_94x43_orange"});
    addButton(
        {"sell", label::kSellBtn, acting(&ItemActions::sellOne, item), "button_94x43_orange"});
    // The fourth place depends on who has the item: a worn piece can be taken off, one from the
    // bag put on. The tutorial gets a different target in each case.
    if (worn) {
        addButton({"unequip", label::kTakeoffBtn, acting(&ItemActions::unequip, item),
                   "button_94x43_green"},
                  Click::Equip);
        game_.tutorial.getTarget("Icon_Upgrade01", enhance);
        // HeroPanel sets this target on the first worn tile, and a tap on such a tile leads to
        // this card.
        game_.tutorial.goNext("Icon_EquipWeapon");
    } else {
        const auto equip = addButton(
            {"equip", label::kWearBtn, acting(&ItemActions::equip, item), "button_94x43_green"},
            Click::Equip);
        game_.tutorial.getTarget("Icon_Equip", equip);
    }
}

void DetailLayer::addSocketButtons(const Canvas& card, const Item& item) {
    for (int index = 0; index < std::ssize(item.j_limit); ++index) {
        // j_limit sets how many sockets there are, and j_list may be shorter: with 3 limits and 1
        // jewel, sockets 2 and 3 count as empty. The socket number is the index plus 1.
        const Socket socket{.itemIdx = item.idx, .number = index + 1, .shape = item.j_limit[index]};
        const Id jewelIdx = index < std::ssize(item.j_list) ? item.j_list[index] : 0;
        const Point shape = itemCardSocket(item, index);
        // Only the height follows the socket on the card; the buttons themselves stand in one
        // column.
        const Point at{kSocketButtonX, shape.y};
        const ButtonOptions options{.name = fmt::format("socket_{}", socket.number)};
        // An idx of 0 is not looked up. An idx that finds no item takes the same branch as an
        // empty socket and offers the choice of a jewel.
        if (const auto jewel = jewelIdx != 0 ? game_.data.items.find(jewelIdx) : std::nullopt) {
            card.labelledButton(
                {.face = "button_94x43_yellow", .text = label::kInfoBtn, .size = 19}, at,
                [this, socket, jewel] { actions_.inspectJewel(socket, *jewel); }, options);
        } else {
            card.labelledButton(
                {.face = "button_94x43_green", .text = label::kJewelWear, .size = 19}, at,
                [this, socket] { actions_.chooseJewel(socket); }, options);
        }
    }
}

void DetailLayer::addPopup(const Item& item) {
    const Canvas popup = itemDetailView(windows_, item);
    const bool design = detailCase(item) == DetailCase::Design;
    // The order here is the order on the screen, at x 320, 480 and 640. A design is sold as a
    // single item, anything else in a popup from its stack.
    const Choice choices[] = {
        {"sell", label::kSellBtn,
         acting(design ? &ItemActions::sellOne : &ItemActions::sellFromStack, item),
         "button_127x43_orange"},
        mainChoice(item),
        {"ok", label::kConfirmBtn, [this] { close(); }}};
    Point at = kFirstPopupButton;
    for (const Choice& choice : choices) {
        popup.labelledButton({.face = choice.face, .text = choice.text, .size = 20}, at,
                             choice.action, {.name = choice.name});
        at = at + kPopupButtonStep;
    }
    if (design) {
        addMaterials(popup, item);
    }
}

DetailLayer::Choice DetailLayer::mainChoice(const Item& item) {
    // The case decides first, and the item's type is asked only for what none of these cases
    // catches. Equipment does not get here, since open() gives it a card.
    switch (detailCase(item)) {
        case DetailCase::Jewel:
            return {"enhance", label::kJewelUpgrade, acting(&ItemActions::enhanceJewel, item)};
        case DetailCase::Design:
            return {"craft", label::kCreateBtn, acting(&ItemActions::craft, item)};
        case DetailCase::Stone:
            if (item.id == kBestStone) {
                // This stone keeps its button, but with an empty action and another face than the
                // green default.
                return {"compose", label::kCompose, {}, "button_127x43"};
            }
            return {"compose", label::kCompose, acting(&ItemActions::composeStones, item)};
        default:
            break;
    }
    if (item.item_type == ItemType::Exchange) {
        return {"exchange", label::kChangeBtn, acting(&ItemActions::exchange, item)};
    }
    if (item.item_type == ItemType::Recall) {
        return {"recall", label::kRecallBtn, [this] { actions_.recallPet(); }};
    }
    // Whatever is left leads to the shop. The lambda copies the id alone, because `item` is a
    // reference and need not live until the tap.
    const ShopTab tab = item.item_type == ItemType::ShopItem ? ShopTab::Points : ShopTab::Items;
    return {"shop", label::kBtnShop, [this, tab, id = item.id] { openShopAt(game_, tab, id); }};
}

void DetailLayer::addMaterials(const Canvas& popup, const Item& design) {
    const ItemDesignSpec* recipe = game_.data.specs.designInfo(design.id);
    // Without a recipe the popup simply shows no materials.
    if (recipe == nullptr) {
        return;
    }
    int place = 0;
    for (const auto& [id, needed] : recipe->materials) {
        const ItemSpec* material = game_.data.specs.itemInfo(id);
        if (material == nullptr) {
            continue;
        }
        // `place` counts only the materials drawn, so a skipped one leaves no gap. It is raised in
        // the name of the cell, after the offset is known: the fourth material has place 3, hence
        // row 1, column 0 and offset {0, 56}, and is called material_4.
        const int row = place / kMaterialsInRow;
        const Point offset{place % kMaterialsInRow * kMaterialPitch.width,
                           row * kMaterialPitch.height};
        const Canvas cell =
            popup.group(kFirstMaterial + offset, fmt::format("material_{}", ++place));
        addFramedItem(cell, material->item_image, ItemClass::Brown)->setScale(kMaterialScale);
        const int owned = game_.data.items.itemNumCheck(id);
        // Exactly enough is already green: 5/5 is green, 4/5 is red.
        cell.text(fmt::format("{}/{}", owned, needed), kMaterialCount,
                  {.size = 19,
                   .bold = true,
                   .align = Align::Left,
                   .fill = owned >= needed ? palette::kGreen : palette::kRed,
                   .maxWidth = kMaterialCountWidth});
        // `id = id` gives the lambda a copy, where the loop's own `id` refers into the recipe.
        popup.button(cell, [this, id = id] { actions_.showMaterial(id); });
    }
}

}  // namespace brimhold::items
