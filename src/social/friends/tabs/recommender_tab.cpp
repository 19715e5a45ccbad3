/*
 * Draws the recommender event: a board of tiers on the left; on the right the player's count, two
 * guide texts and a grid of reward buttons. The look of a slot follows from two numbers in the
 * player data, p_recom_num and p_recom_get_cnt. A claim goes to the server, and its answer runs
 * draw() again, which rebuilds the tab from the player data, as the tab keeps no state of its own.
 */
#include "social/friends/tabs/recommender_tab.h"

#include <fmt/core.h>

#include "data/player_data.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/text_row.h"
#include "social/friends/api.h"
#include "social/friends/tabs/layout.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

constexpr float kMiddle = kRightPanel.center().x;
constexpr float kCountY = 196;
constexpr float kFirstGuideY = 276;
constexpr float kSecondGuideY = 356;
constexpr float kGuideWidth = 390;
// Two columns 200 apart around the middle: with kMiddle at 706 they stand at 606 and 806.
constexpr Point kFirstSlot{kMiddle - 100, 462};
constexpr Size kSlotPitch{200, 84};
constexpr Point kCheckOnSlot{84, -20};

}  // namespace

RecommenderTab::RecommenderTab(Game& game) : Widget(game) {
    draw();
}

void RecommenderTab::draw() {
    // draw() also runs after a claim; without this the new widgets would pile up on the old.
    removeChildren();
    addEventBoard(canvas(), "images/menu/win_recommend_name.png", "images/layer/event_recommend_");
    addPanel(canvas(), kRightPanel);
    const Canvas count =
        makeMultiTextGroup(canvas(),
                           {{.text = game_.data.player->p_recom_num,
                             .size = 40,
                             .bold = true,
                             .fill = palette::kGreen},
                            {.text = words::kNamedYou, .size = 22, .fill = palette::kCream}},
                           {kMiddle, kCountY});
    count->x -= count->width() / 2;

    const TextOptions guide{
        .size = 19, .fill = palette::kMuted, .width = kGuideWidth, .fixedAlign = true};
    canvas().text(words::kHowToBeNamed, {kMiddle, kFirstGuideY}, guide);
    canvas().text(words::kRewardsInTurn, {kMiddle, kSecondGuideY}, guide);
    for (int reward = 1; reward <= kRewardTiers; ++reward) {
        addSlot(reward);
    }
}

void RecommenderTab::addSlot(int reward) {
    const Personal& me = game_.data.player.getPersonal();
    const int column = (reward - 1) % 2;
    const int line = (reward - 1) / 2;
    const Point at = kFirstSlot + Point{column * kSlotPitch.width, line * kSlotPitch.height};
    const TextId label = words::kListText[reward - 1];
    // claimableReward() names a single reward, so at most one slot is green; the grey ones get no
    // action.
    if (claimableReward(me.p_recom_num, me.p_recom_get_cnt) == reward) {
        canvas().labelledButton({.face = "button_battle_result_green", .text = label}, at,
                                [this, reward] { claim(reward); },
                                {.name = fmt::format("claim_{}", reward)});
    } else {
        canvas().labelledButton({.face = "button_battle_result_grey", .text = label}, at);
    }
    // Rewards are taken in order, so a count of 2 ticks slots 1 and 2 and stamps the same tiers on
    // the board.
    if (reward <= me.p_recom_get_cnt) {
        canvas().image("images/icon/check.png", at + kCheckOnSlot);
        addTierStamp(canvas(), reward);
    }
}

void RecommenderTab::claim(int reward) {
    api::recomReward(game_, scope(), reward, [this](const RecomRewardReply& reply) {
        game_.sound.ePlay("Reward");
        draw();
        if (!reply.msg.empty()) {
            game_.popups.notice(reply.msg);
        }
    });
}

}  // namespace brimhold::social
