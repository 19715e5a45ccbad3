// The game-data tables ("specs") that the server sent, read from the device on first use.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/json.h"
#include "data/specs/actions.h"
#include "data/specs/item_specs.h"
#include "data/specs/unit_specs.h"
#include "data/specs/world_specs.h"

namespace brimhold {

class SignedFiles;

// Lists and rows stay valid until the next login. A look-up gives null when no row matches.
class Specs {
public:
    explicit Specs(SignedFiles& files);

    // Told the name of a file that is missing or damaged, such as "fieldSpecUnit". The table then
    // reads as empty and the next start fetches all tables again; the game cannot go on.
    std::function<void(const std::string& file)> onUnreadable;

    const auto& specUnitInfo() const { return rows<UnitSpec>(); }
    const UnitSpec* getSpecUnit(int s_idx) const;
    const auto& specSkillInfo() const { return rows<SkillSpec>(); }
    const SkillSpec* skillInfo(int skill, int level) const;
    const auto& getShadows() const { return rows<ShadowSpec>(); }
    const ActionGroup* actionGroup(int action_grp) const;

    // The three evolution tables are optional: without their files they are simply empty.
    const auto& getEvolve() const { return rows<EvolveSpec>(); }
    const auto& getEvolveStat() const { return rows<EvolveStatSpec>(); }
    const EvolveStatSpec* getEvolveStat(Job job, int step) const;
    const auto& getEvolvePosition() const { return rows<EvolvePositionSpec>(); }
    // The row for the sum of a party's evolution steps; null for 0 and beyond the table.
    const EvolvePositionSpec* getEvolvePosition(int steps) const;

    const auto& getPetInfo() const { return rows<PetSpec>(); }
    const PetSpec* getPetInfo(int pet_index) const;
    const auto& getPetSkill() const { return rows<PetSkillSpec>(); }
    const PetSkillSpec* getPetSkill(int level, int skill_index) const;
    const auto& getPetEnhance() const { return rows<PetEnhanceSpec>(); }
    const auto& getPetEnhanceEffect() const { return rows<PetEnhanceEffectSpec>(); }
    const auto& getPetGacha() const { return rows<PetGachaSpec>(); }

    const auto& getPosition_info() const { return rows<PositionSpec>(); }
    const auto& getPositionLevel() const { return rows<PositionLevelSpec>(); }
    // The gold that it costs to raise a slot from that level.
    std::optional<int> getPositionLevel(int level) const;

    const auto& specItemInfo() const { return rows<ItemSpec>(); }
    // By place in the list, from 1, which is the item's id in a table without gaps.
    const ItemSpec* itemInfo(int id) const;
    // By the column item_idx.
    const ItemSpec* getItemSpec(int item_idx) const;
    const auto& specUpgradeInfo() const { return rows<ItemUpgradeSpec>(); }
    const ItemUpgradeSpec* itemUpgradeSetting(ItemClass itemClass, int upgrade) const;
    // The percentage of its base values that an item has at a grade.
    std::optional<double> getGradeSpec(ItemClass itemClass, int upgrade) const;
    const auto& getDoanSpec() const { return rows<ItemDesignSpec>(); }
    // The first design of that item id, as crafting sees it.
    const ItemDesignSpec* getDoanSpec(int d_item_idx) const;
    // The last design of that item id, as the item views see it.
    const ItemDesignSpec* designInfo(int d_item_idx) const;
    const auto& getItemSpecial() const { return rows<ItemSpecialSpec>(); }
    const ItemSpecialSpec* getItemSpecial(int special_index) const;
    const auto& specJewelInfo() const { return rows<JewelSpec>(); }
    // By place in the list, from 1.
    const JewelSpec* jewelInfo(int item_jc) const;
    // By the column j_idx.
    const JewelSpec* getjewelSpec(int j_idx) const;

    const auto& getDungeon() const { return rows<DungeonSpec>(); }
    const DungeonSpec* getDungeon(int chapter) const;
    const auto& getTopStat() const { return rows<TopStatSpec>(); }
    // What a floor of the hero tower costs; 0 for one that the table lacks.
    int floorAp(int floor) const;
    const auto& getNineInfo() const { return rows<NineInfoSpec>(); }
    const auto& getNineBoss() const { return rows<NineBossSpec>(); }
    const auto& getDailyMissions() const { return rows<DailyMissionSpec>(); }
    const auto& getTipInfo() const { return rows<TipSpec>(); }
    // The sources of the Guidance tables, which is where screens read them.
    const auto& helpRows() const { return rows<HelpSpec>(); }
    const auto& tutorialRows() const { return rows<TutorialPage>(); }

    const auto& varnConquerReward() const { return rows<ConquerRewardSpec>(); }
    const auto& specConquerGuildFlag() const { return rows<ConquerGuildFlagSpec>(); }
    const auto& specConquerGuild() const { return rows<ConquerGuildSpec>(); }
    const auto& getConquerSetInfo() const { return rows<ConquerSetInfoSpec>(); }
    const auto& getConquerQuarry() const { return rows<ConquerQuarrySpec>(); }
    const auto& getConquerWall() const { return rows<ConquerWallSpec>(); }
    const auto& getConquerMonsterDepoly() const { return rows<ConquerMonsterSpec>(); }

    // Stores the tables that the login data carries; the others keep their files.
    // False when a file could not be written.
    bool save(const Json& loginData);
    // Forgets what has been read.
    void removeSpec();

    // The version of the stored tables; none when they are missing or from another build.
    std::optional<std::string> dataVersion(std::int64_t build) const;
    // Does nothing once a table has proved unreadable, so that the reload still happens.
    void setVersion(std::int64_t build, const Json& ver);
    // Makes the next login fetch every table.
    void forceReload() const;

private:
    // A whole table.
    template <typename Row>
    const std::vector<Row>& rows() const;
    template <typename Row>
    std::vector<Row> specFromFile() const;
    std::optional<Json::List> readList(const std::string& file) const;
    std::map<int, ItemDesignSpec> designMap() const;

    SignedFiles& files_;
    mutable std::map<std::string_view, std::shared_ptr<void>> tables_;  // Rows by table name.
    mutable std::optional<std::map<int, ActionGroup>> actions_;
    mutable std::optional<std::map<int, ItemDesignSpec>> designs_;
    mutable bool foundUnreadable_ = false;
};

}  // namespace brimhold
