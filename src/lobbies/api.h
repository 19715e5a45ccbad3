// The requests of the raid list, the hero tower and the world boss lobby.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "common/flows/raid_list.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::lobbies {

struct TowerReply {
    int stage = 0;
    std::optional<int> use_ap;
    int reset = 0;  // Seconds until a reset is free.
    int clear = 0;  // The highest floor ever won.
    int fanal_stage = 0;
    int init_ruby = 0;
    BRIMHOLD_FIELDS(stage, use_ap, reset, clear, fanal_stage, init_ruby)
};

struct TowerResetReply {
    PersonalChanges personal;
    std::optional<int> use_ap;
    int reset = 0;

    BRIMHOLD_FIELDS(personal, use_ap, reset)
};

struct WorldBossReply {
    struct Boss {
        std::string img;
        std::string boss_name;
        int lv = 0;
        int remain_start = 0;  // Seconds; 0 or less once the race is on.
        int remain_close = 0;
        int cool_ruby = 0;

        void fields(Fields& f) {
            f.required("img", img);
            BRIMHOLD_EACH_FIELD(f, boss_name, lv, remain_start, remain_close, cool_ruby)
        }
    };
    struct Leader {
        std::string p_username;
        double damage = 0;

        BRIMHOLD_FIELDS(p_username, damage)
    };
    struct Standing {
        std::optional<int> rank;  // 0 without one.
        double damage = 0;
        int cool_time = 0;  // Seconds until the next entry.

        BRIMHOLD_FIELDS(rank, damage, cool_time)
    };
    struct Prize {
        int rank_start = 0;
        int rank_end = 0;  // 0 for all further ranks.
        std::int64_t reward_point = 0;
        std::int64_t reward_gold = 0;

        BRIMHOLD_FIELDS(rank_start, rank_end, reward_point, reward_gold)
    };

    std::optional<Boss> boss;
    std::optional<std::vector<Leader>> rank;
    Standing my_rank;
    std::vector<Prize> reward;

    BRIMHOLD_FIELDS(boss, rank, my_rank, reward)
};

// Unless it is `open`, the race is over and `prev_rank` is the player's last rank, or 0.
struct RaceReply {
    bool open = false;
    PersonalChanges personal;
    int prev_rank = 0;
    std::optional<int> mailCount;

    BRIMHOLD_FIELDS(open, personal, prev_rank, mailCount)
};

namespace api {

void myTop(Game& game, Scope& scope, Handler<TowerReply> handler);
void topReset(Game& game, Scope& scope, int floor, Handler<TowerResetReply> handler);

void world(Game& game, Scope& scope, int w_idx, Handler<WorldBossReply> handler);
void setWorldBossEnd(Game& game, Scope& scope, int w_idx, Handler<RaceReply> handler);
void setWorldCoolInit(Game& game, Scope& scope, int w_idx, Handler<RaceReply> handler);

}  // namespace api
}  // namespace brimhold::lobbies
