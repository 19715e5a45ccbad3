/*
 * Plays one attempt on a raid and reports the damage done to the first boss. The page works from
 * record_, its own copy of the start record, so it can clear the stored one and still know where
 * to go. When the record has a bomb, the bombs fall between open() and the ready banner, and their
 * damage is kept in bombTotal_ apart from the fight's. finish() sends the result, and from the
 * popup the player either leaves for the page they came from or goes through the loading page into
 * another attempt.
 */
#include "battle/raid/raid_battle_page.h"

#include <fmt/format.h>

#include "battle/api.h"
#include "battle/hud/banners.h"
#include "battle/hud/counter_box.h"
#include "battle/raid/raid_result_popup.h"
#include "battle/rules/raid_rules.h"
#include "battle/scene/bomb_attack.h"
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
constexpr Point kBombLaunch{2000, -1000};
constexpr Box kBombTargets{200, 300, 350, 500};

constexpr Point kNamePlate{8, 32};  // From the screen's top left corner.
constexpr Point kBossWord{14, 0};
constexpr Point kBossTitle{107, -1};
constexpr float kBossTitleScale = 0.9F;
constexpr Point kDamageBox{0, kBelowTopBar};

// This runs while the base class is being built, when record_ does not exist yet, so it reads the
// record for itself. A chapter below 1 is raised to 1, which gives "stage_Act1".
BattleSettings settingsOf(const Game& game, const route::BattleRaid& params) {
    // The loading panel needs the chapter before the battle reads its record.
    const int chapter = std::max(1, readRaidRecord(game.data).value_or(RaidRecord{}).b_chapter);
    return {.enemyDelay = {0, 300},
            .battlefield = fmt::format("stage_Act{}", chapter),
            .loadingBackground = chapterScenery(chapter),
            .loading = params.loading,
            .openingDelay = 300,
            .panelCoverTakesTaps = false,
            .infoBox = {.lift = 70},
            .earlyControls = false,
            .testButton = !game.build.gameReal,
            .drops = DropStyle::Fanned};
}

}  // namespace

RaidBattlePage::RaidBattlePage(Game& game, const route::BattleRaid& params)
    : BattlePage(game, settingsOf(game, params)), params_(params) {}

bool RaidBattlePage::readRecord() {
    record_ = readRaidRecord(game_.data).value_or(RaidRecord{});
    // The later steps call front() on the bosses and use boss_ without a test, so a record without
    // a boss must stop here.
    return !record_.bosses.empty() && !partyLineup().empty();
}

void RaidBattlePage::onMissingRecord() {
    game_.popups.notice(scope(), text::battle::kRaidBossGone, [this] { leaveForLobby(); });
}

void RaidBattlePage::setUpSides() {
    engine().setSpeed(kIdleSpeed);
    // The box has to exist before any damage is counted, because getDmg() stamps it without a
    // test.
    damageBox_ = hud_->add<CounterBox>(game_, text::battle::kDamage, kDamageBox, "damage");
    addNamePlate();
    addPartyPet();
    addHeroes(partyLineup());
    // There are four slots, so a fifth boss in the record would not appear. Places count from 1
    // while the slots count from 0.
    for (std::size_t i = 0; i < std::min(record_.bosses.size(), kBossSlots.size()); ++i) {
        const combat::Unit& boss =
            addEnemy(record_.bosses[i], {.place = static_cast<int>(i) + 1,
                                         .home = kBossSlots[i],
                                         .statType = combat::StatType::BigBoss,
                                         .scale = kBossScale});
        // The first boss stands for the raid: its maximum HP sets the bomb damage, and its lost HP
        // is what finish() reports.
        if (i == 0) {
            boss_ = &boss;
        }
    }
}

void RaidBattlePage::addNamePlate() {
    // The plate is kept in a field because showResult() hides it after a loss.
    namePlate_ = hud_.group(Point{game_.screen.sx, game_.screen.sy} + kNamePlate, "name_tag");
    namePlate_.image("images/icon/bg_text.png", {}, {.anchor = anchor::kLeft});
    namePlate_.image("images/icon/boss_name_00.png", kBossWord, {.anchor = anchor::kLeft});
    namePlate_.serverImage(record_.bosses.front().stats.s_img + "_T.png", kBossTitle,
                           {.scale = kBossTitleScale, .anchor = anchor::kLeft});
}

