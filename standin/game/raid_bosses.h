// The raid bosses that a player's stage battles have woken.
#pragma once

#include <vector>

#include "standin/context.h"

namespace brimhold::standin {

struct WokenBoss {
    int r_uid = 0;
    std::string s_img;  // its row of Monster.tsv
    int b_chapter = 1;
    int b_lev = 1;
    int b_hp = 0;
    int r_hp = 0;  // what is left of it
    ServerSeconds r_finish_time = 0;

    BRIMHOLD_FIELDS(r_uid, s_img, b_chapter, b_lev, b_hp, r_hp, r_finish_time)
};

struct WokenBosses {
    static constexpr const char* kName = "wokenBosses";

    std::vector<WokenBoss> bosses;

    BRIMHOLD_FIELDS(bosses)
};

// The boss that haunts a chapter, unhurt and with its full time. It is not entered anywhere.
WokenBoss raidBossOf(Context& c, int chapter);

// Now and then a won stage wakes a boss, unless the player's last one is still abroad. Returns the
// reply's `raidBoss`, or null.
Json maybeWakeRaidBoss(Context& c, int chapter);

Json wire(const Context& c, const WokenBoss& boss);

}  // namespace brimhold::standin
