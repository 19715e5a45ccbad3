// The raid bosses that a player can fight: those that their own stage battles have woken, and those
// that computer players have found.
#pragma once

#include <vector>

#include "standin/context.h"

namespace brimhold::standin {

struct Raider {
    int p_idx = 0;
    int dmg = 0;
    int num = 0;  // attacks made

    BRIMHOLD_FIELDS(p_idx, dmg, num)
};

struct WokenBoss {
    int r_uid = 0;
    std::string s_img;  // its row of Monster.tsv
    int b_chapter = 1;
    int b_lev = 1;
    int b_hp = 0;
    int r_hp = 0;  // what is left of it
    ServerSeconds r_finish_time = 0;
    int finder = 0;              // a p_idx
    std::vector<Raider> member;  // the greatest damage first

    bool isAbroad(ServerSeconds now) const { return r_hp > 0 && r_finish_time > now; }
    // Counts one attack. The boss loses no more than it has left.
    void takeAttack(int p_idx, int damage);

    BRIMHOLD_FIELDS(r_uid, s_img, b_chapter, b_lev, b_hp, r_hp, r_finish_time, finder, member)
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

// Refuses when that boss is beaten or has fled.
WokenBoss& bossAbroad(Context& c, int r_uid);
// Carries out the attacks of those who have come to help against a boss that the player woke.
void letHelpersFight(Context& c, WokenBoss& boss);
int bombGold(const WokenBoss& boss);

Json wire(const Context& c, const WokenBoss& boss);

}  // namespace brimhold::standin
