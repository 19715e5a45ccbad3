/*
 * Works out who explores where and puts places and heroes in list order. Nothing stores a state:
 * it is derived from a hero's `isinquiry` and `inquiry_finish` and the time passed in. So a sorted
 * list holds good only for that moment, and `sort` must run again as time moves on.
 */
#include "social/exploration/rules.h"

#include <fmt/core.h>

#include <algorithm>

namespace brimhold::social {

HeroState stateOf(const Hero& hero, ServerSeconds now) {
    if (hero.isinquiry == 0) {
        return HeroState::AtHome;
    }
    return hero.inquiry_finish <= now ? HeroState::Finished : HeroState::Exploring;
}

const Hero* Explorations::explorerOf(const Place& place) const {
    const auto hero = std::ranges::find(heroes, place.m_idx, &Hero::isinquiry);
    // A hero at home has `isinquiry` 0, so a place with index 0 would otherwise match one.
    return hero == heroes.end() || place.m_idx == 0 ? nullptr : &*hero;
}

PlaceState Explorations::stateOf(const Place& place, ServerSeconds now) const {
    if (const Hero* hero = explorerOf(place)) {
        return social::stateOf(*hero, now) == HeroState::Finished ? PlaceState::Finished
                                                                  : PlaceState::Exploring;
    }
    const auto visit =
        std::ranges::find(visited, place.m_user_index, &VisitedPlace::l_f_user_index);
    return visit == visited.end() ? PlaceState::Free : PlaceState::Visited;
}

void Explorations::sort(ServerSeconds now) {
    std::ranges::stable_sort(places, {}, [&](const Place& place) {
        const PlaceState state = stateOf(place, now);
        // Negating the level puts 12 before 3, as -12 is less than -3; the other states tie at 0
        // and keep their order.
        return std::pair(state, state == PlaceState::Free ? -place.i_lv : 0);
    });
    std::ranges::stable_sort(heroes, {},
                             [now](const Hero& hero) { return social::stateOf(hero, now); });
}

std::vector<Hero> heroesAtHome(std::vector<Hero> heroes) {
    std::erase_if(heroes, [](const Hero& hero) { return hero.isinquiry != 0; });
    std::ranges::stable_sort(heroes, std::greater(), &Hero::isbattle);
    return heroes;
}

std::string explorationTime(std::int64_t seconds) {
    return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}  // namespace brimhold::social
