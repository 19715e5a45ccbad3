/*
 * Puts up a loading panel and, one second after the page is entered, fades to the battle whose
 * route it was given.
 */
#include "conquest/siege/siege_loading_page.h"

#include "shell/navigation/navigation.h"
#include "shell/popups/loading_panel.h"

namespace brimhold::conquest {
namespace {

constexpr Millis kWait = 1000;
constexpr Millis kBattleFade = 200;

}  // namespace

SiegeLoadingPage::SiegeLoadingPage(Game& game, route::CtfBattleSwitch params)
    : Page(game), battle_(std::move(params.battle)) {}

void SiegeLoadingPage::create() {
    canvas()->add<LoadingPanel>(game_, LoadingOptions{.bg = "BG_hero_tower"});
}

void SiegeLoadingPage::enter() {
    // The wait counts from `enter()`, not from `create()`, which only builds the panel.
    scope().after(kWait, [this] { game_.navigation.movePage(battle_, fade(kBattleFade)); });
}

}  // namespace brimhold::conquest
