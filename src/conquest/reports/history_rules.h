// The entries of the war history, their wording, and how they fall into pages.
#pragma once

#include <string>

#include "core/fields.h"

namespace brimhold {
class Texts;
}

namespace brimhold::conquest {

enum class HistoryType {
    All = 0,  // Only as a filter.
    Defended,
    WallLost,
    Captured,
    CastleLost,
    StonesReceived,
};

struct HistoryEntry {
    Id uch_idx = 0;
    HistoryType uch_type = HistoryType::All;
    std::string uch_username;  // Empty for the capture of a castle that had no owner.
    std::string uch_castle;
    int uch_castle_x = 0;
    int uch_castle_y = 0;
    int uch_lv = 0;  // What the wall fell to.
    std::int64_t uch_s_cnt = 0;
    std::string dt_reg;  // When it happened, in the server's words.

    BRIMHOLD_FIELDS(uch_idx, uch_type, uch_username, uch_castle, uch_castle_x, uch_castle_y, uch_lv,
                    uch_s_cnt, dt_reg)
};

struct HistoryQuery {
    int page = 1;
    HistoryType type = HistoryType::All;
};

// Even an empty history has one.
int historyPages(int total);

// Empty for an unknown type.
std::string historyLine(const Texts& texts, const HistoryEntry& entry);

}  // namespace brimhold::conquest
