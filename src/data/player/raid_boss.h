// A raid boss, which several players fight until its time is up.
#pragma once

#include <string>
#include <vector>

#include "data/codes.h"

namespace brimhold {

class Fields;

struct RaidMember {
    Id p_idx = 0;
    std::string username;
    double dmg = 0;
    int num = 0;  // Attacks made.

    void fields(Fields& f);
};

struct RaidBoss {
    Id r_uid = 0;
    std::string s_img;
    std::string p_username;  // Who found it.
    std::string b_bossname;
    int b_lev = 0;
    double b_hp = 0;
    double r_hp = 0;  // What is left of it.
    ServerSeconds r_finish_time = 0;
    int b_chapter = 0;
    std::int64_t bombatk = 0;  // The gold that a bomb attack costs.
    std::vector<RaidMember> member;

    std::string smallImage() const { return s_img + "_S.png"; }
    std::string titleImage() const { return s_img + "_T.png"; }
    std::string cutImage() const { return s_img + "_C.png"; }

    // From 0 to 1.
    float hpShare() const;
    // "2 / 5", or "-" for a player who has not fought it.
    std::string placeOf(Id p_idx) const;
    double damageOf(Id p_idx) const;

    void fields(Fields& f);
};

}  // namespace brimhold
