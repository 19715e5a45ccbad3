// Which skills a party of nine is offered, and which of them auto play casts.
#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "combat/battle_scene.h"
#include "combat/rules/fighter.h"

namespace brimhold::battle {

// The bar has a column for each job.
inline constexpr int kOfferColumns = 4;
inline constexpr int kOffersInColumn = 2;

struct Offer {
    BattleSkill* skill = nullptr;
    combat::Fighter* hero = nullptr;
    int column = 0;  // Both from 0.
    int slot = 0;
};

// An offer comes when the side's gauge holds more than twice its maximum.
bool isOfferDue(const combat::SideDelay& delay);

// Up to two skills for each job, by lot among those that could be cast now; from left to right.
std::vector<Offer> drawOffers(const combat::Fighters& heroes, Random& random);

// False once its hero cannot cast, or lacks the MP.
bool stillStands(const Offer& offer);

enum class AutoPick { AtRandom, HealFirst };

// A place in `offers`, which must not be empty. A heal is wanted when anybody of `field` is hurt,
// even an enemy.
std::size_t pickOffer(std::span<const Offer> offers, AutoPick style, const combat::Fighters& field,
                      Random& random);

}  // namespace brimhold::battle
