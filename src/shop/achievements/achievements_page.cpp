/*
 * Shows one of two achievement lists in a tabbed window and lets the player claim the rewards of
 * those reached. Entering the page, tapping a tab and closing the reward popup all lead to load(),
 * whose reply marks the tab and rebuilds the rows. A claim runs from a row's button through its
 * request to the popup. create() has to come first, since it makes the tab bar and the row list
 * that the reply uses.
 */
#include "shop/achievements/achievements_page.h"

#include <fmt/core.h>

#include "common/widgets/reward_popup.h"
#include "core/text/text.h"
#include "shell/sound/sound.h"
#include "shop/api.h"
#include "texts/achievement.h"

namespace brimhold::shop {
namespace {

constexpr Point kInProgressTab{520, 116};
constexpr Point kCompletedTab{686, 116};
constexpr Point kWell{480, 369};
// Left, top, right and bottom. Its middle has to stay on kWell: (52 + 908) / 2 = 480 and (149 +
// 589) / 2 = 369.
constexpr Box kList{52, 149, 908, 589};
constexpr float kRowPitch = 115;
constexpr Millis kCloseTime = 300;
constexpr Millis kScrollBackTime = 150;

// From the middle of a row.
constexpr Point kIcon{-348, 0};
constexpr Point kTitle{-286, -22};
constexpr Point kBarStart{-286, 22};
// The bar ends at -286 + 474 = 188, which leaves 40 to the reward column at 228. The title above
// is held to the same width.
constexpr Size kBarSize{474, 25};
constexpr Point kRewardIcon{228, -12};
constexpr Point kRewardAmount{228, 26};
constexpr float kAmountWidth = 76;
constexpr Point kButton{334, 0};
constexpr Point kStamp{305, 0};

void addProgress(const Canvas& row, float share, std::int64_t count, std::int64_t target) {
    // kBarStart is the left end, but the backing and the text are placed by their middle: -286 +
    // 474 / 2 = -49.
    const Point middle = kBarStart + Point{kBarSize.width / 2, 0};
    row.rect(middle, {kBarSize.width + 4, kBarSize.height + 4}, kBlack,
             {.alpha = 0.6F, .cornerRadius = 12});
    // Anchored at the left so that the fill grows rightwards: a share of 0.5 gives a width of 237.
    // The share isn't limited here, so callers must keep it from 0 to 1 for the fill to stay on
    // its backing.
    row.image("images/icon/bar_hp_achievement.png", kBarStart,
              {.size = Size{kBarSize.width * share, kBarSize.height}, .anchor = anchor::kLeft});
    row.text(numberFormat(count) + " / " + numberFormat(target), middle,
             {.size = 20, .bold = true, .outline = 2, .name = "progress"});
}

void addHeading(const Canvas& row, const AchievementRecord& achievement) {
    row.image("images/layer/box_achievement.png");
    row.image(fmt::format("images/icon/achievement_{}.png", achievement.a_img), kIcon);
    row.text(achievement.a_subject, kTitle,
             {.size = 25,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kCream,
              .maxWidth = kBarSize.width});
}

}  // namespace

void AchievementsPage::create() {
    const Canvas window = addWindow({.titleImage = "images/menu/title_achievement.png",
                                     .help = HelpTopic::Achievements,
                                     .closeTime = kCloseTime,
                                     .dim = 0.5F});
    window.image("images/layer/win_in.png", kWell);
    addTabs(window);
    rows_ = window->add<TapList>(
        game_, TapListOptions{.area = kList, .pitch = {0, kRowPitch}, .scrollBar = true});
}

void AchievementsPage::enter() {
    load(Tab::InProgress);
}

void AchievementsPage::addTabs(const Canvas& window) {
    tabs_ = window->add<TabBar<Tab>>(game_, [this](Tab tab) { load(tab); });
    tabs_->addTab(Tab::InProgress, kInProgressTab,
                  pictureTab("images/menu/button_achievement_ing_02.png",
                             "images/menu/button_achievement_ing.png"),
                  "in_progress");
    tabs_->addTab(Tab::Completed, kCompletedTab,
                  pictureTab("images/menu/button_achievement_finish_02.png",
                             "images/menu/button_achievement_finish.png"),
                  "completed");
    // Marked before any reply has come, to agree with the list that enter() asks for.
    tabs_->markOpen(Tab::InProgress);
}

void AchievementsPage::load(Tab tab) {
    const bool completed = tab == Tab::Completed;
    // The two requests share one signature, as do the two orderings, so the choice is made once
    // and the rest of the method serves both tabs.
    const auto request = completed ? api::achCompleteList : api::achList;
    const auto order = completed ? orderCompleted : orderInProgress;
    request(game_, scope(), [this, tab, order](const AchievementList& reply) {
        // Marked together with the new rows. The tab and its ordering are captured, so a reply is
        // shown as what it was asked for.
        tabs_->markOpen(tab);
        showRows(tab, order(reply.list));
    });
}

void AchievementsPage::showRows(Tab tab, const std::vector<AchievementRecord>& list) {
    rows_->clear();
    for (const AchievementRecord& achievement : list) {
        const Canvas row = rows_->addCell();
        addHeading(row, achievement);
        if (tab == Tab::Completed) {
            // A completed row gets a full bar and its true count, so 130 of 100 reads "130 / 100".
            // In progress the count is cut to the target and reads "100 / 100".
            addProgress(row, 1, achievement.ma_num, achievement.a_anum);
            row.image("images/icon/text_reward_complete.png", kStamp, {.scale = 1.2F});
        } else {
            addProgress(row, progressShare(achievement),
                        std::min(achievement.ma_num, achievement.a_anum), achievement.a_anum);
            addReward(row, achievement);
        }
    }
    rows_->view()->scrollTo(0, kScrollBackTime);
}

void AchievementsPage::addReward(const Canvas& row, const AchievementRecord& achievement) {
    addRewardIcon(row, rewardOf(achievement), kRewardIcon);
    row.text(numberFormat(achievement.a_num1), kRewardAmount,
             {.size = 20, .bold = true, .fill = palette::kGold, .maxWidth = kAmountWidth});
    // Only a reached achievement gets a button that answers taps. The handler keeps its own copy
    // of the record, because the list that showRows() walks needn't live until the tap.
    if (achievement.isReached()) {
        rows_->onTap(
            row.image("images/button/button_reward_receive.png", kButton, {.name = "claim"}),
            [this, achievement] { claim(achievement); });
    } else {
        row.image("images/button/button_reward_receive_02.png", kButton);
    }
}

void AchievementsPage::claim(const AchievementRecord& achievement) {
    // The reward is worked out before sending and kept in the handler, since the popup shows it
    // from the record and not from the reply. When the popup closes, the list is fetched anew
    // instead of being edited here.
    api::achComplete(game_, scope(), achievement, [this, reward = rewardOf(achievement)] {
        game_.sound.ePlay("Reward");
        openRewardPopup(game_, {.title = text::achievement::kReward,
                                .rewards = {reward},
                                .onClose = [this] { load(Tab::InProgress); }});
    });
}

}  // namespace brimhold::shop
