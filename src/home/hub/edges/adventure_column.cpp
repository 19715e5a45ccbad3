/*
 * Builds a column of icons that lead to the raids and the world map, placed upwards from a foot at
 * the bottom of the screen. Taps read their target when they happen, from w_idx_ or the
 * environment, so later changes count. The constructor does not look at the world boss's hours;
 * the owner has to call worldBossCheck for that, and again as time passes.
 */
#include "home/hub/edges/adventure_column.h"

#include "data/player_data.h"
#include "engine/screen.h"
#include "home/rules/schedules.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/particles/particles.h"
#include "shell/routes/lobbies.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::home {
namespace {

// The column's foot lies this far from the right edge, and the rest is measured from there.
constexpr float kFromRightEdge = 100;
constexpr Point kRaidList{0, -492};
constexpr Point kWorldBoss{0, -376};
constexpr Point kFire{0, -360};
constexpr Point kRuins{0, -240};
constexpr Point kWorldMap{0, -80};
constexpr Point kLabelOffset{0, 42};

}  // namespace

AdventureColumn::AdventureColumn(Game& game)
    : Widget(game, {game.screen.sw - kFromRightEdge, game.screen.sh}) {
    addWorldMap();
    addRaidList();
    addWorldBoss();
    addRuins();
}

void AdventureColumn::worldBossCheck() {
    // Holds the index of the boss that is open now, or nothing outside the hours.
    const auto boss = openWorldBoss(game_.data.progress.getWorldBossTime(), game_.serverClock.t());
    worldBoss_->visible = boss.has_value();
    if (!boss) {
        // The flames are a group of their own, so hiding the icon would leave them burning.
        fire_->removeChildren();
        return;
    }
    w_idx_ = *boss;
    // This can be called again and again during the hours. Without the test each call would add
    // another flow on top of the last.
    if (fire_->numChildren() == 0) {
        lightFire();
    }
}

Point AdventureColumn::mapPlace() const {
    // The map's offset counts from the column's foot. With the right edge at 720 and the bottom at
    // 1280 this gives (620, 1200).
    return position() + kWorldMap;
}

void AdventureColumn::addRaidList() {
    canvas().imageButton("images/icon/button_appear.png", kRaidList,
                         [this] { game_.navigation.openOverlay(route::RaidList{}, slideUp(150)); },
                         {.sound = Click::Raid, .name = "raid_list"});
    canvas().image("images/icon/appear_text.png", kRaidList + kLabelOffset);
}

void AdventureColumn::addWorldBoss() {
    // Made before the icon, so the flames burn behind it. This group stays at the column's foot,
    // which is why kFire is measured from there and not from the icon.
    fire_ = canvas().group();
    worldBoss_ = canvas().group(kWorldBoss);
    worldBoss_.imageButton(
        "images/icon/wb_icon.png", {},
        [this] { game_.navigation.movePage(route::WorldBoss{.w_idx = w_idx_}, fade(200)); },
        {.sound = Click::Raid, .name = "world_boss"});
    worldBoss_.image("images/menu/text_world_boss.png", kLabelOffset);
}

void AdventureColumn::addRuins() {
    canvas().imageButton("images/icon/icon_guardian_dungeon.png", kRuins,
                         [this] { game_.navigation.movePage(route::SingleRaid{}, fade(150)); },
                         {.sound = Click::Dungeon, .bounce = false, .name = "ruins"});
}

void AdventureColumn::addWorldMap() {
    swirl_ = canvas().image("images/icon/dungeon_icon.png", kWorldMap, {.swallow = true});
    const auto openLastRegion = [this] {
        // The flag counts from 1 and the array from 0: 1 opens Map, 2 MapDesert and 3 MapLorvan. A
        // new region needs its entry here at the matching place, as the index is not checked.
        const Route regions[] = {route::Map{}, route::MapDesert{}, route::MapLorvan{}};
        game_.navigation.movePage(regions[static_cast<int>(game_.env.mapMoveFlag) - 1], fade(0));
    };
    // Lies over the swirl and takes the taps, while turnSwirl rotates only the picture beneath.
    canvas().imageButton("images/icon/dungeon_bg.png", kWorldMap, openLastRegion,
                         {.sound = Click::Dungeon, .name = "world_map"});
}

void AdventureColumn::lightFire() {
    const Particles flames{.imageSheet = wholePicture(game_, "images/effect/puff_fire.png"),
                           .scale = {0.7, 0.7},
                           .scaleVar = 0.3F,
                           .maxAlpha = 0.8F,
                           .blendMode = Blend::Add,
                           .amount = 0.8};
    // The flow has to hang in fire_, because worldBossCheck counts and removes that group's
    // children.
    newFlow(fire_, kFire,
            {.look = flames,
             .range = {100, 0},
             .angle = -90,
             .velocity = 0.2F,
             .randomVelocity = 0.5F,
             .rotateVelocity = 2,
             .life = 70,
             .alphaVelocity = 0.05F});
}

}  // namespace brimhold::home
