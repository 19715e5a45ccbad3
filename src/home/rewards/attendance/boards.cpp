/*
 * Holds the parts from which an attendance board is put together: the modal, the title, the group
 * for a day and the pictures that tell its state. A board fills the group from addDay() first and
 * calls coverDay() last, so that the cover lies on top.
 */
#include "home/rewards/attendance/boards.h"

#include <fmt/format.h>

#include "common/widgets/twinkles.h"

namespace brimhold::home {
namespace {

constexpr std::string_view kCheckMark = "images/menu/text_attend_check.png";

}  // namespace

Handle<Modal> openBoard(const Canvas& layer, std::string frame) {
    return layer->add<Modal>(layer.game(), ModalOptions{.frame = std::move(frame),
                                                        .dim = 0.5F,
                                                        .back = ModalOptions::Back::ClosesFirst,
                                                        .name = "attendance"});
}

void addBoardTitle(const Canvas& window, const Words& title, Point at) {
    window.text(title, at,
                {.size = 32, .bold = true, .fill = palette::kGoldGradient, .outline = 2});
}

Canvas addDay(const Canvas& parent, int day, Point at) {
    // The day's number in the name tells the groups apart.
    return parent.group(at, fmt::format("day_{}", day));
}

void coverDay(const Canvas& cell, DayState state, const DayCover& cover) {
    // The current day gets the focus and twinkles and leaves at once, so neither shade nor check
    // mark can reach it.
    if (state == DayState::Current) {
        cell.image(cover.focus, {}, {.name = "today"});
        addRisingTwinkles(cell, {});
        return;
    }
    // A coming day is shaded only if the cover asks for it, and it never gets the check mark.
    if (state == DayState::Past || cover.shadesFuture) {
        cell.image(cover.shade, {}, {.alpha = cover.shadeAlpha});
    }
    if (state == DayState::Past) {
        cell.image(kCheckMark, {}, {.name = "claimed"});
    }
}

}  // namespace brimhold::home
