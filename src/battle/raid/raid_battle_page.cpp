#include "battle/raid/raid_battle_page.h"

#include <fmt/format.h>

#include "battle/api.h"
#include "battle/hud/banners.h"
#include "battle/hud/counter_box.h"
#include "battle/raid/bomb_attack.h"
#include "battle/raid/raid_result_popup.h"
#include "battle/rules/raid_rules.h"
#include "combat/units/unit.h"
#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "engine/screen.h"
#include "shell/build.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

constexpr std::array<Point, 4> kBossSlots{{{280, 350}, {240, 280}, {240, 420}, {140, 350}}};
constexpr float kBossScale = 1.3F;
constexpr double kIdleSpeed = 1.3;  // Until the controls set the battle's own.
constexpr Millis kLeaveFade = 300;

constexpr Point kNamePlate{8, 32};  // From the screen's top left corner.
constexpr Point kBossWord{14, 0};
constexpr Point kBossTitle{100, -3};
constexpr float kBossTitleScale = 0.9F;
constexpr Point kDamageBox{0, kBelowTopBar};

// The loading panel needs the chapter before the record is read.
int chapterOfRecord(const Game& game) {
    const Json record = game.data.battle.startRecord().value_or(Json());
    return std::max(1, record["monster"][0]["b_chapter"].asInt());
}

BattleSettings settingsOf(const Game& game, const route::BattleRaid& params) {
    const int chapter = chapterOfRecord(game);
    return {.enemyDelay = {0, 300},
            .music = Bgm::Boss,
            .battlefield = fmt::format("stage_Act{}", chapter),
            .loadingBackground = chapterScenery(chapter),
            .loading = params.loading,
            .openingDelay = 300,
            .panelCoverTakesTaps = false,
            .earlyControls = false,
            .testButton = !game.build.gameReal,
            .drops = DropStyle::Fanned};
}

}  // namespace

RaidBattlePage::RaidBattlePage(Game& game, const route::BattleRaid& params)
    : BattlePage(game, settingsOf(game, params)), params_(params) {}

bool RaidBattlePage::readRecord(const Json& record) {
    const Json& monster = record["monster"];
    if (!monster.isList() || !monster[0].has("r_uid")) {
        return false;
    }
    bosses_ = readEnemies(game_.data.specs, monster);
    idx_ = record["idx"].asInt64();
    r_uid_ = monster[0]["r_uid"].asInt64();
    b_chapter_ = monster[0]["b_chapter"].asInt(1);
    bomb_ = record["bomb"].asInt() == 1;
    bomb_gold_ = record["bomb_gold"].asInt64();
    return !bosses_.empty() && !partyLineup().empty();
}

void RaidBattlePage::onMissingRecord() {
    game_.popups.notice(scope(), text::battle::kRaidBossGone, [this] { leaveForLobby(); });
}

void RaidBattlePage::setUpSides() {
    engine().setSpeed(kIdleSpeed);
    damageBox_ = hud_->add<CounterBox>(game_, text::battle::kDamage, kDamageBox, "damage");
    addNamePlate();
    addPartyPet();
    addHeroes(partyLineup());
    for (std::size_t i = 0; i < std::min(bosses_.size(), kBossSlots.size()); ++i) {
        const combat::Unit& boss = addEnemy(bosses_[i], {.place = static_cast<int>(i) + 1,
                                                         .home = kBossSlots[i],
                                                         .statType = combat::StatType::BigBoss,
                                                         .scale = kBossScale});
        if (i == 0) {
            boss_ = &boss;
        }
    }
}

void RaidBattlePage::addNamePlate() {
    namePlate_ = hud_.group(Point{game_.screen.sx, game_.screen.sy} + kNamePlate, "name_tag");
    namePlate_.image("images/icon/bg_text.png", {}, {.anchor = anchor::kLeft});
    namePlate_.image("images/icon/boss_name_00.png", kBossWord, {.anchor = anchor::kLeft});
    namePlate_.serverImage(bosses_.front().stats.s_img + "_T.png", kBossTitle,
                           {.scale = kBossTitleScale, .anchor = anchor::kLeft});
}

void RaidBattlePage::open() {
    if (bomb_) {
        playBombBanner(front_, scope(), [this] { dropBombs(); });
    } else {
        showReadyBanner();
    }
}

void RaidBattlePage::dropBombs() {
    const auto count = [this](int damage) {
        bombTotal_ += damage;
        getDmg(0);
    };
    // A boss that the bombs have killed has ended the attempt already.
    const auto goOn = [this] {
        if (!gameover) {
            showReadyBanner();
        }
    };
    engine().layers().top->add<BombAttack>(game_, engine(), engine().layers().characterBackGroup,
                                           boss_->data.s_hp.maximum,
                                           BombAttack::Listener{count, goOn});
}

void RaidBattlePage::getDmg(double totalDmg) {
    damageBox_->stamp(totalDmg + bombTotal_);
}

void RaidBattlePage::finish(Outcome outcome) {
    const bool won = outcome == Outcome::Win;
    // The test button wins while the boss still stands.
    const double hpLeft = won ? 0 : boss_->data.s_hp.current;
    const std::int64_t damage = raidDamage(bosses_.front().stats.s_hp.current, hpLeft);
    reportResult([&] {
        api::raidEnd(game_, scope(), damage, idx_, {[this, won] { showResult(won); }, orLeave()});
    });
}

void RaidBattlePage::showResult(bool won) {
    // After a loss the top bar takes its place.
    namePlate_->visible = won;
    front_->add<RaidResultPopup>(
        game_, RaidResultPopup::Options{.won = won,
                                        .r_uid = r_uid_,
                                        .bomb_gold = bomb_gold_,
                                        .onLeave = [this, won] { leave(won); },
                                        .onRetry = [this](bool bomb) { retry(bomb); }});
}

void RaidBattlePage::retry(bool bomb) {
    game_.data.battle.clearStartRecord();
    const route::MovepageScene::Raid again{r_uid_, bomb, params_.place, params_.dunNum, b_chapter_};
    game_.navigation.movePage(route::MovepageScene{again}, fade(kLeaveFade));
}

void RaidBattlePage::leaveForLobby() {
    leave(false);
}

// Either page opens the raid list again.
void RaidBattlePage::leave(bool defeated) {
    game_.data.battle.clearStartRecord();
    const route::RaidResult result{.dunNum = params_.dunNum,
                                   .defeated = defeated,
                                   .r_uid = r_uid_,
                                   .s_img = bosses_.empty() ? "" : bosses_.front().stats.s_img};
    const Route place = params_.place == route::RaidOrigin::Home
                            ? Route(route::Base{.raidResult = result})
                            : Route(route::Dungeon{.idx = params_.dunNum, .raidResult = result});
    game_.navigation.movePage(place, fade(kLeaveFade));
}

}  // namespace brimhold::battle
