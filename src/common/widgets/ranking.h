// The leaders of a contest, and the popup that tells what each rank earns.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "shell/toolkit/canvas.h"

namespace brimhold {

inline constexpr float kRankingPitch = 55;

struct RankingRow {
    // 1 to 3 show a medal; any other row shows `rank`.
    int medal = 0;
    Words rank;
    std::string name;
    std::string score;
    bool isPlayer = false;
};

// Draws around the origin of `row`, such as a cell of a TapList.
void drawRankingRow(const Canvas& row, float width, const RankingRow& content);

struct RankReward {
    std::string ranks;
    std::int64_t spirit = 0;
    std::int64_t gold = 0;
    bool isOpenEnded = false;  // It also holds for all lower ranks, and is written larger.
};

struct RankRewards {
    Words title;
    Words note;
    Words ok;
    // Five to a column. The first shows the winner's medal in place of its ranks.
    std::vector<RankReward> rows;
};

void openRankRewards(Game& game, const RankRewards& rewards);

}  // namespace brimhold
