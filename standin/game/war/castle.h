// A castle of the conquest war, and the grid that it stands on.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

inline constexpr int kTopCastleLevel = 5;  // of wall and quarry

// A place on the grid, counted from 1.
struct Spot {
    int x = 0;
    int y = 0;

    bool liesIn(Spot corner, int side) const {
        return x >= corner.x && x < corner.x + side && y >= corner.y && y < corner.y + side;
    }
};

// The world is a square of sectors, and repeats beyond its edges.
class WarGrid {
public:
    explicit WarGrid(const Tables& tables);

    int side() const { return sectorSide_ * sectorsInRow_; }
    int sectorSide() const { return sectorSide_; }
    int sectors() const { return sectorsInRow_ * sectorsInRow_; }
    // The first spot of a sector, which counts from 1.
    Spot cornerOf(int sector) const;

    // A castle's ucc_idx is the number of its spot.
    int indexOf(Spot spot) const { return (spot.y - 1) * side() + spot.x; }
    Spot spotOf(int index) const { return {(index - 1) % side() + 1, (index - 1) / side() + 1}; }
    // The steps from one spot to another along the axes, by the shortest way.
    int distance(Spot from, Spot to) const;

private:
    int sectorSide_;
    int sectorsInRow_;
};

// A wall or a quarry.
struct Building {
    int level = 0;
    ServerSeconds readyAt = 0;  // when the upgrade under way ends; 0 without one

    void finishBy(ServerSeconds now);
    BRIMHOLD_FIELDS(level, readyAt)
};

struct Castle {
    int ucc_idx = 0;
    int ucc_x = 0;
    int ucc_y = 0;
    int user_index = 0;  // the player, a computer player, or 0 for nobody
    bool isMain = false;
    int nameRow = 1;        // of ConquerCastleName.tsv
    std::string givenName;  // takes its place
    Building wall;
    Building quarry{.level = 1};
    ServerSeconds truceUntil = 0;

    // Monsters defend it, or heroes, or nobody.
    int md_idx = 0;                      // a row of ConquerMonsterDepoly.tsv
    bool hasComputerHeroes = false;      // those of its owner's computerAccount()
    std::array<int, kPartySize> unit{};  // the player's heroes; 0 is an empty slot
    int up_idx = 0;                      // the player's pet
    int p_grp = 1;                       // the player's formation

    Spot spot() const { return {ucc_x, ucc_y}; }
    void dismissGarrison();
    BRIMHOLD_FIELDS(ucc_idx, ucc_x, ucc_y, user_index, isMain, nameRow, givenName, wall, quarry,
                    truceUntil, md_idx, hasComputerHeroes, unit, up_idx, p_grp)
};

std::string castleName(const Context& c, const Castle& castle);
// The row of ConquerWall.tsv, which begins with level 0.
const Row& wallRow(const Tables& tables, int level);
// What a castle is worth in the ranking: the points of its wall's level and of those below.
int castlePoints(const Tables& tables, int wallLevel);

}  // namespace brimhold::standin