void RaidBattlePage::open() {
    // Either branch ends in the ready banner, at once or after the last bomb.
    if (record_.bomb) {
        playBombBanner(front_, scope(), [this] { dropBombs(); });
    } else {
        showReadyBanner();
    }
}

void RaidBattlePage::dropBombs() {
    // The attack asks for the hit at each blast, so the damage is rolled and taken at that moment;
    // the one hit in the list carries the number for the place of the blast.
    const auto strike = [this](Point at) { return std::vector<BombHit>{{strikeBosses(), at}}; };
    addBombAttack(engine(), {.launchPoint = kBombLaunch,
                             .targetArea = kBombTargets,
                             .struck = combat::Side::Enemy,
                             .strike = strike,
                             .onOver = [this] { showReadyBanner(); }});
}

// One bomb takes the same from every boss, and counts once.
int RaidBattlePage::strikeBosses() {
    const int damage = rollBombDamage(boss_->data.s_hp.maximum, engine().chance());
    bombTotal_ += damage;
    // The zero stands for the fight's own total, as the ready banner is still to come. After bombs
    // of 300 and 200 the box shows 500.
    getDmg(0);
    for (combat::Unit* boss : engine().living(combat::Side::Enemy)) {
        takeBombDamage(*boss, damage);
    }
    return damage;
}

void RaidBattlePage::getDmg(double totalDmg) {
    // bombTotal_ is added at each stamp and not stored in the sum. With 500 from bombs, a fight
    // total of 1000 shows as 1500.
    damageBox_->stamp(totalDmg + bombTotal_);
}

void RaidBattlePage::finish(Outcome outcome) {
    const bool won = outcome == Outcome::Win;
    // The test button wins while the boss still stands. One that has healed beyond where it began
    // has taken nothing.
    const double hpLeft = won ? 0 : boss_->data.s_hp.current;
    // Counted from the HP the boss had at the start, not from its maximum, as earlier attempts may
    // have worn it down. From 5000 to 3200.4 makes 1799.6, reported as 1800; a boss that ends at
    // 5600 gives -600, reported as 0.
    const double damageDealt = record_.bosses.front().stats.s_hp.current - hpLeft;
    const std::int64_t damage = toInt64(roundHalfUp(std::max(0.0, damageDealt)));
    reportResult([&] {
        api::raidEnd(game_, scope(), damage, record_.idx,
                     {[this, won, damage] { showResult(won, damage); }, orLeave()});
    });
}

void RaidBattlePage::showResult(bool won, std::int64_t damage) {
    // After a loss the top bar takes its place.
    namePlate_->visible = won;
    showTopBar(!won);
    front_->add<RaidResultPopup>(
        game_, RaidResultPopup::Options{.won = won,
                                        .damage = damage,
                                        .r_uid = record_.r_uid,
                                        .bomb_gold = record_.bomb_gold,
                                        .onLeave = [this, won] { leave(won); },
                                        .onRetry = [this](bool bomb) { retry(bomb); }});
}

void RaidBattlePage::retry(bool bomb) {
    // Clearing the stored record loses nothing that the route below needs, for that comes from
    // record_ and params_.
    game_.data.battle.clearStartRecord();
    const route::MovepageScene::Raid again{record_.r_uid, bomb, params_.place, params_.dunNum,
                                           record_.b_chapter};
    game_.navigation.movePage(route::MovepageScene{again}, fade(kLeaveFade));
}

void RaidBattlePage::leaveForLobby() {
    leave(false);
}

// Either page opens the raid list again.
void RaidBattlePage::leave(bool defeated) {
    game_.data.battle.clearStartRecord();
    const route::RaidResult result{
        .dunNum = params_.dunNum,
        .defeated = defeated,
        .r_uid = record_.r_uid,
        .s_img = record_.bosses.empty() ? "" : record_.bosses.front().stats.s_img};
    // Only an attempt begun from home returns there; any other goes to the dungeon numbered
    // dunNum. Both carry the same result.
    const Route place =
        params_.place == route::RaidOrigin::Home
            ? Route(route::Base{.news = {.raidResult = result}})
            : Route(route::Dungeon{.idx = params_.dunNum, .news = {.raidResult = result}});
    game_.navigation.movePage(place, fade(kLeaveFade));
}

}  // namespace brimhold::battle
