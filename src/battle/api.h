// The requests that end a battle. Start requests are in common/flows.
#pragma once

#include "battle/result/treasure_pick.h"
#include "common/flows/battle_gains.h"
#include "data/player/progress.h"
#include "data/player/raid_boss.h"
#include "shell/net/request.h"
#include "shell/routes/shared.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::battle {

// The second figure of each pair is what a buff has added.
struct RuinsReply {
    struct Prize {
        RewardType type = RewardType::None;
        std::int64_t count = 0;
        int idx = 0;  // Which item.
        BRIMHOLD_FIELDS(type, count, idx)
    };

    double exp1 = 0;
    double exp2 = 0;
    double gold1 = 0;
    double gold2 = 0;
    std::vector<Prize> reward;
    BattleGains gains;

    bool gainsAny() const { return gains.any(); }
    void fields(Fields& f);
};

struct WorldBossReply {
    bool open = false;  // False when the boss has left during the battle.
    int prev_rank = 0;  // The player's final rank then; 0 for none.
    std::optional<int> mailCount;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(open, prev_rank, mailCount, personal)
};

struct WinReply {
    struct Setting {
        bool clear = false;  // The win has ended the chapter.
        std::optional<std::vector<OpenChapter>> open_chapter;
        std::optional<std::vector<ChapterProgress>> myDungeon;
        std::optional<int> next_use_ap;
        BRIMHOLD_FIELDS(clear, open_chapter, myDungeon, next_use_ap)
    };

    BattleGains gains;
    std::vector<Treasure> treasure_box;  // The first is the one that the player has won.
    std::optional<Setting> setting;
    std::optional<RaidBoss> raidBoss;

    bool gainsAny() const { return gains.any(); }
    void fields(Fields& f);
};

struct ArenaEndReply {
    std::optional<int> rank;
    std::int64_t gold = 0;
    std::int64_t f_point = 0;  // Honor.
    std::int64_t point = 0;    // The change of the season's score.
    std::optional<std::int64_t> totalScore;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(rank, gold, f_point, point, totalScore, personal)
};

namespace api {

void battleEnd(Game& game, Scope& scope, bool win, Handler<ArenaEndReply> handler);
void raidEnd(Game& game, Scope& scope, std::int64_t dmg, Id idx, Handler<PersonalReply> handler);
void nineMonsterReward(Game& game, Scope& scope, int n_idx, const route::NineSlots& party,
                       Handler<RuinsReply> handler);
void nineMonsterFail(Game& game, Scope& scope, int n_idx);
void worldBossEnd(Game& game, Scope& scope, std::int64_t score, int w_idx,
                  Handler<WorldBossReply> handler);

void getData(Game& game, Scope& scope, Handler<WinReply> handler);
void getDataFail(Game& game, Scope& scope);
void revival(Game& game, Scope& scope, Handler<PersonalReply> handler);
void topEnd(Game& game, Scope& scope, Handler<WinReply> handler);
// `then` runs however the server answers.
void topEndFail(Game& game, Scope& scope, const std::function<void()>& then);

}  // namespace api
}  // namespace brimhold::battle
