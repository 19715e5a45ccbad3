// Three boxes show their rewards, shuffle, and let the player open one. Whichever is opened holds
// the reward that the server has already granted.
#pragma once

#include <array>
#include <vector>

#include "battle/rules/gains.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

class TreasurePick : public Widget {
public:
    static constexpr std::size_t kBoxes = 3;

    // The first reward is the one won. `then` runs once the pick has removed itself.
    TreasurePick(Game& game, const std::array<Treasure, kBoxes>& rewards, Action then);

private:
    struct Chest {
        Canvas group;
        Handle<Node> top;  // What is tapped.
        Handle<Node> bottom;
    };

    void dropFirstBox();
    void puffSmoke();
    void split();
    void preview();
    void shuffle();
    void offer();
    void open(std::size_t chosen);
    void reveal(const Chest& chest, const Treasure& reward, bool isChosen);
    void addTop(Chest& chest);
    void addBottom(Chest& chest);
    void addSparkles(Point at, float range, double amount);

    std::array<Treasure, kBoxes> rewards_;
    Action then_;
    std::array<Chest, kBoxes> chests_;
    Canvas heading_;
    Canvas sparkles_;
    Handle<Node> glow_;
    Task pulse_;
};

// Runs the pick above all else in `parent`. Without three rewards `then` runs at once.
void treasurefcn(const Canvas& parent, const std::vector<Treasure>& rewardArr, Action then);

}  // namespace brimhold::battle
