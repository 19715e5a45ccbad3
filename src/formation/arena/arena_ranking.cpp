/*
 * Draws the arena's ranking box. Each call of show() keeps the reward brackets for the rewards
 * button and rebuilds the rows from the standings, or shows the counting note once the season is
 * over. Ranks are not read from the player entries but follow from the order in which rows are
 * added, so the list has to be cleared before it is filled and the entries must come best first.
 */
#include "formation/arena/arena_ranking.h"

#include <fmt/core.h>

#include "common/widgets/ranking.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/formation.h"
#include "texts/arena.h"

namespace brimhold::formation {
namespace {

namespace words = text::arena;

constexpr Point kFrame{214, 294};

// From the middle of the frame.
constexpr Size kFrameSize{404, 452};
constexpr Point kRewardButton{132, -188};
constexpr Box kList = Box::around({0, 32}, {370, 350});
// At this pitch the list, 350 high, shows about five and a half rows, and the rest is reached by
// scrolling.
constexpr float kRowPitch = 63;
constexpr Size kTapTolerance{10, 10};
constexpr Millis kHeroesSlide = 300;

// A bracket from 1 to 1 is worded with the single rank 1, and one from 4 to 10 with "4 ~ 10". A
// max_rank of 0 means no upper end, so 101 to 0 gives the bare "101", and openRewards marks that
// row as open-ended.
std::string ranksOf(const Texts& texts, const ArenaStandings::Bracket& bracket) {
    if (bracket.min_rank == bracket.max_rank) {
        return texts(words::kRanks, bracket.min_rank);
    }
    if (bracket.max_rank == 0) {
        return std::to_string(bracket.min_rank);
    }
    return texts(words::kRanks, fmt::format("{} ~ {}", bracket.min_rank, bracket.max_rank));
}

void openRewards(Game& game, const std::vector<ArenaStandings::Bracket>& brackets) {
    RankRewards rewards{.title = words::kRewardTitle, .note = words::kRewardNote, .ok = words::kOk};
    for (const ArenaStandings::Bracket& bracket : brackets) {
        rewards.rows.push_back({.ranks = ranksOf(game.texts, bracket),
                                .spirit = bracket.b_point,
                                .gold = bracket.gold,
                                .isOpenEnded = bracket.max_rank == 0});
    }
    openRankRewards(game, rewards);
}

}  // namespace

ArenaRanking::ArenaRanking(Game& game) : Widget(game, kFrame) {
    name = "ranking";
    canvas().image("images/layer/box_ranking.png", {}, {.size = kFrameSize});
    // The button reads rewards_ when it is tapped, so it tells the brackets of the latest show()
    // although it is made before any have come.
    canvas().labelledButton({.face = "button_94x43_orange", .text = words::kRewards, .size = 20},
                            kRewardButton, [this] { openRewards(game_, rewards_); },
                            {.name = "rewards"});
    list_ = add<TapList>(
        game, TapListOptions{.area = kList, .pitch = {0, kRowPitch}, .tolerance = kTapTolerance});
    countingNote_ = canvas().text(
        words::kRanksBeingCounted, kList.center(),
        {.size = 22, .fill = palette::kCream, .width = kList.width(), .fixedAlign = true});
}

void ArenaRanking::show(const ArenaStandings& standings, bool seasonOver) {
    rewards_ = standings.reward;
    countingNote_->visible = seasonOver;
    // Read before the rows are dropped and set again once they are back, so that a refresh does
    // not throw the player to the top.
    const float offset = list_->offset();
    list_->clear();
    // Without ranks in a running season the list stays empty and no note appears; ArenaPage hides
    // the whole box in that case.
    if (standings.rank && !seasonOver) {
        std::ranges::for_each(*standings.rank, [this](const auto& player) { addRow(player); });
    }
    list_->scrollTo(offset);
}

void ArenaRanking::addRow(const ArenaStandings::Ranked& player) {
    // An empty list gives rank 1, and one with three rows gives rank 4. Players with equal points
    // still get different ranks.
    const int rank = list_->cellCount() + 1;
    const Canvas row = list_->addCell(fmt::format("rank_{}", rank));
    drawRankingRow(row, kList.width(),
                   {.medal = rank,
                    .rank = game_.texts(words::kRank, rank),
                    .name = player.p_username,
                    .score = numberFormat(std::to_string(player.p_point)),
                    .isPlayer = player.p_user_index == game_.data.player->p_idx});
    // The tap keeps its own copy of the player, because the standings that the row was made from
    // are replaced by the next load.
    list_->onTap(row, "Menu_o", [this, player] {
        game_.navigation.openOverlay(
            route::ArenaInventory{.idx = player.p_user_index, .name = player.p_username},
            slideUp(kHeroesSlide));
    });
}

}  // namespace brimhold::formation
