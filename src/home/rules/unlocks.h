// Which buildings of the town the story has opened.
#pragma once

namespace brimhold::home {

enum class Building { Stronghold, Arena, HeroTower, Forge, HeroHall, DragonHall };

// The number of open chapters that a building needs.
constexpr int opensAt(Building building) {
    switch (building) {
        case Building::HeroHall:
            return 2;
        case Building::Arena:
            return 3;
        case Building::HeroTower:
            return 6;
        case Building::DragonHall:
            return 8;
        default:
            return 0;
    }
}

constexpr bool isOpen(Building building, int openChapters) {
    return openChapters >= opensAt(building);
}

enum class LockLook { Open, Locked, Opening };

// `justOpened` is the chapter that the world map has just opened, or 0. It overrules the count.
constexpr LockLook lockLook(Building building, int openChapters, int justOpened) {
    if (justOpened != 0 && justOpened == opensAt(building)) {
        return LockLook::Opening;
    }
    return isOpen(building, justOpened != 0 ? justOpened : openChapters) ? LockLook::Open
                                                                         : LockLook::Locked;
}

}  // namespace brimhold::home
