// What many areas do to an account: paying, rewarding, experience, progress, mail and deeds.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

// Takes a currency, AP, BP or items of a kind. Refuses when the player has too little.
void pay(Context& c, const Goods& price);
// Gives any type of reward. Items go into the bag even when it is full.
void grant(Context& c, const Goods& reward);
// What finds no place in the bag waits in the gift box.
void giveLoot(Context& c, OwnedItem loot);

OwnedHero& addHero(Context& c, int kind, int level = 1);
// Also opens the kind's page of the compendium. Does not ask whether the nest has room.
OwnedPet& addPet(Context& c, int kind);
void gainExperience(Context& c, OwnedHero& hero, int amount);
void gainExperience(Context& c, OwnedPet& pet, int amount);

// The heroes that the field unitArr names, with 0 for an empty place. Refuses a list of another
// size, an empty party, and a hero who is not the player's or stands in it twice.
std::vector<int> partyOf(Context& c, int size = kPartySize);
// The pet that the field `pet` names; null for 0 or no such field.
OwnedPet* petOf(Context& c);

bool isStageOpen(const Account& account, int chapter, int stage);
// Notes a won stage. True when that opened the next chapter.
bool clearStage(Context& c, int chapter, int stage);

// Four slots of level 1 with random stats and grades.
FormationSlots rollFormation(Context& c);

// sendMail(c, {.subject = "arena.seasonReward", .gift = {RewardType::Gold, 500}})
// The gift box holds 200 letters. What can be earned again makes room, loot before all else.
void sendMail(Context& c, Letter letter);

// What achievements and daily missions count. Tables name a deed as it is spelled here. The
// functions above count GoldSpent, RubySpent, HeroHired, PetGained, StageWon and ChapterCleared.
// clang-format off
#define BRIMHOLD_DEEDS(DEED) \
    DEED(DayPlayed) DEED(GoldSpent) DEED(RubySpent) DEED(HeroHired) \
    DEED(PetGained) DEED(StageWon) DEED(ChapterCleared) DEED(TowerFloorWon) \
    DEED(RuinsWon) DEED(RaidFought) DEED(RaidWon) DEED(WorldBossFought) \
    DEED(ArenaFought) DEED(ArenaWon) DEED(FormationUpgraded) DEED(HeroEvolved) \
    DEED(SkillUpgraded) DEED(PetEnhanced) DEED(PetFused) DEED(ItemSold) \
    DEED(ItemCrafted) DEED(ItemEnhanced) DEED(ItemDismantled) DEED(JewelSet) \
    DEED(JewelEnhanced) DEED(FriendAdded) DEED(BpSent) DEED(Explored) \
    DEED(Bought) DEED(Drawn) DEED(MissionDone)
// clang-format on

#define BRIMHOLD_DEED_CONSTANT(name) name,
enum class Deed { BRIMHOLD_DEEDS(BRIMHOLD_DEED_CONSTANT) };
#undef BRIMHOLD_DEED_CONSTANT

// Its key in Account::deeds and Account::deedsToday.
std::string nameOf(Deed deed);
void count(Context& c, Deed deed, int times = 1);

}  // namespace brimhold::standin
