// The rain of bombs that opens a raid for a player who has paid for it.
#pragma once

#include <functional>

#include "shell/toolkit/widget.h"

namespace brimhold::combat {
class CombatEngine;
}

namespace brimhold::battle {

// It draws in the coordinates of the field.
class BombAttack : public Widget {
public:
    struct Listener {
        std::function<void(int damage)> onBlast;
        Action onOver;  // A while after the last bomb, whether the boss lives or not.
    };

    // The bombs are on their way at once. Their markers go into `ground`, under the units.
    BombAttack(Game& game, combat::CombatEngine& engine, Canvas ground, double bossMaximumHp,
               Listener listener);

private:
    void launch(int number);
    void explode(const Handle<Node>& bomb, bool isLast);
    void strike(Point at);

    combat::CombatEngine& engine_;
    Canvas ground_;
    double bossMaximumHp_;
    Listener listener_;
};

}  // namespace brimhold::battle
