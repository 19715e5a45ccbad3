#include "shell/navigation/page_kind.h"

#include <map>

namespace brimhold {
namespace {

using Kinds = std::map<std::string_view, PageKind>;

Kinds listKinds() {
    Kinds kinds;
    const auto list = [&kinds](PageKind kind, std::initializer_list<std::string_view> pages) {
        for (const std::string_view page : pages) {
            kinds[page] = kind;
        }
    };
    list(PageKind::Home, {"base"});
    list(PageKind::Login, {"login_zell", "login", "introRegister", "introClip"});
    list(PageKind::Overlay, {"inventory2",
                             "raidList",
                             "market",
                             "itemCreate",
                             "itemDismantle",
                             "itemGacha",
                             "itemUpgrade",
                             "jewelUpgrade",
                             "giftBox",
                             "collection",
                             "story",
                             "skillUpgrade",
                             "achievements",
                             "battlePosition",
                             "battlePositionArena",
                             "battlePositionCommon",
                             "worldBossPosition",
                             "gameSetting",
                             "inquiry",
                             "heroHire",
                             "positionUpgrade",
                             "arenaInventory",
                             "petBook",
                             "petCompose",
                             "petGacha",
                             "petInven",
                             "petUpgrade",
                             "heroEvolution"});
    list(PageKind::Hub, {"dayMision", "friends_zell", "friends", "heroTower", "strongHoldBase",
                         "petPosition", "arena", "forgeSetting", "map", "map_desert", "map_lorvan",
                         "heroTempleSetting2", "singleRaid", "dungeon", "worldBoss"});
    list(PageKind::Battle, {"normalBattle", "singleRaidBattle", "battleRaid", "worldBossBattle",
                            "heroTopBattle", "arenaBattle"});
    list(PageKind::Passage, {"movepageScene", "movepageScene2", "ctfBattleSwitch",
                             "ctfMonsterBattle", "ctfDuelBattle", "tutoBattleScene"});
    return kinds;
}

}  // namespace

PageKind pageKind(std::string_view page) {
    static const Kinds kinds = listKinds();
    const auto found = kinds.find(page);
    return found == kinds.end() ? PageKind::Other : found->second;
}

}  // namespace brimhold
