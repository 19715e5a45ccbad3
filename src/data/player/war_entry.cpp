/*
 * Names the fields of the conquest war's entry data, in which `WarEntry` holds the player's
 * record, the castles, and the heroes and rest times by id.
 */
#include "data/player/war_entry.h"

#include "core/fields.h"

namespace brimhold {

void ConquerRecord::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, castle_cnt, c_point, s_cnt, dt_s, ucg_idx, r_s_cnt)
}

void CastleRow::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, ucc_idx, ucc_x, ucc_y, ucc_name, user_index, main_yn, wall_lv, quarry_lv,
                        wall_upg_ct, quarry_upg_ct, md_idx, up_idx, p_grp)
}

void DeployRow::fields(Fields& f) {
    for (std::size_t slot = 0; slot < unit.size(); ++slot) {
        // Slots count from 0 and their keys from 1, so `unit[0]` goes under "1" and `unit[3]`
        // under "4".
        f(std::to_string(slot + 1), unit.at(slot));
    }
}

void WarEntry::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, join_state, remain_time, reset_time, open_beta, conquer, castle, deploy,
                        cooltime)
}

}  // namespace brimhold
