/*
 * Shows one tappable row for each castle and reports a tap as that castle's place on the map. The
 * panel, its title and the scroll area are built once, while refresh throws the rows away and
 * builds them again from the castles it is given. A change to a castle therefore shows only after
 * the next refresh.
 */
#include "conquest/castle/side_menu/castle_list.h"

#include <fmt/core.h>

#include "conquest/castle/widgets/shadow_text.h"
#include "shell/toolkit/text_styles.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

constexpr Point kTitle{0, -138};
// These are edges, not a size: 280 wide and 274 high, which holds just under six rows of 46.
constexpr Box kRows{-140, -116, 140, 158};
constexpr Size kRow{272, 46};
constexpr Point kName{-124, 0};
constexpr float kNameWidth = 150;
constexpr Point kPlace{124, 0};
constexpr float kPlaceWidth = 92;

}  // namespace

CastleList::CastleList(Game& game, Point at, std::function<void(GridPoint)> onChoice)
    : Widget(game, at), onChoice_(std::move(onChoice)) {
    name = "castle_list";
    canvas().image("images/castle/panel_list.png", {}, {.swallow = true});
    newShadowText(canvas(), text::module_ctfmenu::kMyCastles, kTitle,
                  {.size = text_size::kLead, .bold = true, .fill = palette::kGoldGradient});
    rows_ = add<TapList>(
        game_, TapListOptions{.area = kRows, .pitch = {0, kRow.height}, .scrollBar = true});
}

void CastleList::refresh(std::span<const Castle> castles, Id current) {
    rows_->clear();
    for (const Castle& castle : castles) {
        const Canvas row = rows_->addCell();
        row.image("images/castle/row_plain.png");
        if (castle.ucc_idx == current) {
            row.image("images/castle/row_bright.png");
        }
        newShadowText(row, castle.ucc_name, kName,
                      {.size = text_size::kLabel,
                       .bold = true,
                       .align = Align::Left,
                       .maxWidth = kNameWidth,
                       .name = "name"});
        newShadowText(row, fmt::format("[{},{}]", castle.ucc_x, castle.ucc_y), kPlace,
                      {.size = text_size::kNote,
                       .align = Align::Right,
                       .fill = palette::kCream,
                       .maxWidth = kPlaceWidth,
                       .name = "place"});
        // The place is copied into the action, since the tap may come long after the span of
        // castles has gone.
        row.scrollButton(row, [this, place = castle.place()] { onChoice_(place); });
    }
    // This waits until the rows are in, because there may be fewer of them than before.
    rows_->scrollTo(rows_->offset());
}

}  // namespace brimhold::conquest
