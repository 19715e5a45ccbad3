// The land of the conquest war before the player has touched it. Nothing of it is saved: every
// castle follows from its spot, but for those around the player's home, which are rows of
// ConquerNeighbour.tsv.
#pragma once

#include "standin/game/computer_players.h"
#include "standin/game/war/castle.h"

namespace brimhold::standin {

struct LandOptions {
    int restarts = 0;  // picks the home
    ServerSeconds foundedAt = 0;
    int ally = 0;         // a fellow member of the player's guild, who holds a castle next door
    double ripeness = 1;  // the part of the season that has passed
};

class Land {
public:
    Land(const Context& c, const LandOptions& options);

    const WarGrid& grid() const { return grid_; }
    // Where the player's main castle stands. The land itself has none there.
    Spot home() const { return home_; }

    std::optional<Castle> castleAt(Spot spot) const;
    // Those of the square that begins at a sector's corner and is whole sectors wide.
    void visit(Spot corner, int side, const std::function<void(const Castle&)>& visitor) const;

    // A castle without owner, wall or garrison.
    Castle emptyCastle(Spot spot) const;

private:
    void addNeighbour(const Context& c, const Row& row, const LandOptions& options);
    std::optional<Castle> castleOfPlot(Spot plot) const;
    const ComputerPlayer* drawOwner(Spot spot, Random& random) const;
    const ComputerPlayer& drawByMight(Random& random) const;

    WarGrid grid_;
    Spot home_;
    int names_;
    int monsterParties_;
    double ripeness_;
    std::vector<ComputerPlayer> players_;
    std::vector<int> mightUpTo_;  // a running sum over players_
    std::vector<Castle> neighbours_;
};

}  // namespace brimhold::standin
