// The player's war history, and what the computer players do to fill it.
#pragma once

#include "standin/game/war/castle.h"

namespace brimhold::standin {

enum class WarEvent { Defended = 1, WallLost, Captured, CastleLost, StonesReceived };

struct WarHistory {
    static constexpr auto kName = "warHistory";

    struct Entry {
        int uch_idx = 0;
        WarEvent uch_type = WarEvent::Defended;
        std::string uch_username;  // empty when the castle had no owner
        int ucc_idx = 0;
        std::string uch_castle;  // as it was called then
        int uch_lv = 0;
        int uch_s_cnt = 0;
        ServerSeconds at = 0;

        BRIMHOLD_FIELDS(uch_idx, uch_type, uch_username, ucc_idx, uch_castle, uch_lv, uch_s_cnt, at)
    };

    std::vector<Entry> entries;  // the newest first
    int lastIndex = 0;
    ServerSeconds lastRivalMove = 0;

    BRIMHOLD_FIELDS(entries, lastIndex, lastRivalMove)
};

// Notes what has happened to a castle between the player and another, or nobody.
void addHistory(Context& c, WarEvent event, const Castle& castle, int other, ServerSeconds at);

// Every two hours of the war, rivals attack the player's castles, or a fellow member of the guild
// sends stones. This carries out what has become due.
void playRivals(Context& c);

}  // namespace brimhold::standin
