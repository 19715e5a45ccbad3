// Rolling items, and putting them into the bag and taking them out.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

inline constexpr int kLuckyStone = 308;
inline constexpr int kLuckyBag = 309;
inline constexpr int kTowerSeal = 990;
inline constexpr int kTowerCrest = 991;
inline constexpr int kPetTicket = 1137;
inline constexpr int kEssence = 1433;
inline constexpr int kFirstEvolutionStone = 1626;
inline constexpr int kSweepTicket = 1630;

// One of these rows, each as likely as its number in `column`. There must be one.
const Row& pickByWeight(Random& random, const std::vector<const Row*>& rows,
                        std::string_view column);
const Row& pickByWeight(Random& random, const Table& table, std::string_view column);

// One new piece of a kind that nobody owns yet; gear gets its values, options and sockets. Class 0
// stands for the kind's own, or a rolled one where it has none.
OwnedItem rollItem(Context& c, int id, int itemClass = 0);
// Adds one of kItemOptions that suits the item's level, or raises it. Returns its position in that
// list and what was added.
std::pair<int, int> addRandomOption(Context& c, OwnedItem& item);

// The ids of ordinary gear and charms of the highest level up to `level`: what monsters drop.
std::vector<int> ordinaryGear(const Tables& tables, int level);
int jewelId(const Tables& tables, JewelStat stat, int level);

// A stack in the bag that has room for these pieces; null if there is none.
OwnedItem* openStackFor(Context& c, const OwnedItem& item);
// Puts one piece into the bag, on an open stack if there is one. Returns where it went.
OwnedItem& giveItem(Context& c, OwnedItem item);
// Rolls and gives several pieces of a kind.
void giveItems(Context& c, int id, int number, int itemClass = 0);

// The pieces of a kind that lie in the bag.
int countItems(const Account& account, int id);
// Takes pieces of a kind from the bag. Refuses when there are too few.
void takeItems(Context& c, int id, int number);
// Takes pieces from one stack, or one piece of gear with the jewels that are set in it.
void removeItem(Context& c, int idx, int number = 1);
// Takes a jewel out of its socket, and puts it on an open stack of its kind.
void loosenJewel(Context& c, int idx);

int freeBagPlaces(const Account& account);
void requireBagPlaces(const Context& c, int places = 1);

// Whether the hero's job and level allow the piece.
bool canWear(const Context& c, const OwnedHero& hero, const Row& itemKind);
// Rolls a piece of ordinary gear for every slot that the hero can use, and puts them on.
void outfit(Context& c, const OwnedHero& hero, int itemClass, int upgrade);

}  // namespace brimhold::standin
