/*
 * Lays the days of a Calendar out in one horizontal, scrolling row on a board, with an arrow
 * between neighbours. openWeekBoard opens the board and sets its texts and the ok button, and
 * addRow fills the scroll view by calling fillDay for each day. The pitch of the cells and the
 * width of the view are the ones weekScrollOffset reckons with, so drawing and scrolling stay in
 * step only while both use them.
 */
#include "common/widgets/reward_icon.h"
#include "home/rewards/attendance/boards.h"
#include "shell/language/texts.h"
#include "shell/toolkit/sheets.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

// From the middle of the board.
constexpr Point kTitle{0, -168};
constexpr Point kSubtitle{0, -116};
constexpr Box kRow = Box::around({0, 6}, {kWeekViewWidth, 208});
constexpr Point kHint{430, 128};
constexpr Point kOkButton{0, 160};
// From the middle of a day.
constexpr Point kDayLabel{0, -62};
constexpr Point kIcon{0, -12};
constexpr Point kKind{0, 38};
constexpr Point kAmount{0, 60};
constexpr float kLabelWidth = 100;

constexpr DayCover kCover{"images/layer/shade_attend_check.png", 0.6F, true,
                          "images/layer/focus_attend_check.png"};

void fillDay(const Canvas& cell, const Calendar& calendar, int day) {
    const Game& game = cell.game();
    const Reward& gift = calendar.gift(day);
    cell.image("images/menu/box_attend_event.png");
    addRewardIcon(cell, gift, kIcon, RewardArt::Calendar);
    cell.text(rewardLabel(game, gift), kKind,
              {.size = 18, .fill = palette::kCream, .maxWidth = kLabelWidth});
    cell.text(gift.amount, kAmount, {.size = 22, .bold = true});
    cell.text(game.texts(words::kEventDay, day), kDayLabel,
              {.size = 21, .bold = true, .fill = palette::kGold});
    // The cover is added last, over the icon and the texts. With `today` at 3, days 1 and 2 are
    // Past, 3 is Current and the rest Future.
    coverDay(cell, calendar.stateOf(day), kCover);
}

void addRow(const Canvas& window, const Calendar& calendar) {
    const auto view =
        window.scrollView({.area = kRow,
                           .axis = Axis::Horizontal,
                           .contentLength = static_cast<float>(kWeekCellPitch * calendar.length()),
                           .scrollBar = scrollBarOption(window.game())});
    const Canvas row = window.on(view->content());
    const float y = kRow.height() / 2;
    // Cells are centred half a pitch in: day 1 at 65, day 2 at 195, and the arrow between them at
    // 130. The last day has no arrow.
    for (int day = 1; day <= calendar.length(); ++day) {
        fillDay(addDay(row, day, {kWeekCellPitch * (day - 0.5), y}), calendar, day);
        if (day < calendar.length()) {
            row.image("images/menu/arrow_attend_event.png", {kWeekCellPitch * day, y});
        }
    }
    // Seven days take 910 in a view of 884, so the offset stops at -26: it is 0 for day 1 and -26
    // from day 2 on.
    view->scrollTo(static_cast<float>(weekScrollOffset(calendar)));
}

}  // namespace

void openWeekBoard(const Canvas& layer, const Calendar& calendar) {
    const auto board = openBoard(layer, "images/menu/popup_attend_event.png");
    const Canvas window = board->window();
    addBoardTitle(window, words::kAttendanceTitle, kTitle);
    window.text(words::kAttendanceSubtitle, kSubtitle, {.size = 22, .fill = palette::kCream});
    window.text(words::kAttendanceHint, kHint,
                {.size = 19, .align = Align::Right, .fill = palette::kMuted});
    addRow(window, calendar);
    window.labelledButton({.text = words::kOk}, kOkButton, board->soleCloser(), {.name = "ok"});
}

}  // namespace brimhold::home
