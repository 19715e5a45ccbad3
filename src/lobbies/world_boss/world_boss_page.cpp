/*
 * Shows the world boss lobby from one server reply and counts its clock down each frame. create()
 * asks for the race, load() turns the reply's remaining seconds into deadlines on the server clock
 * and fetches the art, and build() draws the page behind the loading panel. Once the panel is
 * gone, tick() refreshes the times and, when the clock runs out, either closes the race or
 * announces its start. The fields running_, clockTarget_ and cooldownEnd_ decide which entry
 * button shows; load() sets them, so it has to run before anything that draws.
 */
#include "lobbies/world_boss/world_boss_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/widgets/corner_buttons.h"
#include "engine/time/timeline.h"
#include "lobbies/lobby_parts.h"
#include "lobbies/world_boss/boss_figure.h"
#include "lobbies/world_boss/race_standings.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/art_download.h"
#include "shell/popups/loading_panel.h"
#include "shell/popups/popups.h"
#include "shell/routes/battle.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/items.h"
#include "shell/routes/shop.h"
#include "shell/time/server_clock.h"
#include "shell/time/time_forms.h"
#include "texts/world_boss.h"

namespace brimhold::lobbies {
namespace {

using namespace text::world_boss;

constexpr Millis kFade = 150;
// Counted from create() and not from the end of the download, so a slow download is not made
// longer.
constexpr Millis kShortestLoading = 2500;
// Feeds both the label on the entry button and the check in fight(), so that the price shown is
// the price asked.
constexpr Price kEntryPrice{Currency::Bp, 1};

constexpr Point kTitle{48, 98};
constexpr Point kBoss{330, 326};
constexpr Point kGround{284, 436};
constexpr Point kNameTag{290, 492};
constexpr Point kClockBox{696, 90};
constexpr Point kClockLabelOffset{0, -15};
constexpr Point kClockOffset{0, 10};
constexpr Point kCooldownBox{766, 546};
// Relative to the cooldown box, as the two clock offsets are to theirs: the button lands at 516,
// 546 on the page.
constexpr Point kCooldownReset{-250, 0};
constexpr Point kRewardButton{676, 598};
// Shared by the green and the grey button, of which showTimes() shows one at a time.
constexpr Point kEntryButton{856, 598};

}  // namespace

void WorldBossPage::create() {
    loading_ = gameLoading(game_, {.bg = "stage_worldboss", .pick = entry_.loading});
    // The task does nothing when it fires. build() only looks at whether it is still active.
    shortestLoading_ = scope().after(kShortestLoading, [] {});
    api::world(
        game_, scope(), entry_.w_idx,
        {[this](const WorldBossReply& reply) { load(reply); }, {.wayOn = [this] { leave(); }}});
}

void WorldBossPage::exit() {
    // The player may go before the timeline in build() has taken the panel away.
    loading_.remove();
}

void WorldBossPage::load(const WorldBossReply& reply) {
    // Without a boss there is no race to show, and all that follows reads through reply.boss. The
    // player goes home after half a second.
    if (!reply.boss) {
        loading_.remove();
        scope().after(500, [this] { leave(); });
        return;
    }
    race_ = reply;
    // Read once, so that both deadlines start from the same moment.
    const ServerSeconds now = game_.serverClock.t();
    // A start that lies zero or fewer seconds ahead has passed. At server time 1000, remain_start
    // 0 and remain_close 3600 give a running race with its target at 4600; remain_start 600 gives
    // a waiting one with its target at 1600.
    running_ = reply.boss->remain_start <= 0;
    clockTarget_ = now + (running_ ? reply.boss->remain_close : reply.boss->remain_start);
    // A cool_time of 0 puts the end at the present moment, which showTimes() counts as no wait.
    cooldownEnd_ = now + reply.my_rank.cool_time;

    std::vector<ArtFile> poses;
    // One file for each pose, all from the folder that bears the name of the boss's image.
    for (const std::string& pose : bossPoses(reply.boss->img)) {
        poses.push_back({pose, "unit/" + reply.boss->img});
    }
    // The page is built from the download's action, since the figure and the background need these
    // files.
    downLoadImage(game_, scope(),
                  {.images = std::move(poses),
                   .action = [this] { build(); },
                   .bgImg = "stage_worldboss.jpg",
                   .gameLoad = true,
                   .pick = loading_->pick()});
}

void WorldBossPage::build() {
    const Canvas page = canvas();
    page.serverBackground("stage_worldboss.jpg");
    page.image("images/layer/worldboss_ground.png", kGround);
    const auto figure = page->add<BossFigure>(game_, race_.boss->img, kBoss);
    page.image("images/layer/box_worldboss_name.png", kNameTag);
    page.text(
        fmt::format("{}  Lv. {}", race_.boss->boss_name, race_.boss->lv), kNameTag,
        {.size = 26, .bold = true, .fill = palette::kGoldGradient, .maxWidth = 380, .outline = 2});
    page.image("images/menu/title_worldboss.png", kTitle, {.anchor = anchor::kLeft});
    addCornerButtons(page, HelpTopic::WorldBoss, kFade);
    addRaceRanking(page, race_);
    page.labelledButton({.face = "button_157x43_orange", .text = kRankRewards}, kRewardButton,
                        [this] { openRaceRewards(game_, race_.reward); }, {.name = "rewards"});
    addMenu();
    addClock();
    addEntry();
    // Fills in the times at once, because the ticker does not run yet. It writes through the
    // handles that addClock() and addEntry() set, so it must come after both.
    showTimes();

    // If the art is there after 1000 ms, the panel stays for another 1500; after 4000 ms the task
    // is long done and the panel goes without a further wait.
    Timeline(scope())
        .until([this] { return !shortestLoading_.active(); })
        .then([this, figure] {
            loading_.remove();
            figure->comeAlive();
            // Started only now, so that the race is neither closed nor announced while the loading
            // panel is up.
            ticker_ = scope().eachFrame([this] { tick(); });
        })
        .play();
}

void WorldBossPage::addMenu() {
    addMenuRow(canvas(),
               {{"images/icon/icon_inventory.png", opener(game_, route::Inventory2{}, fade(kFade))},
                {"images/icon/icon_store.png", opener(game_, route::Market{}, fade(kFade))},
                {"images/icon/icon_menu_skill_inforce.png", opener(game_, route::SkillUpgrade{})}},
               {.align = Align::Left});
}

void WorldBossPage::addClock() {
    const Canvas box = canvas().group(kClockBox);
    box.image("images/layer/box_worldboss_clock.png");
    // Chosen once. The label need not change when the race starts, because announceStart() moves
    // the player on instead of updating this page.
    box.text(running_ ? kEndsIn : kStartsIn, kClockLabelOffset,
             {.size = 19, .fill = palette::kCream});
    clock_ = box.text("", kClockOffset,
                      {.size = 30, .bold = true, .fill = palette::kGold, .name = "clock"});
}

void WorldBossPage::addEntry() {
    // A group of its own, so that showTimes() can hide the box, its text and its button with one
    // flag.
    cooldownBox_ = canvas().group(kCooldownBox, "cooldown");
    cooldownBox_.image("images/layer/box_worldboss_cooldown.png");
    cooldown_ = cooldownBox_.text("", {}, {.size = 22, .bold = true, .fill = palette::kOrange});
    // Paying to cut the wait short is not on offer at present.
    cooldownBox_
        .labelledButton({.face = "button_157x43_orange",
                         .text = kReset,
                         .align = ButtonLabel::Place::Left,
                         .price = ButtonPrice{.icon = ButtonPrice::Icon::Ruby,
                                              .text = race_.boss->cool_ruby,
                                              .align = ButtonPrice::Place::Right}},
                        kCooldownReset, [this] { offerCooldownReset(); },
                        {.name = "reset_cooldown"})
        ->visible = false;

    ButtonLabel label{.face = "button_157x43_green",
                      .text = kEnter,
                      .align = ButtonLabel::Place::Left,
                      .price = ButtonPrice{.icon = ButtonPrice::Icon::Bp,
                                           .text = kEntryPrice.amount,
                                           .size = 21,
                                           .align = ButtonPrice::Place::Right}};
    entryButton_ =
        canvas().labelledButton(label, kEntryButton, [this] { fight(); }, {.name = "entry"});
    // Both buttons use the same label apart from the face, so the price stays in place when one
    // takes over from the other.
    label.face = "button_157x43_grey";
    // The reason is picked at the press. Before the start it is always that the race is not open,
    // even if a cooldown runs as well.
    blockedButton_ = canvas().labelledButton(
        label, kEntryButton,
        [this] { game_.popups.notice(running_ ? kStillCooling : kNotYetOpen); },
        {.name = "blocked_entry"});
}

// Falls below zero once the target has passed, so callers must deal with negative values.
int WorldBossPage::secondsLeft() const {
    return static_cast<int>(clockTarget_ - game_.serverClock.t());
}

void WorldBossPage::tick() {
    // Comes before the check, so that the last frame also brings the clock up to date.
    showTimes();
    if (secondsLeft() > 0) {
        return;
    }
    // The time stays at or below zero from here on, so without this each further frame would close
    // or announce the race again.
    ticker_.cancel();
    if (running_) {
        closeRace();
    } else {
        announceStart();
    }
}

void WorldBossPage::showTimes() {
    // Zero is still written out; only a target already passed leaves the clock blank.
    clock_->setText(secondsLeft() < 0 ? "" : timeFormH(secondsLeft()));
    const ServerSeconds cooldown = cooldownEnd_ - game_.serverClock.t();
    cooldown_->setText(game_.texts(kCooldown) + timeForm(cooldown));
    cooldownBox_->visible = cooldown > 0;
    // With the race on and cooldownEnd_ at 1030, server time 1000 shows the cooldown box and the
    // grey button, and 1030 hides the box and shows the green one.
    entryButton_->visible = running_ && cooldown <= 0;
    blockedButton_->visible = !entryButton_->visible;
}

void WorldBossPage::fight() {
    if (affordOrOfferShop(game_, scope(), kEntryPrice, kTooLittleBp, kPageFade)) {
        // The fight gets the seconds left at the moment of the press, not the deadline.
        const route::WorldBossEntry entry{.w_idx = entry_.w_idx, .bossTimer = secondsLeft()};
        game_.navigation.openOverlay(route::WorldBossPosition{entry}, fade(kFade));
    }
}

// running_, the clock's label and its target were all set for the wait. Rather than change them
// one by one, this sends the player to the lobby of the same w_idx by way of MovepageScene.
void WorldBossPage::announceStart() {
    game_.popups.notice(scope(), kRaceBegins, [this] {
        const route::MovepageScene::WorldBossLobby lobby{.w_idx = entry_.w_idx};
        game_.navigation.movePage(route::MovepageScene{lobby}, fade(100));
    });
}

// The rank in the message comes from the server's reply, not from the ranking that load() kept,
// which may be old by now.
void WorldBossPage::closeRace() {
    const auto report = [this](const RaceReply& reply) {
        reportEnd(reply.prev_rank, kRaceOver, kRaceOverWithRank);
    };
    api::setWorldBossEnd(game_, scope(), entry_.w_idx, {report, {.wayOn = [this] { leave(); }}});
}

void WorldBossPage::offerCooldownReset() {
    const Price price{Currency::Ruby, race_.boss->cool_ruby};
    const std::string question = std::to_string(price.amount) + game_.texts.lines(kAskEndWait);
    game_.popups.confirm(scope(), question, [this, price] {
        // Checked again after the answer, since the wait can run out while the question is open.
        // Then there is nothing left to pay for.
        const bool stillWaits = cooldownEnd_ > game_.serverClock.t();
        if (stillWaits && affordOrOfferShop(game_, scope(), price, kTooFewRubies, kPageFade)) {
            resetCooldown();
        }
    });
}

void WorldBossPage::resetCooldown() {
    api::setWorldCoolInit(game_, scope(), entry_.w_idx, [this](const RaceReply& reply) {
        if (reply.open) {
            // Zero lies far behind the server clock, so the next tick hides the box and shows the
            // green button.
            cooldownEnd_ = 0;
            return;
        }
        // The race ended before the reset came through. The ticker must stop, or tick() would
        // reach zero and report the end a second time.
        ticker_.cancel();
        reportEnd(reply.prev_rank, kTooLateToReset, kTooLateWithRank);
    });
}

// The rank stands between the second and the third of the four texts.
void WorldBossPage::reportEnd(int rank, TextId unranked, std::span<const TextId, 4> ranked) {
    const Texts& texts = game_.texts;
    // Rank 0 stands for no rank and takes the single text. Rank 7 gives the first text, then a
    // line with the second text, 7 and the third, then the fourth on a line of its own.
    const std::string message =
        rank == 0 ? texts(unranked)
                  : fmt::format("{}\n{}{}{}\n{}", texts(ranked[0]), texts(ranked[1]), rank,
                                texts(ranked[2]), texts(ranked[3]));
    game_.popups.notice(scope(), message, [this] { leave(); });
}

void WorldBossPage::leave() {
    goHome(game_, kFade);
}

}  // namespace brimhold::lobbies
