/*
 * Draws a table of a hero's stats, with those after the next evolution step beside the present
 * ones. Both sets are worked out first; the loop then goes through kRows and lets addValue() print
 * the same stat from each. Where the specs hold no further step, a single column is left.
 */
#include "heroes/hero/evolution/stat_chart.h"

#include "common/heroes/hero_stats.h"
#include "core/numbers.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "texts/hero_evolution.h"

namespace brimhold::heroes {
namespace {

namespace words = text::hero_evolution;

constexpr Point kTitle{0, -150};
// Row n stands at -114 + 33 * n, so the ninth is at 150.
constexpr float kFirstRowY = -114;
constexpr float kRowPitch = 33;
constexpr Size kStripeSize{350, 31};
constexpr float kLabelX = -168;
constexpr float kLabelWidth = 96;
constexpr float kPresentEndX = 34;
constexpr float kArrowX = 50;
constexpr float kNextEndX = 168;
constexpr float kValueWidth = 102;

// The pointer to member lets one loop print different fields of whichever stats it is given.
struct ChartRow {
    TextId label;
    double HeroStats::*stat = nullptr;  // Null for the damage, which is a range.
};

// Shown in this order. A row added without a pointer would print the damage range under its label.
constexpr ChartRow kRows[] = {
    {words::kAttackPower},
    {words::kDefensePower, &HeroStats::def},
    {words::kHp, &HeroStats::hp},
    {words::kMp, &HeroStats::mp},
    {words::kSpeed, &HeroStats::acp},
    {words::kCritical, &HeroStats::cri},
    {words::kCriticalDamage, &HeroStats::fatal},
    {words::kAccuracy, &HeroStats::hit},
    {words::kDodge, &HeroStats::dodge},
};

// `endX` is the right edge of the text, so that numbers of different lengths line up.
void addValue(const Canvas& line, const ChartRow& row, const HeroStats& stats, float endX,
              Color color) {
    line.text(
        row.stat != nullptr ? numberText(stats.*row.stat) : damageRangeText(stats), {endX, 0},
        {.size = 20, .bold = true, .align = Align::Right, .fill = color, .maxWidth = kValueWidth});
}

}  // namespace

void addStatChart(const Canvas& parent, const Hero& hero, Point at) {
    const PlayerData& data = parent.game().data;
    const HeroStats present = heroStats(data, hero);
    std::optional<HeroStats> next;
    // A hero at step 2 asks for the row of step 3. Null leaves `next` empty, which the loop below
    // reads as no further step.
    if (const EvolveStatSpec* bonus = data.specs.getEvolveStat(hero.s_job, hero.u_buildup_lv + 1)) {
        // Hero and items are taken as they stand and only the bonus is that of the next step, so
        // the second column shows what the step itself would change.
        next = heroStats(hero, itemStatSetting(data, hero.unit_idx), *bonus, StatRule::Detail);
    }

    const Canvas chart = parent.group(at, "stat_chart");
    chart.text(words::kStats, kTitle, {.size = 24, .bold = true, .fill = palette::kGoldGradient});
    for (int index = 0; index < std::ssize(kRows); ++index) {
        const ChartRow& row = kRows[index];
        const Canvas line = chart.group({0, kFirstRowY + index * kRowPitch});
        // Every other row, from the first, gets a faint stripe, added before the texts so that it
        // lies behind them.
        if (index % 2 == 0) {
            line.rect({}, kStripeSize, kWhite, {.alpha = 0.05F, .cornerRadius = 4});
        }
        line.text(
            row.label, {kLabelX, 0},
            {.size = 19, .align = Align::Left, .fill = palette::kMuted, .maxWidth = kLabelWidth});
        if (next) {
            addValue(line, row, present, kPresentEndX, palette::kCream);
            line.image("images/icon/icon_evolve_arrow.png", {kArrowX, 0});
        }
        // The right column is filled in either case. Without a next step it takes the present
        // values, and the left column and the arrow are left out.
        addValue(line, row, next.value_or(present), kNextEndX, palette::kGreen);
    }
}

}  // namespace brimhold::heroes
