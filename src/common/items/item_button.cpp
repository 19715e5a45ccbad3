/*
 * Puts a bold label on a picture chosen by size and colour, and attaches no tap handler.
 */
#include "common/items/item_button.h"

#include <fmt/core.h>

#include "data/codes.h"

namespace brimhold {

Canvas makeButton(const Canvas& parent, const PlainButton& look, Point at) {
    // In the order of ButtonColor, whose code is the index.
    constexpr std::string_view kColors[] = {"green", "grey", "yellow", "orange"};
    const Canvas button = parent.group(at);
    button.image(
        fmt::format("images/button/button_{}_{}.png", look.size, kColors[codeOf(look.color)]));
    button.text(look.text, {}, {.size = 20, .bold = true});
    return button;
}

}  // namespace brimhold
