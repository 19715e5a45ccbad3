// Where heroes can go exploring, and in which order places and heroes are listed.
#pragma once

#include <string>
#include <vector>

#include "core/fields.h"
#include "data/player/heroes.h"

namespace brimhold::social {

inline constexpr int kTopExplorationLevel = 15;

// A friend's land.
struct Place {
    Id m_idx = 0;  // What `isinquiry` of a hero holds who explores here.
    Id m_user_index = 0;
    std::string p_username;
    int i_lv = 0;
    std::int64_t i_exp = 0;
    std::int64_t i_point = 0;
    BRIMHOLD_FIELDS(m_idx, m_user_index, p_username, i_lv, i_exp, i_point)
};

struct VisitedPlace {
    Id l_f_user_index = 0;
    BRIMHOLD_FIELDS(l_f_user_index)
};

// The player's own skill at exploring, and what it finds.
struct ExplorationLevel {
    int i_lv = 0;
    std::int64_t i_gold = 0;
    int i_ap = 0;
    int i_bp = 0;
    std::int64_t i_upgrade = 0;  // the price of the next level, in gold
    BRIMHOLD_FIELDS(i_lv, i_gold, i_ap, i_bp, i_upgrade)
};

// Both in the order of their lists.
enum class PlaceState : std::uint8_t { Finished, Free, Exploring, Visited };
enum class HeroState : std::uint8_t { Finished, Exploring, AtHome };

HeroState stateOf(const Hero& hero, ServerSeconds now);

struct Explorations {
    std::vector<Place> places;
    std::vector<Hero> heroes;
    std::vector<VisitedPlace> visited;

    // Null when none of the heroes is there.
    const Hero* explorerOf(const Place& place) const;
    PlaceState stateOf(const Place& place, ServerSeconds now) const;
    // By their state, and the free places by level, the highest first.
    void sort(ServerSeconds now);
};

// Those of the party come first.
std::vector<Hero> heroesAtHome(std::vector<Hero> heroes);

// "1:59:59"
std::string explorationTime(std::int64_t seconds);

}  // namespace brimhold::social
