// The lobbies of the Hero Tower and the Guardian Ruins.
#include "standin/area.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/battles/tower.h"

namespace brimhold::standin {
namespace {

constexpr ServerSeconds kResetCooldown = 4 * 3600;
constexpr int kEarlyResetRubies = 20;

struct TowerReset {
    static constexpr const char* kName = "towerReset";

    // Server time from which a reset costs nothing. It starts at 0, so the first reset is free.
    ServerSeconds freeAt = 0;

    BRIMHOLD_FIELDS(freeAt)
};

// `reset` is the time left rather than a point in time, and stays at 0 once the cooldown is over.
// `use_ap` is 0 for a floor that the table lacks.
Json showTower(Context& c) {
    const TowerClimb& climb = c.state<TowerClimb>();
    const Table& floors = c.tables["TopStat"];
    return Json::object({
        {"stage", climb.floor},
        {"use_ap", floors.has(climb.floor) ? floors.at(climb.floor).integer("use_ap") : 0},
        {"reset", std::max<ServerSeconds>(0, c.state<TowerReset>().freeAt - c.now)},
        {"clear", climb.best},
        {"fanal_stage", floors.size()},
        {"init_ruby", kEarlyResetRubies},
    });
}

// A checkpoint is the first floor, or a floor above a boss that the player has won before.
Json resetTower(Context& c) {
    const int floor = c.form.integer("floor");
    TowerClimb& climb = c.state<TowerClimb>();
    // `std::max` keeps floor 1 open to a player whose best is still 0. The test for `floor < 1`
    // comes first, so `isBossFloor` is not asked about a negative number.
    if (floor < 1 || !isBossFloor(floor - 1) || floor > std::max(1, climb.best)) {
        c.refuse("notOpen");
    }
    TowerReset& reset = c.state<TowerReset>();
    // Rubies buy a reset inside the cooldown. Whether free or paid, a reset starts the four hours
    // anew below.
    if (reset.freeAt > c.now) {
        pay(c, {RewardType::Ruby, kEarlyResetRubies});
    }
    climb.floor = floor;
    reset.freeAt = c.now + kResetCooldown;
    return showTower(c).set("personal", personal(c));
}

}  // namespace

void addDungeonArea(Areas& areas) {
    areas.on("/game/dungeon/myTop", showTower);
    areas.on("/game/dungeon/topReset", resetTower);
    // Assigning a default `RuinsEntries` refills the day's entries, so the daily number is the
    // default of that type.
    areas.onNewDay.push_back([](Context& c) { c.state<RuinsEntries>() = {}; });
    areas.onPersonal.push_back(
        [](Context& c, Json& record) { record.set("golem_count", c.state<RuinsEntries>().left); });
}

}  // namespace brimhold::standin
