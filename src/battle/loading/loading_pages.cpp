/*
 * Holds two pages that show a loading panel for a moment and then move on. Each builds its panel
 * in create() and starts its timer in enter(). The first page goes by the type of its target and
 * starts a battle, opens the war map or leaves for a lobby; the second always leaves for a lobby.
 * Both take the background and the lobby from the same table, PlaceOf.
 */
#include "battle/loading/loading_pages.h"

#include "common/flows/start_battle.h"
#include "common/flows/war_map.h"
#include "data/specs/story_rules.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/loading_panel.h"
#include "shell/routes/formation.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"

namespace brimhold::battle {
namespace {

using Move = route::MovepageScene;

constexpr Millis kBattleWait = 1000;
constexpr Millis kLobbyFade = 200;
constexpr Millis kConquestFade = 100;
constexpr Millis kPlainWait = 500;
constexpr Millis kPlainFade = 500;

// What shows behind the panel, and where the player goes when there is no battle to go to.
struct Place {
    std::string background;
    Route lobby;
};

// Has one overload for each kind of target. std::visit needs them all, so a new kind without an
// entry here does not compile.
struct PlaceOf {
    Place operator()(const Move::Stage& stage) const {
        return {chapterScenery(stage.chapter), route::Dungeon{.idx = stage.chapter}};
    }
    Place operator()(const Move::Tower&) const { return {"BG_hero_tower", route::HeroTower{}}; }
    // Either page opens the raid list again.
    Place operator()(const Move::Raid& raid) const {
        // The result carries nothing but the raid's number, and it is the same for both pages.
        const route::RaidResult none{.dunNum = raid.dunNum};
        const bool fromHome = raid.place == route::RaidOrigin::Home;
        return {chapterScenery(raid.chapter),
                fromHome ? Route(route::Base{.news = {.raidResult = none}})
                         : Route(route::Dungeon{.idx = raid.dunNum, .news = {.raidResult = none}})};
    }
    Place operator()(const Move::ArenaLobby&) const { return {"PVP", route::Arena{}}; }
    Place operator()(const Move::Duel&) const { return {"PVP", route::Arena{}}; }
    Place operator()(const Move::WorldBossLobby& lobby) const {
        return {"stage_worldboss", route::WorldBoss{.w_idx = lobby.w_idx}};
    }
    Place operator()(const Move::Ruins&) const { return {"BG_Temple", route::SingleRaid{}}; }
    Place operator()(const Move::ConquestMap&) const { return {"Occupycombat", route::Base{}}; }
};

Place placeOf(const route::MovepageScene2& params) {
    switch (params.target) {
        case route::MovepageScene2::Target::HeroTower:
            // The entry for the tower does not look at its argument, so an empty one will do; the
            // same goes for the ruins below.
            return PlaceOf{}(Move::Tower{});
        case route::MovepageScene2::Target::Ruins:
            return PlaceOf{}(Move::Ruins{});
        default:
            // The other targets lead back to the chapter's dungeon page, which is also given
            // matInfo as news.
            return {
                chapterScenery(params.matInfo.chapter),
                route::Dungeon{.idx = params.matInfo.chapter, .news = {.matInfo = params.matInfo}}};
    }
}

}  // namespace

BattleLoadingPage::BattleLoadingPage(Game& game, route::MovepageScene params)
    : Page(game), params_(std::move(params)) {}

void BattleLoadingPage::create() {
    const LoadingOptions options{.bg = std::visit(PlaceOf{}, params_.target).background};
    // The panel's pick is kept because goOn() hands it to the battle or the map, so create() has
    // to come before the timer of enter() runs out.
    pick_ = canvas()->add<LoadingPanel>(game_, options)->pick();
}

void BattleLoadingPage::enter() {
    scope().after(kBattleWait, [this] { goOn(); });
}

void BattleLoadingPage::goOn() {
    const auto act = [this]<class Target>(const Target& target) {
        // Both the battle and the map get this as their way out to the lobby.
        const auto wayOn = [this] { leaveForLobby(); };
        // A target counts as a battle when startBattle() can be called with it. A new kind of
        // battle needs only an overload visible here; without one it compiles all the same and
        // ends up in the lobby.
        if constexpr (requires { startBattle(game_, scope(), target); }) {
            startBattle(game_, scope(), target, {.loading = pick_, .wayOn = wayOn});
        } else if constexpr (std::same_as<Target, Move::ConquestMap>) {
            const route::CtfBattle map{.fromBattle = true,
                                       .last_x = target.x,
                                       .last_y = target.y,
                                       .news = {.loading = pick_}};
            openWarMap(game_, scope(), map, kConquestFade, wayOn);
        } else {
            // Reached by targets that are neither a battle nor the conquest map, for which the
            // lobby is the destination itself.
            leaveForLobby();
        }
    };
    std::visit(act, params_.target);
}

void BattleLoadingPage::leaveForLobby() {
    // The place is worked out again from the parameters, so nothing but the pick has to be kept
    // since create().
    game_.navigation.movePage(std::visit(PlaceOf{}, params_.target).lobby, fade(kLobbyFade));
}

PlainLoadingPage::PlainLoadingPage(Game& game, const route::MovepageScene2& params)
    : Page(game), params_(params) {}

void PlainLoadingPage::create() {
    canvas()->add<LoadingPanel>(game_, LoadingOptions{.bg = placeOf(params_).background});
}

void PlainLoadingPage::enter() {
    // There is nothing to start here, so the page waits half a second and fades to the lobby over
    // another half.
    scope().after(kPlainWait,
                  [this] { game_.navigation.movePage(placeOf(params_).lobby, fade(kPlainFade)); });
}

}  // namespace brimhold::battle
