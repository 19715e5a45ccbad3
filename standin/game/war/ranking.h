// Who leads the conquest war, by the points of their castles, and what that earns in the end.
#pragma once

#include "standin/game/war/castle.h"

namespace brimhold::standin {

// What a player or a guild holds.
struct Holding {
    int owner = 0;  // a p_idx or a ucg_idx
    int c_point = 0;
    std::vector<Spot> castles;
};

// The best first.
struct WarRanking {
    std::vector<Holding> players;
    std::vector<Holding> guilds;
    int ownGuild = 0;  // 0 for none
};

WarRanking warRanking(Context& c);
// From 1; 0 for an owner who holds nothing.
int placeOf(const std::vector<Holding>& holdings, int owner);

// Mails the player what their own place, that of their guild and their victories have earned.
void rewardWarSeason(Context& c);

}  // namespace brimhold::standin
