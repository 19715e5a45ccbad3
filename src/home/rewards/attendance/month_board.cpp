/*
 * Draws the month board: a title, a side panel with the steward and today's result, and a grid of
 * the days that pay. The grid takes its size and its rows from the length of the calendar, and
 * each cell is finished by coverDay().
 */
#include "common/widgets/reward_icon.h"
#include "core/text/text.h"
#include "home/rewards/attendance/boards.h"
#include "shell/language/texts.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

// The board stands clear of the top bar.
constexpr float kBelowMiddle = 26;
// From the middle of the board.
constexpr Point kTitle{0, -250};
constexpr Point kCloseButton{394, -254};
constexpr Point kGridCorner{-388, -224};
constexpr Size kDayPitch{105, 76};
constexpr int kColumns = 5;
constexpr float kGridHeight = 484;
constexpr Point kSteward{276, -30};
constexpr float kStewardScale = 0.86F;
constexpr Point kResultBox{276, 176};
constexpr Point kResult{276, 156};
constexpr Point kHint{276, 194};
constexpr float kResultWidth = 236;
// From the middle of a day.
constexpr Point kIcon{0, -8};
constexpr float kIconScale = 0.68F;
constexpr Point kAmount{0, 23};
constexpr Point kNumber{-35, -22};

// Past days are shaded at full strength, coming days not at all.
constexpr DayCover kCover{"images/icon/shade_attend_check_02.png", 1, false,
                          "images/icon/focus_attend_check_02.png"};

void fillDay(const Canvas& cell, const Calendar& calendar, int day) {
    const Reward& gift = calendar.gift(day);
    // True for 1, 6, 11 and so on, the first day of each row of five.
    const bool startsRow = day % kColumns == 1;
    cell.image("images/icon/box_attend_event_02.png");
    addRewardIcon(cell, gift, kIcon, RewardArt::Calendar, kIconScale);
    cell.image("images/icon/box_attend_event_03.png", kAmount);
    cell.text(numberFormat(std::to_string(gift.amount)), kAmount, {.size = 18, .bold = true});
    cell.image("images/icon/box_attend_event_04.png", kNumber);
    cell.text(day, kNumber,
              {.size = 18, .bold = true, .fill = startsRow ? palette::kYellow : palette::kOrange});
    // Last, so that the shade also covers the amount and the number.
    coverDay(cell, calendar.stateOf(day), kCover);
}

// A 31st day needs a seventh row, for which the grid shrinks a little.
void addGrid(const Canvas& window, const Calendar& calendar) {
    const Canvas grid = window.group(kGridCorner);
    // Adding one less than the columns rounds up: 30 days give 34 / 5 = 6 rows, 31 give 35 / 5 =
    // 7.
    const int rows = (calendar.length() + kColumns - 1) / kColumns;
    // Seven rows of 76 make 532, which 484 / 532 brings down to about 0.91; six make 456 and stay
    // at 1.
    grid->setScale(std::min(1.0F, kGridHeight / (kDayPitch.height * static_cast<float>(rows))));
    for (int day = 1; day <= calendar.length(); ++day) {
        const int row = (day - 1) / kColumns;
        const int column = (day - 1) % kColumns;
        // Days without pay are left out, but keep their place in the grid.
        if (calendar.paysOn(day)) {
            // The half steps lead to the middle of a cell: day 31 is row 6, column 0, at (52.5,
            // 494) before scaling.
            const Point place{kDayPitch.width * (column + 0.5), kDayPitch.height * (row + 0.5)};
            fillDay(addDay(grid, day, place), calendar, day);
        }
    }
}

void addResult(const Canvas& window, const Calendar& calendar) {
    // Turns the steward the other way; the factor -1 leaves the size alone.
    window.image("images/tutorial/t_char_1_2.png", kSteward, {.scale = kStewardScale})->xScale *=
        -1;
    window.image("images/icon/box_event.png", kResultBox);
    // The result line needs an entry for today, while the hint below is shown regardless.
    if (calendar.has(calendar.today)) {
        window.text(window.game().texts(words::kDaily30Result, calendar.today), kResult,
                    {.size = 23, .bold = true, .fill = palette::kGold, .maxWidth = kResultWidth});
    }
    window.text(words::kAttendanceHint, kHint,
                {.size = 19, .fill = palette::kCream, .width = kResultWidth, .fixedAlign = true});
}

}  // namespace

void openMonthBoard(const Canvas& layer, const Calendar& calendar) {
    const auto board = openBoard(layer, {});
    // Shifts all that the board draws by 26, the picture included, so the constants above can
    // count from its middle.
    const Canvas window = board->window().group({0, kBelowMiddle});
    window.image("images/layer/popup_boss_record.png");
    addBoardTitle(window, layer.game().texts(words::kDaily30Title, calendar.month), kTitle);
    addResult(window, calendar);
    addGrid(window, calendar);
    // Closes the modal itself, not just the group drawn in it.
    window.imageButton("images/icon/bg_Btn_2.png", kCloseButton, board->closer(),
                       {.name = "close_attendance"});
}

}  // namespace brimhold::home
