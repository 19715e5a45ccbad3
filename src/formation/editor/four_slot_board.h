// The diamond of four slots, each with the buff that the chosen formation gives it.
#pragma once

#include "formation/editor/hero_marks.h"
#include "formation/editor/slot_board.h"

namespace brimhold::formation {

class FourSlotBoard : public SlotBoard {
public:
    FourSlotBoard(Game& game, HeroMarks::Painter mark);

    void show(const Draft& draft) override;
    void arrive(const Action& then) override;

private:
    void addTarget(const Canvas& target, int slot, bool holdsSelected) override;
    void addHero(int slot, const Hero& hero, const SlotBuff& buff);
    void addVacancy(int slot, const SlotBuff& buff);
    void addPlacementHint(int slot);

    HeroMarks::Painter mark_;  // May be empty.
};

}  // namespace brimhold::formation
