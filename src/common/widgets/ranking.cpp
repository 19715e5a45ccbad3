/*
 * Draws the rows of a ranking and the popup that lists the rewards for its ranks. drawRankingRow
 * fills one row on a canvas that the caller has placed. openRankRewards arranges its rows in up to
 * two columns, shrinks them when there are many, and has drawReward fill each one around its own
 * middle.
 */
#include "common/widgets/ranking.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "shell/game.h"
#include "shell/popups/modal.h"

namespace brimhold {
namespace {

constexpr int kMedals = 3;
constexpr float kRankFromEdge = 34;
constexpr float kNameFromEdge = 70;
constexpr float kScoreFromEdge = 12;

constexpr Size kRewardsSize{840, 470};
constexpr Point kFirstReward{-200, -128};
constexpr Size kRewardPitch{400, 51};
constexpr int kRewardsInColumn = 5;
constexpr Point kRewardRanks{-134, 0};
constexpr Point kHalfLine{0, 11};
constexpr Point kRewardSpirit{-52, 0};
constexpr Point kRewardGold{62, 0};
constexpr Point kBesideIcon{24, 0};
constexpr Point kNote{0, 130};
constexpr Point kOkButton{0, 184};

void addMedal(const Canvas& row, int place, Point at) {
    row.image(fmt::format("images/icon/icon_medal_{}.png", place), at);
}

void drawReward(const Canvas& row, const RankReward& reward, bool isFirst) {
    row.rect({}, {kRewardPitch.width - 16, kRewardPitch.height - 5}, kBlack,
             {.alpha = 0.35F, .cornerRadius = 8});
    if (isFirst) {
        addMedal(row, 1, kRewardRanks);
    } else {
        // An open-ended bracket takes two lines, so the ranks move up by 11 and the picture below
        // them moves down by as much.
        row.text(reward.ranks, reward.isOpenEnded ? kRewardRanks - kHalfLine : kRewardRanks,
                 {.size = 23, .bold = true, .fill = palette::kGold, .maxWidth = 104});
        if (reward.isOpenEnded) {
            row.image("images/icon/text_and_below.png", kRewardRanks + kHalfLine);
        }
    }
    const TextOptions amount{
        .size = 23, .bold = true, .align = Align::Left, .fill = palette::kCream};
    row.image("images/icon/icon_spirit.png", kRewardSpirit, {.scale = 0.55F});
    row.text(numberFormat(static_cast<double>(reward.spirit)), kRewardSpirit + kBesideIcon, amount);
    row.image("images/icon/icon_gold.png", kRewardGold);
    row.text(numberFormat(static_cast<double>(reward.gold)), kRewardGold + kBesideIcon, amount);
}

}  // namespace

void drawRankingRow(const Canvas& row, float width, const RankingRow& content) {
    // The row's origin is its middle, so left is negative and -left is the right edge.
    const float left = -width / 2;
    row.rect({}, {width, kRankingPitch - 5}, kBlack,
             {.alpha = content.isPlayer ? 0.8F : 0.35F,
              .cornerRadius = 8,
              .strokeWidth = content.isPlayer ? 2.0F : 0.0F,
              .name = content.isPlayer ? "own_row" : "row"});
    // Only places 1 to 3 have a medal. Any other value, such as 0, shows the rank as text.
    if (content.medal >= 1 && content.medal <= kMedals) {
        addMedal(row, content.medal, {left + kRankFromEdge, 0});
    } else {
        row.text(
            content.rank, {left + kRankFromEdge, 0},
            {.size = 23, .bold = true, .fill = palette::kGold, .maxWidth = 52, .name = "rank"});
    }
    // The score comes first because its drawn width limits the name. In a row 600 wide with a
    // score of 90, the name gets 600 - 70 - 24 - 90 = 416, which leaves a gap of 12 between them.
    const auto score = row.text(
        content.score, {-left - kScoreFromEdge, 0},
        {.size = 22, .bold = true, .align = Align::Right, .fill = palette::kSky, .name = "score"});
    row.text(content.name, {left + kNameFromEdge, 0},
             {.size = 22,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kCream,
              .maxWidth = width - kNameFromEdge - 2 * kScoreFromEdge - score->width(),
              .systemFont = true});
}

void openRankRewards(Game& game, const RankRewards& rewards) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_rank_reward.png",
                                        .size = kRewardsSize,
                                        .title = rewards.title,
                                        .dim = 0.4F,
                                        .name = "rank_rewards"});
    const Canvas window = popup->window();
    // A longer list is drawn smaller, in the same room.
    const int count = static_cast<int>(rewards.rows.size());
    // Up to ten rows fit at full size, five to a column. Twelve make columns of 6 at a scale of
    // 5/6, and an odd count is rounded up so that the first column takes the extra row.
    const int inColumn = std::max(kRewardsInColumn, (count + 1) / 2);
    const float scale = static_cast<float>(kRewardsInColumn) / inColumn;
    for (int index = 0; index < count; ++index) {
        // The integer division gives the column and the remainder the place in it. With 6 to a
        // column, index 7 is the second row of the second column, at 400 across and 42.5 down.
        // Only the height shrinks with the scale, so the columns stay where they are.
        const Point offset{kRewardPitch.width * (index / inColumn),
                           kRewardPitch.height * scale * (index % inColumn)};
        const Canvas row =
            window.group(kFirstReward + offset, fmt::format("bracket_{}", index + 1));
        row->setScale(scale);
        // The medal goes by position, so the reward for first place must head the list.
        drawReward(row, rewards.rows[index], index == 0);
    }
    window.text(
        rewards.note, kNote,
        {.size = 21, .fill = palette::kMuted, .maxWidth = kRewardsSize.width - 60, .name = "note"});
    window.labelledButton({.text = rewards.ok}, kOkButton, popup->soleCloser(), {.name = "ok"});
}

}  // namespace brimhold
