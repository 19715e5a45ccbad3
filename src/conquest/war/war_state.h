// The player's side of the war during one visit to the map. The map page owns it. The menus change
// it in place once the server has agreed, and the map and its counters follow in the next frame.
#pragma once

#include <map>
#include <span>
#include <vector>

#include "conquest/war/war_rules.h"
#include "data/player/war_entry.h"

namespace brimhold::conquest {

class WarState {
public:
    // `walls` must outlive the state. `now` is the server's clock, and `midnight` its next one.
    WarState(const WarEntry& entry, Id p_idx, std::span<const ConquerWallSpec> walls,
             std::int64_t now, EndTime midnight);

    // Null when it is not the player's. Keep the id, not the pointer: castles can be lost.
    Castle* castle(Id ucc_idx);
    const Castle* castle(Id ucc_idx) const;
    const Castle* mainCastle() const;
    // Forgets a castle that has changed hands, and counts the points again.
    void loseCastle(Id ucc_idx);
    // Sets c_point from the walls of the player's castles.
    void refreshCastlePoints();
    // Takes the level that the server gives for a wall, if the castle is the player's.
    void takeWallLevel(Id ucc_idx, int wall_lv);

    // Raises every wall and quarry whose upgrade has run out. The map calls it in every frame.
    void finishUpgrades(std::int64_t now);

    // Counts the stones sent anew once the day is over. The map calls it in every frame.
    void renewAllowance(std::int64_t now);

    // Takes the holdings that a reply brought.
    void replaceConquer(const ConquerRecord& record, std::int64_t now);

    OwnerType classify(Id user_index, Id ucg_idx) const {
        return classifyCastle(user_index, ucg_idx, allegiance);
    }

    Allegiance allegiance;
    ConquerRecord conquer;
    std::vector<Castle> userCastleArray;
    std::map<Id, EndTime> userCooltimeArray;  // By unit_idx, the end of a hero's rest.
    int transportedToday = 0;
    EndTime seasonEnd = 0;
    EndTime restartWaitEnd = 0;
    EndTime quarryWaitEnd = 0;

private:
    std::span<const ConquerWallSpec> walls_;
    EndTime dayEnd_ = 0;
};

}  // namespace brimhold::conquest
