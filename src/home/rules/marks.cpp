/*
 * Answers, from the player's data and the time passed in, whether a mark should show. The three
 * questions are independent and change nothing, so they can be asked in any order.
 */
#include "home/rules/marks.h"

#include <algorithm>
#include <ctime>

#include "data/player/heroes.h"
#include "data/player/personal.h"
#include "data/player/progress.h"
#include "data/specs/unit_specs.h"

namespace brimhold::home {
namespace {

bool isOnOffer(const UnitSpec& kind, std::span<const ChapterProgress> chapters) {
    const auto clearsTerm = [&kind](const ChapterProgress& chapter) {
        return chapter.m_dungeon == kind.s_term && chapter.m_is_clear >= kStagesInChapter;
    };
    // A closed kind is never on offer. An AfterChapter kind also needs a chapter whose number
    // equals its `s_term`, with all stages cleared.
    return kind.open_yn &&
           (kind.s_open == HireRule::Always ||
            (kind.s_open == HireRule::AfterChapter && std::ranges::any_of(chapters, clearsTerm)));
}

ServerSeconds startOfLocalDay(ServerSeconds moment) {
    const std::time_t time = moment;
    std::tm date{};
    localtime_r(&time, &date);
    // Only the date is carried over, so hour, minute and second are zero. The -1 lets mktime find
    // out whether summer time applies at that midnight.
    std::tm midnight{
        .tm_mday = date.tm_mday, .tm_mon = date.tm_mon, .tm_year = date.tm_year, .tm_isdst = -1};
    return std::mktime(&midnight);
}

}  // namespace

bool canHireSomeone(const Personal& personal, std::span<const UnitSpec> kinds,
                    std::span<const Hero> heroes, std::span<const ChapterProgress> chapters) {
    return std::ranges::any_of(kinds, [&](const UnitSpec& kind) {
        const bool owned = std::ranges::find(heroes, kind.s_idx, &Hero::u_idx) != heroes.end();
        // Both prices must be covered, the one in gold and the one in honor. Having exactly enough
        // will do.
        return !owned && isOnOffer(kind, chapters) && kind.s_gold <= personal.p_gold &&
               kind.s_honor <= personal.p_f_point;
    });
}

bool monthlyRewardWaits(const Personal& personal, ServerSeconds now) {
    return personal.p_month_buff >= now && personal.is_month_reward == 1;
}

bool hasFreeDraw(const Personal& personal, ServerSeconds now) {
    // A stored time of 10:00 today is later than today's midnight, so the answer stays no until
    // the local date changes.
    return startOfLocalDay(now) >= personal.p_free_gacha_time;
}

}  // namespace brimhold::home
