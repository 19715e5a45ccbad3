/*
 * Offers two popups for a socket. In SocketPopup, selectTab fills the grid with the bag's jewels
 * for a shape and passes the first to choose, which keeps chosen_, the effect text and the
 * selection mark in step; setJewel then checks that choice and sends it. The other popup shows a
 * jewel already set and leaves enhancing and removal to the caller's actions.
 */
#include "items/inventory/socket_popup.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/items/item_summary.h"
#include "common/items/item_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "items/inventory/bag_rules.h"
#include "items/widgets/item_grid.h"
#include "shell/popups/help_popup.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "texts/inventory.h"

namespace brimhold::items {
namespace {

namespace label = text::inventory;

// From the middle of the window.
constexpr Point kFirstTab{-190, -204};
constexpr Point kTabStep{76, 0};
// A socket does not lie in the middle of its picture.
constexpr Point kShapeShift{5, 5};
constexpr Point kHelp{200, -204};
constexpr Box kList{-222, -158, 222, 130};
constexpr float kWellMargin = 5;
constexpr float kChoiceScale = 0.9F;
constexpr Point kEffect{0, 162};
constexpr float kButtonsY = 216;
constexpr float kButtonPitch = 150;

constexpr float kJewelButtonsY = 98;
constexpr float kJewelButtonPitch = 160;

class SocketPopup : public Modal {
public:
    SocketPopup(Game& game, Scope& pageScope, const Socket& socket, Action onSet)
        : Modal(
              game,
              {.frame = "images/layer/inven_jewel_info.png", .dim = 0.5F, .name = "socket_popup"}),
          pageScope_(pageScope),
          socket_(socket),
          onSet_(std::move(onSet)),
          bag_(bagItems(game.data.items)) {
        addTabs();
        addList();
        addButtons();
        // selectTab comes last, since it uses the tab frame, grid and effect text that addTabs and
        // addList make. A socket whose shape has no frame picture opens on the None tab.
        selectTab(socketFrame(socket.shape).empty() ? SocketShape::None : socket.shape);
    }

private:
    static Point tabPlace(SocketShape shape) {
        // The shape's code is its column: a code of 2 gives x -190 + 2 * 76 = -38. selectTab
        // places the tab frame by the same sum, so it lands exactly on the tab.
        return kFirstTab + kTabStep * static_cast<float>(codeOf(shape));
    }

    void addTabs() {
        using enum SocketShape;
        for (const SocketShape shape : {None, Star, Rectangle, Triangle, Circle}) {
            const Canvas tab = window().group(tabPlace(shape));
            tab.image(shape == None ? "images/button/jewel_tab_all.png"
                                    : "images/button/jewel_tab.png");
            if (shape != None) {
                tab.image(socketFrame(shape), kShapeShift);
            }
            window().button(tab, [this, shape] { selectTab(shape); },
                            {.sound = Click::Tap, .name = fmt::format("shape_{}", codeOf(shape))});
        }
        // Added after the tabs so that it is drawn over them; selectTab moves it into place.
        tabFrame_ = window().image("images/icon/frame_jewel.png");
    }

    void addList() {
        // The well shares the list's middle and is larger by the margin, so it shows around the
        // grid.
        window().image("images/layer/inven_bag_well.png", kList.center(),
                       {.size = kList.grown(kWellMargin).size()});
        // Compares by idx, because chosen_ is a copy and not the grid's own item. It reads chosen_
        // when the grid decorates, so a new choice shows only after redecorate.
        const auto markChosen = [this](const Canvas& marks, const Item& jewel, int) {
            if (chosen_ && chosen_->idx == jewel.idx) {
                marks.image("images/icon/frame_select.png", {}, {.scale = kChoiceScale});
            }
        };
        grid_ = window()->add<ItemGrid>(
            game_, ItemGridOptions{.area = kList,
                                   .pitch = {104, 102},
                                   .onTap = [this](const Item& jewel) { choose(jewel); },
                                   .decorate = markChosen,
                                   .whenEmpty = label::kNothingHere,
                                   .name = "jewel_grid"});
        effect_ = window().text("", kEffect,
                                {.size = 22,
                                 .bold = true,
                                 .fill = palette::kGold,
                                 .maxWidth = kList.width(),
                                 .name = "jewel_effect"});
    }

