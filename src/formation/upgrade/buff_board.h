// The four slots of the upgrade screen with their buffs, locks and buttons. Slots count from 0.
#pragma once

#include <array>
#include <functional>

#include "formation/rules/buff_rules.h"
#include "shell/toolkit/widget.h"

namespace brimhold {
class Texts;
}

namespace brimhold::formation {

// Empty for a stat that the language pack does not know.
std::string buffName(const Texts& texts, const SlotBuff& buff);
std::string slotPicture(int slot);

class BuffBoard : public Widget {
public:
    struct Actions {
        std::function<void(int slot, int gold)> levelUp;
        std::function<void(int slot)> toggleLock;
        Action reroll;
    };

    BuffBoard(Game& game, Actions actions);

    void show(const Formation& formation, const Locks& locks);
    // Lets the buffs of the unlocked slots fly in one after another; `done` runs after the last.
    void reveal(const Locks& locks, const Action& done);
    void celebrateLevelUp(int slot);

private:
    struct BuffLabels {
        Handle<Node> gradeIcon;
        Handle<Node> grade;
        Handle<Node> buff;
        Handle<Node> level;
    };

    BuffLabels addBuff(const Canvas& place, const SlotBuff& buff);
    void addLevelUp(const Canvas& place, int slot, const SlotBuff& buff);
    void addLock(const Canvas& place, int slot, bool locked);
    void addReroll(const Locks& locks);
    void flyIn(const Handle<Node>& node, Millis delay, Millis time, Action then = {});

    Actions actions_;
    Canvas slots_;
    std::array<BuffLabels, kPartySize> labels_;
};

}  // namespace brimhold::formation
