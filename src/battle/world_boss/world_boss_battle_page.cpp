/*
 * Runs the fight against the world boss, in which the total damage is the score. Each frame first
 * advances the countdown and then the shared nine-hero battle. At the end the score is reported,
 * and the reply decides between two endings: the result with its rewards while the boss is still
 * open, or a notice that it has gone. The first leads back to the boss's lobby, the second to the
 * home page.
 */
#include "battle/world_boss/world_boss_battle_page.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/hud/counter_box.h"
#include "battle/result/result_overlay.h"
#include "core/numbers.h"
#include "core/text/text.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

namespace words = text::battle;

// One box width and a gap of 8 to the right of the origin.
constexpr Point kCountdownBox{CounterBox::kSize.width + 8, 0};
// The boss's bar shows what is left of its open hours, and is full from this many seconds on.
constexpr double kFullBarSeconds = 1800;
constexpr double kTimeUnitsInCount = 60;
constexpr Millis kLobbyFade = 200;
constexpr Millis kHomeFade = 150;

}  // namespace

WorldBossBattlePage::WorldBossBattlePage(Game& game, const route::WorldBossBattle& params)
    : NineBattlePage(game, {.battleType = combat::BattleType::WorldBoss,
                            .battlefield = "stage_worldboss",
                            .loading = params.loading}),
      params_(params) {}

void WorldBossBattlePage::setUpFoe() {
    countdownBox_ = hud_->add<CounterBox>(game_, words::kTime, kCountdownBox, "countdown");
    // With 900 seconds left the bar starts at 900 / 1800 = 0.5; with 3600 the ratio of 2 is capped
    // at 1.
    addFoe(combat::StatType::Dragon, std::min(1.0, params_.bossTimer / kFullBarSeconds));
}

void WorldBossBattlePage::stepMode() {
    countDown();
    NineBattlePage::stepMode();
}

// The time until the boss enrages passes only while a hero or the boss acts.
void WorldBossBattlePage::countDown() {
    if (engine().checkStop() || engine().isPetActing()) {
        return;
    }
    // The step is the battle speed, so a faster battle uses up the time in fewer frames.
    const double step = engine().getSpeed();
    engine().crazyTime -= step;
    // At speed 1 a crazyTime of 301 drops to 300, and (300 - 1) / 60 = 4.98 rounds up to 5. A
    // count of 1 or less is displayed as 0.
    const int count = ceilToInt((engine().crazyTime - step) / kTimeUnitsInCount);
    countdownBox_->show(count > 1 ? count : 0);
}

// Only the damage counts, whichever side has fallen.
void WorldBossBattlePage::finish(Outcome /*outcome*/) {
    // Rounded once, so that the reported score and the one on the result popup are the same
    // number.
    const std::int64_t score = toInt64(roundHalfUp(engine().totalDmg));
    const auto granted = [this, score](const WorldBossReply& reply) {
        if (reply.open) {
            showResult(score);
        } else {
            reportBossGone(reply.prev_rank);
        }
    };
    reportResult([&] {
        api::worldBossEnd(game_, scope(), score, params_.w_idx, {granted, orLeave()});
    });
}

void WorldBossBattlePage::showResult(std::int64_t score) {
    // These amounts come from the route's parameters; the reply supplies neither of them.
    const std::vector<Reward> rewards{{RewardType::Gold, params_.rewardGold},
                                      {RewardType::Honor, params_.rewardFriendPoints}};
    const Canvas frame = gameEnd(front_, {.n_result = Verdict::Neutral,
                                          .rewards = rewards,
                                          .dmg = " " + numberFormat(static_cast<double>(score)),
                                          .dmgLabel = words::kTotalDamage,
                                          .music = Bgm::Lose});
    addResultButton(frame, scope(),
                    {.label = words::kLeave, .at = {0, kResultButtonsY}, .name = "leave"},
                    [this] { leaveForLobby(); });
}

void WorldBossBattlePage::reportBossGone(int rank) {
    const Texts& texts = game_.texts;
    std::vector<std::string> lines{texts(words::kWorldBossGone)};
    // A rank of 0 adds no lines, so the player then reads neither a rank nor the promise of a
    // reward by mail.
    if (rank != 0) {
        lines.push_back(
            fmt::format("{}{}{}", texts(words::kBeforeRank), rank, texts(words::kRank, "")));
        lines.push_back(texts(words::kRewardInMail));
    }
    game_.popups.notice(scope(), lines,
                        [this] { game_.navigation.movePage(route::Base{}, fade(kHomeFade)); });
}

void WorldBossBattlePage::leaveForLobby() {
    // Passes the same w_idx on, so the lobby opens for the boss that was just fought.
    game_.navigation.movePage(route::WorldBoss{.w_idx = params_.w_idx}, fade(kLobbyFade));
}

}  // namespace brimhold::battle
