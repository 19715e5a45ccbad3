/*
 * Adds to NineBattlePage what is particular to the ruins: the effect of the golem's great skill,
 * advanced on each step, and the way from the outcome to the result. finish() splits that way: a
 * loss shows its result at once, while a win waits for the server's reply, which celebrate() plays
 * out in timed stages before showResult(). From there the buttons lead to the lobby or, through
 * the checks in retry(), to another battle with the same party.
 */
#include "battle/ruins/ruins_battle_page.h"

#include <cmath>

#include "battle/hud/counter_box.h"
#include "battle/result/another_battle.h"
#include "battle/result/growth_show.h"
#include "battle/result/result_overlay.h"
#include "combat/presentation/golem_skill.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/lobbies.h"
#include "texts/battle.h"
#include "texts/single_raid.h"

namespace brimhold::battle {
namespace {

namespace words = text::battle;
namespace skill_number = combat::skill_number;

constexpr Millis kExperienceTime = 1000;
constexpr float kGrowthScale = 0.55F;  // Nine stand close together.
constexpr Millis kPauseBeforeResult = 500;
constexpr Millis kPauseAfterLevelUp = 1500;
constexpr Millis kButtonPopTime = 500;
constexpr Millis kLeaveFade = 200;

// From the middle of the screen.
constexpr float kWinButtonsY = 190;
// A loss has no reward board, so its buttons move up into the free space, on the ground of
// kLossGround.
constexpr float kLoseButtonsY = 40;
constexpr Box kLossGround{-230, -136, 230, 126};
constexpr float kEntriesAboveButtons = 62;
constexpr Size kEntriesSize{320, 36};

// Tests a range, both ends included, so it relies on the great skills having consecutive numbers.
bool isGreatSkill(int s_skill) {
    return s_skill >= skill_number::kMudWave && s_skill <= skill_number::kMagneticBlast;
}

std::vector<Reward> rewardsOf(const RuinsReply& reply) {
    std::vector<Reward> rewards;
    // The board is never empty.
    if (reply.gold1 != 0 || reply.reward.empty()) {
        rewards.push_back({RewardType::Gold, earningOf(reply.gold1, reply.gold2).total});
    }
    for (const RuinsReply::Prize& prize : reply.reward) {
        rewards.push_back({prize.type, prize.count, prize.idx});
    }
    return rewards;
}

void addEntriesLeft(const Canvas& frame, float y) {
    const Game& game = frame.game();
    const Canvas box = frame.group({0, y}, "entries");
    // The radius of half the height gives round ends. The text may be 320 - 36 = 284 wide, which
    // keeps it clear of them.
    box.rect({}, kEntriesSize, kBlack, {.alpha = 0.9F, .cornerRadius = kEntriesSize.height / 2});
    box.text(game.texts(text::single_raid::kEntriesLeft, game.data.player->golem_count), {},
             {.size = 20,
              .bold = true,
              .fill = palette::kCream,
              .maxWidth = kEntriesSize.width - kEntriesSize.height});
}

}  // namespace

RuinsBattlePage::RuinsBattlePage(Game& game, route::SingleRaidBattle params)
    : NineBattlePage(game, {.battleType = combat::BattleType::Ruins,
                            .battlefield = "BG_Temple",
                            .loading = params.loading,
                            .autoPick = AutoPick::HealFirst}),
      params_(std::move(params)) {}

void RuinsBattlePage::setUpFoe() {
    // Comes first because it may change the picture of a skill in the foe's stats, which should be
    // settled when the foe is added.
    addGolemSkill();
    addFoe(combat::StatType::Boss);
}

// A battle has one such effect: that of the golem's last great skill.
void RuinsBattlePage::addGolemSkill() {
    // Stays 0 when the golem has no great skill. The effect is created even then, so stepMode()
    // can update it without a test.
    int great = 0;
    for (const auto& skill : foe_.stats.skillU) {
        if (isGreatSkill(skill->s_skill)) {
            great = skill->s_skill;
        }
        if (skill->s_skill == skill_number::kMudWave) {
            skill->s_skill_img = std::to_string(skill_number::kMudWave);
        }
    }
    golemSkill_ = combat::newGolemSkill(engine(), *hud_, great);
    golemSkill_->toBack();
    golemSkill_->setfloorgroup(*engine().layers().characterBackGroup);
}

combat::GolemSkill* RuinsBattlePage::getGolemSkill() {
    return golemSkill_.get();
}

void RuinsBattlePage::getDmg(double totalDmg) {
    // Fractions are rounded up before the base sees the total: 10.2 becomes 11.
    NineBattlePage::getDmg(std::ceil(totalDmg));
}

void RuinsBattlePage::stepMode() {
    // Needs the effect from setUpFoe(), so no step may run before that. It advances at the
    // engine's speed and thus keeps pace with a faster battle.
    golemSkill_->update(engine().getSpeed());
    NineBattlePage::stepMode();
}

void RuinsBattlePage::finish(Outcome outcome) {
    if (outcome == Outcome::Loss) {
        // The result does not wait for an answer to this report, as a loss brings no rewards to
        // show.
        api::nineMonsterFail(game_, scope(), params_.n_idx);
        showResult(std::nullopt);
        return;
    }
    reportResult([this] {
        api::nineMonsterReward(game_, scope(), params_.n_idx, params_.party,
                               {[this](const RuinsReply& reply) { celebrate(reply); }, orLeave()});
    });
}

void RuinsBattlePage::celebrate(const RuinsReply& reply) {
    const Earning experience = earningOf(reply.exp1, reply.exp2);
    showHeroExperience(engine(), experience, kExperienceTime, kGrowthScale);
    // The reply is captured by value, since the reference would no longer be valid when the timer
    // fires.
    scope().after(kExperienceTime, [this, reply, experience] {
        showPetExperience(engine(), reply.gains, experience);
        showPetLevelUp(engine(), reply.gains);
        const bool heroRose = showHeroLevelUps(engine(), reply.gains, kGrowthScale);
        // The result follows 1500 ms after the start, or 2500 ms when a hero has risen. A pet's
        // new level alone does not lengthen the pause. The rewards are worked out now and stored
        // in the callback.
        scope().after(heroRose ? kPauseAfterLevelUp : kPauseBeforeResult,
                      [this, rewards = rewardsOf(reply)] { showResult(rewards); });
    });
}

// Without rewards it is that of a loss.
void RuinsBattlePage::showResult(std::optional<std::vector<Reward>> rewards) {
    showTopBar(true);
    // Makes room for the top bar that has just appeared. The shift is relative, so a second call
    // would move the box again.
    damageBox_->y += kBelowTopBar;
    // An empty list still counts as a win; only a missing one means a loss.
    const bool won = rewards.has_value();
    const Canvas frame =
        gameEnd(front_, {.n_result = won ? Verdict::Win : Verdict::Lose,
                         .rewards = std::move(rewards),
                         .ground = won ? std::nullopt : std::optional(kLossGround)});

    // The line with the entries left keeps its distance of 62 above the buttons: y = 128 after a
    // win and -22 after a loss.
    const float y = won ? kWinButtonsY : kLoseButtonsY;
    addEntriesLeft(frame, y - kEntriesAboveButtons);
    addResultButton(frame, scope(),
                    {.label = words::kOk,
                     .at = {kResultButtonPitch / 2, y},
                     .popTime = kButtonPopTime,
                     .name = "leave"},
                    [this] { leaveForLobby(); });
    ResultButton again{.colour = "red",
                       .label = words::kAgain,
                       .at = {-kResultButtonPitch / 2, y},
                       .popTime = kButtonPopTime,
                       .name = "retry"};
    // A battle that costs no AP shows no price plate.
    if (params_.n_needAp != 0) {
        again.price = Price{Currency::Ap, params_.n_needAp};
    }
    addResultButton(frame, scope(), again, [this] { retry(); });
}

void RuinsBattlePage::retry() {
    // Entries are checked before AP, so a player without any is not sent to the shop for a battle
    // that cannot start. The result stays open behind the notice.
    if (game_.data.player->golem_count < 1) {
        game_.popups.notice(text::single_raid::kNoEntries);
        return;
    }
    // May run later, once the player has accepted a full bag. It passes on the same ruin, cost,
    // item kinds and party, so the next page can offer a retry in its turn.
    const auto go = [this] {
        const route::MovepageScene::Ruins again{params_.n_idx, params_.n_needAp, params_.itemCheck,
                                                params_.party};
        game_.navigation.movePage(route::MovepageScene{again}, fade(kLeaveFade));
    };
    checkAnotherBattle(game_, scope(), params_.n_needAp, words::kNotEnoughAp, go,
                       params_.itemCheck);
}

void RuinsBattlePage::leaveForLobby() {
    game_.navigation.movePage(route::SingleRaid{}, fade(kLeaveFade));
}

}  // namespace brimhold::battle
