/*
 * Runs a visit to the conquest map, from the entry record to the way out. The record either comes
 * with the page's parameters, and create builds the map at once, or is asked for in enter and
 * built on arrival; begin then starts the frame loop. Each frame brings the war state up to date
 * first and then redraws land, selection, mini map and holdings from it. On leaving, the page
 * stores the guards and the camera's place for the next visit. Since war state, selection and
 * transport are empty until the record is there, the entry points called from outside check for
 * it.
 */
#include "conquest/map/war_map_page.h"

#include "common/flows/guild.h"
#include "common/flows/war_map.h"
#include "common/widgets/corner_buttons.h"
#include "common/widgets/menu_row.h"
#include "conquest/map/panels/holdings_bar.h"
#include "conquest/map/panels/mini_map.h"
#include "conquest/map/panels/quarry_button.h"
#include "conquest/map/panels/restart_popup.h"
#include "data/player/guild_record.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/session.h"
#include "shell/popups/loading_panel.h"
#include "shell/routes/home.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "shell/tutorial/tutorial.h"
#include "texts/ctf_battle.h"

namespace brimhold::conquest {
namespace {

namespace words = text::ctf_battle;

constexpr Millis kHomeFade = 200;
constexpr Millis kOverlaySlide = 150;
// A jump to the main castle loads sectors, so its button rests after each press.
constexpr Millis kMainCastleRest = 5000;

// Where a player without a main castle arrives, and where the button takes them.
constexpr GridPoint kMiddleOfWorld{500, 500};
constexpr GridPoint kNearMiddleOfWorld{502, 502};

// From the top left corner of the screen.
constexpr Point kRestartButton{60, 360};
constexpr Point kMainCastleButton{60, 456};
constexpr std::string_view kMainCastlePicture = "images/button/icon_go_castle.png";
// From its top right corner.
constexpr Point kLastHolding{-220, 93};
constexpr Point kQuarryButton{-70, 184};
// From the middle of its top edge.
constexpr Point kOpenBetaLine{60, 140};
constexpr Size kOpenBetaSize{400, 34};
// Sets the bars apart from the castles below them.
constexpr float kTopShadeHeight = 150;
constexpr Fill kTopShade{palette::kInk.withAlpha(0.6F), palette::kInk.withAlpha(0)};
// Narrow and at the left, so that the side menu has room beside it.
constexpr MenuRowOptions kMenuRow{.pitch = 96, .plates = 3, .align = Align::Left};

}  // namespace

WarMapPage::WarMapPage(Game& game, route::CtfBattle params)
    : Page(game), params_(std::move(params)) {}

void WarMapPage::create() {
    // The panel covers the page and takes the touches until begin removes it, or exit if the
    // player leaves sooner.
    loadingPanel_ = gameLoading(game_, {.bg = "Occupycombat", .pick = params_.news.loading});
    loadingPanel_->swallowTouches();
    if (params_.news.entry) {
        build(*params_.news.entry);
    }
}

void WarMapPage::enter() {
    // True when create already had the entry record; nothing needs to be asked for then.
    if (war_) {
        begin();
        return;
    }
    const auto buildLate = [this](const WarEntry& entry) {
        build(entry);
        begin();
    };
    const auto turnBack = [this] {
        game_.tutorial.setAside(TutorialArea::ConquestMap);
        goHome();
    };
    visitWar(game_, scope(), buildLate, turnBack);
}

void WarMapPage::exit() {
    if (war_) {
        rememberGuards();
    }
    // Tested apart from the war state, since both are empty if the player leaves before the map
    // was built.
    if (land_) {
        const Cell middle = land_->camera().middle();
        // Route coordinates count from 1 and cells from 0. Cell (499, 499) is stored as (500,
        // 500), and cellOf takes the one off again when firstFocus reads it back.
        game_.navigation.reopenAs(
            route::CtfBattle{.fromBattle = true, .last_x = middle.x + 1, .last_y = middle.y + 1});
    }
    loadingPanel_.remove();
    // Clears `fetched` too, so that overlayClosed on a later visit does not follow a guild record
    // left over from this one.
    game_.data.guild = {};
}

void WarMapPage::rememberGuards() {
    std::vector<Id>& guards = game_.data.conquest.guards;
    // Written in place and emptied first, so the list holds one guard per castle, in the order of
    // the castles.
    guards.clear();
    for (const Castle& castle : war_->userCastleArray) {
        guards.push_back(castle.deployment.pet);
    }
}

void WarMapPage::hear(const route::WarMapNews& news) {
    // News that arrives before the war state exists is dropped.
    if (war_ && news.stones) {
        war_->conquer.s_cnt = *news.stones;
    }
}

void WarMapPage::overlayClosed() {
    if (!war_) {
        return;
    }
    // The guild record is followed only if it has been fetched; otherwise its index would say
    // nothing about the player's guild.
    if (game_.data.guild.fetched) {
        followGuild();
    }
    transport_->forgetMembers();
}

// The castles on the map came before the player joined or left a guild, or chose its flag.
void WarMapPage::followGuild() {
    const GuildRecord& guild = game_.data.guild;
    const Id ucg_idx = guild.guildIndex();
    war_->allegiance.ucg_idx = ucg_idx;
    // The references point to the records the sectors hold, so changes made here show at the next
    // redraw. Castles loaded later are not touched by this loop.
    for (const TileRef& castle : land_->cells().castles()) {
        // Own castles take the new guild first, because both the flag and the classification below
        // read the castle's guild index.
        if (castle->ownertype == OwnerType::Own) {
            castle->ucg_idx = ucg_idx;
        }
        // The test for 0 keeps castles without a guild from matching a player without one, and
        // guards the access to guild_info. A flag index below 1 is raised to 1, since markersOf
        // and the signs treat 0 as no flag.
        if (ucg_idx != 0 && castle->ucg_idx == ucg_idx) {
            castle->scgf_idx = std::max(guild.guild_info->scgf_idx, 1);
        }
        // Worked out afresh for each castle, as joining or leaving a guild can turn rivals into
        // allies and back.
        castle->ownertype = war_->classify(castle->user_index, castle->ucg_idx);
    }
}

// The order matters: the land needs the war state, the selection needs both, and the transport
// needs the popup layer. begin must not run before this, because redraw uses the land, the
// selection, the mini map and the holdings bar.
void WarMapPage::build(const WarEntry& entry) {
    const std::int64_t now = game_.serverClock.t();
    war_.emplace(entry, game_.session.p_idx.value_or(0), game_.data.specs.getConquerWall(), now,
                 game_.data.progress.nextMidnight(now));

    land_ = canvas()->add<Land>(game_, *war_);
    canvas().rect({game_.screen.scx, game_.screen.sy + kTopShadeHeight / 2},
                  {game_.screen.smw, kTopShadeHeight}, kTopShade);
    // The layers are created from bottom to top, above the land and its shade. Popups come last so
    // that they cover the buttons.
    const Canvas sideMenu = canvas().group();
    const Canvas controls = canvas().group();
    const Canvas utilities = canvas().group({}, "utilities");
    popups_ = canvas().group();
    selection_.emplace(*land_, *war_, CastleSelection::Layers{sideMenu, utilities, popups_});
    transport_.emplace(popups_, scope(), *war_);
    land_->focusTo(cellOf(firstFocus()));

    addCornerButtons(controls, HelpTopic::ConquestMap, kHomeFade);
    addLeftButtons(controls, utilities);
    addMenu(controls);
    holdings_ = controls->add<HoldingsBar>(game_, Point{game_.screen.sw, 0} + kLastHolding);
    if (entry.open_beta == 1) {
        addOpenBetaLine(controls);
    }
    miniMap_ = utilities->add<MiniMap>(game_);
    utilities->add<QuarryButton>(game_, Point{game_.screen.sw, 0} + kQuarryButton, *war_, popups_);
}

void WarMapPage::addLeftButtons(const Canvas& controls, const Canvas& utilities) {
    const Point corner{game_.screen.sx, game_.screen.sy};
    // The wait is read at the press, not when the button is made, so the popup gets its current
    // value.
    const auto restart = [this] {
        offerRestart(popups_, scope(), war_->restartWaitEnd, [this] { goHome(); });
    };
    utilities.imageButton("images/icon/button_reset.png", corner + kRestartButton, restart,
                          {.name = "restart"});
    controls.imageButton(kMainCastlePicture, corner + kMainCastleButton,
                         [this] { goToMainCastle(); }, {.name = "main_castle"});
    // A dark copy of the button's picture lies over it as a cooldown. Its radial wipe starts at 0,
    // and goToMainCastle drives it.
    restCover_ = controls.image(kMainCastlePicture, corner + kMainCastleButton,
                                {.alpha = 0.5F, .tint = kBlack, .name = "cooldown"});
    restCover_->wipe = {.kind = Wipe::Kind::Radial, .progress = 0};
}

void WarMapPage::goToMainCastle() {
    if (mainCastleRest_.active()) {
        return;
    }
    // The task is both the cover's animation and the lock tested above. The share falls from 1 to
    // 0 over five seconds, so half of the cover is left after 2.5.
    mainCastleRest_ = scope().animate(
        {.from = 1, .to = 0, .time = kMainCastleRest, .onValue = [this](float share) {
             restCover_->wipe.progress = share;
         }});
    const Castle* main = war_->mainCastle();
    // Looked up at each press, so a main castle lost or gained during the visit is taken into
    // account.
    selection_->focusMainCastle(main != nullptr ? main->place() : kNearMiddleOfWorld);
}

void WarMapPage::addMenu(const Canvas& controls) {
    const auto history = [this] {
        game_.navigation.openOverlay(route::GuildWarInfo{}, slideUp(kOverlaySlide));
    };
    const auto ranking = [this] {
        // Taken at the press, because the ranking is given a remaining time and not the end of the
        // season.
        const std::int64_t remainTime = secondsLeft(war_->seasonEnd, game_.serverClock.t());
        game_.navigation.openOverlay(route::GuildRanking{.remainTime = remainTime},
                                     slideUp(kOverlaySlide));
    };
    addMenuRow(controls,
               {{"images/icon/icon_guild.png", [this] { openGuild(game_, scope()); }},
                {"images/icon/icon_battle_info.png", history},
                {"images/icon/icon_resource_transport.png", [this] { transport_->open(); }},
                {"images/icon/icon_ranking.png", ranking}},
               kMenuRow);
}

void WarMapPage::addOpenBetaLine(const Canvas& controls) {
    const Canvas line = controls.group(Point{game_.screen.scx, 0} + kOpenBetaLine, "open_beta");
    line.rect({}, kOpenBetaSize, palette::kInk,
              {.alpha = 0.8F, .cornerRadius = kOpenBetaSize.height / 2});
    // The width leaves out the rounded ends, which are 17 each: 400 - 34 = 366 for the words.
    line.text(words::kOpenBeta, {},
              {.size = text_size::kLabel,
               .bold = true,
               .fill = palette::kCream,
               .maxWidth = kOpenBetaSize.width - kOpenBetaSize.height});
}

GridPoint WarMapPage::firstFocus() const {
    // A return from battle goes before the main castle, so the player finds the map where they
    // left it.
    if (params_.fromBattle) {
        return {params_.last_x, params_.last_y};
    }
    const Castle* main = war_->mainCastle();
    return main != nullptr ? main->place() : kMiddleOfWorld;
}

void WarMapPage::begin() {
    // The first full picture is drawn before the loading panel goes, so no half-filled map is
    // seen.
    redraw();
    loadingPanel_.remove();
    loop_ = scope().eachFrame([this] { step(); });
    // Last, because the tutorial may lead to another page.
    game_.tutorial.check(TutorialArea::ConquestMap);
}

void WarMapPage::step() {
    const std::int64_t now = game_.serverClock.t();
    // Upgrades and the allowance are settled before the redraw, so that their results show in the
    // same frame.
    war_->finishUpgrades(now);
    war_->renewAllowance(now);
    redraw();
    if (war_->seasonEnd <= now) {
        // Without this the message would be opened again in every following frame. The map stands
        // still from here on.
        loop_.cancel();
        tellSeasonIsOver(game_, scope(), [this] { goHome(); });
    }
}

void WarMapPage::redraw() {
    // The land comes first, because the mini map reads the cells and the camera from it.
    land_->update();
    selection_->update();
    miniMap_->mapChangefcn(land_->cells(), land_->camera().first());
    holdings_->setTopNumberdata(war_->conquer);
}

// For a player who has no castles, or none any more.
void WarMapPage::goHome() {
    if (war_) {
        // exit still runs rememberGuards after this. With the castles gone it leaves an empty list
        // instead of guards from castles that no longer count.
        war_->userCastleArray.clear();
    }
    game_.navigation.movePage(route::Base{}, fade(kHomeFade));
}

}  // namespace brimhold::conquest
