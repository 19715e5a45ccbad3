/*
 * Shows how a raid attempt ended and, after a loss, offers another with or without bombs. A retry
 * first fetches the raid list, because the boss may be gone by now and the price of the bombs may
 * have changed; only then are points and gold checked and onRetry called. wasRefused_ and
 * wasShortOfGold_ remember earlier refusals, so that a repeated press without the means is
 * answered at once.
 */
#include "battle/raid/raid_result_popup.h"

#include <algorithm>

#include "battle/result/another_battle.h"
#include "battle/result/result_overlay.h"
#include "common/flows/offer_shop.h"
#include "core/text/text.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

namespace words = text::battle;

// From the middle of the screen.
constexpr Box kVictoryGround{-200, -136, 200, 72};
constexpr Box kDefeatGround{-310, -136, 310, 170};
constexpr Point kRewardNote{0, -62};
constexpr float kRewardNoteWidth = 360;
constexpr Point kTale{0, -72};
constexpr Point kBombTale{0, 142};
constexpr float kTaleWidth = 590;
constexpr float kVictoryButtonY = 4;
constexpr float kButtonsY = 34;
constexpr float kButtonPitch = 200;
constexpr Point kBombPrice{-kButtonPitch, kButtonsY - 48};

}  // namespace

RaidResultPopup::RaidResultPopup(Game& game, Options options)
    : Widget(game), options_(std::move(options)) {
    frame_ = gameEnd(canvas(), {.n_result = options_.won ? Verdict::Win : Verdict::Lose,
                                .ground = options_.won ? kVictoryGround : kDefeatGround});
    if (options_.won) {
        frame_.text(words::kRewardInMail, kRewardNote,
                    {.size = 20, .fill = palette::kCream, .maxWidth = kRewardNoteWidth});
    } else {
        addTale();
        addLossButtons();
    }
    // A win leaves this button alone in the middle; after a loss it is the third in the row, at x
    // 200 beside those at -200 and 0.
    addResultButton(
        frame_, scope(),
        {.label = words::kOk,
         .at = options_.won ? Point{0, kVictoryButtonY} : Point{kButtonPitch, kButtonsY},
         .name = "leave"},
        options_.onLeave);
}

void RaidResultPopup::addTale() {
    const auto damage = static_cast<double>(std::max<std::int64_t>(options_.damage, 0));
    frame_.text(game_.texts(words::kRaidWounds, numberFormat(damage)), kTale,
                {.size = 22, .bold = true, .fill = palette::kCream, .maxWidth = kTaleWidth});
    frame_.text(words::kRaidBombs, kBombTale,
                {.size = 18, .fill = palette::kCream, .maxWidth = kTaleWidth});
}

void RaidResultPopup::addLossButtons() {
    addResultButton(frame_, scope(),
                    {.colour = "red",
                     .label = words::kBombRetry,
                     .at = {-kButtonPitch, kButtonsY},
                     .price = kRaidPrice,
                     .name = "retry_bomb"},
                    [this] { retry(true); });
    showBombPrice(options_.bomb_gold);
    addResultButton(
        frame_, scope(),
        {.label = words::kPlainRetry, .at = {0, kButtonsY}, .price = kRaidPrice, .name = "retry"},
        [this] { retry(false); });
}

void RaidResultPopup::showBombPrice(std::int64_t price) {
    // The price is stored along with the new plate, so lacksGold() tests the same sum that the
    // player sees.
    options_.bomb_gold = price;
    bombPrice_.remove();
    bombPrice_ = addPricePlate(frame_, {Currency::Gold, price}, kBombPrice);
    bombPrice_->name = "bomb_price";
}

bool RaidResultPopup::lacksGold(bool bomb) const {
    // A retry without bombs costs no gold and so never lacks it.
    return bomb && !canAfford(game_, {Currency::Gold, options_.bomb_gold});
}

void RaidResultPopup::retry(bool bomb) {
    // Both flags start out unset, so the first press goes to the list. Say the bombs cost 500 and
    // the player has 300: that press ends at the shop, a second gets only the notice, and with 600
    // in hand a third asks for the list again.
    if (wasRefused_ && !canAfford(game_, kRaidPrice)) {
        offerShopFor(words::kNotEnoughBp);
    } else if (wasShortOfGold_ && lacksGold(bomb)) {
        game_.popups.notice(words::kNotEnoughGold);
    } else {
        requestRaidList(game_, scope(),
                        [this, bomb](const RaidListReply& reply) { retryIfListed(reply, bomb); });
    }
}

void RaidResultPopup::retryIfListed(const RaidListReply& reply, bool bomb) {
    const auto raid = std::ranges::find(reply.list, options_.r_uid, &RaidBoss::r_uid);
    if (raid == reply.list.end()) {
        game_.popups.notice(words::kRaidBossGone);
        return;
    }
    showBombPrice(raid->bombatk);
    // This is noted before the points are checked, and it stays set. A player short of both hears
    // about the points first; once those are bought, the next press with bombs goes straight to
    // the notice about gold.
    wasShortOfGold_ = wasShortOfGold_ || lacksGold(bomb);
    if (!canAfford(game_, kRaidPrice)) {
        offerShopFor(words::kNotEnoughBp);
    } else if (lacksGold(bomb)) {
        offerShopFor(words::kNotEnoughGold);
    } else {
        options_.onRetry(bomb);
    }
}

void RaidResultPopup::offerShopFor(TextId reason) {
    // Set for either reason, but retry() reads it only together with a lack of points.
    wasRefused_ = true;
    offerShop(game_, scope(), ShopTab::Points, twoLines(reason, words::kGoToShop), kShopSlide);
}

}  // namespace brimhold::battle
