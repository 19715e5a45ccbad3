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

void goToArea(Navigation& navigation, TutorialArea area) {
    using enum TutorialArea;
    if (area == Crafting) {
        navigation.arrMp(
            {{route::ForgeSetting{}, fade(150)}, {route::ItemCreate{}, slideUp(150), true}});
        return;
    }
    const std::map<TutorialArea, Move> moves = {
        {WorldMap, {route::Map{}, fade(150)}},
        {HeroHall, {route::HeroTempleSetting2{}, fade(150)}},
        {Stronghold, {route::StrongHoldBase{}, fade(150)}},
        {Forge, {route::ForgeSetting{}, fade(150)}},
        {Arena, {route::Arena{}, fade(150)}},
        {HeroTower, {route::HeroTempleSetting2{}, fade(150)}},
        {FirstChapter, {route::Dungeon{.idx = 1}, fade(150)}},
        {Formation,
         {route::BattlePositionCommon{route::StageEntry{.chapter = 1, .stage = 0}}, fade(150)}},
        {Exploration, {route::Inquiry{}, fade(150)}},
        {StageBattle, {route::NormalBattle{.chapter = 1, .stage = 0}, fade(150)}},
        {Inventory, {route::Inventory2{}, slideUp(300), true}},
        {Chapter, {route::Dungeon{.idx = 1}, fade(200)}},
        {Enhancement, {route::ItemUpgrade{}, slideUp(300), true}},
        {ConquestMap, {route::CtfBattle{}, fade(300)}},
        {GuildFinder, {route::GuildJoin{}, slideUp(300)}},
    };
    if (const auto move = moves.find(area); move != moves.end()) {
        navigation.movePage(move->second);
    }
}

}  // namespace brimhold
