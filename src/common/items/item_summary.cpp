/*
 * Draws the name of one item, and its price and description if there are any, at fixed places
 * measured from the middle of the caller's window. The picture is left to the caller.
 */
#include "common/items/item_summary.h"

#include "common/items/item_tile.h"
#include "shell/game.h"
#include "shell/language/texts.h"

namespace brimhold {
namespace {

constexpr Point kCoin{-214, 22};
constexpr Point kName{-95, -86};
constexpr float kNameWidth = 305;
constexpr Point kDescription{-95, -62};
constexpr Size kDescriptionSize{268, 115};

}  // namespace

void addItemSummary(const Canvas& window, const ItemSummary& summary) {
    // Presence is tested, not the amount, so a price of 0 is still drawn.
    if (summary.price) {
        addGoldPrice(window, *summary.price, kCoin);
    }
    // There is room to spare, so English is not drawn smaller here.
    const float scale = window.game().texts.scale();
    window.text(summary.name, kName,
                {.size = 23 / scale,
                 .bold = true,
                 .align = Align::Left,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kNameWidth,
                 .name = "title"});
    // The drop moves the text down without shrinking its limit: with 20 it starts at y -42 and may
    // reach 73 instead of 53.
    if (!summary.description.empty()) {
        const auto text =
            window.text(summary.description, kDescription + Point{0, summary.descriptionDrop},
                        {.size = 18 / scale,
                         .align = Align::Left,
                         .fill = palette::kCream,
                         .width = kDescriptionSize.width,
                         .fromTop = true,
                         .name = "description"});
        limitHeight(*text, kDescriptionSize.height);
    }
}

}  // namespace brimhold
