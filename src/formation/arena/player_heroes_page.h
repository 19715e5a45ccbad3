// Another player's heroes, with what they wear and what that makes of them. It changes nothing.
#pragma once

#include "common/heroes/foreign_heroes.h"
#include "shell/page.h"
#include "shell/routes/formation.h"

namespace brimhold {
class HeroList;
}

namespace brimhold::formation {

class PlayerHeroesPage : public Page {
public:
    PlayerHeroesPage(Game& game, route::ArenaInventory params);

    void create() override;
    void enter() override;

    // No control leads to these two. The step stops at the ends of the list.
    void stepSelection(int step);
    void startPractice();

private:
    void show(const ForeignHeroes& player);
    void close(Millis time);
    void addFrame();
    void select(const Hero& hero, float scrollLead);
    void addWornItems(const Hero& hero);
    void openItemCard(Item item);

    route::ArenaInventory params_;
    ForeignHeroes player_;
    Handle<HeroList> list_;
    Canvas panels_;
    Canvas card_;
};

}  // namespace brimhold::formation
