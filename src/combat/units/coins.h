// The gold that a dying monster drops: coins that spring up, land and fly off to the purse.
#pragma once

#include <vector>

#include "engine/display/group.h"

namespace brimhold::combat {

class CombatEngine;

class Coins : public Group {
public:
    explicit Coins(CombatEngine& engine) : engine_(engine) {}

    // One coin for each 20 gold begun, and at most ten.
    void drop(Point from, double gold);
    // Once a frame.
    void step();
    // Removes the coins that are still in the air, when nobody will step them any more.
    void dropFalling();

private:
    struct Coin {
        Handle<Node> image;
        Point velocity;
        float ground = 0;
        float spin = 1;  // The vertical scale, which swings to make the coin seem to turn.
        float spinStep = 0;
    };

    void toss(Point from);
    // False once the coin has landed.
    bool fall(Coin& coin);
    void land(const Handle<Node>& image);

    CombatEngine& engine_;
    std::vector<Coin> falling_;
};

}  // namespace brimhold::combat
