// The raid bosses that several players fight: asking for their list, and the orders it is shown in.
#pragma once

#include <string>
#include <vector>

#include "core/fields.h"
#include "data/codes.h"
#include "data/player/price.h"
#include "shell/net/request.h"

namespace brimhold {

class Scope;
struct Game;

// Of either kind of attack.
inline constexpr Price kRaidPrice{Currency::Bp, 1};

struct RaidMember {
    Id p_idx = 0;
    std::string username;
    double dmg = 0;
    int num = 0;  // Attacks made.

    BRIMHOLD_FIELDS(p_idx, username, dmg, num)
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

    BRIMHOLD_FIELDS(r_uid, s_img, p_username, b_bossname, b_lev, b_hp, r_hp, r_finish_time,
                    b_chapter, bombatk, member)
};

enum class RaidOrder {
    AsSent = 1,
    MostTime,
    LeastTime,
    HighestLevel,
    LowestLevel,
    MostHp,
    LeastHp,
};
inline constexpr int kRaidOrders = 7;

// The player's own finds come first, as they were sent, whatever the order.
std::vector<RaidBoss> ordered(std::vector<RaidBoss> raids, RaidOrder order,
                              const std::string& playerName);

struct RaidListReply {
    std::vector<RaidBoss> list;
    BRIMHOLD_FIELDS(list)
};

void requestRaidList(Game& game, Scope& scope, Handler<RaidListReply> handler);

}  // namespace brimhold
