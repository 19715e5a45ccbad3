/*
 * Runs the battle for one floor on top of the shared rounds battle and handles what follows it. A
 * win is reported first; the reply then passes through the treasure pick, the experience show and
 * the level-ups before the spoils appear. A loss is reported too, and its popup offers the same
 * floor again. Both popups share one button routine, and both ways out clear the start record
 * before they change the page.
 */
#include "battle/stage/tower_battle_page.h"

#include <fmt/format.h>

#include "battle/hud/banners.h"
#include "battle/result/another_battle.h"
#include "battle/result/growth_show.h"
#include "battle/result/result_overlay.h"
#include "battle/result/treasure_pick.h"
#include "data/player_data.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/lobbies.h"
#include "shell/sound/sound.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

namespace words = text::battle;
using Floor = route::MovepageScene::Tower;

constexpr int kBossFloorPeriod = 5;
constexpr Millis kExperienceRiseTime = 500;
constexpr Millis kResultBeat = 600;
constexpr Millis kLeaveFade = 200;

BattleSettings settingsOf(const route::HeroTopBattle& params) {
    // Floor 10 leaves no remainder and gets the boss battlefield; floor 12 leaves 2 and gets the
    // normal one.
    const bool hasBoss = params.towerFloor % kBossFloorPeriod == 0;
    return {.battleType = combat::BattleType::HeroTower,
            .enemyDelay = {0, 300},
            .battlefield = hasBoss ? "TowerofHero_Boss" : "TowerofHero_Normal",
            .loadingBackground = "BG_hero_tower",
            .loading = params.loading,
            .openingDelay = 300,
            .panelCoverTakesTaps = false,
            .infoBox = {.time = 2000},
            .earlyControls = false,
            .testButton = true};
}

}  // namespace

// The base is built before params_, so its settings must come from the argument and not from the
// member.
TowerBattlePage::TowerBattlePage(Game& game, const route::HeroTopBattle& params)
    : RoundsBattlePage(game, settingsOf(params)), params_(params) {}

void TowerBattlePage::setUpSides() {
    nameTag_ = addNameTag(hud_, fmt::format("{}{}{}", game_.texts(words::kBeforeFloor),
                                            params_.towerFloor, game_.texts(words::kAfterFloor)));
    RoundsBattlePage::setUpSides();
}

void TowerBattlePage::win() {
    // The reply is copied into the callback, because the reference may no longer be valid once the
    // treasure has been picked.
    const auto granted = [this](const WinReply& reply) {
        treasurefcn(front_, reply.treasure_box, [this, reply] { celebrate(reply); });
    };
    reportResult([&] { api::topEnd(game_, scope(), {granted, orLeave()}); });
}

// The experience starts to rise at once, the level-ups follow after 600 ms and the popup after
// 1200 ms. The later steps hold copies, since they run after this call has returned.
void TowerBattlePage::celebrate(const WinReply& reply) {
    showExperience(engine(), reply.gains, record_.experience, kExperienceRiseTime);
    Timeline(scope())
        .wait(kResultBeat)
        .then([this, gains = reply.gains] { showLevelUps(engine(), gains); })
        .wait(kResultBeat)
        .then([this, setting = reply.setting.value_or(WinReply::Setting{})] {
            showWinPopup(setting.next_use_ap);
        })
        .play();
}

void TowerBattlePage::showWinPopup(std::optional<int> nextAp) {
    const Canvas frame = showSpoils(false);
    if (record_.gold.bonus > 0) {
        game_.sound.ePlay("Hero_Levelup");
    }
    std::optional<Floor> next;
    // On floor 7 of 10 this offers floor 8, at the price from the reply or else from the specs. On
    // floor 10 of 10 `next` stays empty and only the way back shows.
    if (params_.towerFloor < params_.towerFinal) {
        const int floor = params_.towerFloor + 1;
        next = Floor{floor, params_.towerFinal, nextAp.value_or(game_.data.specs.floorAp(floor))};
    }
    addButtons(frame, kResultButtonsY, words::kNextFloor, next);
}

void TowerBattlePage::lose() {
    api::topEndFail(game_, scope(), [this] { showLosePopup(); });
}

void TowerBattlePage::showLosePopup() {
    addButtons(showDefeat(false), kDefeatButtonsY, words::kRetry,
               Floor{params_.towerFloor, params_.towerFinal, params_.towerAp});
}

void TowerBattlePage::addButtons(const Canvas& frame, float y, TextId label,
                                 std::optional<Floor> next) {
    // Two buttons sit half a pitch either side of the centre; a lone one takes the centre itself.
    const float x = next ? kResultButtonPitch / 2 : 0;
    addResultButton(frame, scope(), {.label = words::kLeave, .at = {x, y}, .name = "leave"},
                    [this] { leaveForLobby(); });
    if (!next) {
        return;
    }
    // Holds its own copy of the floor, because a tap comes long after `next` has gone out of
    // scope.
    const auto go = [this, floor = *next] {
        game_.data.battle.clearStartRecord();
        game_.navigation.movePage(route::MovepageScene{floor}, fade(kLeaveFade));
    };
    addResultButton(frame, scope(),
                    {.colour = "orange",
                     .label = label,
                     .at = {-x, y},
                     .price = Price{Currency::Ap, next->towerAp},
                     .name = next->towerFloor == params_.towerFloor ? "retry" : "next"},
                    [this, go, ap = next->towerAp] {
                        checkAnotherBattle(game_, scope(), ap,
                                           twoLines(words::kNotEnoughAp, words::kGoToShop), go);
                    });
}

void TowerBattlePage::leaveForLobby() {
    game_.data.battle.clearStartRecord();
    game_.navigation.movePage(route::HeroTower{}, fade(kLeaveFade));
}

}  // namespace brimhold::battle
