/*
 * Shows won prizes in one of two popups, chosen by their number. A single prize gets a window of
 * its own from showPrize, while any other count, zero included, becomes the rows of a list for
 * openDrawList. Either way onClose is moved into the popup that opens, and nothing is kept here
 * after the call.
 */
#include "shop/market/draw_results.h"

#include "common/items/class_colors.h"
#include "common/items/draw_list.h"
#include "common/widgets/twinkles.h"

namespace brimhold::shop {
namespace {

// One prize, from the middle of the window.
constexpr Size kWindowSize{280, 400};
constexpr Point kPrize{0, -66};
constexpr Point kNumber{0, -34};
constexpr Point kName{0, 50};
constexpr Point kSecondLine{0, 82};
constexpr Point kOk{0, 144};
constexpr float kTextWidth = 236;
constexpr float kIconScale = 1.5F;

// Ten.
constexpr float kListWidth = 300;
constexpr float kListWidthWithItems = 450;
constexpr float kItemX = -165;
constexpr float kOtherX = -70;
constexpr float kListArtScale = 0.5F;
constexpr float kListIconScale = 0.8F;

// For server art the detail follows in brackets, msgtext before num: a msg of "Stone" with a num
// of "x3" and no msgtext gives "Stone (x3)". When both are empty, or the art is local, msg stands
// alone, so empty brackets never appear.
std::string listText(const Prize& prize) {
    if (prize.isServerArt() && !(prize.msgtext.empty() && prize.num.empty())) {
        return prize.msg + " (" + (prize.msgtext.empty() ? prize.num : prize.msgtext) + ")";
    }
    return prize.msg;
}

void showPrize(const Canvas& parent, const Prize& prize, Action onClose) {
    const auto popup =
        parent->add<Modal>(parent.game(), ModalOptions{.frame = "images/layer/pop_up_store.png",
                                                       .size = kWindowSize,
                                                       .dim = 0.5F,
                                                       .onClose = std::move(onClose),
                                                       .name = "draw_result"});
    const Canvas window = popup->window();
    addTurningGlow(window, kPrize, {.scale = 0.8F});
    window.image("images/icon/box_take_item.png", kPrize);
    // Server art is placed with no scale given, while local icons are enlarged to 1.5 times their
    // size.
    if (prize.isServerArt()) {
        window.serverImage(prize.picture(), kPrize);
    } else {
        window.image(prize.picture(), kPrize, {.scale = kIconScale});
    }
    window.text(prize.msg, kName,
                {.size = 24,
                 .bold = true,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kTextWidth,
                 .outline = 2});
    // num and msgtext exclude each other. num is drawn near the picture, 32 below its middle, and
    // msgtext goes under the name; when both are set, num is not shown here.
    if (prize.msgtext.empty()) {
        window.text(prize.num, kNumber, {.size = 22, .bold = true, .outline = 2});
    } else {
        window.text(prize.msgtext, kSecondLine,
                    {.size = 20, .fill = palette::kCream, .maxWidth = kTextWidth});
    }
    // The backing goes in before the button at the same point, so that the button lies on top and
    // takes the tap.
    window.image("images/icon/btn_back.png", kOk);
    window.imageButton("images/button/button_ok.png", kOk, popup->soleCloser(),
                       {.sound = Click::Out});
}

}  // namespace

void showPrizes(const Canvas& parent, std::span<const Prize> prizes, Action onClose) {
    if (prizes.size() == 1) {
        showPrize(parent, prizes.front(), std::move(onClose));
        return;
    }
    // One item among the prizes is enough to widen the whole list from 300 to 450 and to move the
    // pictures of all rows from x -70 to -165. An empty span counts as having no item.
    const bool anyItem = std::ranges::any_of(prizes, &Prize::isItem);
    DrawListOptions list{.width = anyItem ? kListWidthWithItems : kListWidth,
                         .onClose = std::move(onClose)};
    for (const Prize& prize : prizes) {
        // One column for all the rows, so that a mixed list does not look ragged.
        list.prizes.push_back({.picture = prize.picture(),
                               .isServerArt = prize.isServerArt(),
                               .scale = prize.isServerArt() ? kListArtScale : kListIconScale,
                               .x = anyItem ? kItemX : kOtherX,
                               .text = listText(prize),
                               .fill = prizeColor(prize.item)});
    }
    openDrawList(parent, list);
}

}  // namespace brimhold::shop
