// The topics of the help popup, numbered as the Help table numbers them.
#pragma once

namespace brimhold {

enum class HelpTopic {
    Stronghold = 1,
    Exploration,
    HeroHall,
    HeroHire,
    FormationUpgrade,
    Inventory,
    Achievements,
    Forge,
    ItemUpgrade,
    ItemCreate,
    ItemDismantle,
    HeroTower,
    Arena,
    RaidList,
    HeroJobs,
    JewelSockets,
    Shop,
    JewelUpgrade,
    Collection,
    DailyMissions,
    WorldBoss,
    SkillUpgrade,
    DragonHall,
    PetNest,
    PetSummon,
    PetUpgrade,
    PetCompose,
    PetBook,
    FameDraw,
    Guild,
    ConquestMap,
    Quarry,
    WarHistory,
    SeasonRanking,
    TerritoryMap,
    MonsterGarrison,
    HeroEvolution,
};

}  // namespace brimhold
