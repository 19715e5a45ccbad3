/*
 * Turns a world boss reply into a ranking on the parent canvas and a popup of rewards by rank.
 * Both functions read the reply and pass rows on to the shared ranking widgets.
 */
#include "lobbies/world_boss/race_standings.h"

#include <fmt/core.h>

#include "common/widgets/ranking.h"
#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "texts/raid_list.h"
#include "texts/world_boss.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kBox{766, 326};
constexpr Box kLeaders{598, 180, 934, 455};
constexpr float kOwnRowY = 487;

// A rank_end of 0 means that the range has no end, so it is tested first and gives the bare first
// rank. Otherwise 1 to 1 puts "1" into kRanks, and 4 to 10 puts "4 ~ 10".
std::string ranksOf(const Texts& texts, const WorldBossReply::Prize& prize) {
    const std::string first = std::to_string(prize.rank_start);
    if (prize.rank_end == 0) {
        return first;
    }
    if (prize.rank_end == prize.rank_start) {
        return texts(text::world_boss::kRanks, first);
    }
    return texts(text::world_boss::kRanks, fmt::format("{} ~ {}", first, prize.rank_end));
}

}  // namespace

void addRaceRanking(const Canvas& parent, const WorldBossReply& race) {
    Game& game = parent.game();
    parent.image("images/layer/box_worldboss_ranking.png", kBox);
    // Without a list the box stays bare. An empty list is another case: it gets the words for
    // nobody yet, and the player's own row.
    if (!race.rank) {
        return;
    }
    const auto list = parent->add<TapList>(
        game, TapListOptions{.area = kLeaders, .pitch = {0, kRankingPitch}, .name = "leaders"});
    for (const WorldBossReply::Leader& leader : *race.rank) {
        // Read before addCell() adds the next cell, so the first leader gets 1. Places follow the
        // order of the reply, and equal damage still gives different places.
        const int place = list->cellCount() + 1;
        drawRankingRow(list->addCell(), kLeaders.width(),
                       {.medal = place,
                        .rank = game.texts(text::world_boss::kRank, place),
                        .name = leader.p_username,
                        .score = numberFormat(leader.damage)});
    }
    if (race.rank->empty()) {
        parent.text(text::raid_list::kNobodyYet, kLeaders.center(),
                    {.size = 24, .fill = palette::kMuted, .width = 300, .fixedAlign = true});
    }

    const std::optional<int> rank = race.my_rank.rank;
    // Drawn on the parent and not in the list, so it stays put while the leaders scroll. A rank of
    // 0 is shown as "-".
    drawRankingRow(parent.group({kBox.x, kOwnRowY}, "own_rank"), kLeaders.width(),
                   {.rank = rank == 0 ? "-" : game.texts(text::world_boss::kRank, rank.value_or(0)),
                    .name = game.data.player->p_username,
                    .score = numberFormat(race.my_rank.damage),
                    .isPlayer = true});
}

void openRaceRewards(Game& game, const std::vector<WorldBossReply::Prize>& prizes) {
    RankRewards rewards{.title = text::world_boss::kRankRewards,
                        .note = text::world_boss::kRewardNote,
                        .ok = text::world_boss::kOk};
    for (const WorldBossReply::Prize& prize : prizes) {
        // isOpenEnded uses the same test as ranksOf(), and the two have to change together.
        rewards.rows.push_back({.ranks = ranksOf(game.texts, prize),
                                .spirit = prize.reward_point,
                                .gold = prize.reward_gold,
                                .isOpenEnded = prize.rank_end == 0});
    }
    openRankRewards(game, rewards);
}

}  // namespace brimhold::lobbies
