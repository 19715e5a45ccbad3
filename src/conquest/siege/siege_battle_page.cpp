/*
 * Plays a siege from the march to the way back to the map. readRecord makes both sides, setUpSides
 * puts them on the field, and open starts a chain: march, bombs if the castle has a wall, ready
 * banner. finish reports the outcome and showResult presents it, with a button that leads to
 * leaveForLobby. attackers_ and garrison_ carry the sides between the steps, so readRecord has to
 * come first.
 */
#include "conquest/siege/siege_battle_page.h"

#include <algorithm>

#include "battle/hud/banners.h"
#include "battle/hud/sudden_death_gauge.h"
#include "battle/result/result_overlay.h"
#include "combat/pets/pet_fighter.h"
#include "combat/units/unit.h"
#include "common/flows/war_map.h"
#include "conquest/siege/api.h"
#include "conquest/siege/siege_start.h"
#include "data/player_data.h"
#include "shell/build.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/home.h"
#include "shell/toolkit/text_styles.h"
#include "texts/battle.h"
#include "texts/ctf_monster_battle.h"

namespace brimhold::conquest {
namespace {

namespace words = text::ctf_monster_battle;
using battle::Outcome;
using combat::Side;

constexpr float kMarchDistance = 1000;
constexpr Millis kMarchTime = 1000;
constexpr Millis kPauseAfterMarch = 300;

constexpr Point kBombLaunch{0, -1000};
constexpr Box kBombTargets{620, 350, 840, 500};

// From the middle of the screen.
constexpr Box kVictoryGround{-200, -136, 200, 212};
constexpr Point kOkButton{0, 160};
constexpr Millis kOkPopTime = 700;
constexpr Size kGainPlate{396, 40};
constexpr float kGainLineWidth = 340;
constexpr Fill kCaptureFill{Color::hex(0x8bfbfa), Color::hex(0x04c2ff)};
constexpr Fill kBreachFill{Color::hex(0xffdd00), Color::hex(0xff9600)};

constexpr Millis kResultFade = 200;
constexpr Millis kLeaveFade = 300;

battle::BattleSettings siegeSettings(const Game& game) {
    return {.battleType = combat::BattleType::Siege,
            .battlefield = "Occupycombat",
            .loadingBackground = "Occupycombat",
            .playsByItself = true,
            .infoBox = {.time = 2000},
            .testButton = !game.build.gameReal};
}

}  // namespace

SiegeBattlePage::SiegeBattlePage(Game& game, route::CtfMonsterBattle params)
    : BattlePage(game, siegeSettings(game)), params_(std::move(params)) {}

// Gives false when either side has nobody to fight with. An attacker's place may be empty, so the
// list's length says nothing; one filled place is enough.
bool SiegeBattlePage::readRecord() {
    const route::SiegeParty& party = params_.attack_character_data;
    attackers_ = conquerUnitSet(game_.data, party.heroes, party.position);
    garrison_ = garrisonOf(game_.data.specs, params_.defence_character_data);
    return !garrison_.defenders.empty() &&
           std::ranges::any_of(attackers_, [](const auto& hero) { return hero.has_value(); });
}

void SiegeBattlePage::setUpSides() {
    nameTag_ = battle::addNameTag(hud_, nameOf(game_.texts, params_.target));
    addPet(game_.data.pets.find(params_.attack_character_data.pet), Side::Player);
    addPet(garrison_.pet, Side::Enemy);
    addHeroes(attackers_);
    addOpponents(garrison_.defenders, battle::kEnemySlots);
    // Sudden death is for battles against heroes; monsters are fought without the gauge.
    if (!garrison_.ofMonsters) {
        suddenDeath_ = battle::SuddenDeathGauge::start(hud_, engine());
    }
}

void SiegeBattlePage::open() {
    slideIn(Side::Player, kMarchDistance, kMarchTime);
    slideIn(Side::Enemy, kMarchDistance, kMarchTime);
    for (combat::PetFighter* pet : engine().pets()) {
        pet->moveToStage();
    }
    // 1300 ms in all, the march and a short rest, so that neither bombs nor banner cut into the
    // walk.
    scope().after(kMarchTime + kPauseAfterMarch, [this] { faceTheWall(); });
}

void SiegeBattlePage::faceTheWall() {
    // Both branches end at showReadyBanner; with a wall it waits until the bombs are over.
    if (params_.target.defence_castle_wall_lv > 0) {
        battle::playBombBanner(front_, scope(), [this] { dropBombs(); });
    } else {
        showReadyBanner();
    }
}

void SiegeBattlePage::dropBombs() {
    // Looked up once and copied into `strike`, which may run after this method has returned.
    const ConquerWallSpec bombs =
        wallBombsOf(game_.data.specs, params_.target.defence_castle_wall_lv);
    battle::addBombAttack(engine(),
                          {.launchPoint = kBombLaunch,
                           .targetArea = kBombTargets,
                           .struck = Side::Player,
                           .strike = [this, bombs](Point) { return strikeAttackers(bombs); },
                           .onOver = [this] { showReadyBanner(); }});
}

// Every bomb hits every attacker, wherever it lands.
std::vector<battle::BombHit> SiegeBattlePage::strikeAttackers(const ConquerWallSpec& bombs) {
    std::vector<battle::BombHit> hits;
    for (combat::Unit* unit : engine().units()) {
        if (unit->side == Side::Player) {
            // Rolled anew for each attacker from the health that it has at this moment, with the
            // engine's own source of chance.
            const int damage = rollWallBomb(bombs, unit->data.s_hp.current, engine().chance());
            battle::takeBombDamage(*unit, damage);
            hits.push_back({damage, unit->position()});
        }
    }
    return hits;
}

// The fighters always move at the highest speed. Only the delay gauges keep the one that the player
// has chosen for battles.
void SiegeBattlePage::awaitStart(Millis bannerTime, Action start) {
    scope().after(bannerTime, [this, start = std::move(start)] {
        // The chosen speed must be read before skip() replaces it, or the gauges would be left
        // with the fighters' speed.
        gaugeSpeed_ = engine().getSpeed();
        engine().skip(combat::SpeedMode::Tenfold);
        start();
    });
}

void SiegeBattlePage::finish(Outcome outcome) {
    const bool won = outcome == Outcome::Win;
    reportResult([this, won] {
        // A defeat before a castle that nobody owns is not worth a report.
        if (!won && params_.defence_character_data.user_index == 0) {
            showResult(std::nullopt);
            return;
        }
        // The result waits for the server's answer, since a win is shown from the castle in the
        // reply. After a defeat that field carries nothing and is not passed on.
        const auto accepted = [this, won](const SiegeEndReply& reply) {
            showResult(won ? std::optional(reply.castle) : std::nullopt);
        };
        api::battleEnd(game_, scope(), params_.attack_character_data,
                       params_.target.defence_castle_index, won, {accepted, orLeave()});
    });
}

// The castle decides everything here: with one the page shows a victory, without one a defeat.
void SiegeBattlePage::showResult(const std::optional<FallenCastle>& castle) {
    // The top bar and the result's header take the places of these two.
    nameTag_.remove();
    suddenDeath_.remove();
    showTopBar(true);
    result_ =
        battle::gameEnd(front_, {.n_result = castle ? battle::Verdict::Win : battle::Verdict::Lose,
                                 .music = Bgm::Win,
                                 .ground = castle ? std::optional(kVictoryGround) : std::nullopt,
                                 .stamped = &scope()});
    battle::addResultButton(
        result_, scope(),
        {.label = text::battle::kOk, .at = kOkButton, .popTime = kOkPopTime, .name = "leave"},
        [this] { leaveForLobby(); });

    // No castle means Failed; the kind of a win is judged by resultOfWin with the player's own id.
    const SiegeResult result =
        castle ? resultOfWin(*castle, game_.data.player->p_idx) : SiegeResult::Failed;
    if (castle) {
        // Draws onto result_, so gameEnd must have made it first.
        addGainLine(*castle, result);
    }
    // Called after defeats as well as wins; an owner id of 0 ends inside notifyDefender.
    notifyDefender(game_, params_.defence_character_data.user_index, result);
}

void SiegeBattlePage::addGainLine(const FallenCastle& castle, SiegeResult result) {
    // Any win short of CastleTaken shows the change of the wall's level, in the other colour.
    const bool captured = result == SiegeResult::CastleTaken;
    const Texts& texts = game_.texts;
    result_.image("images/icon/box_skill_name.png", {}, {.size = kGainPlate});
    result_.text(captured ? texts(words::kCaptured) : texts(words::kWallLevel) + wallChange(castle),
                 {},
                 {.size = text_size::kBody,
                  .bold = true,
                  .fill = captured ? kCaptureFill : kBreachFill,
                  .maxWidth = kGainLineWidth,
                  .name = "gain"});
}

void SiegeBattlePage::leaveForLobby() {
    const auto openMap = [this](const WarEntry& entry) {
        // result_ is filled by showResult, so without a result on the screen there is nothing to
        // fade.
        if (result_) {
            scope().tween(result_, {.alpha = 0, .time = kResultFade, .removeAtEnd = true});
        }
        route::CtfBattle map{.news = {.entry = entry}};
        // With a known cell the map is told that it opens from a battle, and where: {12, 40} gives
        // a last_x of 12 and a last_y of 40.
        if (const auto& cell = params_.target.lastBattlePos) {
            map.fromBattle = true;
            map.last_x = (*cell)[0];
            map.last_y = (*cell)[1];
        }
        game_.navigation.movePage(map, fade(kLeaveFade));
    };
    const auto goHome = [this] { game_.navigation.movePage(route::Base{}, fade(kLeaveFade)); };
    // openMap needs the WarEntry that resumeWar supplies; goHome is the way out that needs none.
    resumeWar(game_, scope(), openMap, goHome);
}

}  // namespace brimhold::conquest
