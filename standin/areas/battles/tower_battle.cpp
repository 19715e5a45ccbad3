// The fights of the Hero Tower: starting, winning, losing and sweeping a floor.
#include "standin/area.h"
#include "standin/game/battles/spoils.h"
#include "standin/game/battles/tower.h"

namespace brimhold::standin {
namespace {

// Lets the player climb the tower one floor at a time, with `TowerClimb` holding the next floor
// and the best one won. `startFloor` charges the AP and saves the floor with its spoils in
// `TowerRun`; `winFloor` takes that run out, advances the climb and pays. `sweepFloor` does it all
// in one request, without a run, for floors won before.
constexpr int kVeteranFloor = 38;

// The floor that is being fought; 0 when none is.
struct TowerRun {
    static constexpr const char* kName = "towerRun";

    int floor = 0;
    // Rolled at the start because the start reply needs them; the win grants these same spoils.
    Spoils spoils;

    BRIMHOLD_FIELDS(floor, spoils)
};

// Takes the AP for the floor that the request names, which must be the next one.
int enterFloor(Context& c) {
    const int floor = c.form.integer("floor");
    const Table& floors = c.tables["TopStat"];
    // A floor past the last row of the table is refused too, even when the climb has reached it.
    if (floor != c.state<TowerClimb>().floor || !floors.has(floor)) {
        c.refuse("notOpen");
    }
    pay(c, {RewardType::Ap, floors.at(floor).integer("use_ap")});
    return floor;
}

Json startFloor(Context& c) {
    petOf(c);
    const int floor = enterFloor(c);
    TowerRun& run = c.state<TowerRun>();
    run = {.floor = floor, .spoils = rollTowerSpoils(c, floor)};
    return startReply(c, floorMonsters(c, floor), run.spoils);
}

Json winFloor(Context& c) {
    // Taken out before the check, so one start pays for one win at most.
    const TowerRun run = std::exchange(c.state<TowerRun>(), {});
    TowerClimb& climb = c.state<TowerClimb>();
    if (run.floor != climb.floor) {
        c.refuse("refused");
    }
    // Must be compared before `climb.winFloor()` records this win.
    const bool isFirstWin = run.floor > climb.best;
    climb.winFloor();
    count(c, Deed::TowerFloorWon);

    const Table& floors = c.tables["TopStat"];
    // After the topmost floor there is no next row, and the price is given as 0.
    const int nextAp = floors.has(climb.floor) ? floors.at(climb.floor).integer("use_ap") : 0;
    Json reply = grantSpoils(c, run.spoils).set("setting", Json::object({{"next_use_ap", nextAp}}));
    if (isBossFloor(run.floor)) {
        const int level = floors.at(run.floor).integer("level");
        reply.set("treasure_box", openTreasure(c, level, isFirstWin));
    }
    return reply.set("personal", personal(c));
}

Json sweepFloor(Context& c) {
    const int floor = enterFloor(c);
    TowerClimb& climb = c.state<TowerClimb>();
    // With a best floor of 37, floor 37 can be swept but 38 must be fought.
    if (floor > climb.best) {
        c.refuse("notOpen");
    }
    climb.winFloor();
    count(c, Deed::TowerFloorWon);
    Json reply = sweepSpoils(c, rollTowerSpoils(c, floor));
    return reply.set("setting", Json::object({{"next_stage", climb.floor}}))
        .set("personal", personal(c));
}

Json loseFloor(Context& c) {
    // The climb stays where it is, so the same floor can be started again for its AP.
    c.state<TowerRun>() = {};
    return Json::object();
}

}  // namespace

void addTowerBattleArea(Areas& areas) {
    areas.on("/game/dungeon/topBattle_new", startFloor);
    areas.on("/game/dungeon/topEnd_new", winFloor);
    areas.on("/game/dungeon/topEnd_fail", loseFloor);
    areas.on("/game/battle/heroTowerSkip", sweepFloor);
    areas.onVeteran.push_back([](Context& c) {
        // Floor 38 is next and 37 is the best, so the veteran's next win is a first win.
        c.state<TowerClimb>() = {.floor = kVeteranFloor, .best = kVeteranFloor - 1};
    });
}

}  // namespace brimhold::standin
