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

    const std::vector<UnitSpec>& specUnitInfo() const;
    const UnitSpec* getSpecUnit(int s_idx) const;
    const std::vector<SkillSpec>& specSkillInfo() const;
    const SkillSpec* skillInfo(int skill, int level) const;
    const std::vector<ShadowSpec>& getShadows() const;
    const ActionGroup* actionGroup(int action_grp) const;

    // The three evolution tables are optional: without their files they are simply empty.
    const std::vector<EvolveSpec>& getEvolve() const;
    const std::vector<EvolveStatSpec>& getEvolveStat() const;
    const EvolveStatSpec* getEvolveStat(Job job, int step) const;
    const std::vector<EvolvePositionSpec>& getEvolvePosition() const;
    // The row for the sum of a party's evolution steps; null for 0 and beyond the table.
    const EvolvePositionSpec* getEvolvePosition(int steps) const;

    const std::vector<PetSpec>& getPetInfo() const;
    const PetSpec* getPetInfo(int pet_index) const;
    const std::vector<PetSkillSpec>& getPetSkill() const;
    const PetSkillSpec* getPetSkill(int level, int skill_index) const;
    const std::vector<PetEnhanceSpec>& getPetEnhance() const;
    const std::vector<PetEnhanceEffectSpec>& getPetEnhanceEffect() const;
    const std::vector<PetGachaSpec>& getPetGacha() const;

    const std::vector<PositionSpec>& getPosition_info() const;
    const std::vector<PositionLevelSpec>& getPositionLevel() const;
    // The gold that it costs to raise a slot from that level.
    std::optional<int> getPositionLevel(int level) const;

    const std::vector<ItemSpec>& specItemInfo() const;
    // By place in the list, from 1, which is the item's id in a table without gaps.
    const ItemSpec* itemInfo(int id) const;
    // By the column item_idx.
    const ItemSpec* getItemSpec(int item_idx) const;
    const std::vector<ItemUpgradeSpec>& specUpgradeInfo() const;
    const ItemUpgradeSpec* itemUpgradeSetting(ItemClass itemClass, int upgrade) const;
    // The percentage of its base values that an item has at a grade.
    std::optional<double> getGradeSpec(ItemClass itemClass, int upgrade) const;
    const std::vector<ItemDesignSpec>& getDoanSpec() const;
    // The first design of that item id, as crafting sees it.
    const ItemDesignSpec* getDoanSpec(int d_item_idx) const;
    // The last design of that item id, as the item views see it.
    const ItemDesignSpec* designInfo(int d_item_idx) const;
    const std::vector<ItemSpecialSpec>& getItemSpecial() const;
    const ItemSpecialSpec* getItemSpecial(int special_index) const;
    const std::vector<JewelSpec>& specJewelInfo() const;
    // By place in the list, from 1.
    const JewelSpec* jewelInfo(int item_jc) const;
    // By the column j_idx.
    const JewelSpec* getjewelSpec(int j_idx) const;

    const std::vector<DungeonSpec>& getDungeon() const;
    const DungeonSpec* getDungeon(int chapter) const;
    const std::vector<TopStatSpec>& getTopStat() const;
    const std::vector<NineInfoSpec>& getNineInfo() const;
    const std::vector<NineBossSpec>& getNineBoss() const;
    const std::vector<DailyMissionSpec>& getDailyMissions() const;
    const std::vector<TipSpec>& getTipInfo() const;
    // The sources of the Guidance tables, which is where screens read them.
    const std::vector<HelpSpec>& helpRows() const;
    const std::vector<TutorialPage>& tutorialRows() const;

    const std::vector<ConquerRewardSpec>& varnConquerReward() const;
    const std::vector<ConquerGuildFlagSpec>& specConquerGuildFlag() const;
    const std::vector<ConquerGuildSpec>& specConquerGuild() const;
    const std::vector<ConquerSetInfoSpec>& getConquerSetInfo() const;
    const std::vector<ConquerQuarrySpec>& getConquerQuarry() const;
    const std::vector<ConquerWallSpec>& getConquerWall() const;
    const std::vector<ConquerMonsterSpec>& getConquerMonsterDepoly() const;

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
