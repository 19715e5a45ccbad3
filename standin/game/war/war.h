// The conquest war as it stands now: the land of land.h, with what has changed in this season.
#pragma once

#include "standin/game/war/castle.h"

namespace brimhold::standin {

// Use warOf() to get it.
struct War {
    static constexpr auto kName = "war";

    int season = 0;
    bool joined = false;
    int restarts = 0;  // by choice or after a season; each moves the player across the land
    ServerSeconds foundedAt = 0;
    ServerSeconds stonesReadyAt = 0;
    int stones = 0;
    int stonesSent = 0;              // to the guild, today
    std::map<int, int> stonesGiven;  // by p_idx: what that member has not yet built with
    int victories = 0;
    std::map<int, ServerSeconds> restsUntil;  // by unit_idx
    std::map<int, Castle> changed;            // by ucc_idx; the player's castles are among them

    BRIMHOLD_FIELDS(season, joined, restarts, foundedAt, stonesReadyAt, stones, stonesSent,
                    stonesGiven, victories, restsUntil, changed)
};

// Seasons are whole days. One follows another without a pause, and begins with untouched land.
ServerSeconds secondsLeftInWarSeason(Context& c);
// The present moment, or the last one of a season that has ended but is not settled.
ServerSeconds warTime(Context& c);
// Before a day's first request: settles a season that has ended, as if the player had been there.
void beginWarDay(Context& c);

// Until then the player may not start over.
ServerSeconds restartAllowedAt(const War& war);

// The war with the upgrades that have ended carried out.
War& warOf(Context& c);
// The same, but refuses a player who has not joined it.
War& joinedWar(Context& c);
// Gives the player a main castle and a first heap of stones.
void foundMainCastle(Context& c);
// Undoes all that the player has done to the land, so that they can join anew elsewhere.
void abandonWar(Context& c);

// Any castle. Refuses when there is none of that number.
Castle findCastle(Context& c, int ucc_idx);
// The same, to be changed: from now on it is saved.
Castle& changeCastle(Context& c, int ucc_idx);
// The same, but refuses a castle that is not the player's.
Castle& ownCastle(Context& c, int ucc_idx);

// The player's castles, the main one first. They may be changed.
std::vector<Castle*> ownCastles(Context& c);
std::vector<Castle> castlesOfSector(Context& c, int sector);
// Every castle that has an owner, the player's included: some ten thousand.
std::vector<Castle> heldCastles(Context& c);

// The castle that the player is about to besiege. Refuses the player's own, a main castle, one in
// truce, one behind the highest wall, and one that none of the player's castles can reach.
Castle siegeTarget(Context& c, int ucc_idx);
// Gives a castle another owner, without its garrison and its unfinished upgrades.
void handOver(Castle& castle, int user_index);

// Heroes rest after a siege. In a party, 0 is an empty slot.
void refuseResting(Context& c, const std::vector<int>& party);
void sendToRest(Context& c, const std::vector<int>& party);

// Refuses when the player has too few.
void payStones(Context& c, int stones);
// A computer player raises the lowest of their walls with them.
void giveStones(Context& c, int p_idx, int stones);

}  // namespace brimhold::standin
