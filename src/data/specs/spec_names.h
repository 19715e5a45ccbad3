// Which game-data table holds each kind of row, and the files in which a table is stored.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <tuple>

#include "data/specs/item_specs.h"
#include "data/specs/unit_specs.h"
#include "data/specs/world_specs.h"

namespace brimhold {

template <typename Row>
struct SpecTable {
    std::string_view name;
    bool optional = false;  // Older servers do not have it.
};

inline constexpr std::tuple kSpecTables{
    SpecTable<PetEnhanceEffectSpec>{"PetEnhanceEffect"},
    SpecTable<PetEnhanceSpec>{"PetEnhance"},
    SpecTable<PetGachaSpec>{"PetGacha"},
    SpecTable<PetSpec>{"Pet"},
    SpecTable<PetSkillSpec>{"PetSkill"},
    SpecTable<PositionSpec>{"Position"},
    SpecTable<UnitSpec>{"Unit"},
    SpecTable<SkillSpec>{"Skill"},
    SpecTable<ItemSpec>{"Item"},
    SpecTable<ItemUpgradeSpec>{"ItemUpgrade"},
    SpecTable<ItemDesignSpec>{"ItemDesign"},
    SpecTable<JewelSpec>{"Jewel"},
    SpecTable<DungeonSpec>{"DungeonSet"},
    SpecTable<HelpSpec>{"Help"},
    SpecTable<TipSpec>{"Tip"},
    SpecTable<DailyMissionSpec>{"DailyMission"},
    SpecTable<TutorialPage>{"Tutorial"},
    SpecTable<ShadowSpec>{"Shadow"},
    SpecTable<PositionLevelSpec>{"PositionLevel"},
    SpecTable<NineInfoSpec>{"NineInfo"},
    SpecTable<NineBossSpec>{"NineBoss"},
    SpecTable<ItemSpecialSpec>{"ItemSpecial"},
    SpecTable<TopStatSpec>{"TopStat"},
    SpecTable<ConquerRewardSpec>{"ConquerReward"},
    SpecTable<ConquerGuildFlagSpec>{"ConquerGuildFlag"},
    SpecTable<ConquerGuildSpec>{"ConquerGuild"},
    SpecTable<ConquerSetInfoSpec>{"ConquerSetInfo"},
    SpecTable<ConquerQuarrySpec>{"ConquerQuarry"},
    SpecTable<ConquerWallSpec>{"ConquerWall"},
    SpecTable<ConquerMonsterSpec>{"ConquerMonsterDepoly"},
    SpecTable<EvolveSpec>{.name = "Evolve", .optional = true},
    SpecTable<EvolveStatSpec>{.name = "Evolve_upstat", .optional = true},
    SpecTable<EvolvePositionSpec>{.name = "Evolve_position", .optional = true},
};

template <typename Row>
inline constexpr SpecTable<Row> kSpecTableOf = std::get<SpecTable<Row>>(kSpecTables);

inline constexpr auto kSpecNames =
    std::apply([](auto... table) { return std::array{table.name...}; }, kSpecTables);

// A table's column names. The signed file and the key of the login data have the same name.
inline std::string fieldFileOf(std::string_view table) {
    return "fieldSpec" + std::string(table);
}

// A table's rows, each a list of values in the order of the columns.
inline std::string dataFileOf(std::string_view table) {
    return "dataSpec" + std::string(table);
}

}  // namespace brimhold
