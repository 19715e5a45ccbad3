/*
 * Claims the daily reward and shows the calendar that comes back, either as a scrolling row of
 * days or as a month grid. One flag picks both the request and the board, so the two always match.
 * Each board opens a modal, draws its title and fills one cell a day; setState() then marks the
 * cell as past, current or still to come, with pictures that differ by board through DayCover.
 */
#include "home/rewards/attendance.h"

#include <fmt/format.h>

#include "common/widgets/reward_icon.h"
#include "common/widgets/twinkles.h"
#include "core/text.h"
#include "data/player_data.h"
#include "home/api.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/toolkit/sheets.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

constexpr std::string_view kCheckMark = "images/menu/text_attend_check.png";

// Both boards share this name and the way the back key works. The caller draws on window() and
// gives closer() to its own button.
Handle<Modal> openBoard(const Canvas& layer, std::string frame) {
    return layer->add<Modal>(layer.game(), ModalOptions{.frame = std::move(frame),
                                                        .dim = 0.5F,
                                                        .back = ModalOptions::Back::ClosesFirst,
                                                        .name = "attendance"});
}

void addTitle(const Canvas& window, const Words& title, Point at) {
    window.text(title, at,
                {.size = 32, .bold = true, .fill = palette::kGoldGradient, .outline = 2});
}

Canvas addDay(const Canvas& parent, int day, Point at) {
    return parent.group(at, fmt::format("day_{}", day));
}

// The pictures that lie over a day to tell its state.
struct DayCover {
    std::string_view shade;
    float shadeAlpha;
    // True shades the days to come as well as the past ones.
    bool shadesFuture;
    std::string_view focus;
};

// Call it last for a cell, since its pictures have to lie over the gift. A past day gets the shade
// and the check mark, a coming day the shade at most.
void setState(const Canvas& cell, DayState state, const DayCover& cover) {
    // Today returns early, so it is never shaded or checked, even though its reward has just been
    // claimed.
    if (state == DayState::Current) {
        cell.image(cover.focus, {}, {.name = "today"});
        addRisingTwinkles(cell, {});
        return;
    }
    if (state == DayState::Past || cover.shadesFuture) {
        cell.image(cover.shade, {}, {.alpha = cover.shadeAlpha});
    }
    if (state == DayState::Past) {
        cell.image(kCheckMark, {}, {.name = "claimed"});
    }
}

namespace week {

// From the middle of the board.
constexpr Point kTitle{0, -168};
constexpr Point kSubtitle{0, -116};
// Reaches from 98 above the middle of the board to 110 below it.
constexpr Box kRow = Box::around({0, 6}, {kWeekViewWidth, 208});
constexpr Point kHint{430, 128};
constexpr Point kOkButton{0, 160};
// From the middle of a day.
constexpr Point kDayLabel{0, -62};
constexpr Point kIcon{0, -12};
constexpr Point kKind{0, 38};
constexpr Point kAmount{0, 60};
constexpr float kLabelWidth = 100;

// Days to come are shaded too, so today is the one cell in the row that stays bright.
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
    // Comes after the texts so that the shade dims them too.
    setState(cell, calendar.stateOf(day), kCover);
}

// Lays the days side by side in a scroll view as long as all cells together. Positions count from
// the left end of the content and not from the middle of the board.
void addRow(const Canvas& window, const Calendar& calendar) {
    const auto view =
        window.scrollView({.area = kRow,
                           .axis = Axis::Horizontal,
                           .contentLength = static_cast<float>(kWeekCellPitch * calendar.length()),
                           .scrollBar = scrollBarOption(window.game())});
    const Canvas row = window.on(view->content());
    const float y = kRow.height() / 2;
    for (int day = 1; day <= calendar.length(); ++day) {
        // Half a pitch is taken off to reach the middle of a cell: day 3 stands at 2.5 pitches,
        // and its arrow at 3, on the border to day 4.
        fillDay(addDay(row, day, {kWeekCellPitch * (day - 0.5), y}), calendar, day);
        // The last day has nothing to point to.
        if (day < calendar.length()) {
            row.image("images/menu/arrow_attend_event.png", {kWeekCellPitch * day, y});
        }
    }
    // Moves the view to the offset that the calendar rules give, once the row is filled.
    view->scrollTo(static_cast<float>(weekScrollOffset(calendar)));
}

void show(const Canvas& layer, const Calendar& calendar) {
    const auto board = openBoard(layer, "images/menu/popup_attend_event.png");
    const Canvas window = board->window();
    addTitle(window, words::kDailyMent3, kTitle);
    window.text(words::kDailyMent1, kSubtitle, {.size = 22, .fill = palette::kCream});
    window.text(words::kDailyMent2, kHint,
                {.size = 19, .align = Align::Right, .fill = palette::kMuted});
    addRow(window, calendar);
    window.labelledButton({.text = words::kOk}, kOkButton, board->closer(), {.name = "ok"});
}

}  // namespace week

