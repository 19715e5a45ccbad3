#include "formation/arena/arena_ranking.h"

#include <fmt/core.h>

#include "common/widgets/ranking.h"
#include "common/widgets/tap_list.h"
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
constexpr float kRowPitch = 63;
constexpr Size kTapTolerance{10, 10};
constexpr Millis kHeroesSlide = 300;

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

void addRows(const Canvas& frame, const std::vector<ArenaStandings::Ranked>& players) {
    Game& game = frame.game();
    const auto list = frame->add<TapList>(game, TapListOptions{.area = kList,
                                                               .pitch = {0, kRowPitch},
                                                               .tolerance = kTapTolerance,
                                                               .remembersCell = true});
    for (const ArenaStandings::Ranked& player : players) {
        const int rank = list->cellCount() + 1;
        const Canvas row = list->addCell(fmt::format("rank_{}", rank));
        drawRankingRow(row, kList.width(),
                       {.medal = rank,
                        .rank = game.texts(words::kRank, rank),
                        .name = player.p_username,
                        .score = numberFormat(std::to_string(player.p_point)),
                        .isPlayer = player.p_user_index == game.data.player->p_idx});
        list->onTap(row, "Menu_o", [&game, player] {
            game.navigation.openOverlay(
                route::ArenaInventory{.idx = player.p_user_index, .name = player.p_username},
                slideUp(kHeroesSlide));
        });
    }
}

}  // namespace

Canvas addArenaRanking(const Canvas& parent, const ArenaStandings& standings, bool seasonOver) {
    Game& game = parent.game();
    Canvas frame = parent.group(kFrame, "ranking");
    frame.image("images/layer/box_ranking.png", {}, {.size = kFrameSize});
    frame.labelledButton(
        {.face = "button_94x43_orange", .text = words::kRewards, .size = 20}, kRewardButton,
        [&game, brackets = standings.reward] { openRewards(game, brackets); }, {.name = "rewards"});
    if (seasonOver) {
        frame.text(
            words::kRanksBeingCounted, kList.center(),
            {.size = 22, .fill = palette::kCream, .width = kList.width(), .fixedAlign = true});
    } else if (standings.rank) {
        addRows(frame, *standings.rank);
    }
    return frame;
}

}  // namespace brimhold::formation
