// The three ranks of three that face a world boss or a guardian, who stands to the left.
#pragma once

#include "formation/editor/slot_board.h"

namespace brimhold::formation {

class NineSlotBoard : public SlotBoard {
public:
    explicit NineSlotBoard(Game& game);

    void show(const Draft& draft) override;

private:
    void addTarget(const Canvas& target, int slot, bool holdsSelected) override;
    void addHero(int slot, const Hero& hero);
};

}  // namespace brimhold::formation