namespace month {

// The board stands clear of the top bar.
constexpr float kBelowMiddle = 26;
// From the middle of the board.
constexpr Point kTitle{0, -250};
constexpr Point kCloseButton{394, -254};
constexpr Point kGridCorner{-388, -224};
// Measured before the grid is scaled.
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

// Days to come stay unshaded here, and past ones get the shade at full strength.
constexpr DayCover kCover{"images/icon/shade_attend_check_02.png", 1, false,
                          "images/icon/focus_attend_check_02.png"};

void fillDay(const Canvas& cell, const Calendar& calendar, int day) {
    const Reward& gift = calendar.gift(day);
    // With five columns these are the days 1, 6, 11, 16, 21, 26 and 31.
    const bool startsRow = day % kColumns == 1;
    cell.image("images/icon/box_attend_event_02.png");
    addRewardIcon(cell, gift, kIcon, RewardArt::Calendar, kIconScale);
    cell.image("images/icon/box_attend_event_03.png", kAmount);
    cell.text(numberFormat(std::to_string(gift.amount)), kAmount, {.size = 18, .bold = true});
    cell.image("images/icon/box_attend_event_04.png", kNumber);
    cell.text(day, kNumber,
              {.size = 18, .bold = true, .fill = startsRow ? palette::kYellow : palette::kOrange});
    setState(cell, calendar.stateOf(day), kCover);
}

// A 31st day needs a seventh row, for which the grid shrinks a little.
void addGrid(const Canvas& window, const Calendar& calendar) {
    const Canvas grid = window.group(kGridCorner);
    // Rounds up, so a row begun counts as whole: 28 and 30 days both give 6 rows, 31 days give 7.
    const int rows = (calendar.length() + kColumns - 1) / kColumns;
    // Six rows take 456 of the 484 and keep the scale at 1; seven would take 532 and are scaled to
    // about 0.91. The limit of 1 keeps a short month from being enlarged.
    grid->setScale(std::min(1.0F, kGridHeight / (kDayPitch.height * static_cast<float>(rows))));
    for (int day = 1; day <= calendar.length(); ++day) {
        const int row = (day - 1) / kColumns;
        const int column = (day - 1) % kColumns;
        // A day that pays nothing leaves a gap. The place comes from the day's number, so the days
        // after it do not move up.
        if (calendar.paysOn(day)) {
            // Day 7 falls in row 1, column 1, both counted from 0, so its middle is at (157.5,
            // 114).
            const Point place{kDayPitch.width * (column + 0.5), kDayPitch.height * (row + 0.5)};
            fillDay(addDay(grid, day, place), calendar, day);
        }
    }
}

void addResult(const Canvas& window, const Calendar& calendar) {
    // Mirrors the picture. Multiplying keeps the scale just set: 0.86 becomes -0.86 across and
    // stays 0.86 in height.
    window.image("images/tutorial/t_char_1_2.png", kSteward, {.scale = kStewardScale})->xScale *=
        -1;
    window.image("images/icon/box_event.png", kResultBox);
    // Without an entry for today there is no result to name, and the box keeps only the hint.
    if (calendar.has(calendar.today)) {
        window.text(window.game().texts(words::kDaily30Result, calendar.today), kResult,
                    {.size = 23, .bold = true, .fill = palette::kGold, .maxWidth = kResultWidth});
    }
    window.text(words::kDailyMent2, kHint,
                {.size = 19, .fill = palette::kCream, .maxWidth = kResultWidth});
}

void show(const Canvas& layer, const Calendar& calendar) {
    const auto board = openBoard(layer, {});
    // Everything goes into this lowered group, so the board's picture, texts and button move down
    // together.
    const Canvas window = board->window().group({0, kBelowMiddle});
    window.image("images/layer/popup_boss_record.png");
    addTitle(window, layer.game().texts(words::kDaily30Title, calendar.month), kTitle);
    addResult(window, calendar);
    addGrid(window, calendar);
    window.imageButton("images/icon/bg_Btn_2.png", kCloseButton, board->closer(),
                       {.name = "close_attendance"});
}

}  // namespace month

}  // namespace

// `layer` is copied into the callback and `onClaimed` moved there, because the reply comes after
// this function has returned.
void claimAttendance(const Canvas& layer, Scope& scope, Action onClaimed) {
    Game& game = layer.game();
    const bool monthly = game.data.progress.getUseAttendance30();
    // Either choice needs two functions of the same type, so the requests must share one signature
    // and the boards another.
    const auto claim = monthly ? api::attendance2 : api::attendance;
    const auto show = monthly ? month::show : week::show;
    claim(game, scope, [layer, show, onClaimed = std::move(onClaimed)](const Calendar& calendar) {
        // A reply without days opens no board, but `onClaimed` still runs.
        if (!calendar.days.empty()) {
            show(layer, calendar);
        }
        // Does not wait for the player to close the board.
        onClaimed();
    });
}

}  // namespace brimhold::home
