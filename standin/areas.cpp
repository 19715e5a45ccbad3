/*
 * Fills the table that says which handler answers which path. The constructor passes itself to one
 * function for each area, which enters handlers through `on` and may append steps to the public
 * lists. `find` then looks a path up. A path entered twice ends the construction with an
 * exception.
 */
#include "standin/area.h"

namespace brimhold::standin {

// Each of these stands in the file of its name below areas/.
void addNewAccountArea(Areas& areas);
void addDormantArea(Areas& areas);
void addLoginArea(Areas& areas);
void addSettingsArea(Areas& areas);
void addBattleArea(Areas& areas);
void addTowerBattleArea(Areas& areas);
void addRaidBattleArea(Areas& areas);
void addRuinsBattleArea(Areas& areas);
void addWorldBossBattleArea(Areas& areas);
void addSiegeBattleArea(Areas& areas);
void addDungeonArea(Areas& areas);
void addRaidArea(Areas& areas);
void addArenaArea(Areas& areas);
void addFormationArea(Areas& areas);
void addHeroArea(Areas& areas);
void addPetArea(Areas& areas);
void addItemArea(Areas& areas);
void addCraftingArea(Areas& areas);
void addForgeArea(Areas& areas);
void addFriendArea(Areas& areas);
void addExplorationArea(Areas& areas);
void addShopArea(Areas& areas);
void addMailArea(Areas& areas);
void addAchievementArea(Areas& areas);
void addMissionArea(Areas& areas);
void addEventArea(Areas& areas);
void addWarReportsArea(Areas& areas);
void addConquestArea(Areas& areas);
void addCastlesArea(Areas& areas);
void addGuildArea(Areas& areas);

// A step runs after those of the areas called above its own. The veteran step of achievements
// reads deeds, so it sees what earlier steps counted but nothing that later ones add.
Areas::Areas() {
    addNewAccountArea(*this);
    addLoginArea(*this);
    addSettingsArea(*this);
    addDormantArea(*this);
    addBattleArea(*this);
    addTowerBattleArea(*this);
    addRaidBattleArea(*this);
    addRuinsBattleArea(*this);
    addWorldBossBattleArea(*this);
    addSiegeBattleArea(*this);
    addDungeonArea(*this);
    addRaidArea(*this);
    addArenaArea(*this);
    addFormationArea(*this);
    addHeroArea(*this);
    addPetArea(*this);
    addItemArea(*this);
    addCraftingArea(*this);
    addForgeArea(*this);
    addFriendArea(*this);
    addExplorationArea(*this);
    addShopArea(*this);
    addMailArea(*this);
    addAchievementArea(*this);
    addMissionArea(*this);
    addEventArea(*this);
    addWarReportsArea(*this);
    addConquestArea(*this);
    addCastlesArea(*this);
    addGuildArea(*this);
}

void Areas::on(std::string path, Handler handler, Access access) {
    // `path` is copied and not moved, as the message still needs it after a failed entry.
    if (!endpoints_.emplace(path, Endpoint{std::move(handler), access}).second) {
        throw std::logic_error(fmt::format("two areas answer {}", path));
    }
}

const Areas::Endpoint* Areas::find(std::string_view path) const {
    // `std::less<>` lets the map compare a string_view directly. A path that nobody entered gives
    // null.
    const auto found = endpoints_.find(path);
    return found == endpoints_.end() ? nullptr : &found->second;
}

}  // namespace brimhold::standin
