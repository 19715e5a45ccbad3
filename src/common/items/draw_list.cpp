/*
 * Fills a popup with one row per prize: picture, text and up to two socket icons. openDrawList()
 * places the rows and shades every other one, and addRow() lays out a row's content from left to
 * right, where the measured width of the text decides where the sockets start. The rows do not
 * scroll, so the fixed height limits how many fit.
 */
#include "common/items/draw_list.h"

#include <fmt/core.h>

#include <algorithm>
#include <span>

#include "common/items/item_tile.h"

namespace brimhold {
namespace {

// From the middle of the window.
constexpr float kHeight = 550;
constexpr Point kTitle{0, -240};
constexpr float kFirstRowY = -200;
// Ten rows run from -200 to 151, which keeps them above the OK button at 215.
constexpr float kRowPitch = 39;
constexpr float kMargin = 24;
constexpr Point kOk{0, 215};

constexpr float kTextBesidePicture = 26;
constexpr float kSocketAfterText = 20;
constexpr std::size_t kSocketsShown = 2;

void addRow(const Canvas& row, const DrawnPrize& prize, float width) {
    if (prize.isServerArt) {
        row.serverImage(prize.picture, {prize.x, 0}, {.scale = prize.scale});
    } else {
        row.image(prize.picture, {prize.x, 0}, {.scale = prize.scale});
    }
    const auto sockets =
        std::span(prize.sockets).first(std::min(prize.sockets.size(), kSocketsShown));
    const float left = prize.x + kTextBesidePicture;
    // With a width of 450 and the picture at -170, the text starts at -144 and has 345 up to the
    // margin, less one icon's side for each socket.
    const float room = width / 2 - kMargin - left - kSocketIconSide * std::ssize(sockets);
    const auto text =
        row.text(prize.text, {left, 0},
                 {.size = 18, .align = Align::Left, .fill = prize.fill, .maxWidth = room});
    Point at{left + text->size().width + kSocketAfterText, 0};
    for (const SocketShape shape : sockets) {
        // A shape that yields no icon takes no room, so the next one closes up.
        if (addSocketIcon(row, shape, at)) {
            at.x += kSocketIconSide;
        }
    }
}

}  // namespace

void openDrawList(const Canvas& parent, const DrawListOptions& options) {
    const auto popup =
        parent->add<Modal>(parent.game(), ModalOptions{.frame = "images/layer/pop_up_store.png",
                                                       .size = Size{options.width, kHeight},
                                                       .dim = 0.5F,
                                                       .onClose = options.onClose,
                                                       .name = "draw_list"});
    const Canvas window = popup->window();
    window.image("images/menu/text_draw_prizes.png", kTitle);
    for (int index = 0; const DrawnPrize& prize : options.prizes) {
        const Canvas row =
            window.group({0, kFirstRowY + kRowPitch * index}, fmt::format("prize_{}", index + 1));
        // The index goes up here, after place and name have used it. The first row, the third and
        // so on are shaded.
        if (index++ % 2 == 0) {
            row.rect({}, {options.width - 2 * kMargin, kRowPitch}, kBlack,
                     {.alpha = 0.25F, .cornerRadius = 8});
        }
        addRow(row, prize, options.width);
    }
    window.imageButton("images/button/button_ok.png", kOk, popup->soleCloser(),
                       {.sound = Click::Out});
}

}  // namespace brimhold
