/*
 * Draws the daily missions: a row for each mission, a row for the pass, and the panel for clearing
 * them all. Nothing is kept here; the state, and for the pass the player's data and the server
 * clock, are read once while drawing, so a claim shows only when the caller draws again. The pass
 * row and the panel attach the actions they are given, while addMissionRow() returns its button
 * for the caller to attach one.
 */
#include "shop/missions/mission_views.h"

#include <fmt/core.h>

#include "common/widgets/reward_icon.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/time/server_clock.h"
#include "shop/pass_time.h"
#include "texts/day_mission.h"

namespace brimhold::shop {
namespace {

namespace words = text::day_mission;

// From the middle of a row.
constexpr Point kIcon{-240, 0};
constexpr Point kTitle{-198, -14};
// A title without a detail line stands in the middle of the row instead of above it.
constexpr Point kLoneTitle{-198, 0};
constexpr Point kDetail{-198, 16};
constexpr float kTitleWidth = 250;
constexpr Point kRewardIcon{80, 0};
constexpr Point kRewardAmount{104, 0};
constexpr float kAmountWidth = 64;
constexpr Point kButton{224, 0};
constexpr float kButtonTextWidth = 82;
constexpr float kPassIconScale = 0.7F;

// From the middle of the panel.
constexpr Point kHeading{0, -174};
// The upper line parts the heading from the prizes, the lower one the prizes from the progress.
constexpr std::array kLinesY{-140.0F, 56.0F};
constexpr Point kRewardLabel{0, -116};
constexpr Point kFirstPrize{-58, -48};
constexpr Point kSecondPrize{58, -48};
// Measured from the prize, not the panel: a prize at y -48 has its ribbon at y 10.
constexpr Point kRibbonBelowPrize{0, 58};
constexpr float kRibbonTextWidth = 72;
constexpr Point kProgressLabel{0, 82};
constexpr Point kProgress{0, 114};
constexpr Point kAllClearButton{0, 166};
constexpr float kPanelTextWidth = 220;

std::string progressText(const MissionProgress& mission, const DailyMissionSpec& spec) {
    // A count of 3 towards 5 reads "( 3 / 5 )". The count is shown as it comes, even above the
    // goal.
    return fmt::format("( {} / {} )", mission.count, spec.d_achieve_cnt);
}

// Shared by mission rows and the pass row. The detail may be empty, as it is for a pass with no
// time to tell. Only the first reward is shown, even if the spec has a second.
void addRowBody(const Canvas& row, const DailyMissionSpec& spec, const std::string& detail) {
    row.image("images/layer/box_1day_mission.png");
    row.text(spec.d_title, detail.empty() ? kLoneTitle : kTitle,
             {.size = 22,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kCream,
              .maxWidth = kTitleWidth});
    row.text(detail, kDetail,
             {.size = 20, .align = Align::Left, .fill = palette::kSky, .name = "detail"});
    addRewardIcon(row, firstReward(spec), kRewardIcon, RewardArt::Small, 0.85F);
    row.text(spec.d_reward1, kRewardAmount,
             {.size = 22,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kGold,
              .maxWidth = kAmountWidth});
}

void addPrize(const Canvas& panel, const Reward& reward, Point at) {
    addRewardIcon(panel, reward, at, RewardArt::Large);
    const Point ribbon = at + kRibbonBelowPrize;
    panel.image("images/icon/ribbon_reward.png", ribbon);
    // The amount sits 3 above the middle of the ribbon.
    panel.text(reward.amount, ribbon + Point{0, -3},
               {.size = 21, .bold = true, .maxWidth = kRibbonTextWidth, .outline = 1.5F});
}

void addPanelText(const Canvas& panel, const Words& words, Point at, Fill fill, float size = 21) {
    panel.text(words, at, {.size = size, .bold = true, .fill = fill, .maxWidth = kPanelTextWidth});
}

}  // namespace

Reward firstReward(const DailyMissionSpec& spec) {
    return {spec.d_reward_type1, spec.d_reward1};
}

Reward secondReward(const DailyMissionSpec& spec) {
    return {spec.d_reward_type2, spec.d_reward2};
}

// The number picks the mission's entry in the state, and must belong to the same mission as the
// spec, whose d_achieve_cnt is the goal.
Handle<Image> addMissionRow(const Canvas& row, const DailyMissionSpec& spec,
                            const DailyMissionState& state, int number) {
    addRowBody(row, spec, progressText(state.of(number), spec));
    row.image("images/icon/image_mission.png", kIcon);

    // Open and Taken both get the grey button; Taken is told apart by the layers added at the end.
    const ClaimState claim = claimState(state, number, spec.d_achieve_cnt);
    const bool claimable = claim == ClaimState::Claimable;
    // Both are plain images without an action. Only the yellow one has a name.
    const auto button =
        claimable ? row.image("images/button/button_94x43_yellow.png", kButton, {.name = "claim"})
                  : row.image("images/button/button_94x43_grey.png", kButton);
    row.text(words::kClaimCaption, kButton,
             {.size = 21,
              .bold = true,
              .fill = claimable ? kWhite : palette::kMuted,
              .maxWidth = kButtonTextWidth,
              .outline = 1.5F});

    // These go on after the rest of the row: the shadow covers all of it, and the check and the
    // words lie on top of the shadow.
    if (claim == ClaimState::Taken) {
        row.image("images/layer/box_1day_mission_shadow.png");
        row.image("images/icon/check.png", kIcon);
        row.image("images/icon/text_reward_complete.png", kButton, {.name = "taken"});
    }
    // An empty handle tells the caller that there is nothing to attach a tap to.
    return claimable ? button : Handle<Image>();
}

void addPassRow(const Canvas& row, const DailyMissionSpec& spec, const PassActions& actions) {
    const Game& game = row.game();
    addRowBody(row, spec,
               passTimeLeft(game, {words::kTimeHour, words::kRemainHour, words::kRemainDay}));
    row.image("images/icon/month_buy.png", kIcon, {.scale = kPassIconScale});

    // The offer is worked out from the player's data at this moment and decides the whole right
    // side of the row. Claimed leaves words without a button.
    const PassOffer offer = passOffer(game.data.player.getPersonal(), game.serverClock.t());
    if (offer == PassOffer::Claimed) {
        row.text(words::kReceiptCompleted, kButton,
                 {.size = 21, .bold = true, .fill = palette::kGreen, .maxWidth = kButtonTextWidth});
        return;
    }
    // Whatever is neither Claimed nor Buy is treated as a claim. Caption, action and name all hang
    // on this one flag, so the button cannot say one thing and do another.
    const bool buy = offer == PassOffer::Buy;
    row.labelledButton(
        {.face = "button_94x43_yellow", .text = buy ? words::kItemBuy : words::kReceipt}, kButton,
        buy ? actions.buy : actions.claim, {.name = buy ? "buy_pass" : "claim_pass"});
}

// The parts of the panel that depend on no state. They have to be drawn before addAllClear(), or
// the background would cover its contents.
void addAllClearFrame(const Canvas& panel) {
    panel.image("images/layer/win_1day_mission.png");
    addPanelText(panel, words::kMisitionText, kHeading, palette::kGoldGradient, 27);
    for (const float y : kLinesY) {
        panel.image("images/icon/line_1day_mission.png", {0, y});
    }
}

// The spec must be that of the all-clear mission, because its goal is set against the count kept
// under kAllClear. Both rewards are shown here, unlike in a row.
void addAllClear(const Canvas& panel, const DailyMissionSpec& spec, const DailyMissionState& state,
                 const Action& claim) {
    addPanelText(panel, words::kRewardText, kRewardLabel, palette::kMuted);
    addPrize(panel, firstReward(spec), kFirstPrize);
    addPrize(panel, secondReward(spec), kSecondPrize);
    addPanelText(panel, words::kRewardTop, kProgressLabel, palette::kMuted);
    addPanelText(panel, progressText(state.of(kAllClear), spec), kProgress, palette::kSky, 26);

    // Without a default, a compiler that warns about switches points here when ClaimState gains a
    // value. Until it is handled, such a value would leave the place of the button empty.
    switch (claimState(state, kAllClear, spec.d_achieve_cnt)) {
        case ClaimState::Taken:
            panel.image("images/icon/bg_text_reward_complete.png", kAllClearButton);
            addPanelText(panel, words::kRewardCompleteBtn, kAllClearButton, palette::kGreen);
            break;
        case ClaimState::Claimable:
            panel.labelledButton({.face = "button_127x43_yellow", .text = words::kRewardBtn},
                                 kAllClearButton, claim, {.name = "claim_all"});
            break;
        // The same button in brown, with no action attached, so the panel keeps its shape until
        // the goal is reached.
        case ClaimState::Open:
            panel.labelledButton(
                {.face = "button_127x43_brown", .text = words::kRewardBtn, .fill = palette::kCream},
                kAllClearButton);
            break;
    }
}

}  // namespace brimhold::shop
