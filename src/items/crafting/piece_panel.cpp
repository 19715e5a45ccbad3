/*
 * Shows the owned pieces of one kind in a list, with the card of the chosen one beside it. The
 * constructor gathers the pieces, fills the list and opens the first card; after that a tap on a
 * row moves the mark and replaces the card. Rows, mark and card share one index into pieces_, so
 * that vector must keep its order once the list is filled. A pick leaves through the card's
 * button, which passes the piece to onPick_.
 */
#include "items/crafting/piece_panel.h"

#include <fmt/core.h>

#include "common/items/item_detail.h"
#include "common/items/item_tile.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "texts/item_create.h"

namespace brimhold::items {
namespace {

namespace label = text::item_create;

constexpr Point kWindow{240, 344};
constexpr Point kClose{445, 94};
constexpr Box kList = Box::at({15, 134}, {450, 476});
constexpr float kRowPitch = 125;
// From the middle of a row.
constexpr Point kPicture{-150, 0};
constexpr Point kName{-86, -20};
constexpr Point kState{-86, 20};
constexpr float kTextWidth = 285;
constexpr Point kSelectButton{kItemCard.center().x, kItemCardButtonsY};

}  // namespace

PiecePanel::PiecePanel(Game& game, int id, std::function<void(const Item&)> onPick)
    : Modal(game, {.dim = 0.5F, .name = "piece_panel"}),
      onPick_(std::move(onPick)),
      pieces_(game.data.items.ofKind(id)) {
    // Has to come before the list is filled, as rows find their piece by its position.
    std::erase_if(pieces_,
                  [](const Item& item) { return item.item_inven_type != InventoryTab::Equipment; });
    addCardSeam(canvas());
    canvas().image("images/layer/win_select_item.png", kWindow);
    canvas().imageButton("images/icon/button_close.png", kClose, closer(), {.sound = Click::Out});
    list_ = add<TapList>(
        game, TapListOptions{
                  .area = kList, .pitch = {0, kRowPitch}, .scrollBar = true, .name = "pieces"});
    list_->fill(static_cast<int>(pieces_.size()),
                [this](const Canvas& row, int index) { addRow(row, index); });
    // Without pieces there is no mark and no card. showCard moves the mark, so the mark has to
    // exist before the first call; an empty list has no row that could call it later.
    if (!pieces_.empty()) {
        mark_ = list_->content().image("images/icon/select_item.png");
        showCard(0);
    }
}

void PiecePanel::addRow(const Canvas& row, int index) {
    const Item& piece = pieces_[index];
    // A unit_index of 0 means that no unit wears the piece.
    const bool worn = piece.unit_index != 0;
    row.image("images/layer/box_select_item.png");
    addFramedItem(row, piece.item_image, ItemClass::Violet, kPicture);
    row.text(fmt::format("{}{} +{}", game_.texts(label::kHero), piece.name, piece.upgrade), kName,
             {.size = 23,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kVioletGradient,
              .maxWidth = kTextWidth});
    row.text(worn ? label::kWearIng : label::kUsePossible, kState,
             {.size = 21, .align = Align::Left, .fill = worn ? palette::kGreen : palette::kCream});
    list_->onTap(row, [this, index] { showCard(index); });
}

void PiecePanel::showCard(int index) {
    const Item& piece = pieces_[index];
    mark_->setPosition(list_->cellCenter(index));
    // The old card goes first, or the new one would be drawn over it.
    card_.remove();
    card_ = itemDetailView(canvas(), piece);
    card_->setPosition(kItemCardToRight);
    // A worn piece can be looked at but not picked: its card gets no select button.
    if (piece.unit_index == 0) {
        card_.labelledButton({.text = label::kSelectBtn}, kSelectButton,
                             [this, index] { onPick_(pieces_[index]); }, {.name = "select"});
    }
}

}  // namespace brimhold::items
