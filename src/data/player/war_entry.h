// What the server says of the conquest war when the player enters or joins it. Its times are the
// seconds that were left when it was sent.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/numbers.h"

namespace brimhold {

class Fields;

// The player's holdings.
struct ConquerRecord {
    int castle_cnt = 0;
    int c_point = 0;
    int s_cnt = 0;    // Stones.
    int dt_s = 0;     // Until the quarries have stones again.
    Id ucg_idx = 0;   // The guild; 0 for none.
    int r_s_cnt = 0;  // Stones transported today.

    void fields(Fields& f);
};

struct CastleRow {
    Id ucc_idx = 0;
    int ucc_x = 0;  // From 1.
    int ucc_y = 0;
    std::string ucc_name;
    Id user_index = 0;
    int main_yn = 0;  // 1 for the owner's main castle.
    int wall_lv = 0;
    int quarry_lv = 0;
    int wall_upg_ct = 0;
    int quarry_upg_ct = 0;
    int md_idx = 0;  // The monster garrison; 0 for none.
    Id up_idx = 0;   // The pet; 0 for none.
    int p_grp = 0;   // The formation.

    void fields(Fields& f);
};

// The heroes in a castle's four slots, 0 for an empty one. They arrive under "1" to "4".
struct DeployRow {
    std::array<Id, 4> unit{};

    void fields(Fields& f);
};

struct WarEntry {
    int join_state = 0;
    std::int64_t remain_time = 0;  // Of the season.
    std::int64_t reset_time = 0;   // Until the player may start over.
    int open_beta = 0;
    ConquerRecord conquer;
    std::vector<CastleRow> castle;
    std::map<Id, DeployRow> deploy;  // By ucc_idx.
    std::map<Id, int> cooltime;      // The rest after a siege, by unit_idx.

    bool joined() const { return join_state == 1; }
    void fields(Fields& f);
};

}  // namespace brimhold
