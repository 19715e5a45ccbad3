/*
 * Looks the area up in a table of page moves and hands what it finds to the navigation, a single
 * move through movePage and a longer list through arrMp. The table is built anew on each call, so
 * nothing is kept from one call to the next. The result tells whether a move was asked for, not
 * whether the page has opened.
 */
#include "shell/tutorial/area_routes.h"

#include <map>

#include "shell/navigation/navigation.h"
#include "shell/routes/battle.h"
#include "shell/routes/conquest.h"
#include "shell/routes/formation.h"
#include "shell/routes/guild.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/social.h"

namespace brimhold {

bool goToArea(Navigation& navigation, TutorialArea area) {
    using enum TutorialArea;
    // Shared by three entries: HeroHall and HeroTower end on this page, and HeroHire passes
    // through it.
    const Move hall{route::HeroTempleSetting2{}, fade(150)};
    const std::map<TutorialArea, std::vector<Move>> ways = {
        {WorldMap, {{route::Map{}, fade(150)}}},
        {HeroHall, {hall}},
        {Stronghold, {{route::StrongHoldBase{}, fade(150)}}},
        {Forge, {{route::ForgeSetting{}, fade(150)}}},
        {Arena, {{route::Arena{}, fade(150)}}},
        {HeroTower, {hall}},
        {FirstChapter, {{route::Dungeon{.idx = 1}, fade(150)}}},
        {Formation,
         {{route::BattlePositionCommon{route::StageEntry{.chapter = 1, .stage = 0}}, fade(150)}}},
        {Exploration, {{route::Inquiry{}, fade(150)}}},
        // The battle begins anew. What an earlier one has shown as its reward was never paid.
        {StageBattle,
         {{route::MovepageScene{route::MovepageScene::Stage{.chapter = 1, .stage = 0}},
           fade(150)}}},
        {Inventory, {{route::Inventory2{}, slideUp(300), true}}},
        {Chapter, {{route::Dungeon{.idx = 1}, fade(200)}}},
        {Crafting, {{route::ForgeSetting{}, fade(150)}, {route::ItemCreate{}, slideUp(150), true}}},
        {Enhancement, {{route::ItemUpgrade{}, slideUp(300), true}}},
        {HeroHire, {hall, {route::HeroHire{}, slideUp(150), true}}},
        {ConquestMap, {{route::CtfBattle{}, fade(300)}}},
        {GuildFinder, {{route::GuildJoin{}, slideUp(300)}}},
    };
    const auto way = ways.find(area);
    // Home is the one area without an entry. A number cast to the enum that matches no area ends
    // here too.
    if (way == ways.end()) {
        return false;
    }
    // Where there is more than one page, the guide passes through the first.
    if (way->second.size() > 1) {
        navigation.arrMp(way->second);
    } else {
        navigation.movePage(way->second.front());
    }
    return true;
}

}  // namespace brimhold
