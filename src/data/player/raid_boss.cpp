/*
 * Names the fields of a raid boss and its fighters, and works out the share of health left and one
 * player's place and damage by searching the `member` list.
 */
#include "data/player/raid_boss.h"

#include <algorithm>

#include "core/fields.h"

namespace brimhold {

void RaidMember::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, p_idx, username, dmg, num)
}

void RaidBoss::fields(Fields& f) {
    f.required("r_uid", r_uid);
    f.required("s_img", s_img);
    BRIMHOLD_EACH_FIELD(f, p_username, b_bossname, b_lev, b_hp, r_hp, r_finish_time, b_chapter,
                        bombatk, member)
}

float RaidBoss::hpShare() const {
    // The check keeps a boss without full health from causing a division by zero. The clamp holds
    // odd values in range: 120 left of 100 gives 1, and -5 gives 0.
    return b_hp > 0 ? static_cast<float>(std::clamp(r_hp / b_hp, 0.0, 1.0)) : 0;
}

std::string RaidBoss::placeOf(Id p_idx) const {
    const auto found = std::ranges::find(member, p_idx, &RaidMember::p_idx);
    // The place is the position in `member`, which is not sorted here, so the list's own order
    // decides it: index 1 of five gives "2 / 5".
    return found == member.end()
               ? "-"
               : fmt::format("{} / {}", found - member.begin() + 1, member.size());
}

double RaidBoss::damageOf(Id p_idx) const {
    const auto found = std::ranges::find(member, p_idx, &RaidMember::p_idx);
    return found == member.end() ? 0 : found->dmg;
}

}  // namespace brimhold
