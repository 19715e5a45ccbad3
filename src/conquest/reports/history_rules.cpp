/*
 * Works out the number of history pages and puts an entry into words. A line is pieced together
 * from the entry's own values and translated fragments, in an order fixed by the code, so each
 * fragment has to fit the values on either side of it.
 */
#include "conquest/reports/history_rules.h"

#include <fmt/core.h>

#include "shell/language/texts.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;

constexpr int kEntriesOnPage = 10;

}  // namespace

// Rounds up, with at least one page: totals of 0 and 10 both give 1, and 11 gives 2.
int historyPages(int total) {
    return std::max(total - 1, 0) / kEntriesOnPage + 1;
}

std::string historyLine(const Texts& texts, const HistoryEntry& entry) {
    const std::string& other = entry.uch_username;
    // The bracket is closed by the words that follow.
    const std::string castle =
        fmt::format("{}[{} , {}", entry.uch_castle, entry.uch_castle_x, entry.uch_castle_y);
    switch (entry.uch_type) {
        case HistoryType::Defended:
            return other + texts(words::kAttackedYour) + castle + texts(words::kWasRepelled);
        case HistoryType::WallLost:
            return other + texts(words::kAttackedYour) + castle + texts(words::kWallFellTo) +
                   std::to_string(entry.uch_lv) + texts(words::kAfterWallLevel);
        case HistoryType::Captured:
            // Without a former owner the sentence begins with the castle instead of a name.
            return other.empty()
                       ? castle + texts(words::kWasOccupied)
                       : other + texts(words::kOwnersCastle) + castle + texts(words::kWasCaptured);
        case HistoryType::CastleLost:
            return other + texts(words::kTookYour) + castle + texts(words::kAfterLostCastle);
        case HistoryType::StonesReceived:
            return other + texts(words::kSentYou) + std::to_string(entry.uch_s_cnt) +
                   texts(words::kAfterStonesSent);
        // Reached by All and by codes outside the enumeration.
        default:
            return {};
    }
}

}  // namespace brimhold::conquest