    void addButtons() {
        const Canvas view = window();
        view.labelledButton({.text = label::kBtnWear, .size = 20}, {-kButtonPitch, kButtonsY},
                            [this] { setJewel(); }, {.sound = Click::Equip, .name = "set_jewel"});
        view.labelledButton({.face = "button_127x43_yellow", .text = label::kBtnShop, .size = 20},
                            {0, kButtonsY}, [this] { openShop(game_, ShopTab::Stones); },
                            {.name = "shop"});
        view.labelledButton({.face = "button_127x43_orange", .text = label::kBtnCancel, .size = 20},
                            {kButtonPitch, kButtonsY}, closer(),
                            {.sound = Click::Out, .name = "cancel"});
        view.imageButton("images/icon/button_info.png", kHelp,
                         [this] { helpInfofcn(game_, HelpTopic::JewelSockets); });
    }

    void selectTab(SocketShape shape) {
        tabFrame_->setPosition(tabPlace(shape));
        // The list goes back to its top before it is filled, so that a tab starts at its first
        // jewel, the one chosen below.
        grid_->list()->scrollTo(0);
        grid_->show(jewelsForSocket(bag_, game_.data.specs, shape));
        // An empty tab clears the choice, so a jewel from the tab before cannot be set unseen.
        choose(grid_->items().empty() ? std::nullopt : std::optional(grid_->items().front()));
    }

    void choose(std::optional<Item> jewel) {
        chosen_ = std::move(jewel);
        // Without a choice, or without a spec row for it, the effect text is emptied, so no text
        // of an earlier jewel remains.
        const JewelSpec* row = chosen_ ? game_.data.specs.jewelInfo(chosen_->item_jc) : nullptr;
        effect_->setText(row != nullptr ? row->j_content : "");
        grid_->redecorate();
    }

    void setJewel() {
        if (!chosen_) {
            game_.popups.notice(label::kNotSelectJewel);
            return;
        }
        // The tabs let the player choose a jewel of another shape than the socket's, so the shapes
        // are compared before the request.
        if (jewelShape(*chosen_, game_.data.specs) != socket_.shape) {
            game_.popups.notice(label::kNotSameJewelSlot);
            return;
        }
        // The callback holds copies of the closer and onSet instead of this, since the popup may
        // be gone when the reply comes.
        api::insertJewel(game_, pageScope_, socket_, chosen_->idx,
                         [closePopup = closer(), onSet = onSet_] {
                             closePopup();
                             onSet();
                         });
    }

    Scope& pageScope_;
    Socket socket_;
    Action onSet_;
    // Read once when the popup opens; selectTab filters it for the grid.
    std::vector<Item> bag_;
    // A copy, so it outlasts the grid's items when another tab replaces them.
    std::optional<Item> chosen_;
    Handle<Image> tabFrame_;
    Handle<ItemGrid> grid_;
    Handle<Text> effect_;
};

}  // namespace

void openSocketPopup(Game& game, Scope& pageScope, const Socket& socket, Action onSet) {
    openPopup<SocketPopup>(game, pageScope, socket, std::move(onSet));
}

void openJewelPopup(Game& game, const Item& jewel, int removalGold, Action onEnhance,
                    Action onRemove) {
    const auto popup = openModal(
        game, {.frame = "images/layer/win_popup.png", .dim = 0.5F, .name = "jewel_popup"});
    const Canvas window = popup->window();
    window.image("images/icon/box_take_item.png", kSummaryPicture);
    addItemImage(window, jewel.item_image, kSummaryPicture);
    // The amount shown is the fee for taking the jewel out, not its sale price.
    addItemSummary(window, {.name = fmt::format("{} Lv.{}", trim(jewel.name), jewel.item_level),
                            .price = removalGold,
                            .description = jewel.item_content});

    // The popup closes before onRemove runs, so a question asked there does not lie over this
    // window. The enhance button is given its action as it is, with no closing added.
    const auto remove = [popup, onRemove = std::move(onRemove)] {
        popup->close();
        onRemove();
    };
    window.labelledButton({.face = "button_127x43_orange", .text = label::kTakeoffBtn, .size = 20},
                          {-kJewelButtonPitch, kJewelButtonsY}, remove, {.name = "remove_jewel"});
    window.labelledButton({.face = "button_127x43_yellow", .text = label::kUpgradeBtn, .size = 20},
                          {0, kJewelButtonsY}, std::move(onEnhance), {.name = "enhance_jewel"});
    window.labelledButton({.text = label::kConfirmBtn, .size = 20},
                          {kJewelButtonPitch, kJewelButtonsY}, popup->closer(),
                          {.sound = Click::Out, .name = "ok"});
}

}  // namespace brimhold::items
