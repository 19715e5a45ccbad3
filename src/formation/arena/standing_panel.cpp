/*
 * Draws the arena's standing bar in stages. The constructor lays down the picture and the team
 * button, then showSeason() or showSeasonOver() fills in the values, and showTimeLeft() keeps the
 * countdown current. The last two write to the same places for days and clock, so the countdown
 * belongs with a running season. The countdown alone is ever redrawn, which is why it has a group
 * of its own in countdown_.
 */
#include "formation/arena/standing_panel.h"

#include "core/seconds.h"
#include "shell/toolkit/sheets.h"
#include "texts/arena.h"

namespace brimhold::formation {
namespace {

namespace words = text::arena;

constexpr Point kPanel{480, 581};

// From the middle of the panel. Its picture holds the boxes and their names.
constexpr Point kRank{-382, 16};
constexpr Point kScore{-226, 16};
constexpr Point kDays{-86, 16};
constexpr Point kClock{30, 16};
constexpr Point kTeamButton{208, 0};
constexpr Point kSeparator{300, 0};
constexpr Point kBattleButton{386, 0};
constexpr float kValueWidth = 120;

// From the colon of the clock.
constexpr float kHoursX = -40;
// Two digits 20 apart put the hours at -40 and -20 and the minutes at 20 and 40, evenly on both
// sides of the colon.
constexpr float kMinutesX = 20;

constexpr float kDigitPitch = 20;
constexpr float kFigureScale = 0.8F;
constexpr float kCountdownScale = 0.9F;

// The gap is divided by the scale because scaling shrinks it too: 20 / 0.8 = 25, and 25 * 0.8 is
// the wanted pitch of 20 again.
void addFigure(const Canvas& panel, std::int64_t number, Point at, std::string name) {
    // A centred number still stands half a digit to the right of its point.
    getBitmapNumber(panel.group(at, std::move(name)), number, {-kDigitPitch / 2, 0},
                    {.base = Digits::White, .gap = kDigitPitch / kFigureScale})
        ->setScale(kFigureScale);
}

// Draws a leading zero, so 7 becomes 0 and 7. The number must lie between 0 and 99, as each digit
// is added to the first frame of its set; hours and minutes stay well below that.
void addTwoDigits(const Canvas& clock, int number, float x) {
    const SheetRef sheet = imageNumberSheet(clock.game());
    for (const int digit : {number / 10, number % 10}) {
        clock.sheetImage(sheet, static_cast<int>(Digits::Experience) + digit, {x, 0},
                         {.scale = kCountdownScale});
        x += kDigitPitch;
    }
}

}  // namespace

StandingPanel::StandingPanel(Game& game, Action onEditTeam) : Widget(game, kPanel) {
    name = "standing";
    canvas().image("images/layer/arena_l_win_now_ranking_reward.png");
    canvas().labelledButton({.text = words::kEditTeam}, kTeamButton, std::move(onEditTeam),
                            {.name = "edit_team"});
}

void StandingPanel::showSeason(const ArenaStandings::Own& own, Action onBattle) {
    addFigure(canvas(), own.rank, kRank, "rank");
    addFigure(canvas(), own.score, kScore, "score");
    canvas().rect(kSeparator, {2, 76}, palette::kEdge, {.alpha = 0.5F});
    canvas().labelledButton(
        {.face = "button_127x87_orange",
         .text = words::kBattle,
         .size = 28,
         .align = ButtonLabel::Place::Up,
         .price =
             ButtonPrice{.icon = ButtonPrice::Icon::Bp, .text = kArenaPrice.amount, .size = 22}},
        kBattleButton, std::move(onBattle), {.name = "battle"});
}

void StandingPanel::showSeasonOver() {
    const TextOptions style{
        .size = 22, .bold = true, .fill = palette::kMuted, .maxWidth = kValueWidth};
    canvas().text(words::kCounting, kRank, style);
    canvas().text(words::kCounting, kScore, style);
    canvas().text("--", kDays, style);
    canvas().text("--:--", kClock, style);
}

// May be called as often as wanted, since it redraws only when the whole minute changes. For 93784
// seconds it shows 1 day, 7384 / 3600 = 2 hours and 184 / 60 = 3 minutes, as 01 day digits are not
// padded but 02:03 is.
void StandingPanel::showTimeLeft(std::int64_t seconds) {
    const std::int64_t minutes = seconds / kMinute;
    // The exchange stores the new minute and hands back the old one. The initial -1 differs from 0
    // minutes, so a first call with no time left still draws.
    if (std::exchange(shownMinutes_, minutes) == minutes) {
        return;
    }
    countdown_.remove();
    countdown_ = canvas().group({}, "countdown");
    getBitmapNumber(
        countdown_, seconds / kDay, kDays,
        {.base = Digits::Experience, .align = Align::Right, .gap = kDigitPitch / kCountdownScale})
        ->setScale(kCountdownScale);
    const Canvas clock = countdown_.group(kClock);
    addTwoDigits(clock, seconds % kDay / kHour, kHoursX);
    clock.image("images/icon/arena_i_number_green.png", {}, {.scale = kCountdownScale});
    addTwoDigits(clock, seconds % kHour / kMinute, kMinutesX);
}

}  // namespace brimhold::formation
